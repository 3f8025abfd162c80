import type { DrawnNode, Tree } from '../component-node';
import { isMirelo } from '../frame/values';
import { toolkit } from '../toolkit';

const VERSION_1 = {
  animationDuration: 1000,
  animationOnDataChange: 'none',
  animationOnDisplay: 'none',
  visualEffects: 'auto',
};

const SKIN_VEMI = { ...VERSION_1, visualEffects: 'none' };

export const DefaultGaugeStyle = { VERSION_1, SKIN_VEMI };

/** Starts the node's options: the skin's style, and over it that of the application. */
export function applyGaugeStyle(node: DrawnNode): void {
  const { merge } = toolkit.HyvJSONUtils;
  const { CustomGaugeStyle } = globalThis as { CustomGaugeStyle?: object | null };
  const initial = {
    metricLabel: { rendered: false, scaling: 'auto' },
    tickLabel: { rendered: true, scaling: 'auto' },
  };
  const skin = merge(isMirelo() ? VERSION_1 : SKIN_VEMI, initial);
  node._optionsObj = merge(CustomGaugeStyle, skin) as Tree;
  node._optionsDirty = true;
}
