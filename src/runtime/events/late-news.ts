import { Deferred, type Result, resultOf } from '../../platform/dom';
import { countNews } from '../update/data-change-listener';

/** So long after its answer the model may take to tell what has changed, in milliseconds. */
const TELL_TIME = 50;

/** What the user does in one go: a tap may press a row, and select it. */
let present: object | null = null;
/** The last one that the model has answered, and has yet to tell what came of it. */
let answered: { act: object; told: Result } | null = null;

function getPresentAct(): object {
  if (!present) {
    present = {};
    queueMicrotask(() => {
      present = null;
    });
  }
  return present;
}

/** For what the user does now: what it answers tells later when the page knows what has come of all that was before. */
export function watchNews(): { whenTold(): Result; followAnswer(done: Result<unknown>): () => void } {
  const act = getPresentAct();
  const before = answered;
  return {
    whenTold: () =>
      answered && answered !== before && answered.act !== act ? answered.told : resultOf(undefined),

    /** Call the answer when it has begun: if it isn't done by then, it asks the model. */
    followAnswer(done) {
      const count = countNews();
      let isAsking = false;
      done.always(() => {
        if (isAsking && countNews() === count) {
          const told = new Deferred();
          answered = { act, told };
          setTimeout(() => told.resolve(), TELL_TIME);
        }
      });
      return () => {
        isAsking = true;
      };
    },
  };
}
