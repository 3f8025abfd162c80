import { level } from '../base';
import { IllegalArgumentException } from '../util/exceptions';
import { QivPerfTimingConsoleLogger, type RecordType } from './console-logger';
import { Performance } from './logger';
import {
  enterBlock,
  getCurrentDepth,
  getMaxDepth,
  getNextSequenceId,
  hasRoom,
  leaveBlock,
  resetDepth,
} from './scope';

const consoleLogger = new QivPerfTimingConsoleLogger();
let firstTime: number | undefined;
let lastTiming = 0;

/** Blocks that were started when no level was left. Their ends are skipped as well. */
let unrecordedBlocks = 0;
let openCalls = 0;

/** Opens a block. Timing never fails its caller: a block beyond the limit isn't recorded. */
export function start(label?: string, detail?: string, key?: string): void {
  if (Performance.isLoggable(level.FINE)) {
    openBlock('START', label, detail, key);
  }
}

/** Closes a block; the end of the outermost one prints the table. */
export function stop(label?: string, detail?: string, key?: string): void {
  if (Performance.isLoggable(level.FINE)) {
    closeBlock('STOP', label, detail, key);
  }
}

/** Times a call that waits for its answer. Any number of them lie side by side. Call the result at the end. */
export function startCall(label: string, detail?: string): () => void {
  if (!Performance.isLoggable(level.FINE)) {
    return () => {};
  }
  openCalls++;
  point('START', false, false, true, label, detail);
  return () => {
    openCalls--;
    point('STOP', getCurrentDepth() === 0 && openCalls === 0, false, true, label, detail);
  };
}

export function openBlock(type: RecordType, label?: string, detail?: string, key?: string): void {
  if (hasRoom()) {
    enterBlock();
    log(type, false, false, true, label, detail, key);
  } else {
    unrecordedBlocks++;
  }
}

export function closeBlock(type: RecordType, label?: string, detail?: string, key?: string): void {
  if (unrecordedBlocks > 0) {
    unrecordedBlocks--;
  } else {
    log(type, getCurrentDepth() === 1 && openCalls === 0, false, true, label, detail, key);
    leaveBlock();
  }
}

/** One record at FINER. */
export function snapshot(label?: string, detail?: string, key?: string): void {
  if (Performance.isLoggable(level.FINER)) {
    point('CHECK', false, false, true, label, detail, key);
  }
}

/** One record at FINEST. */
export function trace(label?: string, detail?: string, key?: string): void {
  if (Performance.isLoggable(level.FINEST)) {
    point('TRACE', false, false, true, label, detail, key);
  }
}

/** A milestone; `closeRecord` prints the table after it, or before it with `closeBefore`. */
export function perfTimings(
  closeRecord: boolean,
  closeBefore: boolean,
  timing: boolean,
  label?: string,
  detail?: string,
  key?: string,
): void {
  if (Performance.isLoggable(level.FINE)) {
    point(undefined, closeRecord, closeBefore, timing, label, detail, key);
  }
}

function point(...record: Parameters<typeof log>): void {
  if (hasRoom()) {
    enterBlock();
    log(...record);
    leaveBlock();
  }
}

export function log(
  type: RecordType | undefined,
  closeRecord: boolean,
  closeBefore: boolean,
  timing: boolean,
  label?: string,
  detail?: string,
  key?: string,
): void {
  if (getCurrentDepth() > getMaxDepth() - 1) {
    logFault('over the top', label, detail, key);
    return;
  }
  if (getCurrentDepth() < 0) {
    logFault('negative', label, detail, key);
    resetDepth();
  }
  if (!Performance.isLoggable(level.FINE)) {
    return;
  }
  if ([closeRecord, closeBefore, timing].some((flag) => typeof flag !== 'boolean')) {
    throw new IllegalArgumentException(
      `closeRecord=${closeRecord}, closeBefore=${closeBefore}, timing=${timing}`,
    );
  }

  const message = `${label ?? ''} ${detail ?? ''}`;
  const now = Date.now();
  firstTime ??= now;
  if (closeRecord && closeBefore) {
    consoleLogger.closeRecord();
    store(type, message, key, now, 0);
  } else {
    store(type, message, key, now, now - firstTime);
    if (closeRecord) {
      consoleLogger.closeRecord();
    }
  }
  if (closeRecord) {
    firstTime = undefined;
  }
}

function logFault(where: string, label?: string, detail?: string, key?: string): void {
  const record = `(key=${key}, str1=${label}, str2=${detail})`;
  const message = `Attempting to go ${where} in the nesting level for record: ${record}`;
  Performance.logp(level.SEVERE, 'QivPerfTimingConsoleLogger', '--ERROR--', message);
}

/** A timing of 0 counts as none. */
function store(
  type: RecordType | undefined,
  message: string,
  key: string | undefined,
  time: number,
  timing: number,
): void {
  consoleLogger.storeLogRecord({
    sequence: getNextSequenceId(type),
    mtype: type,
    depth: getCurrentDepth(),
    when: new Date(time),
    message,
    timing: timing || null,
    delta: timing ? timing - lastTiming : null,
    key: key || null,
  });
  lastTiming = timing || lastTiming;
}
