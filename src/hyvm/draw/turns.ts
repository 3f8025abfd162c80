import { perf } from '../../core';
import { listen } from '../../platform/dom';
import { getTextValue, keepFocus, updatePage } from '../../runtime';
import type { Component, DrawnNode } from '../component-node';
import { COMPONENT_INSTANCE } from '../frame/node';
import { heedChanges } from '../frame/resize';
import { getComponentHeight } from '../frame/size';

interface Turn {
  element: HTMLElement;
  /** As it was drawn last. */
  component: Component | null;
  draw(): void;
}

/** After so many milliseconds it is the user's turn again. */
const TIME = 20;

/** The drawings that nobody sees yet, in the order in which they came. */
const turns = new Map<DrawnNode, Turn>();
let isUnderWay = false;
/** Whether those with new data are drawn once the page has changed. */
let isChanging = false;

listen(window, 'beforeprint', () => {
  for (const node of turns.keys()) {
    drawNow(node);
  }
});

/**
 * Draws at once what is in sight, and one by one what isn't: nobody waits for a page, a turn of the phone or new values
 * longer than for what he sees of it.
 */
export function drawInTurn(element: HTMLElement, node: DrawnNode, draw: () => void): void {
  endTurn(node);
  if (!node._dataDirty && element.isConnected) {
    // What stands below has its place from the start.
    getComponentHeight(element, node);
    if (!isInSight(element)) {
      addTurn(element, node, draw);
      return;
    }
  }
  keepFocus(draw);
}

/** For new data in the middle of a change of the page, which may also leave another room. */
export function drawAfterChange(element: HTMLElement, node: DrawnNode, draw: () => void): void {
  endTurn(node);
  addTurn(element, node, draw);
  if (!isChanging) {
    isChanging = true;
    updatePage(() => {
      isChanging = false;
      heedChanges();
      drawSeen();
    });
  }
}

function addTurn(element: HTMLElement, node: DrawnNode, draw: () => void): void {
  const component = node._componentInstance;
  if (!component) {
    nameElement(element, node);
  }
  turns.set(node, { element, component, draw });
  // Whoever asks for the component gets it as the page has it.
  Object.defineProperty(node, COMPONENT_INSTANCE, { get: () => drawNow(node), configurable: true });
  if (!isUnderWay) {
    isUnderWay = true;
    requestAnimationFrame(drawNext);
  }
}

/** Leaves it to the caller to draw. */
export function endTurn(node: DrawnNode): Turn['draw'] | undefined {
  const turn = turns.get(node);
  if (turn) {
    turns.delete(node);
    Object.defineProperty(node, COMPONENT_INSTANCE, { value: turn.component, writable: true });
    if (!turn.component) {
      turn.element.removeAttribute('role');
      turn.element.removeAttribute('aria-label');
    }
  }
  return turn?.draw;
}

export function drawNow(node: DrawnNode): Component | null {
  const draw = endTurn(node);
  if (draw) {
    keepFocus(draw);
  }
  return node._componentInstance;
}

function drawNext(): void {
  isUnderWay = turns.size > 0;
  if (!isUnderWay) {
    return;
  }
  requestAnimationFrame(drawNext);
  // What has come into sight is there when the frame is painted.
  drawSeen();
  setTimeout(() => {
    if (!zux.transitioning) {
      drawAll([...turns.keys()], performance.now() + TIME);
    }
  });
}

/** All are looked at before the first one is drawn, since each changes the page. */
function drawSeen(): void {
  drawAll([...turns].filter(([, { element }]) => isInSight(element)).map(([node]) => node));
}

/** In one step of the log, which tells of each by itself otherwise. */
function drawAll(nodes: DrawnNode[], end = Number.POSITIVE_INFINITY): void {
  if (nodes.length === 0) {
    return;
  }
  perf.start('hyvm.drawAll');
  try {
    for (const node of nodes) {
      if (performance.now() > end) {
        return;
      }
      drawNow(node);
    }
  } finally {
    perf.stop('hyvm.drawAll');
  }
}

/** Drawings in closed panels have no size. */
function isInSight(element: HTMLElement): boolean {
  const { top, bottom } = element.getBoundingClientRect();
  return bottom > 0 && top < innerHeight;
}

/** For screen readers, until the drawing itself tells what it shows. */
function nameElement(element: HTMLElement, node: DrawnNode): void {
  // Nothing as long as its data couldn't be read.
  const data = node._dataObj as { value?: unknown } | undefined;
  const name = [node.getAttribute('shortDesc'), node.getAttribute('title'), data?.value]
    .map(getTextValue)
    .find(Boolean);
  if (name) {
    element.setAttribute('role', 'img');
    element.setAttribute('aria-label', name);
  }
}
