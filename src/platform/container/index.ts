import './publish';
import { getQueryString, getQueryStringParamValue } from '../../core/base';

/** A feature's folder may bring the model that its pages are tried out with, as a module. */
async function loadModel(root: string): Promise<void> {
  const { href } = new URL(`${root}/model.js`, document.baseURI);
  try {
    await import(/* @vite-ignore */ href);
  } catch (reason) {
    const isThere = await fetch(href).then(
      ({ ok }) => ok,
      () => false,
    );
    if (isThere) {
      // As for an uncaught one, the browser's console names the file and the line.
      reportError(reason);
    } else {
      console.warn(`No model for this feature: ${href}`);
    }
  }
}

async function start(): Promise<void> {
  const root = getQueryStringParamValue(getQueryString(), 'featureRoot');
  if (root) {
    await loadModel(root);
  }
  document.dispatchEvent(new Event('deviceready'));
}

// After the load handlers, by which the page has got ready to listen.
setTimeout(start);
