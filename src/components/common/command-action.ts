import { ElementSet } from '../../platform/dom';
import {
  ActionEvent,
  acceptEvent,
  doNavigation,
  processZuxEvent,
  validate,
  type ZuxNode,
} from '../../runtime';

/** Makes a tap on the element validate, raise the node's action event and go where its action leads. */
export function actOnTap(element: HTMLElement, node: ZuxNode, isActive: () => boolean): void {
  new ElementSet(element).tap((event) => {
    event.preventDefault();
    event.stopPropagation();
    if (isActive()) validate(element).done(() => raiseAction(node));
  });
}

export function raiseAction(node: ZuxNode): void {
  if (!acceptEvent()) return;
  processZuxEvent(node, 'action', undefined, undefined, new ActionEvent()).always(() => {
    const action = node.getTag().getAttribute('action');
    if (action) doNavigation(action);
  });
}
