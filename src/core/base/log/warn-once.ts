import { Framework, level } from './logger';

const told = new Set<string>();

/** For whoever writes the feature: what he should mend is told once, however often it is met. */
export function warnOnce(className: string, method: string, message: string): void {
  if (Framework.isLoggable(level.WARNING) && !told.has(message)) {
    told.add(message);
    Framework.logp(level.WARNING, className, method, message);
  }
}
