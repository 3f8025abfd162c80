import { perf, readAgain } from '../../core';
import { level, logInfoResource } from '../../core/base';
import { byId, Deferred, type ElementLike, elementOf, getData, type Result } from '../../platform/dom';
import { NO_ANSWER, takeOver, Wait } from '../indicator/wait';
import { keepEntered, releaseEntered } from '../tree/entered-values';
import { getPageRootNode, visitOnPage } from '../tree/page-root';
import { findOnPage, isInPlainList } from '../tree/successor';
import type { VisitContext } from '../tree/visit-context';
import type { ZuxNode } from '../tree/zux-node';
import { enterCriticalSection, leaveCriticalSection, runWhenFree } from '../update/critical-section';
import { applyChanges } from '../update/data-change-listener';
import { isDesignTime } from '../util/design-time';
import { popNonBlockingCall, pushNonBlockingCall } from '../util/small-helpers';
import { isValueTrue } from '../util/values';
import { requiredControlValueChanged } from '../validation/validate';
import { runAsBatch } from './batch-event';
import type { ComponentEvent } from './event-objects';
import { runInSteps } from './serial-event';
import { readInput, takeBack } from './user-input';

/** One thing that the user has done to a component. */
export interface UserAction {
  node: ZuxNode;
  type: string;
  /** The attribute that the user has changed, if any. */
  name?: string;
  value: unknown;
  /** Without an event object the value is written, and no listener hears of it. */
  event?: ComponentEvent;
  /** Whether a value entered there before got no answer. */
  wasLost: boolean;
  /** True once nobody waits for it any more: then the rest of it is left out. */
  isOver(): boolean;
}

/** The same with the value as the model takes it. */
export interface ComponentAction extends UserAction {
  /** The value as the user has entered it. */
  entered: unknown;
  /** What the attribute goes back to when the model refuses the value. */
  former: unknown;
  /** The expression that the value is written to. */
  target: string | null;
  /** What the model had there before. */
  modelValue: unknown;
}

/**
 * Performs the action and settles when all that belongs to it is done, with the error when the model hasn't taken the
 * value. Called while the node's row is current.
 */
export type ActionRunner = (action: ComponentAction, context: VisitContext) => Result<unknown>;

type Process = (
  node: ZuxNode | ElementLike,
  type: string,
  name: string | null | undefined,
  value: unknown,
  event: ComponentEvent | null | undefined,
  done: Deferred,
) => void;

/** What an event fails with when its row has left the list under the finger. */
const ROW_GONE = new Error('The row has gone.');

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
 * waits for another; all but new values cover the page from the start.
 */
export function processZuxEvent(
  node: ZuxNode | ElementLike,
  type: string,
  name?: string | null,
  value?: unknown,
  event?: ComponentEvent | null,
): Result {
  const done = new Deferred();
  const { useBatchProcessing, mockData } = qiv.vq.environment.profile;
  const { zux: runtime } = qiv.vq.internal;
  const process =
    useBatchProcessing && !mockData ? runtime.processZuxEventImplBatch : runtime.processZuxEventImplSerial;
  if (!getPageRootNode()) {
    return done.reject();
  }
  const wait = isGentle(type) ? null : new Wait(() => wait?.end(() => done.reject(NO_ANSWER)));
  if (name && isNode(node)) {
    keepEntered({ node, name, value });
  }
  runWhenFree(() => {
    if (done.state() === 'pending') {
      process(node, type, name, value, event, done);
    } else if (name && isNode(node)) {
      releaseEntered(node, name);
    }
    wait?.end();
  });
  return done;
}

/** The older name. */
export function deprecatedProcessZuxEvent(...args: Parameters<typeof processZuxEvent>): Result {
  const names = ['zux.processZuxEvent', 'qiv.vq.api.zux.processZuxEvent'];
  logInfoResource('ZUXInfoBundle', level.WARNING, 'processZuxEvent', 'MSG_DEPRECATED', ...names);
  return processZuxEvent(...args);
}

/** While a value is written the user goes on to the next one. */
function isGentle(type: string): boolean {
  return type === 'valueChange';
}

/** Everything that the event makes wait belongs to it until it settles, and is released however it ends. */
function processWith(run: ActionRunner, label: string): Process {
  return (target, type, name, value, event, done) => {
    if (!getPageRootNode()) {
      done.reject();
      return;
    }
    enterCriticalSection();
    const isOver = () => done.state() !== 'pending';
    const wait = new Wait(() => settle(false, NO_ANSWER), isGentle(type));
    pushNonBlockingCall();
    perf.start(label, type);
    const settle = (isDone: boolean, ...reason: unknown[]) =>
      wait.end(() => {
        perf.stop(label);
        if (isDone) {
          done.resolve();
        } else {
          done.reject(...reason);
        }
        popNonBlockingCall();
      });

    const node = nodeOf(target);
    let isReached = false;
    try {
      // What the user has touched may stand elsewhere in the model by now, or be gone.
      applyChanges();
      const wasLost = node !== undefined && name != null && releaseEntered(node, name);
      isReached =
        node !== undefined &&
        visitNode(node, isGentle(type), (context, found) => {
          const action = {
            node: found,
            type,
            name: name ?? undefined,
            value,
            event: event ?? undefined,
            wasLost,
            isOver,
          };
          perform(run, action, context, done, settle);
        });
    } catch (error) {
      isReached = true;
      report(error);
      settle(false);
    }
    if (!isReached) {
      settle(!node || !isInPlainList(node), ROW_GONE);
    }
    done.always(leaveCriticalSection);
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
  const { parent, key } = node;
  return (
    isEntered &&
    parent !== null &&
    typeof key !== 'number' &&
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

function perform(
  run: ActionRunner,
  action: UserAction,
  context: VisitContext,
  done: Result,
  settle: (isDone: boolean) => void,
): void {
  const { node, type, name } = action;
  if (isDesignTime()) {
    settle(true);
    return;
  }
  const input = readInput(action, context);
  if (!input) {
    settle(false);
    return;
  }
  const isValidated = type === 'valueChange' && name === node.__attrToValidate;
  const group = isValidated ? findGroup(node) : null;
  const finish = (isDone: boolean, problem: unknown) => {
    if (!problem && input.target && (action.isOver() || action.wasLost)) {
      // The page may have gone back to what the model had before.
      readAgain(input.target);
    }
    if (action.isOver()) {
      return;
    }
    if (problem) {
      takeBack(input, group !== null, problem);
    }
    if (isDone && problem !== NO_ANSWER && group && isValueTrue(node.getAttribute('required'))) {
      requiredControlValueChanged(group);
    }
    settle(isDone);
  };
  done.fail((reason) => {
    if (reason === NO_ANSWER) {
      takeBack(input, group !== null, reason);
    }
  });
  run(input, context)
    .done((problem) => finish(true, problem))
    .fail((problem) => finish(false, problem));
}

/** The validation group that the control stands in. */
function findGroup(node: ZuxNode): HTMLElement | null {
  const closest = node.__getClosestRenderedNode();
  return (closest && byId(closest.getId())?.closest<HTMLElement>('.zux-validationGroup')) ?? null;
}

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
