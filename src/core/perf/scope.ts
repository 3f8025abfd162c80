import { IllegalArgumentException } from '../util/exceptions';

/** How many blocks may lie within one another, plus one. */
const LIMIT = 31;

/** Counter i numbers the records at depth i + 1. */
const counters: number[] = new Array(LIMIT).fill(0);
let depth = 0;
let maxDepth = 30;

export function getCurrentDepth(): number {
  return depth;
}

/** Records deeper than this less one are refused; a sequence id has this many parts. */
export function getMaxDepth(): number {
  return maxDepth;
}

export function setMaxDepth(newDepth: number): void {
  maxDepth = newDepth;
}

/** Whether one more block can be entered. */
export function hasRoom(): boolean {
  return depth + 1 < LIMIT;
}

export function adjustScopeLevel(change: number): void {
  if (depth + change >= LIMIT) {
    throw new IllegalArgumentException(`performance logging too deep to record (depth=${depth}).`);
  }
  if (change < 0) {
    resetCounter(depth + 1);
  }
  depth += change;
}

export function enterBlock(): void {
  adjustScopeLevel(1);
}

export function leaveBlock(): void {
  adjustScopeLevel(-1);
}

/** Stops without a start bring the depth below 0; the next record starts from the ground again. */
export function resetDepth(): void {
  depth = 0;
}

export function resetCounter(index: number): void {
  if (index in counters) {
    counters[index] = 0;
  }
}

/** The numbers of the open blocks. The end of a block repeats the id of its start. */
export function getNextSequenceId(type: string | undefined): string {
  if (depth > 0 && type !== 'STOP' && type !== 'STOP.STORY') {
    counters[depth - 1]++;
  }
  const zeros = new Array(LIMIT).fill(0);
  return [...counters.slice(0, depth), ...zeros].slice(0, maxDepth).join('.');
}

export function getCurrentSequenceId(): string {
  return `ID: ${counters.join(',')}`;
}
