import { formatDate, level } from '../base';
import { IllegalArgumentException } from '../util/exceptions';
import { Performance } from './logger';
import { getCurrentDepth, getMaxDepth, resetCounter } from './scope';
import { appStartTime, webviewStartTime } from './start-times';

export type RecordType = 'START' | 'STOP' | 'CHECK' | 'TRACE' | 'START.STORY' | 'STOP.STORY';

export interface QivPerfLogRecord {
  sequence: string;
  /** None for the lines of `perfTimings`. */
  mtype: RecordType | undefined;
  depth: number;
  when: Date;
  message: string;
  /** Milliseconds since the first record after the last table. */
  timing: number | null;
  delta: number | null;
  key: string | null;
}

const HEADER =
  '<LR>, <time>, <timestamp>, <category>, <sequence id>, <timing>, <delta>, <depth>, <type>, <message>';

/** A call that never ends keeps its block open and the table waiting; the oldest records go first then. */
const CAPACITY = 1000;

/** Holds the records until the outermost block closes, then prints them as one table. */
export class QivPerfTimingConsoleLogger {
  _loggedMessages: QivPerfLogRecord[] = [];
  _appDelta = 0;
  _featureDelta = 0;
  private dumpNumber = 1;

  constructor() {
    this.Clear();
  }

  storeLogRecord(record: QivPerfLogRecord): void {
    if (!record) {
      throw new IllegalArgumentException('logRecord is invalid');
    }
    if (this._loggedMessages.length === 0) {
      record.timing = null;
    }
    this._loggedMessages.push(record);
    if (this._loggedMessages.length > CAPACITY) {
      this._loggedMessages.shift();
    }
  }

  getLogRecords(): QivPerfLogRecord[] {
    return this._loggedMessages;
  }

  Clear(): void {
    const now = Date.now();
    this._loggedMessages = [];
    this._appDelta = now - appStartTime;
    this._featureDelta = now - webviewStartTime;
  }

  closeRecord(): void {
    const records = this._loggedMessages;
    if (records.length > 0) {
      alignStories(records);
      const lines = records.map((record) => `LR ${this.dumpNumber}, ${this.FormatLogRecord(record)}`);
      const times = records.map((record) => record.when.getTime());
      const duration = Math.max(...times) - Math.min(...times);
      const offsets = ` [time offsets app: ${this._appDelta} feature: ${this._featureDelta}] `;
      const text = [`${offsets} took ${duration} ms.`, HEADER, ...lines].join('\n');
      Performance.logp(level.FINE, 'QivPerfTimingConsoleLogger', 'perfTimings', text);
      this.dumpNumber++;
      resetCounter(getCurrentDepth());
    }
    this.Clear();
  }

  FormatWhen(when: Date): string {
    return `${formatDate(when).slice(11, 19)}, ${when.getTime()}`;
  }

  FormatLogRecord(record: QivPerfLogRecord): string {
    const category = `${(record.key || 'NoCategory').slice(0, 10)}, `;
    const type = `${record.mtype ?? 'UNKNOWN'},${' '.repeat(9)}`;
    return [
      Performance.isLoggable(level.FINER) ? '' : `${this.FormatWhen(record.when)}, ${category.padEnd(12)}`,
      `${record.sequence}, `.padEnd(3 * getMaxDepth()),
      `${record.timing}, `.padEnd(6),
      `${String(record.delta).slice(0, 8)}, `.padEnd(6),
      `${String(record.depth).slice(0, 3)}, `.padEnd(6),
      `${type.slice(0, 12)} MSG, `,
      ' '.repeat(record.depth) + record.message.padEnd(32),
    ].join('');
  }
}

/** A story begins with its first real record and ends with its last one, not when it was announced. */
function alignStories(records: QivPerfLogRecord[]): void {
  records.forEach((record, index) => {
    const neighbour =
      record.mtype === 'START.STORY'
        ? records.slice(index).find((later) => later.mtype !== 'START.STORY')
        : record.mtype === 'STOP.STORY'
          ? records
              .slice(0, index)
              .reverse()
              .find((earlier) => earlier.mtype !== 'STOP.STORY')
          : undefined;
    record.when = neighbour?.when ?? record.when;
  });
}
