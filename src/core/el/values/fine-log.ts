import { Framework, type LogLevel, level } from '../../base';

/** A line below the default level. Its text is made only when it will be written. */
export function logFine(
  className: string,
  method: string,
  text: () => string,
  at: LogLevel = level.FINE,
): void {
  if (Framework.isLoggable(at)) {
    Framework.logp(at, className, method, text());
  }
}
