import { ANSWER_LIMIT } from '../../base/times.data';
import type { Failure, Success } from './callbacks';
import { getContextId } from './method-calls';
import type { Question } from './question';

/**
 * Sends a question to the Java side, and once more when its answer is lost: when another one, asked much later, has come
 * before it. The first answer counts.
 */
export function ask(
  question: Question,
  send: (successes: Success[], failures: Failure[]) => void,
  successes: Success[],
  failures: Failure[],
): void {
  let isAnswered = false;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const sendOnce = () => {
    let isFirst = false;
    const finish = () => {
      isFirst = !isAnswered;
      isAnswered = true;
      question.end();
      clearTimeout(timer);
    };
    const guard = (callback: Success | Failure) => (request: unknown, answer: unknown) =>
      isFirst && callback(request, answer);
    send([finish, ...successes.map(guard)], [finish, ...failures.map(guard)]);
  };
  const waitFor = (patience: number) => {
    timer = setTimeout(() => {
      if (question.hasChanged(['bindings'])) {
        // It was for another page.
        question.withdraw();
      } else {
        getContextId(() => !isAnswered && sendOnce());
        waitFor(2 * patience);
      }
    }, patience);
  };
  sendOnce();
  if (!isAnswered) {
    waitFor(ANSWER_LIMIT);
  }
}
