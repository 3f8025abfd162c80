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

let isInOrder = false;

/** The Tab key goes by where elements stand: for that moment, they stand where they are read. */
function restoreOrder(event: KeyboardEvent): void {
  if (event.key !== 'Tab' || isInOrder) {
    return;
  }
  const pairs = [...document.querySelectorAll('svg [aria-owns]')].flatMap((standIn) => {
    const element = document.getElementById(standIn.getAttribute('aria-owns') as string);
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
