import { Deferred, type Result, resultOf } from '../../platform/dom';
import { countNews } from '../update/data-change-listener';

/** So long after its answer the model may take to tell what has changed, in milliseconds. */
export const TELL_TIME = 50;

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

/** For what the user does now. It may have to wait for something else first. */
export class News {
  private readonly act = getPresentAct();
  private readonly before = answered;
  private count = 0;

  /** When the page knows what has come of all that was before. */
  whenTold(): Result {
    const isNew = answered && answered !== this.before && answered.act !== this.act;
    return isNew ? answered!.told : resultOf(undefined);
  }

  noteAsked(): void {
    this.count = countNews();
  }

  /** Unless the model has told by then. */
  noteAnswered(): void {
    if (countNews() === this.count) {
      const told = new Deferred();
      answered = { act: this.act, told };
      setTimeout(() => told.resolve(), TELL_TIME);
    }
  }
}
