import './publish';

export { isFollowed } from './addresses/followed-address';
export { isForeign } from './addresses/foreign-address';
export { inWww } from './addresses/own-file';
export { whenStyleSheetsSettled } from './boot/style-sheets';
export { keepText, loadFileWithAjax } from './files/fetch-text';
export { loadJsonFile } from './files/json-file';
export { keepScript, loadOwnScript } from './files/kept-scripts';
export { loadScriptFile, withSourceUrl } from './files/script-file';
export { findXmlProblem } from './files/xml-problem';
export { generateLocaleList, getJavaLanguage, splitLocale } from './locale/locale-names';
export { getUserLanguage } from './locale/user-language';
export { getStringifedIfNeeded } from './log/dump';
export { format, formatDate } from './log/format';
export { Framework, Logger, LogLevel, level } from './log/logger';
export { report } from './log/report';
export { logInfoResource } from './log/resource-log';
export { warnOnce } from './log/warn-once';
export { namespace } from './namespace';
export { getQueryString, getQueryStringParamValue } from './query/query-string';
export {
  getEntryPointDocumentPath,
  getFeatureRoot,
  getParamEndIndex,
  getParamStartIndex,
  getUrlParamValue,
} from './query/url-param';
export { loadMessageBundle, loadQIVMessageBundles } from './resource/load-bundles';
export { loadScriptByLocale } from './resource/locale-scripts';
export {
  getErrorId,
  getInfoString,
  getResourceStringImpl,
} from './resource/messages';
