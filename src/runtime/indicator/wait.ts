import { getInfoString } from '../../core/base';
import { ANSWER_LIMIT } from '../../core/base/times.data';
import { addMessage } from '../messages/message-box';
import { noteCommand } from './answer-due';
import { afterAwake } from './awake-time';
import {
  getCover,
  hideLoadingIndicator,
  killLoadingIndicator,
  renewFailSafe,
  showLoadingIndicator,
} from './loading-indicator';

/** What a wait that was given up fails with. The user has been told by then. */
export const NO_ANSWER = new Error('There was no answer.');

/** In the order in which they began. */
const waits = new Set<Wait>();

/**
 * What the user can do meanwhile: nothing on a covered page; whatever he likes while a command is at work that leads
 * nowhere, or while a value is written. The page shows nothing new until the value is.
 */
export type WaitKind = 'covered' | 'command' | 'value';

/** Something that the user waits for. */
export class Wait {
  private isOverdue = false;
  private stopClock = () => {};
  private readonly endCommand: () => void;
  private cover = getCover();
  private readonly controller = new AbortController();
  /** Aborted once nobody waits any more. */
  readonly signal = this.controller.signal;

  constructor(
    /** Settles it as failed and ends the wait. What the model still answers then changes nothing on the page. */
    private readonly giveUp: () => void,
    readonly kind: WaitKind = 'covered',
    private readonly hide = hideLoadingIndicator,
  ) {
    waits.add(this);
    this.endCommand = kind === 'value' ? () => {} : noteCommand();
    this.begin();
  }

  private begin(): void {
    this.startClock();
    this.cover = getCover();
    showLoadingIndicator(this.kind !== 'covered');
  }

  private startClock(): void {
    this.isOverdue = false;
    this.stopClock();
    this.stopClock = afterAwake(ANSWER_LIMIT, () => {
      this.isOverdue = true;
      this.endUnwatched();
    });
  }

  /** Something that belongs to it has been answered. */
  renew(): void {
    if (this.cover.aborted) {
      this.begin();
    } else {
      this.startClock();
    }
  }

  /** Ends the wait once. What follows from its outcome begins while the page is still covered. */
  end(next = () => {}): void {
    if (waits.delete(this)) {
      this.stopClock();
      this.controller.abort();
      this.endCommand();
      next();
      if (!this.cover.aborted) {
        this.hide(this.kind !== 'covered');
      }
    }
  }

  /** Gives up. What then still has to be put in order begins a wait of its own. */
  stop(): void {
    this.controller.abort();
    this.giveUp();
    if (waits.has(this) && this.cover.aborted) {
      this.begin();
    }
  }

  /** The user may just look on after he has entered a value, and the page shows nothing new until this ends. */
  private endUnwatched(): void {
    if ([...waits].every(({ kind }) => kind === 'value')) {
      this.stop();
      tellNoAnswer();
    }
  }

  /** What lets the user go on is followed by more under one cover, so each has its own time. */
  isLate(): boolean {
    return (this.kind === 'covered' && this.cover.aborted) || this.isOverdue;
  }
}

/**
 * Called when the user acts on the page. Whoever goes on waiting gets his answer, however late; whoever doesn't ends
 * what is overdue, with all that has been started since.
 */
export function endOverdue(): void {
  // What waits behind something else mustn't begin when that ends, so the latest goes first.
  const all = [...waits].reverse();
  if (!all.some((wait) => wait.isLate())) {
    return;
  }
  for (const wait of all.filter((each) => each.kind !== 'value' || each.isLate())) {
    wait.stop();
  }
  tellNoAnswer();
}

/** Ends the watch over the start, while there is one. */
let endWatch: (() => void) | null = null;

/** To be called with each answer on a way of many steps: what goes on isn't overdue, however long it takes altogether. */
export function keepWaiting(): void {
  renewFailSafe();
  for (const wait of waits) {
    wait.renew();
  }
  if (endWatch) {
    watchStart();
  }
}

/** Tells the user when the first page lets him wait too long; it still comes when the answer does. Call the result then. */
export function watchStart(): () => void {
  const end = () => {
    endWatch?.();
    endWatch = null;
  };
  end();
  endWatch = afterAwake(ANSWER_LIMIT, () => {
    end();
    killLoadingIndicator();
    tellNoAnswer();
  });
  return end;
}

function tellNoAnswer(): void {
  addMessage('error', getInfoString('ZUXInfoBundle', 'MSG_NO_ANSWER') ?? '');
}
