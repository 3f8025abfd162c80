import { level, logInfoResource } from '../../core/base';
import { ElementSet, elementOf, setData } from '../../platform/dom';
import { keepTyping } from '../drafts/keep-typing';
import type { ZuxNode } from '../tree/zux-node';
import { type Renderer, type StampKey, ZuxNodeStates } from '../types';
import type { ZuxAttributeChange, ZuxDescendentChanges } from '../update/changes';
import { isDesignTime } from '../util/design-time';
import { isValueTrue } from '../util/values';
import { markAgain } from '../validation/faults';
import { queueForInit, queueForPostDisplay, renderAndStart } from './queues';
import { processDestroy, processPreDestroy } from './removal';
import { type Upkeep, upkeepOf } from './upkeep';

declare module '../../platform/dom/element-data' {
  interface ElementData {
    zuxNode: ZuxNode;
  }
}

/** Draws the node; null when nothing came of it. */
export function renderNode(node: ZuxNode): ElementSet | null {
  const element = drawNode(node);
  return element && new ElementSet(element);
}

export function renderSubNodes(node: ZuxNode, facetName?: string | null, stampKey?: StampKey): ElementSet {
  return ElementSet.from(drawSubNodes(node, facetName, stampKey)) as ElementSet;
}

/** Without the wrapper, which would cost a list's many rows more than their nodes do. */
export function drawNode(node: ZuxNode): HTMLElement | null {
  return renderAndStart(createElement, node);
}

/** For a node among others that stay: draws it unless it is on the page. */
export function drawNew(node: ZuxNode): HTMLElement | null {
  return node.isRendered() && node.element?.isConnected ? node.element : drawNode(node);
}

export function drawSubNodes(node: ZuxNode, facetName?: string | null, stampKey?: StampKey): HTMLElement[] {
  return renderAndStart(createElements, node.getRenderedChildren(facetName, stampKey));
}

function createElements(nodes: readonly ZuxNode[]): HTMLElement[] {
  const elements: HTMLElement[] = [];
  for (const node of nodes) {
    const element = createElement(node);
    if (element) {
      elements.push(element);
    }
  }
  return elements;
}

/** Draws the node anew in the place of its element, or else the closest node around it that has one. */
export function rerenderNode(node: ZuxNode): void {
  const old = node.getElement();
  if (!old) {
    node.parent?.__getClosestRenderedNode()?.rerenderNode();
    return;
  }
  const draw = () => {
    const element = createElement(node);
    if (element && element !== old) {
      // Components save scroll positions here: with the new element in the document that would cost a layout.
      processPreDestroy(old);
      processDestroy(old);
      const { findScroller } = upkeepOf(node);
      if (findScroller) {
        moveInto(old, element, findScroller);
        node.element = old;
        setData(old, 'zuxNode', node);
      } else {
        old.replaceWith(element);
      }
    }
  };
  keepTyping([old], () => renderAndStart(draw));
}

function moveInto(
  old: HTMLElement,
  element: HTMLElement,
  findScroller: NonNullable<Upkeep['findScroller']>,
): void {
  const [scroller, drawn] = [findScroller(old), findScroller(element)];
  if (scroller !== old) {
    const parts = [...element.childNodes];
    const place = parts.indexOf(drawn);
    for (const part of [...old.childNodes]) {
      if (part !== scroller) {
        part.remove();
      }
    }
    scroller.before(...parts.slice(0, place));
    scroller.after(...parts.slice(place + 1));
  }
  old.className = element.className;
  old.style.cssText = element.style.cssText;
  const content = document.createRange();
  content.selectNodeContents(drawn);
  scroller.replaceChildren(content.extractContents());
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
      const made = createGuarded(renderer.create, node);
      element = elementOf(made);
      if (!made || !element) {
        log(level.SEVERE, 'MSG_CREATE_FAILED', tag.prefixedName, 'no element');
        return null;
      }
      element.id = node.getId();
      node.element = element;
      if (renderer.init) {
        queueForInit(made);
      }
      if (renderer.postDisplay) {
        queueForPostDisplay(made);
      }
      setData(element, 'zuxNode', node);
      dress(element, node);
      markAgain(element, node);
    } else {
      log(level.WARNING, 'MSG_NO_RENDERER', tag.prefixedName);
    }
  }
  node.state = ZuxNodeStates.RENDERED;
  return element;
}

/** One component that fails doesn't take the page along, unless it holds all the others. */
function createGuarded(create: NonNullable<Renderer['create']>, node: ZuxNode): ReturnType<typeof create> {
  try {
    return create.call(node.getTypeHandler(), node, node.getId());
  } catch (error) {
    if (!node.parent) {
      throw error;
    }
    qiv.vq.internal.zux.errorHandlerImpl(null, error);
    return null;
  }
}

/** Adds the classes that skins and removal go by, and what the page's author has asked for. */
function dress(element: HTMLElement, node: ZuxNode): void {
  if (element.nodeType !== Node.ELEMENT_NODE) {
    // An application may wrap a text or a fragment, which has no classes.
    return;
  }
  const style = authorText(node, 'inlineStyle');
  if (style) {
    const existing = element.getAttribute('style');
    element.setAttribute('style', existing ? `${existing};${style}` : style);
  }
  const { destroy, preDestroy } = node.getTypeHandler() as Renderer;
  // A drawing has no `className` that can be set.
  const former = element.getAttribute('class');
  let classes = former ? `${former} ${node.tag.cssClasses}` : node.tag.cssClasses;
  const styleClass = authorText(node, 'styleClass');
  if (styleClass) {
    classes += ` ${styleClass}`;
  }
  if (isValueTrue(node.getAttribute('readOnly'))) {
    classes += ' zux-readOnly';
  }
  if (isValueTrue(node.getAttribute('disabled'))) {
    classes += ' zux-disabled';
  }
  if (destroy) {
    classes += ' zux-has-destroy';
  }
  if (preDestroy) {
    classes += ' zux-has-predestroy';
  }
  element.setAttribute('class', classes);
}

function authorText(node: ZuxNode, name: string): string {
  const value = node.getAttribute(name);
  if (value === undefined || value === null) {
    return '';
  }
  const text = String(value);
  return isDesignTime() ? text.replace(/#\{.*?\}/g, ' ') : text;
}

function log(at: typeof level.SEVERE, key: string, ...values: string[]): void {
  logInfoResource('ZUXInfoBundle', at, 'renderNode', key, ...values);
}
