import { getErrorId, getResourceStringImpl } from '../resource/messages';
import { Framework, type LogLevel, level } from './logger';

/** Logs a message of a bundle; the text is looked up only when it will be written. */
export function logInfoResource(
  bundle: string,
  at: LogLevel,
  method: string,
  key: string,
  ...args: unknown[]
): void {
  logResourceImpl(at, method, bundle, key, args);
}

export function logResourceImpl(
  at: LogLevel,
  method: string,
  bundle: string,
  key: string,
  args?: unknown[],
): void {
  if (Framework.isLoggable(at)) {
    Framework.logp(at, 'qiv', method, String(getResourceStringImpl(bundle, key, args)));
  }
}

/** Logs an identified error and throws its text, «QIV-VQ-15502: The number of ...». */
export function logAndThrowErrorResource(
  bundle: string,
  method: string,
  key: string,
  ...args: unknown[]
): never {
  const text = getResourceStringImpl(bundle, key, args);
  Framework.logp(level.SEVERE, 'qiv', method, String(text));
  throw `${getErrorId(bundle, key)}: ${text}`;
}
