import './namespace';
import { onBaseLoad } from './boot/boot';
import { _showFirstZuxPageIfReady, onBaseDeviceReady, queueShowPageComplete } from './boot/first-page-gate';
import { lastResortLogger } from './boot/last-resort-log';
import { _loadScriptResourceWithSourceUrl } from './boot/load-module';
import type { BootProfile } from './boot/profile';
import { _handleWebViewDisplayHideLater, handleLowMemory, handleWebViewDisplay } from './boot/web-view';
import { loadFileWithAjax } from './files/fetch-text';
import { loadJsonFile } from './files/json-file';
import { loadScriptFile } from './files/script-file';
import { generateLocaleList, getJavaLanguage, splitLocale } from './locale/locale-names';
import { getUserLanguage, init } from './locale/user-language';
import { getStringifedIfNeeded } from './log/dump';
import { format, formatDate } from './log/format';
import { Application, compilePattern, Framework, Logger, LogLevel, level } from './log/logger';
import { logAndThrowErrorResource, logInfoResource, logResourceImpl } from './log/resource-log';
import { getQueryString, getQueryStringParamValue } from './query/query-string';
import { loadGenericMessageBundle, loadMessageBundle, loadQIVMessageBundles } from './resource/load-bundles';
import { loadScript, loadScriptByLocale } from './resource/locale-scripts';
import {
  getErrorAction,
  getErrorCause,
  getErrorId,
  getInfoString,
  getResourceStringImpl,
} from './resource/messages';
import type {
  FileOperations,
  LocaleOperations,
  LogOperations,
  MessageOperations,
  QueryOperations,
} from './signatures';

const resourceFile = {
  loadScriptFile,
  loadJsonFile,
  _loadFileWithAjax: loadFileWithAjax,
} satisfies FileOperations;

type LevelName = 'SEVERE' | 'WARNING' | 'INFO' | 'CONFIG' | 'FINE' | 'FINER' | 'FINEST' | 'ALL';

declare global {
  interface QivLog {
    level: Record<LevelName, LogLevel>;
    Framework: Logger;
    Application: Logger;
    logger: typeof Logger;
    compilePattern: typeof compilePattern;
    format: typeof format;
    formatDate: typeof formatDate;
    logInfoResource: typeof logInfoResource;
    logAndThrowErrorResource: typeof logAndThrowErrorResource;
  }
  interface QivInternalLog {
    level: typeof LogLevel;
    getStringifedIfNeeded: typeof getStringifedIfNeeded;
    lastResortLogger: typeof lastResortLogger;
  }
  interface QivApi {
    resourceFile: typeof resourceFile;
    getQueryString: typeof getQueryString;
    getQueryStringParamValue: typeof getQueryStringParamValue;
  }
  interface QivApiZux {
    loadScriptByLocale: typeof loadScriptByLocale;
  }
  interface QivLocale {
    getUserLanguage: typeof getUserLanguage;
    getJavaLanguage: typeof getJavaLanguage;
    generateLocaleList: typeof generateLocaleList;
  }
  interface QivInternalLocale {
    initStarted?: boolean;
    init: typeof init;
    splitLocale: typeof splitLocale;
  }
  interface QivResource {
    QIVInfoBundleName: 'QIVInfoBundle';
    QIVErrorBundleName: 'QIVErrorBundle';
    qivMessageBundlesLoaded?: boolean;
    loadMessageBundle: typeof loadMessageBundle;
    loadQIVMessageBundles: typeof loadQIVMessageBundles;
    getInfoString: typeof getInfoString;
    getErrorId: typeof getErrorId;
    getErrorCause: typeof getErrorCause;
    getErrorAction: typeof getErrorAction;
  }
  interface QivInternalResource {
    loadScript: typeof loadScript;
    loadScriptByLocale: typeof loadScriptByLocale;
    loadGenericMessageBundle: typeof loadGenericMessageBundle;
    logResourceImpl: typeof logResourceImpl;
    getResourceStringImpl: typeof getResourceStringImpl;
  }
  interface QivEnvironment {
    profile: BootProfile;
  }
  interface QivInternal {
    baseShowPageReady?: boolean;
    baseDeviceReady?: boolean;
    _handleWebViewDisplayTimer: number | null;
    _handleWebViewDisplayHideLater: typeof _handleWebViewDisplayHideLater;
    handleWebViewDisplay: typeof handleWebViewDisplay;
    handleLowMemory: typeof handleLowMemory;
  }
  interface QivInternalApi {
    _showPageCompleteQueued?: boolean;
    queueShowPageComplete: typeof queueShowPageComplete;
  }
}

Object.assign(qiv.vq.log, {
  level,
  Framework,
  Application,
  logger: Logger,
  compilePattern,
  format,
  formatDate,
  logInfoResource,
  logAndThrowErrorResource,
} satisfies LogOperations);
Object.assign(qiv.vq.internal.log, { level: LogLevel, getStringifedIfNeeded, lastResortLogger });
const query = { getQueryString, getQueryStringParamValue } satisfies QueryOperations;
Object.assign(qiv.vq.api, { resourceFile, ...query });
Object.assign(qiv.vq.api.zux, { loadScriptByLocale });
Object.assign(qiv.vq.locale, {
  getUserLanguage,
  getJavaLanguage,
  generateLocaleList,
} satisfies LocaleOperations);
Object.assign(qiv.vq.internal.locale, { init, splitLocale });
const messages = {
  loadMessageBundle,
  loadQIVMessageBundles,
  getInfoString,
  getErrorId,
  getErrorCause,
  getErrorAction,
} satisfies MessageOperations;
Object.assign(qiv.vq.resource, {
  QIVInfoBundleName: 'QIVInfoBundle',
  QIVErrorBundleName: 'QIVErrorBundle',
  ...messages,
});
Object.assign(qiv.vq.internal.resource, {
  loadScript,
  loadScriptByLocale,
  loadGenericMessageBundle,
  logResourceImpl,
  getResourceStringImpl,
});
Object.assign(qiv.vq.internal, {
  _handleWebViewDisplayTimer: null,
  _handleWebViewDisplayHideLater,
  handleWebViewDisplay,
  handleLowMemory,
});
Object.assign(qiv.vq.internal.api, { queueShowPageComplete });
Object.assign(window, {
  qiv_vq_sessionKey: 0,
  onBaseLoad,
  onBaseDeviceReady,
  _showFirstZuxPageIfReady,
  _loadScriptResourceWithSourceUrl,
});
window.addEventListener('load', onBaseLoad);
