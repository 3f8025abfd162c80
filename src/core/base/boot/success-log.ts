import { Framework, level } from '../log/logger';

declare global {
  /** The boot's progress, line by line. */
  var qiv_base_success_log: string[];
  /** Set by a developer who wants to follow the boot in alerts. */
  var baseDebug: unknown;
}

export function logSuccess(line: string): void {
  qiv_base_success_log.push(line);
}

/** Hands the progress so far to the framework's log. */
export function writeSuccessLog(method: string): void {
  Framework.logp(level.FINE, 'base', method, qiv_base_success_log.join('\n'));
}

export function alertDeveloper(text: string): void {
  if (window.baseDebug) {
    alert(text);
  }
}
