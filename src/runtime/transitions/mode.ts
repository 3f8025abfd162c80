import { getLocalValue } from '../../core';

/**
 * Whether pages change when the new one is drawn, or at once, on a placeholder that is filled later. The
 * application sets it; the first navigation fixes it.
 */
export function isTransitionAfterRender(doNotCache: boolean): boolean {
  const { zux: state } = qiv.vq.internal;
  if (state.transitionAfterRender !== null) {
    return state.transitionAfterRender;
  }
  const mode = getLocalValue('#{applicationScope.configuration.zuxTransitionMode}');
  const isAfterRender = mode !== 'placeholder';
  if (!doNotCache) {
    state.transitionAfterRender = isAfterRender;
  }
  return isAfterRender;
}
