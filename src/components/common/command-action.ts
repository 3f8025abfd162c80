import { Deferred, getData, type Result, resultOf } from '../../platform/dom';
import {
  ActionEvent,
  acceptEvent,
  findOnPage,
  navigateTo,
  onTap,
  processZuxEvent,
  StayingActionEvent,
  takeOver,
  validate,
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
  const isRepeated = underWay.has(id);
  takeOver();
  if (isRepeated) {
    return null;
  }
  underWay.add(id);
  const reacted = new Deferred();
  validate(node.getElement() as HTMLElement)
    .done(() => raiseAction(node, mayLeave).always(() => reacted.resolve()))
    .fail(() => reacted.resolve());
  return reacted.always(() => underWay.delete(id));
}

/** Raises the node's action event and goes where its action leads, if it may. Settled when the page has reacted. */
export function raiseAction(node: ZuxNode, mayLeave = true): Result {
  const reacted = new Deferred();
  if (!acceptEvent()) {
    return reacted.resolve();
  }
  const goOn = () => {
    const action = mayLeave && node.getTag().getAttribute('action');
    resultOf(action && navigateTo(action)).always(() => reacted.resolve());
  };
  const event = mayLeave ? new ActionEvent() : new StayingActionEvent();
  processZuxEvent(node, 'action', undefined, undefined, event)
    .done(goOn)
    // With a reason it doesn't count any more; a failure of its listeners doesn't keep the user here.
    .fail((reason) => (reason ? reacted.resolve() : goOn()));
  return reacted;
}
