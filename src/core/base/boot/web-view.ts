import { HIDE_AGAIN_AFTER } from '../times.data';

/** Called by the native host. Hiding waits until the first page is complete and nothing is loading. */
export function handleWebViewDisplay(show: boolean): void {
  const { internal } = qiv.vq;
  clearTimeout(internal._handleWebViewDisplayTimer ?? undefined);
  internal._handleWebViewDisplayTimer = null;
  if (show) {
    document.body.style.display = 'block';
  } else if (internal.api._showPageCompleteQueued && !internal.zux._showLoadingCalls) {
    document.body.style.display = 'none';
  } else {
    internal._handleWebViewDisplayTimer = window.setTimeout(_handleWebViewDisplayHideLater, HIDE_AGAIN_AFTER);
  }
}

export function _handleWebViewDisplayHideLater(): void {
  qiv.vq.internal.handleWebViewDisplay(false);
}

/** Called by the native host; the skins drop costly styles under this class. */
export function handleLowMemory(): void {
  document.body.classList.add('qivvq-low-memory');
}
