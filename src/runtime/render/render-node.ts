import { level, logInfoResource } from '../../core/base';
import { byId, ElementSet, elementOf, setData } from '../../platform/dom';
import type { ZuxNode } from '../tree/zux-node';
import { type StampKey, ZuxNodeStates } from '../types';
import type { ZuxAttributeChange, ZuxDescendentChanges } from '../update/changes';
import { isDesignTime } from '../util/design-time';
import { isValueTrue } from '../util/values';
import { queueForInit, queueForPostDisplay, renderAndStart } from './queues';
import { removeZuxDomNode } from './removal';

declare module '../../platform/dom/element-data' {
  interface ElementData {
    zuxNode: ZuxNode;
  }
}

/** Draws the node; null when nothing came of it. */
export function renderNode(node: ZuxNode): ElementSet | null {
  const element = renderAndStart(() => createElement(node));
  return element && new ElementSet(element);
}

export function renderSubNodes(node: ZuxNode, facetName?: string | null, stampKey?: StampKey): ElementSet {
  const elements = new ElementSet();
  renderAndStart(() => {
    for (const child of node.getRenderedChildren(facetName, stampKey)) {
      const element = createElement(child);
      if (element) {
        elements.push(element);
      }
    }
  });
  return elements;
}

/** Draws the node anew in the place of its element, or else the closest node around it that has one. */
export function rerenderNode(node: ZuxNode): void {
  const old = byId(node.getId());
  if (!old) {
    node.parent?.__getClosestRenderedNode()?.rerenderNode();
    return;
  }
  renderAndStart(() => {
    const element = createElement(node);
    if (element) {
      old.before(element);
      removeZuxDomNode(old);
    }
  });
}

export function refresh(
  node: ZuxNode,
  change: ZuxAttributeChange,
  changes: ZuxDescendentChanges | null,
): void {
  node.getTypeHandler()?.refresh?.(node, change, changes);
}

function createElement(node: ZuxNode): HTMLElement | null {
  const { tag } = node;
  const renderer = node.getTypeHandler();
  let element: HTMLElement | null = null;
  if (tag.isUITag() && node.attr.get('rendered') !== false) {
    if (renderer?.create) {
      const made = renderer.create(node, node.getId());
      element = elementOf(made);
      if (!made || !element) {
        log(level.SEVERE, 'MSG_CREATE_FAILED', tag.prefixedName, 'no element');
        return null;
      }
      element.id = node.getId();
      if (renderer.init) {
        queueForInit(made);
      }
      if (renderer.postDisplay) {
        queueForPostDisplay(made);
      }
      setData(element, 'zuxNode', node);
      dress(element, node);
    } else {
      log(level.WARNING, 'MSG_NO_RENDERER', tag.prefixedName);
    }
  }
  node.state = ZuxNodeStates.RENDERED;
  return element;
}

/** Adds the classes that skins and removal go by, and what the page's author has asked for. */
function dress(element: HTMLElement, node: ZuxNode): void {
  const renderer = node.getTypeHandler();
  const classes = [element.className, 'zux-node', node.tag.prefixedName.replace(':', '-')];
  const style = authorText(node, 'inlineStyle');
  if (style) {
    const existing = element.getAttribute('style');
    element.setAttribute('style', existing ? `${existing};${style}` : style);
  }
  classes.push(
    authorText(node, 'styleClass'),
    isValueTrue(node.getAttribute('readOnly')) ? 'zux-readOnly' : '',
    isValueTrue(node.getAttribute('disabled')) ? 'zux-disabled' : '',
    renderer?.destroy ? 'zux-has-destroy' : '',
    renderer?.preDestroy ? 'zux-has-predestroy' : '',
  );
  element.className = classes.filter(Boolean).join(' ');
}

function authorText(node: ZuxNode, name: string): string {
  const text = String(node.getAttribute(name) ?? '');
  return isDesignTime() ? text.replace(/#\{.*?\}/g, ' ') : text;
}

function log(at: typeof level.SEVERE, key: string, ...values: string[]): void {
  logInfoResource('ZUXInfoBundle', at, 'renderNode', key, ...values);
}
