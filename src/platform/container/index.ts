import './publish';
import { getQueryString, getQueryStringParamValue } from '../../core/base';

/** A feature's folder may bring the model that its pages are tried out with, as a module. */
async function loadModel(root: string): Promise<void> {
  const { href } = new URL(`${root}/model.js`, document.baseURI);
  try {
    await import(/* @vite-ignore */ href);
  } catch (reason) {
    console.warn(`No model for this feature: ${href} (${reason})`);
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
