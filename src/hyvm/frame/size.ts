export const DEFAULT_CHART_WIDTH = 300;
export const DEFAULT_CHART_HEIGHT = 200;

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

export function getComponentWidth(element: HTMLElement): number {
  const sizes = [
    () => readNumber(element, '_computedwidth'),
    () => getContentSize(element).width,
    () => (element.parentElement ? getContentSize(element.parentElement).width : 0),
  ];
  let width = DEFAULT_CHART_WIDTH;
  for (const getSize of sizes) {
    const size = getSize();
    if (size >= 1) {
      width = size;
      break;
    }
  }
  element.setAttribute('_computedwidth', String(width));
  return width;
}

/** Gives the element its height: its own, or its share of what its neighbours leave. */
export function getComponentHeight(element: HTMLElement): number {
  let height = readNumber(element, '_computedheight');
  if (height < 1) {
    height = readNumber(element, '_userheight');
  }
  if (height < 1 && element.parentElement) {
    height = getShare(element, element.parentElement);
  }
  if (height < 1) {
    height = DEFAULT_CHART_HEIGHT;
  }
  element.setAttribute('_computedheight', String(height));
  element.style.height = `${height}px`;
  return height;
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
  let room = getContentSize(parent).height;
  let total = readNumber(element, '_relativeheight');
  for (const sibling of parent.children) {
    const { display, marginTop, marginBottom } = getComputedStyle(sibling);
    if (sibling === element || display === 'none') {
      continue;
    }
    const { height } = sibling.getBoundingClientRect();
    room -= height + (Number.parseFloat(marginTop) || 0) + (Number.parseFloat(marginBottom) || 0);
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
