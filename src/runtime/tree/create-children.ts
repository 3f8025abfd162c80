import { getLocalValue, getTerms } from '../../core';
import { CORE_NAMESPACE } from '../tags/tag-names';
import type { ZuxTag } from '../tags/zux-tag';
import { type StampKey, ZuxNodeStates } from '../types';
import { isDesignTime } from '../util/design-time';
import type { ZuxNode } from './zux-node';

export type TagFilter = (node: ZuxNode, stampKey: StampKey, tag: ZuxTag, facetName: string | null) => boolean;

/** What event processing reads of the behaviours that open and close popups. */
const POPUP_BEHAVIORS: Record<string, string[]> = {
  showPopupBehavior: ['align', 'alignId', 'popupId'],
  closePopupBehavior: ['popupId'],
};

/** Makes the node's children, unless they are there. */
export function createChildren(node: ZuxNode): void {
  if (node.childrenCreated) {
    return;
  }
  node.childrenCreated = true;
  const isBuiltByRenderer = node.getTypeHandler()?.createChildrenNodes?.(node) === true;
  if (node.state === ZuxNodeStates.INITIAL) {
    node.childrenCreated = false;
  } else if (!isBuiltByRenderer) {
    createStampedChildren(node, null, null);
    for (const tag of node.tag.children) {
      const names = POPUP_BEHAVIORS[tag.name];
      if (names && tag.namespace === CORE_NAMESPACE) {
        preload(tag, names);
      }
    }
  }
}

/** They are made anew the next time. */
export function dropChildren(node: ZuxNode): void {
  node.childNodes.clear();
  node.childrenCreated = false;
}

/** Reads what the tag's expressions give into the cache; true when something isn't there yet. */
export function preload(tag: ZuxTag, names: readonly string[]): boolean {
  if (isDesignTime()) {
    return false;
  }
  // Each one is read, so that all that is missing is asked for together.
  const missing = names.filter(
    (name) => tag.isAttributeElBound(name) && getLocalValue(tag.getAttribute(name) as string) === undefined,
  );
  return missing.length > 0;
}

/**
 * For a tag whose rows are yet to come: what the tags below it read that is no part of a row. Asked for only with the
 * rows, it would keep the user waiting once more.
 */
export function preloadBesideRows(tag: ZuxTag, outer: (string | undefined)[] = []): void {
  const variables = [...outer, tag.attr.get('var')];
  const isBesideRows = (expression: string) =>
    getTerms(expression).every((term) => !variables.includes(/^[^.[]*/.exec(term)?.[0]));
  for (const child of tag.children) {
    // Of the others it isn't known yet whether they are ever shown.
    const isShown = (child.attr.get('rendered') ?? 'true') === 'true';
    const names = child.getEvaluatedAttributes().filter((name) => isShown || name === 'rendered');
    preload(
      child,
      names.filter((name) => isBesideRows(child.attr.get(name) as string)),
    );
    if (isShown) {
      preloadBesideRows(child, variables);
    }
  }
}

/**
 * Makes nodes from the tag's facets and plain children. Without names those of every facet and the plain ones;
 * among names, null stands for the plain ones.
 */
export function createStampedChildren(
  node: ZuxNode,
  stampKey: StampKey,
  facetNames: (string | null)[] | null,
  filter?: TagFilter | null,
): void {
  const create = (tags: ZuxTag[], facetName: string | null) => {
    for (const tag of tags) {
      if (tag.isUITag() && (!filter || filter(node, stampKey, tag, facetName))) {
        node.addChild(tag.buildZuxNode(node, stampKey) as ZuxNode, facetName);
      }
    }
  };
  for (const facet of node.tag.getChildrenFacetTags()) {
    const name = facet.getAttribute('name') ?? '';
    if (!facetNames || facetNames.includes(name)) {
      create(facet.children, name);
    }
  }
  if (!facetNames || facetNames.includes(null)) {
    create(node.tag.children, null);
  }
}
