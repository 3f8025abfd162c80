import { getData, isDone, outcomeOf, type Result, run, type Work } from '../../platform/dom';
import {
  ActionEvent,
  acceptEvent,
  findOnPage,
  isUsable,
  navigateTo,
  Offer,
  onTap,
  processZuxEvent,
  StayingActionEvent,
  takeOver,
  validate,
  writeDraft,
  type ZuxNode,
} from '../../runtime';
import { keepPressed } from './pressed-look';

/** The components that the page still reacts to, by id. */
const underWay = new Set<string>();

/** Makes a tap on the element validate, raise the node's action event and go where its action leads. */
export function actOnTap(element: HTMLElement, isActive: () => boolean): void {
  onTap(element, (event) => {
    event.preventDefault();
    event.stopPropagation();
    if (isActive()) {
      runCommand(element)?.always(keepPressed(element));
    }
  });
}

/**
 * Does all that a tap on a component stands for; settled when the page has reacted. Null when the tap doesn't count: the
 * component has left the page under the finger, or the page still reacts to the tap before.
 */
export function runCommand(element: HTMLElement, mayLeave = true): Result | null {
  const node = findOnPage(getData(element, 'zuxNode') as ZuxNode);
  if (!node) {
    return null;
  }
  const id = node.getId();
  // Before an overdue command is given up, or this tap would run it again.
  const isRepeated = underWay.has(id);
  takeOver();
  if (isRepeated || !isUsable(node, 'action')) {
    return null;
  }
  underWay.add(id);
  writeDraft();
  return run(act(node, mayLeave)).always(() => underWay.delete(id));
}

function* act(node: ZuxNode, mayLeave: boolean): Work<void> {
  const offer = new Offer(node, 'action');
  // The check may wait for what was entered before, by which the page may lock the command.
  const isValid = yield* isDone(validate(node.getElement() as HTMLElement));
  if (isValid && !offer.isWithdrawn()) {
    yield* react(node, mayLeave);
  }
}

/** Raises the node's action event and goes where its action leads, if it may. Settled when the page has reacted. */
export function raiseAction(node: ZuxNode, mayLeave = true): Result {
  return run(react(node, mayLeave));
}

function* react(node: ZuxNode, mayLeave: boolean): Work<void> {
  if (!acceptEvent()) {
    return;
  }
  const event = mayLeave ? new ActionEvent() : new StayingActionEvent();
  const processed = processZuxEvent(node, 'action', undefined, undefined, event);
  try {
    yield* outcomeOf(processed);
  } catch (reason) {
    // With a reason it doesn't count any more; a failure of its listeners doesn't keep the user here.
    if (reason) {
      return;
    }
  }
  const action = mayLeave && node.getTag().getAttribute('action');
  if (action) {
    yield* outcomeOf(navigateTo(action));
  }
}
