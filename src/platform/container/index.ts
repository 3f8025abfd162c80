import './publish';
import { getQueryString, getQueryStringParamValue } from '../../core/base';

/** A feature's folder may bring the model that its pages are tried out with, as a module. */
async function loadModel(): Promise<void> {
  const root = getQueryStringParamValue(getQueryString(), 'featureRoot');
  if (!root) {
    return;
  }
  const { href } = new URL(`${root}/model.js`, document.baseURI);
  try {
    await import(/* @vite-ignore */ href);
  } catch (reason) {
    console.warn(`No model for this feature: ${href} (${reason})`);
  }
}

// After the load handlers, by which the page has got ready to listen.
setTimeout(async () => {
  await loadModel();
  document.dispatchEvent(new Event('deviceready'));
});
