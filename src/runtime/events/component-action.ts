import { getTerms, readAgain } from '../../core';
import type { Deferred, Result } from '../../platform/dom';
import type { Around } from '../drafts/around-typed';
import type { Entered } from '../drafts/entered-values';
import { NO_ANSWER } from '../indicator/wait';
import { getTermsBehind } from '../tree/data-change-index';
import type { VisitContext } from '../tree/visit-context';
import type { ZuxNode } from '../tree/zux-node';
import { handleBatchDataChangeListener } from '../update/data-change-listener';
import { isDesignTime } from '../util/design-time';
import { isValueTrue } from '../util/values';
import { requiredControlValueChanged } from '../validation/validation-data';
import type { ComponentEvent } from './event-objects';
import { confirmInput, readInput, takeBack } from './user-input';

/** One thing that the user has done to a component. */
export interface UserAction {
  node: ZuxNode;
  type: string;
  /** The attribute that the user has changed, if any. */
  name?: string;
  value: unknown;
  around?: Around | null;
  /** Without an event object the value is written, and no listener hears of it. */
  event?: ComponentEvent;
  /** Of a value entered there before that the model hasn't taken. */
  refusal?: Entered['refusal'];
  /** Aborted once nobody waits for it any more: then the rest of it is left out. */
  signal: AbortSignal;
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
 * value or, where there is none, what it was told. Called while the node's row is current.
 */
export type ActionRunner = (action: ComponentAction, context: VisitContext) => Result<unknown>;

/** Has the runner perform the action, and sees to what the model doesn't take. */
export function performAction(
  run: ActionRunner,
  action: UserAction,
  context: VisitContext,
  done: Deferred<unknown>,
): void {
  const { node } = action;
  if (isDesignTime()) {
    done.resolve(undefined);
    return;
  }
  const input = readInput(action, context);
  if (!input) {
    done.reject();
    return;
  }
  const group = findValidationGroup(action);
  const finish = (isDone: boolean, problem: unknown) => {
    if (!problem && input.target && (action.signal.aborted || action.refusal?.isLost)) {
      // The page may have gone back to what the model had before.
      readAgain(input.target);
    }
    if (action.signal.aborted) {
      return;
    }
    if (problem) {
      takeBack(input, group !== null, problem);
    } else if (input.target) {
      confirmInput(input);
      // Plain beans raise no event for it, and other components may show it too.
      handleBatchDataChangeListener(getTerms(input.target).flatMap(getTermsBehind));
    }
    if (isDone && group && isValueTrue(node.getAttribute('required'))) {
      requiredControlValueChanged(group);
    }
    if (isDone) {
      done.resolve(problem);
    } else {
      done.reject();
    }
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

/** The validation group for which the value counts, if any. */
export function findValidationGroup({ node, type, name }: UserAction): HTMLElement | null {
  if (type !== 'valueChange' || name !== node.__attrToValidate) {
    return null;
  }
  const element = node.__getClosestRenderedNode()?.getElement();
  return element?.closest<HTMLElement>('.zux-validationGroup') ?? null;
}
