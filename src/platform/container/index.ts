import './publish';
import { getQueryString, getQueryStringParamValue, loadScriptFile, withSourceUrl } from '../../core/base';

/** A feature's folder may bring the model that its pages are tried out with. */
const root = getQueryStringParamValue(getQueryString(), 'featureRoot');
if (root) {
  const path = `${root}/model.js`;
  loadScriptFile(
    path,
    false,
    () => {},
    (reason) => console.warn(`No model for this feature: ${path} (${reason})`),
    (text) => withSourceUrl(text, path),
  );
}

// After the load handlers, by which the page has got ready to listen.
setTimeout(() => document.dispatchEvent(new Event('deviceready')));
