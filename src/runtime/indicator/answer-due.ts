import { COMMAND_ECHO } from '../../core/base/times.data';

/** The commands that the user waits for. */
const commands = new Set<object>();
let lastEnd = Number.NEGATIVE_INFINITY;

export function noteCommand(command: object): void {
  commands.add(command);
}

export function noteCommandEnd(command: object): void {
  if (commands.delete(command)) {
    lastEnd = performance.now();
  }
}

/** Whether the user waits for what a command of his does. */
export function isCommandAtWork(): boolean {
  return commands.size > 0;
}

/** The same, or he has just got it. */
export function isAnswerDue(): boolean {
  return isCommandAtWork() || performance.now() - lastEnd < COMMAND_ECHO;
}
