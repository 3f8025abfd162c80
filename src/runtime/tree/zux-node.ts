import { getContextFreeExpression } from '../../core';
import { byId, type ElementSet, type Result } from '../../platform/dom';
import { refresh, renderNode, renderSubNodes, rerenderNode } from '../render/render-node';
import type { ZuxTag } from '../tags/zux-tag';
import {
  type Renderer,
  type StampKey,
  type VisitCallback,
  type ZuxNodeChangeResult,
  type ZuxNodeState,
  ZuxNodeStates,
} from '../types';
import type { ZuxAttributeChange, ZuxCollectionChange, ZuxDescendentChanges } from '../update/changes';
import { getClosestRenderedNode, getDescendentChangeAction } from '../update/closest-rendered';
import { type AffectedAttributes, updateAttributes, updateChildren } from '../update/update-node';
import { getObjectValue } from '../util/values';
import { ChildNodes } from './child-nodes';
import type { Converter } from './converter';
import { createStampedChildren, type TagFilter } from './create-children';
import { getAttributesDependentOn, NO_DEPENDENCIES } from './data-change-index';
import { initNode } from './init-node';
import { getRenderedChildren, type NodeFilter, visit, visitChildren, visitStampedChildren } from './visit';
import type { VisitContext } from './visit-context';
import { writeAttribute } from './write-attribute';

/** A component of the page that is shown: a tag with the values that its attributes have now. */
export class ZuxNode {
  childNodes = new ChildNodes();
  /** Resolved values; what isn't resolved yet isn't there. Renderers keep private values under names with "_". */
  readonly attr = new Map<string, unknown>();
  /** The expressions through which attributes are written back; few nodes have any. */
  modifiableEl: Map<string, string> | null = null;
  state: ZuxNodeState = ZuxNodeStates.INITIAL;
  childrenCreated = false;
  converterTag: ZuxTag | null = null;
  converter: Converter | null = null;
  id: string | null = null;
  /** What was drawn last, in the document or not. */
  element: HTMLElement | null = null;
  /** What the attributes read, as it was when the node was initialised. */
  dependencies = NO_DEPENDENCIES;
  /** The attribute that validation looks at. */
  __attrToValidate?: string;

  constructor(
    readonly parent: ZuxNode | null,
    readonly tag: ZuxTag,
    readonly key: StampKey = null,
  ) {}

  getId(): string {
    return this.id as string;
  }

  /** The node's element in the document. */
  getElement(): HTMLElement | null {
    // Searching for the id takes much longer.
    return this.element?.isConnected ? this.element : byId(this.getId());
  }

  getTag(): ZuxTag {
    return this.tag;
  }

  getTypeHandler(): Renderer | null {
    return this.tag.getTypeHandler();
  }

  getParent(): ZuxNode | null {
    return this.parent;
  }

  getStampKey(): StampKey {
    return this.key;
  }

  getState(): ZuxNodeState {
    return this.state;
  }

  setState(state: ZuxNodeState): void {
    this.state = state;
  }

  /** Whether the node could be drawn; whether it has an element is for the document to tell. */
  isRendered(): boolean {
    const { ABLE_TO_RENDER, RENDERED } = ZuxNodeStates;
    return this.state >= ABLE_TO_RENDER && this.state <= RENDERED;
  }

  isFlattenable(): boolean {
    return this.getTypeHandler()?.isFlattenable?.(this) ?? false;
  }

  getConverter(): Converter | null {
    return this.converter;
  }

  setConverter(converter: Converter | null): void {
    this.converter = converter;
  }

  __getConverterTag(): ZuxTag | null {
    return this.converterTag;
  }

  /** Undefined when the tag hasn't the attribute or its value isn't there yet. */
  getAttribute(name: string): unknown {
    const value = this.attr.get(name);
    return value === undefined ? undefined : getObjectValue(value);
  }

  isAttributeDefined(name: string): boolean {
    return this.tag.attr.has(name);
  }

  getDefinedAttributeNames(): string[] {
    return [...this.attr.keys()];
  }

  /** Sets the value here only; the model isn't written. */
  setAttributeResolvedValue(name: string, value: unknown): void {
    this.attr.set(name, value);
  }

  /** Sets the value and writes it to the model. When that is refused, the former value comes back. */
  setAttribute(name: string, value: unknown): Result {
    return writeAttribute(this, name, value);
  }

  /** As with the node's other terms, those of the row that was current when it was initialised. */
  getAttributesDependentOn(term: string): string[] {
    return getAttributesDependentOn(this, term);
  }

  /** Keeps the expression to write the attribute by, valid also when its row isn't current any more. */
  storeModifyableEl(name: string): string | null {
    if (!this.tag.isAttributeElBound(name)) {
      return null;
    }
    const expression = getContextFreeExpression(this.tag.getAttribute(name) as string);
    this.modifiableEl ??= new Map();
    this.modifiableEl.set(name, expression);
    return expression;
  }

  getChildren(facetName?: string | null, stampKey?: StampKey): ZuxNode[] {
    return this.childNodes.get(facetName, stampKey);
  }

  getFacets(stampKey?: StampKey): ReadonlyMap<string, ZuxNode[]> {
    return this.childNodes.getFacets(stampKey);
  }

  addChild(node: ZuxNode, facetName?: string | null): void {
    this.childNodes.add(node, facetName);
  }

  removeChild(node: ZuxNode): boolean {
    return this.childNodes.replace(node);
  }

  replaceChild(node: ZuxNode, replacement: ZuxNode): boolean {
    return this.childNodes.replace(node, replacement);
  }

  createStampedChildren(
    stampKey: StampKey,
    facetNames: (string | null)[] | null,
    filter?: TagFilter | null,
  ): void {
    createStampedChildren(this, stampKey, facetNames, filter);
  }

  getRenderedChildren(facetName?: string | null, stampKey?: StampKey): ZuxNode[] {
    return getRenderedChildren(this, facetName, stampKey);
  }

  init(): void {
    initNode(this);
  }

  visit(context: VisitContext, callback: VisitCallback): boolean {
    return visit(this, context, callback);
  }

  visitChildren(context: VisitContext, callback: VisitCallback): boolean {
    return visitChildren(this, context, callback);
  }

  visitStampedChildren(
    stampKey: StampKey,
    facetNames: (string | null)[] | null,
    filter: NodeFilter | null,
    context: VisitContext,
    callback: VisitCallback,
  ): boolean {
    return visitStampedChildren(this, stampKey, facetNames, filter, context, callback);
  }

  renderNode(): ElementSet | null {
    return renderNode(this);
  }

  renderSubNodes(facetName?: string | null, stampKey?: StampKey): ElementSet {
    return renderSubNodes(this, facetName, stampKey);
  }

  rerenderNode(): void {
    rerenderNode(this);
  }

  refresh(change: ZuxAttributeChange, changes: ZuxDescendentChanges | null): void {
    refresh(this, change, changes);
  }

  updateAttributes(
    affected: AffectedAttributes,
    collectionChanges?: Map<string, ZuxCollectionChange>,
  ): ZuxAttributeChange {
    return updateAttributes(this, affected, collectionChanges);
  }

  updateChildren(change: ZuxAttributeChange): ZuxNodeChangeResult {
    return updateChildren(this, change);
  }

  __getClosestRenderedNode(acceptAbleToRender = false): ZuxNode | null {
    return getClosestRenderedNode(this, acceptAbleToRender);
  }

  __getDescendentChangeAction(changes: ZuxDescendentChanges): ZuxNodeChangeResult {
    return getDescendentChangeAction(this, changes);
  }
}
