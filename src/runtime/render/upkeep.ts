import type { ZuxNode } from '../tree/zux-node';
import type { Renderer } from '../types';
import type { ZuxAttributeChange } from '../update/changes';

type Create = NonNullable<Renderer['create']>;

/**
 * What can be done with the element that a certain `create` has made, so that it needn't be drawn anew. A component that
 * inherits all but its `create` has another element, on which this wouldn't work. One that starts its element in its own
 * way does so after each change.
 */
export interface Upkeep {
  /** How the component starts it for which it was written. */
  start?: Pick<Renderer, 'init' | 'postDisplay'>;
  /**
   * The part that scrolls: the element itself or a child. Both stay when it is drawn anew, and take the new content: a
   * finger that scrolls it goes on. Its listeners ask the element for its node.
   */
  findScroller?(element: HTMLElement): HTMLElement;
  /** Brings it in step with the plain children, of which some have come, gone or moved. The others' elements stay. */
  arrange?(element: HTMLElement, node: ZuxNode): void;
  /** Brings it in step with changed attributes. */
  refresh?(element: HTMLElement, node: ZuxNode, change: ZuxAttributeChange): void;
}

const upkeeps = new WeakMap<Create, Upkeep>();
const NONE: Upkeep = {};

export function withUpkeep<Made extends Create>(create: Made, upkeep: Upkeep): Made {
  upkeeps.set(create, upkeep);
  return create;
}

/** To be called with each component that is registered. Nobody can inherit from one before. */
export function noteStart(component: Renderer | null): void {
  const upkeep = component?.create && upkeeps.get(component.create);
  if (upkeep) {
    upkeep.start ??= { init: component.init, postDisplay: component.postDisplay };
  }
}

export function upkeepOf(node: ZuxNode): Upkeep {
  const { create, init, postDisplay } = node.getTypeHandler() ?? {};
  const upkeep = create && upkeeps.get(create);
  const isStartedAlike = upkeep?.start?.init === init && upkeep?.start?.postDisplay === postDisplay;
  return upkeep && isStartedAlike ? upkeep : NONE;
}

/** The `refresh` of components whose `create` has one in its upkeep. */
export function refreshInPlace(node: ZuxNode, change: ZuxAttributeChange): void {
  const element = node.getElement();
  const { refresh } = upkeepOf(node);
  if (element && refresh) {
    refresh(element, node, change);
  } else if (element) {
    node.rerenderNode();
  }
}

/** Whether an application makes the nodes of the rows in a way of its own: then it does so for each other collection. */
export function hasOwnRows(node: ZuxNode, { createChildrenNodes }: Renderer): boolean {
  return node.getTypeHandler()?.createChildrenNodes !== createChildrenNodes;
}
