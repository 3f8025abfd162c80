/*
 * Sends messages at four levels through one writer to the framework's logger, and lets callers ask
 * first whether a level is logged. Alerts, performance marks and message prefixing stand apart
 * from that path.
 */
import { perf } from '../../core';
import { Framework, type LogLevel, level } from '../../core/base';

const PREFIX = 'QIVc: ';

export const severe = (message: string) => write(level.SEVERE, message);
export const warning = (message: string) => write(level.WARNING, message);
export const info = (message: string) => write(level.INFO, message);
export const fine = (message: string) => write(level.FINE, message);

export const isSevere = () => Framework.isLoggable(level.SEVERE);
export const isWarning = () => Framework.isLoggable(level.WARNING);
export const isInfo = () => Framework.isLoggable(level.INFO);
export const isFine = () => Framework.isLoggable(level.FINE);

function write(recordLevel: LogLevel, message: string): void {
  // FINE messages go out under a class name of their own, which sets them apart in the log.
  const className = recordLevel === level.FINE ? '==== QIVc DEBUG ====' : 'QIVc';
  Framework.logp(recordLevel, className, '--', message);
}

export function showAlert(message: string | null): void {
  if (message !== null) {
    window.alert(message);
  }
}

/** Marks a moment in the performance log. */
export function perfLog(label: string): void {
  perf.perfTimings(false, false, true, label);
}

export function formatMessage(message: unknown): string {
  const text = String(message);
  // Compared without the trailing blank, so "QIVc:ready" also stays as it is, while "ready"
  // becomes "QIVc: ready".
  return text.startsWith(PREFIX.trimEnd()) ? text : PREFIX + text;
}
