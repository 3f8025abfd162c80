import './publish';
import { getQueryString, getQueryStringParamValue } from '../../core/base';

/** Whoever writes the address must not make this page run what another server sends. */
function findForeignRoot(query: string): string | undefined {
  const values = query.split(/[?&]/).filter((parameter) => parameter.startsWith('featureRoot'));
  return values
    .map((parameter) => unescape(parameter.slice(parameter.indexOf('=') + 1)))
    .find((root) => new URL(`${root}/`, document.baseURI).origin !== location.origin);
}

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
  const query = getQueryString();
  const foreignRoot = findForeignRoot(query);
  if (foreignRoot) {
    alert(`The feature at ${foreignRoot} isn't opened: it doesn't come from this page's own server.`);
    return;
  }
  const root = getQueryStringParamValue(query, 'featureRoot');
  if (root) {
    await loadModel(root);
  }
  document.dispatchEvent(new Event('deviceready'));
}

// After the load handlers, by which the page has got ready to listen.
setTimeout(start);
