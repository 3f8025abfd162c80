/**
 * What scripts and the native side may hand to the published operations of the base script, and get from them. Nothing here
 * is imported from the code behind them.
 */

interface Level {
  name: string;
  value: number;
}
interface Logger {
  name: string;
  init: (level: Level, pattern?: string) => void;
  isLoggable: (level: Level) => boolean;
  logp: (level: Level, className: string, method: string, message: string) => void;
}

export interface LogOperations {
  level: Record<'SEVERE' | 'WARNING' | 'INFO' | 'CONFIG' | 'FINE' | 'FINER' | 'FINEST' | 'ALL', Level>;
  Framework: Logger;
  Application: Logger;
  logger: new (name: string) => Logger;
  compilePattern: (pattern: string) => string;
  format: (template: string, ...values: unknown[]) => string;
  formatDate: (date: Date) => string;
  logInfoResource: (bundle: string, level: Level, method: string, key: string, ...values: unknown[]) => void;
  logAndThrowErrorResource: (bundle: string, method: string, key: string, ...values: unknown[]) => never;
}

type Fail = (reason: unknown) => void;

export interface FileOperations {
  loadScriptFile: (
    url: string,
    isAsync: boolean,
    onLoad: () => void,
    onError: Fail,
    transform?: (text: string) => string,
  ) => void;
  loadJsonFile: (url: string, isAsync: boolean, onLoad: (value: never) => void, onError: Fail) => void;
  _loadFileWithAjax: (url: string, isAsync: boolean, onText: (text: string) => void, onError: Fail) => void;
}

export interface QueryOperations {
  getQueryString: () => string;
  getQueryStringParamValue: (
    query: string | null,
    key: string | null,
    ifMissing?: string | null,
  ) => string | null;
}

export interface LocaleOperations {
  getUserLanguage: () => string | null;
  getJavaLanguage: (tag: string | null) => string;
  generateLocaleList: (tag: string | null, withVariant?: boolean) => string[];
}

type Lookup = (bundle: string, key: string, ...values: unknown[]) => string | null;

export interface MessageOperations {
  loadMessageBundle: (name: string, baseUrl: string, locales?: string[]) => void;
  loadQIVMessageBundles: (baseUrl: string, locales: string[]) => void;
  getInfoString: Lookup;
  getErrorId: Lookup;
  getErrorCause: Lookup;
  getErrorAction: Lookup;
}
