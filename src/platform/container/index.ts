import './publish';
import { getFeatureRoot, getQueryString } from '../../core/base';

/** A feature's folder may bring the model that its pages are tried out with, as a module. */
async function loadModel(root: string): Promise<void> {
  const { href } = new URL(`${root}/model.js`, document.baseURI);
  // The module itself would be taken from wherever its server leads on to.
  const isThere = await fetch(href, { redirect: 'error' }).then(
    ({ ok }) => ok,
    () => false,
  );
  if (!isThere) {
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
