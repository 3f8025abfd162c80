import '../namespace';
import { format, formatDate } from './format';

export class LogLevel {
  constructor(
    public name: string,
    public value: number,
  ) {}

  toString(): string {
    return this.name;
  }
}

/** The eight levels. `ALL` is the smallest positive number, so that every level passes it. */
export const level = qiv.vq.log.level ?? {
  SEVERE: new LogLevel('SEVERE', 1000),
  WARNING: new LogLevel('WARNING', 900),
  INFO: new LogLevel('INFO', 800),
  CONFIG: new LogLevel('CONFIG', 700),
  FINE: new LogLevel('FINE', 500),
  FINER: new LogLevel('FINER', 400),
  FINEST: new LogLevel('FINEST', 300),
  ALL: new LogLevel('ALL', Number.MIN_VALUE),
};

const KEYWORDS = ['%LOGGER%', '%LEVEL%', '%TIME%', '%CLASS%', '%METHOD%', '%MESSAGE%'];

/** Turns the first occurrence of each keyword into its numbered placeholder. */
export function compilePattern(pattern: string): string {
  return KEYWORDS.reduce((text, keyword, index) => text.replace(keyword, `{${index}}`), pattern);
}

export class Logger {
  level: LogLevel = level.SEVERE;
  pattern = compilePattern('[%LEVEL% - %LOGGER% - %CLASS% - %METHOD%] %MESSAGE%');

  constructor(public name: string) {}

  /** Sets the threshold and, when a pattern is given, the form of the lines. */
  init(threshold: LogLevel, pattern?: string): void {
    this.level = threshold;
    if (pattern) {
      this.pattern = compilePattern(pattern);
    }
  }

  isLoggable(recordLevel: LogLevel): boolean {
    return recordLevel.value >= this.level.value;
  }

  /** Writes one console line when the level passes the threshold, so that the console's own filter finds it. */
  logp(recordLevel: LogLevel, className: string, method: string, message: string): void {
    if (this.isLoggable(recordLevel)) {
      const time = formatDate(new Date());
      const line = format(this.pattern, this.name, recordLevel.name, time, className, method, message);
      if (recordLevel.value >= level.SEVERE.value) {
        console.error(line);
      } else if (recordLevel.value >= level.WARNING.value) {
        console.warn(line);
      } else {
        console.log(line);
      }
    }
  }

  toString(): string {
    return this.name;
  }
}

/** The runtime's own logger. */
export const Framework = qiv.vq.log.Framework ?? new Logger('vantrel.qivvq.framework');

/** For the feature's own lines. */
export const Application = qiv.vq.log.Application ?? new Logger('vantrel.qivvq.application');
