import { createElement, getUniqueId, setAttributes, swapElements } from './elements';

/** What lies on top stands last, but is read where it stood first: there, this element owns it. */
export function createStandIn(element: Element): Element {
  element.id ||= getUniqueId();
  return setAttributes(createElement('g'), { 'aria-owns': element.id });
}

/** An element that moves within the page loses the focus. */
export function keepFocused(move: () => void): void {
  const focused = document.activeElement as SVGElement | null;
  move();
  if (focused !== document.activeElement && focused?.isConnected) {
    focused.focus({ preventScroll: true });
  }
}

/** Who is by keys in a part that is drawn anew goes on at what has the same name then, or else the same place. */
export function removePart(part: SVGElement): void {
  const focused = document.activeElement;
  const drawing = part.contains(focused) && part.ownerSVGElement;
  if (focused && drawing) {
    const place = listStops(drawing).indexOf(focused);
    queueMicrotask(() => {
      if (document.activeElement === document.body) {
        const stops = listStops(drawing);
        const next = stops.find(({ ariaLabel }) => ariaLabel === focused.ariaLabel) ?? stops[place];
        (next as SVGElement | undefined)?.focus({ preventScroll: true });
      }
    });
  }
  part.remove();
}

function listStops(drawing: Element): Element[] {
  const stops = [...drawing.querySelectorAll('[tabindex], [aria-owns]')];
  return [...new Set(stops.map((stop) => findOwned(stop) ?? stop))];
}

function findOwned(standIn: Element): Element | null {
  return document.getElementById(standIn.getAttribute('aria-owns') ?? '');
}

let isInOrder = false;

/** The Tab key goes by where elements stand: for that moment, they stand where they are read. */
function restoreOrder(event: KeyboardEvent): void {
  if (event.key !== 'Tab' || isInOrder) {
    return;
  }
  const pairs = [...document.querySelectorAll('svg [aria-owns]')].flatMap((standIn) => {
    const element = findOwned(standIn);
    return element ? [[standIn, element]] : [];
  });
  const swapAll = () => {
    isInOrder = !isInOrder;
    for (const [standIn, element] of pairs) {
      swapElements(standIn, element);
    }
  };
  keepFocused(swapAll);
  setTimeout(() => keepFocused(swapAll));
}

document.addEventListener('keydown', restoreOrder, true);
