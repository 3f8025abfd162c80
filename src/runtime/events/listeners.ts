import { TYPE_PROPERTY } from '../../core';
import type { Result } from '../../platform/dom';
import type { ZuxTag } from '../tags/zux-tag';
import { visitOnPage } from '../tree/page-root';
import { findOnPage } from '../tree/successor';
import type { ZuxNode } from '../tree/zux-node';
import { invokeEl } from '../util/el-values';
import { runStep } from '../util/serial-resolve';
import type { ComponentAction } from './component-action';
import { StayingActionEvent } from './event-objects';
import { resolveEventType } from './event-type';

const REACTING = /^zux:(setPropertyListener|actionListener|(show|close)PopupBehavior)$/;
const LISTENER = /^zux:(setProperty|action)Listener$/;

/** The tags in the component's own that react to what has happened, in page order. Where the user stays, popups do too. */
export function getReactingTags({
  node,
  type,
  event,
}: Pick<ComponentAction, 'node' | 'type' | 'event'>): ZuxTag[] {
  const reacting = event instanceof StayingActionEvent ? LISTENER : REACTING;
  return node.tag.children.filter(
    ({ attr, prefixedName }) => reacting.test(prefixedName) && resolveEventType(attr.get('type')) === type,
  );
}

/** Calls a listener method with the event. */
export function callListener(expression: string | undefined, { event }: ComponentAction): Result<unknown> {
  return invokeEl(expression, event ? [event] : [], null, event ? [event[TYPE_PROPERTY]] : []);
}

export function getListenerAttribute({ node, type }: ComponentAction): string | undefined {
  return node.tag.getAttribute(`${type}Listener`);
}

/** The popups' script is missing on a page that has behaviours for them but no popup. */
export function runPopupBehavior(node: ZuxNode, tag: ZuxTag): unknown {
  return tag.name === 'showPopupBehavior'
    ? zux.processShowPopupBehavior?.(node, tag)
    : zux.processClosePopupBehavior?.(node, tag);
}

/**
 * Runs a step for the node that stands for the event's by then, while the variables of its row are set; none when it has
 * left the page or nobody waits for the event any more.
 */
export function whileCurrent(
  { node, signal }: ComponentAction,
  step: (node: ZuxNode) => unknown,
): Result<unknown> {
  return runStep(() => {
    let answer: unknown;
    const present = signal.aborted ? null : findOnPage(node);
    if (present) {
      visitOnPage(present, () => {
        answer = step(present);
      });
    }
    return answer;
  });
}
