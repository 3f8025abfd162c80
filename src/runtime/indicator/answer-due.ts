import { COMMAND_ECHO } from '../../core/base/times.data';

/** How many commands the user waits for. */
let commands = 0;
let lastEnd = Number.NEGATIVE_INFINITY;

/** Call the result once when it has ended. */
export function noteCommand(): () => void {
  commands++;
  return () => {
    commands--;
    lastEnd = performance.now();
  };
}

/** Whether the user waits for what a command of his does. */
export function isCommandAtWork(): boolean {
  return commands > 0;
}

/** The same, or he has just got it. */
export function isAnswerDue(): boolean {
  return isCommandAtWork() || performance.now() - lastEnd < COMMAND_ECHO;
}
