import { perf } from '../../core';
import { level, logInfoResource } from '../../core/base';
import { Deferred, type ElementLike, elementOf, getData, type Result } from '../../platform/dom';
import { type Entered, keepEntered, listRefused, releaseEntered } from '../drafts/entered-values';
import { placeOf, writeDraft } from '../drafts/field';
import { askForIds } from '../drafts/shown-records';
import { afterAwake } from '../indicator/awake-time';
import { FAIL_SAFE } from '../indicator/loading-indicator';
import { NO_ANSWER, takeOver, Wait, type WaitKind } from '../indicator/wait';
import { requestUpdate } from '../rows/late-rows';
import { getPageRootNode, visitOnPage } from '../tree/page-root';
import { findOnPage, isInPlainRow } from '../tree/successor';
import type { VisitContext } from '../tree/visit-context';
import type { ZuxNode } from '../tree/zux-node';
import {
  enterCriticalSection,
  leaveCriticalSection,
  letUpdatesThrough,
  runWhenFree,
} from '../update/critical-section';
import { applyChanges } from '../update/data-change-listener';
import { isDesignTime } from '../util/design-time';
import { popNonBlockingCall, pushNonBlockingCall } from '../util/small-helpers';
import { forgetFault } from '../validation/faults';
import { runAsBatch } from './batch-event';
import { type ActionRunner, performAction } from './component-action';
import { type ComponentEvent, StayingActionEvent, ValueChangeEvent } from './event-objects';
import { getReactingTags } from './listeners';
import { Offer } from './offers';
import { runInSteps } from './serial-event';

/** Made when its turn comes: rows that it names may have moved by then. Without an answer there is nothing to tell. */
type LateEvent = () => ComponentEvent | undefined;

type Process = (
  node: ZuxNode | ElementLike,
  type: string,
  name: string | null | undefined,
  value: unknown,
  event: ComponentEvent | LateEvent | null | undefined,
  done: Deferred<unknown>,
  offer: Offer | undefined,
  wait: Wait,
) => void;

/** What an event fails with when the component, or the row that it is about, has gone under the finger. */
const GONE = new Error('What was touched has gone.');

/** Whether the user may act on the page now. If so, he no longer waits for what is overdue. */
export function acceptEvent(): boolean {
  if (zux.transitioning || isDesignTime()) {
    return false;
  }
  takeOver();
  return true;
}

/**
 * Writes what the user has changed to the model and runs the listeners and behaviours of the component. One event
 * waits for another. The result is what the model has refused, if anything. What he was offered is known before, when
 * something had to be checked.
 */
export function processZuxEvent(
  node: ZuxNode | ElementLike,
  type: string,
  name?: string | null,
  value?: unknown,
  event?: ComponentEvent | LateEvent | null,
  offered?: Offer,
): Result<unknown> {
  if (type !== 'valueChange') {
    // What the user does may hang on what he has typed.
    writeDraft();
  }
  const done = new Deferred<unknown>();
  const { useBatchProcessing, mockData } = qiv.vq.environment.profile;
  const { zux: runtime } = qiv.vq.internal;
  const process =
    useBatchProcessing && !mockData ? runtime.processZuxEventImplBatch : runtime.processZuxEventImplSerial;
  if (!getPageRootNode()) {
    return done.reject();
  }
  const kind = kindOfWait(node, type, event);
  const beginWait = () => {
    const wait = new Wait(() => wait.end(() => done.reject(NO_ANSWER)), kind);
    return wait;
  };
  // The user doesn't wait for a value before it is sent.
  const wait = kind === 'value' ? null : beginWait();
  const entered = name && isNode(node) ? { node, name, value, place: placeOf(node, name) } : null;
  const offer = offered ?? (isNode(node) ? new Offer(node, type, entered?.place) : undefined);
  if (entered) {
    forgetFault(entered.node);
    keepEntered(entered);
  }
  const start = () => {
    if (done.state() === 'pending') {
      process(node, type, name, value, event, done, offer, wait ?? beginWait());
    } else if (entered) {
      releaseEntered(entered.node, entered.name);
    }
  };
  runWhenFree(() => {
    // A command needs what was entered before it, which may have been lost while it waited.
    if (type === 'action' && done.state() === 'pending') {
      sendLost();
    }
    runWhenFree(start);
  });
  return done;
}

/** Sends again what the user has entered and the model never got. */
export function sendLost(): void {
  sendAgain(listRefused().filter(({ refusal }) => refusal?.isLost));
}

