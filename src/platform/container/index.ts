import './publish';
import { getFeatureRoot, getQueryString, loadFileWithAjax } from '../../core/base';

/** A feature's folder may bring the model that its pages are tried out with, as a module. */
async function loadModel(root: string): Promise<void> {
  const { href } = new URL(`${root}/model.js`, document.baseURI);
  // The import by itself would also run what another server has, to which the page's own one leads on.
  const text = await new Promise<string>((resolve) => loadFileWithAjax(href, true, resolve, () => {}));
  if (!text) {
    console.warn(`No model for this feature: ${href}`);
    return;
  }
  try {
    await import(/* @vite-ignore */ href);
  } catch (reason) {
    // As for an uncaught one, the browser's console names the file and the line.
    reportError(reason);
  }
}

async function start(): Promise<void> {
  const root = getFeatureRoot(getQueryString());
  if (root) {
    await loadModel(root);
  }
  document.dispatchEvent(new Event('deviceready'));
}

// After the load handlers, by which the page has got ready to listen.
setTimeout(start);
