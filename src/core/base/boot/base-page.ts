import { getInfoString } from '../resource/messages';

/** Builds what every page stands in: the page's body, the loading indicator and its spoken text. */
export function buildBasePage(): void {
  const header = document.createElement('div');
  header.dataset.role = 'header';
  appendBlock('bodyPage').append(header);

  appendBlock('zux-loading').className = 'zux-loading showing';

  const spoken = appendBlock('zux-loading-live-region');
  spoken.setAttribute('aria-atomic', 'true');
  spoken.setAttribute('aria-live', 'assertive');
  spoken.setAttribute('aria-relevant', 'additions');
  spoken.style.cssText = 'width: 0; height: 0; overflow: hidden;';
  // The page runtime, which publishes the bundle's name, isn't there yet.
  spoken.textContent = getInfoString('ZUXInfoBundle', 'MSG_LOADING') || 'Loading';
}

function appendBlock(id: string): HTMLElement {
  const block = document.createElement('div');
  block.id = id;
  document.body.append(block);
  return block;
}