export function sendAgain(refused: Entered[]): void {
  for (const { node, name, value, refusal } of refused) {
    processZuxEvent(node, 'valueChange', name, value, new ValueChangeEvent(refusal?.modelValue, value));
  }
}

/** The older name. */
export function deprecatedProcessZuxEvent(...args: Parameters<typeof processZuxEvent>): Result<unknown> {
  const names = ['zux.processZuxEvent', 'qiv.vq.api.zux.processZuxEvent'];
  logInfoResource('ZUXInfoBundle', level.WARNING, 'processZuxEvent', 'MSG_DEPRECATED', ...names);
  return processZuxEvent(...args);
}

/** What may put another page or a popup under the next tap covers the page from the start. */
function kindOfWait(target: ZuxNode | ElementLike, type: string, event: unknown): WaitKind {
  if (type === 'valueChange') {
    return 'value';
  }
  const leadsOn =
    !isNode(target) ||
    (type === 'action' &&
      !(event instanceof StayingActionEvent) &&
      target.tag.getAttribute('action') !== undefined) ||
    getReactingTags({ node: target, type }).some(({ name }) => name.endsWith('PopupBehavior'));
  return leadsOn ? 'covered' : 'command';
}

/** Everything that the event makes wait belongs to it until it settles, and is released however it ends. */
function processWith(run: ActionRunner, label: string): Process {
  return (target, type, name, value, event, done, offer, wait) => {
    const settle = (isDone: boolean, reason?: unknown) =>
      wait.end(() => (isDone ? done.resolve(reason) : done.reject(reason)));
    if (!getPageRootNode()) {
      settle(false);
      return;
    }
    enterCriticalSection();
    askForIds();
    wait.renew();
    const isEntered = type === 'valueChange';
    pushNonBlockingCall();
    perf.start(label, type);

    const node = nodeOf(target);
    const begin = () => {
      if (done.state() !== 'pending') {
        return;
      }
      let isReached = false;
      try {
        // What the user has touched may stand elsewhere in the model by now, or be gone.
        applyChanges(true);
        const wasLost = node !== undefined && name != null && releaseEntered(node, name);
        const isLate = typeof event === 'function';
        const told = isLate ? event() : (event ?? undefined);
        isReached =
          node !== undefined &&
          (told !== undefined || !isLate) &&
          !offer?.isWithdrawn(wasLost) &&
          visitNode(node, isEntered, (context, found) => {
            const action = {
              node: found,
              type,
              name: name ?? undefined,
              value,
              event: told,
              wasLost,
              signal: wait.signal,
            };
            performAction(run, action, context, done, settle);
          });
      } catch (error) {
        isReached = true;
        report(error);
        settle(false);
      }
      if (!isReached) {
        if (node && name) {
          requestUpdate(node, name);
        }
        settle(!node, GONE);
      }
    };
    if (offer) {
      offer.whenKnown().done(begin);
    } else {
      begin();
    }
    // A value that the model may still refuse isn't for the rest of the page.
    const stopClock = isEntered ? undefined : afterAwake(FAIL_SAFE, letUpdatesThrough);
    done.always(() => {
      perf.stop(label);
      popNonBlockingCall();
      stopClock?.();
      leaveCriticalSection();
    });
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

export const processZuxEventImplBatch = processWith(
  runAsBatch,
  'qiv.vq.internal.zux.processZuxEventImplBatch',
);
export const processZuxEventImplSerial = processWith(
  runInSteps,
  'qiv.vq.internal.zux.processZuxEventImplSerial',
);

function isNode(target: ZuxNode | ElementLike): target is ZuxNode {
  return !(target instanceof Element) && !('length' in target);
}

function nodeOf(target: ZuxNode | ElementLike): ZuxNode | undefined {
  if (isNode(target)) {
    return target;
  }
  const names = [
    'A wrapper as the first parameter of qiv.vq.api.zux.processZuxEvent',
    'qiv.vq.api.zux.processZuxEvent with an qiv.vq.api.zux.ZuxNode as the first parameter',
  ];
  logInfoResource('ZUXInfoBundle', level.WARNING, 'processZuxEvent', 'MSG_DEPRECATED', ...names);
  const element = elementOf(target);
  return element ? getData(element, 'zuxNode') : undefined;
}

function report(error: unknown): void {
  qiv.vq.internal.zux.errorHandlerImpl(null, error);
}
