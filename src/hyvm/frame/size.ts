import type { ZuxNode } from '../../runtime';

export const DEFAULT_CHART_WIDTH = 300;
export const DEFAULT_CHART_HEIGHT = 200;

interface StandardSize {
  width: number;
  height: number;
  'max-height'?: number;
}

/** Where neither the page nor the room around says more; what isn't listed is as large as a chart. */
export const DEFAULT_COMPONENT_SIZES = {
  sparkChart: { width: 300, height: 100 },
  ledGauge: { width: 100, height: 80 },
  dialGauge: { width: 150, height: 150 },
  statusMeterGauge: { width: 300, height: 40 },
  ratingGauge: { width: 160, height: 30, 'max-height': 50 },
} satisfies Record<string, StandardSize>;
const CHART_SIZE: StandardSize = { width: DEFAULT_CHART_WIDTH, height: DEFAULT_CHART_HEIGHT };

export function getStandardSize(node: ZuxNode): StandardSize {
  const sizes: Partial<Record<string, StandardSize>> = DEFAULT_COMPONENT_SIZES;
  return sizes[node.getTag().getName()] ?? CHART_SIZE;
}

/** The element's room for content, which paddings don't belong to. */
export function getContentSize(element: HTMLElement): { width: number; height: number } {
  const style = getComputedStyle(element);
  const sum = (...names: string[]) =>
    names.reduce((total, name) => total + (Number.parseFloat(style.getPropertyValue(name)) || 0), 0);
  return {
    width: element.clientWidth - sum('padding-left', 'padding-right'),
    height: element.clientHeight - sum('padding-top', 'padding-bottom'),
  };
}

export function getComponentWidth(element: HTMLElement, node: ZuxNode): number {
  let width = readNumber(element, '_computedwidth');
  if (width < 1) {
    width = getContentSize(element).width;
  }
  if (width < 1 && element.parentElement) {
    width = getContentSize(element.parentElement).width;
  }
  if (width < 1) {
    width = getStandardSize(node).width;
  }
  element.setAttribute('_computedwidth', String(width));
  return width;
}

/**
 * Gives the element its height: its own, or its share of what its neighbours leave. Where that is too little for a chart
 * and the page scrolls, all have their standard height.
 */
export function getComponentHeight(element: HTMLElement, node: ZuxNode): number {
  const height = findHeight(element, node);
  element.setAttribute('_computedheight', String(height));
  element.style.height = `${height}px`;
  return height;
}

/** What the element's height leaves to what is drawn. Each look at it would have the page laid out again. */
export function getDrawnHeight(element: HTMLElement, node: ZuxNode): number {
  const height = getComponentHeight(element, node);
  const drawn = readNumber(element, '_drawnheight') || getContentSize(element).height || height;
  element.setAttribute('_drawnheight', String(drawn));
  return drawn;
}

/** For new neighbours: the sizes are found anew. */
export function forgetSize(element: HTMLElement): void {
  for (const name of ['_computedwidth', '_computedheight', '_drawnheight']) {
    element.removeAttribute(name);
  }
}

/** Finds the size that the element is to have, and leaves it as it is. */
export function noteSize(element: HTMLElement, node: ZuxNode): void {
  element.setAttribute('_computedheight', String(findHeight(element, node)));
  getComponentWidth(element, node);
}

function findHeight(element: HTMLElement, node: ZuxNode): number {
  let height = readNumber(element, '_computedheight');
  if (height < 1) {
    height = readNumber(element, '_userheight');
  }
  const parent = element.parentElement;
  // A cell without a height of its own is as high as its neighbours happen to be.
  if (height < 1 && parent && !(parent instanceof HTMLTableCellElement && !parent.height)) {
    const share = getShare(element, parent);
    const isScrolling = /auto|scroll/.test(getComputedStyle(parent).overflowY);
    height = isScrolling && share < DEFAULT_CHART_HEIGHT ? 0 : share;
  }
  const { height: standard, 'max-height': most = height } = getStandardSize(node);
  return height < 1 ? standard : Math.min(height, most);
}

/** Measured with all that share the room collapsed: a parent that grows with them has no room of its own. */
function getShare(element: HTMLElement, parent: HTMLElement): number {
  const relatives = [...parent.children].filter(
    (child): child is HTMLElement => child instanceof HTMLElement && child.hasAttribute('_relativeheight'),
  );
  const heights = relatives.map(({ style }) => style.height);
  for (const { style } of relatives) {
    style.height = '0';
  }
  // Some panels end with a distance of their own.
  const end = getComputedStyle(parent, '::after');
  let room = getContentSize(parent).height;
  room -= end.position === 'static' ? Number.parseFloat(end.height) || 0 : 0;
  let total = readNumber(element, '_relativeheight');
  for (const sibling of parent.children) {
    const { display, marginTop, marginBottom } = getComputedStyle(sibling);
    if (display === 'none') {
      continue;
    }
    room -= (Number.parseFloat(marginTop) || 0) + (Number.parseFloat(marginBottom) || 0);
    if (sibling === element) {
      continue;
    }
    const { height } = sibling.getBoundingClientRect();
    room -= height;
    if (height < 1 || sibling.hasAttribute('_relativeheight')) {
      const styleHeight = (sibling as HTMLElement).style?.height;
      total += readNumber(sibling, '_relativeheight') || _parseStyleSize(styleHeight, true);
    }
  }
  relatives.forEach(({ style }, index) => {
    style.height = heights[index];
  });
  return (room * readNumber(element, '_relativeheight')) / total;
}

/** The whole pixels or, with the flag, percents of a size; without any 0 or 100. */
export function _parseStyleSize(text: string | null | undefined, isPercent = false): number {
  const size = text?.includes(isPercent ? '%' : 'px') ? Number.parseInt(text, 10) : 0;
  return size > 0 ? size : isPercent ? 100 : 0;
}

function readNumber(element: Element, attribute: string): number {
  return Number(element.getAttribute(attribute)) || 0;
}
