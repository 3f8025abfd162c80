import type { ElementLike, ElementSet } from '../platform/dom';
import type { VisitContext } from './tree/visit-context';
import type { ZuxNode } from './tree/zux-node';
import type { ZuxAttributeChange, ZuxDescendentChanges } from './update/changes';

export const ZuxNodeStates = {
  INITIAL: 0,
  WAITING_ON_EL_EVALUATION: 1,
  ABLE_TO_RENDER: 2,
  PARTIALLY_RENDERED: 3,
  RENDERED: 4,
  UNRENDERED: 5,
} as const;
export type ZuxNodeState = (typeof ZuxNodeStates)[keyof typeof ZuxNodeStates];

export const VisitResult = { ACCEPT: 0, REJECT: 1, COMPLETE: 2 } as const;
export type VisitResult = (typeof VisitResult)[keyof typeof VisitResult];
export type VisitCallback = (context: VisitContext, node: ZuxNode) => VisitResult;

export const ZuxNodeChangeResult = { NONE: 0, REFRESH: 1, RERENDER: 2, REPLACE: 3 } as const;
export type ZuxNodeChangeResult = (typeof ZuxNodeChangeResult)[keyof typeof ZuxNodeChangeResult];

/** The key of the row under which a node was stamped: a number for plain lists, a text for collections. */
export type StampKey = string | number | null;

/**
 * What a tag's code registers for it. `Made` is what its `create` returns, which `init` and `postDisplay`
 * get back. All operations are called as methods of the renderer. Applications' components know these and no others: what
 * else can be done with an element belongs to the `create` that has made it (`render/upkeep.ts`).
 */
export interface Renderer<Made extends ElementLike = ElementLike> {
  /** True when the renderer has built the children itself. */
  createChildrenNodes?(node: ZuxNode): boolean | void;
  /** Stands in for the node's own visit; true stops the walk. */
  visit?(context: VisitContext, callback: VisitCallback): boolean;
  visitChildren?(node: ZuxNode, context: VisitContext, callback: VisitCallback): boolean;
  /** True when the node has no element of its own. */
  isFlattenable?(node: ZuxNode): boolean;
  create?(node: ZuxNode, id: string): Made | null | undefined;
  /** Runs once the element is in the document, children before parents. */
  init?(made: Made, node: ZuxNode): void;
  /** Runs after every `init`. */
  postDisplay?(made: Made, node: ZuxNode): void;
  updateChildren?(node: ZuxNode, change: ZuxAttributeChange): ZuxNodeChangeResult;
  getDescendentChangeAction?(node: ZuxNode, changes: ZuxDescendentChanges): ZuxNodeChangeResult;
  refresh?(node: ZuxNode, change: ZuxAttributeChange, changes: ZuxDescendentChanges | null): void;
  preDestroy?(element: ElementSet, node: ZuxNode): void;
  destroy?(element: ElementSet, node: ZuxNode): void;
}

/** A bare function is a renderer's `create`. */
export type Renderers = Record<string, Renderer | NonNullable<Renderer['create']>>;
