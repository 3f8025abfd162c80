import { perf } from '../../core';
import { level } from '../../core/base';
import { ANSWER_LIMIT } from '../../core/base/times.data';
import { Deferred, type ElementLike, elementOf, getData, run } from '../../platform/dom';
import { releaseEntered } from '../drafts/entered-values';
import { afterAwake } from '../indicator/awake-time';
import { NO_ANSWER, Wait, type WaitKind } from '../indicator/wait';
import { warn } from '../render/deprecated';
import { visitOnPage } from '../tree/page-root';
import { findOnPage, isInPlainRow } from '../tree/successor';
import type { VisitContext } from '../tree/visit-context';
import type { ZuxNode } from '../tree/zux-node';
import {
  afterPause,
  enterCriticalSection,
  leaveCriticalSection,
  letUpdatesThrough,
} from '../update/critical-section';
import { applyChanges } from '../update/data-change-listener';
import { requestUpdate } from '../update/mark-node-for-update';
import { popNonBlockingCall, pushNonBlockingCall } from '../util/small-helpers';
import { runAsBatch } from './batch-event';
import { type ActionRunner, performAction } from './component-action';
import type { ComponentEvent } from './event-objects';
import type { Offer } from './offers';
import { runInSteps } from './serial-event';

/** Made when its turn comes: rows that it names may have moved by then. Without an answer there is nothing to tell. */
export type LateEvent = () => ComponentEvent | undefined;

/** The result of something that the user has done, with what belongs to that from before its turn on. */
export class Turn extends Deferred<unknown> {
  wait?: Wait;

  constructor(
    readonly offer?: Offer,
    readonly makeEvent?: LateEvent,
  ) {
    super();
  }

  beginWait(kind: WaitKind): Wait {
    this.wait = new Wait(() => this.reject(NO_ANSWER), kind);
    return this.wait;
  }

  override resolve(refusal: unknown): this {
    return this.end(() => super.resolve(refusal));
  }

  override reject(...reasons: unknown[]): this {
    return this.end(() => super.reject(...reasons));
  }

  /** Nobody waits for it any more, whoever has settled it. */
  private end(settle: () => void): this {
    if (!this.wait) {
      settle();
    }
    this.wait?.end(settle);
    return this;
  }
}

/** What an event fails with when the user hasn't meant what is there by its turn, or may not use it any more. */
const NOT_MEANT = new Error('What was touched has gone or changed.');

/** Everything that the event makes wait belongs to it until it settles, and is released however it ends. */
function takeTurnWith(runner: ActionRunner, way: string) {
  const label = `qiv.vq.internal.zux.processZuxEventImpl${way}`;
  return (
    target: ZuxNode | ElementLike,
    type: string,
    name: string | null | undefined,
    value: unknown,
    event: ComponentEvent | null | undefined,
    result: Record<'resolve' | 'reject', (reason?: unknown) => unknown>,
  ): void => {
    const node = nodeOf(target);
    const isEntered = type === 'valueChange';
    const done = result instanceof Turn ? result : new Turn();
    if (done !== result) {
      // A script may call this by itself.
      done.done((refusal) => result.resolve(refusal)).fail((reason) => result.reject(reason));
    }
    const { offer, makeEvent, wait = done.beginWait(isEntered ? 'value' : 'command') } = done;
    if (!node) {
      done.resolve(undefined);
      return;
    }
    enterCriticalSection();
    perf.start(label, type);
    pushNonBlockingCall();
    wait.renew();
    // A value that the model may still refuse isn't for the rest of the page.
    const stopClock = isEntered ? undefined : afterAwake(ANSWER_LIMIT, letUpdatesThrough);
    done.always(() => {
      stopClock?.();
      popNonBlockingCall();
      perf.stop(label);
      leaveCriticalSection();
    });

    /** False when what the user has touched isn't there any more, or isn't for him. */
    const perform = (): boolean => {
      // It may stand elsewhere in the model by now.
      applyChanges(true);
      const refusal = name == null ? undefined : releaseEntered(node, name);
      const told = makeEvent ? makeEvent() : (event ?? undefined);
      if ((makeEvent && !told) || offer?.isWithdrawn(refusal?.isLost)) {
        return false;
      }
      return visitNode(node, isEntered, (context, found) => {
        const what = { type, name: name ?? undefined, value, around: offer?.entered?.around, event: told };
        const action = { node: found, ...what, refusal, signal: wait.signal };
        performAction(runner, action, context, done);
      });
    };
    const begin = () => {
      try {
        // Nobody may wait for it any more.
        if (done.state() === 'pending' && !perform()) {
          if (name) {
            requestUpdate(node, name);
          }
          done.reject(NOT_MEANT);
        }
      } catch (error) {
        qiv.vq.internal.zux.errorHandlerImpl(null, error);
        done.reject();
      }
    };
    if (offer) {
      run(offer.findOut()).done(() => afterPause(begin));
    } else {
      begin();
    }
  };
}

/**
 * Runs the step while the node's row is current; false when the node has left the page. What the user has entered is
 * written all the same, unless nobody knows any more where its row is.
 */
function visitNode(
  node: ZuxNode,
  isEntered: boolean,
  step: (context: VisitContext, node: ZuxNode) => void,
): boolean {
  const present = findOnPage(node) ?? node;
  if (visitOnPage(present, (context) => step(context, present))) {
    return true;
  }
  const { parent } = node;
  return (
    isEntered &&
    parent !== null &&
    !isInPlainRow(node) &&
    visitNode(parent, true, (context) => step(context, node))
  );
}

export const processZuxEventImplBatch = takeTurnWith(runAsBatch, 'Batch');
export const processZuxEventImplSerial = takeTurnWith(runInSteps, 'Serial');

export function isNode(target: ZuxNode | ElementLike): target is ZuxNode {
  return !(target instanceof Element) && !('length' in target);
}

function nodeOf(target: ZuxNode | ElementLike): ZuxNode | undefined {
  if (isNode(target)) {
    return target;
  }
  warn(
    'A wrapper as the first parameter of qiv.vq.api.zux.processZuxEvent',
    'qiv.vq.api.zux.processZuxEvent with an qiv.vq.api.zux.ZuxNode as the first parameter',
    level.WARNING,
  );
  const element = elementOf(target);
  return element ? getData(element, 'zuxNode') : undefined;
}
