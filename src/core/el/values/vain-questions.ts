import { IN_A_ROW } from '../../base/times.data';

/** How often in a row an answer may come too late or be overtaken. */
const MOST_TIMES = 3;

/** What the page has just asked for, the latest last. */
const asked = new Map<string, { times: number; time: number }>();

/**
 * Notes that the page lacks a value. True when it has asked for it again and again, and no answer has helped: then it has to
 * wait, or it would ask for ever.
 */
export function isAskedInVain(expression: string): boolean {
  const time = performance.now();
  for (const [name, last] of asked) {
    if (time - last.time < IN_A_ROW) {
      break;
    }
    asked.delete(name);
  }
  const times = (asked.get(expression)?.times ?? 0) + 1;
  asked.delete(expression);
  asked.set(expression, { times, time });
  return times > MOST_TIMES;
}

/** Something has changed: an answer may help now. */
export function forgetVainQuestions(): void {
  asked.clear();
}
