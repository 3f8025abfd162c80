import { getData } from '../../platform/dom';
import { _getClientStateMap } from '../display/client-state';
import { getPlainRows } from '../rows/plain-rows';
import { getPageRootNode, isOfPage } from '../tree/page-root';
import { findIn } from '../tree/successor';
import { ZuxNode } from '../tree/zux-node';

/** A component that the user sees in a scroll area. */
interface Landmark {
  /** Without elements and children, so that it can be kept when the page has gone. */
  node: ZuxNode;
  /** How far below the area's upper edge it begins. */
  top: number;
  /** How many elements there are from it up to the area, which may be drawn anew as well. */
  depth: number;
}

interface Move {
  area: Element;
  distance: number;
}

/** What is seen in each scroll area, from the top down; inner areas come first. */
type ReadingPlace = Landmark[][];

/** A row may have been moved itself, maybe to the other end of the list: of so many, the one counts that has moved least. */
const ENOUGH = 3;

/** Its name among what the components keep, which goes by their ids. */
const STATE = '::readingPlace';

/** Nothing is measured as long as nobody scrolls. */
const scrolled = new Set<Element>();
let latest: ReadingPlace = [];
/** What is to be seen again as soon as the page has a size: in a hidden web view it may have none, nor any offsets. */
let awaited: ReadingPlace | null = null;
const sizes = new ResizeObserver(() => {
  sizes.disconnect();
  returnTo(awaited ?? []);
});

let pause: ReturnType<typeof setTimeout> | undefined;
const noteScrolling = ({ target }: Event) => {
  if (target instanceof Element) {
    scrolled.add(target);
    // In case that the web view is hidden next.
    clearTimeout(pause);
    pause = setTimeout(findReadingPlace, 100);
  }
};
document.addEventListener('scroll', noteScrolling, { capture: true, passive: true });

/** The offset alone would bring other rows under the finger when some come or go above. */
export function keepReadingPlace(change: () => void): void {
  const place = findReadingPlace();
  change();
  returnTo(place);
}

/** The page on the screen is about to be left. */
export function storeReadingPlace(): void {
  const state = _getClientStateMap();
  if (state) {
    state[STATE] = findReadingPlace();
  }
}

/** The page may have been there before, with other rows. */
export function restoreReadingPlace(): void {
  scrolled.clear();
  returnTo((_getClientStateMap()?.[STATE] as ReadingPlace | undefined) ?? []);
}

function findReadingPlace(): ReadingPlace {
  if (awaited || scrolled.size === 0) {
    return awaited ?? [];
  }
  if (hasSize()) {
    for (const area of scrolled) {
      if (!area.isConnected || area.scrollTop <= 0) {
        scrolled.delete(area);
      }
    }
    latest = [...scrolled].sort(compareAreas).map(findLandmarks);
  }
  return latest;
}

function returnTo(place: ReadingPlace): void {
  awaited = null;
  if (place.length > 0 && !hasSize()) {
    awaited = place;
    sizes.observe(document.body);
    return;
  }
  for (const landmarks of place) {
    const moves: Move[] = [];
    for (let i = 0; i < landmarks.length && moves.length < ENOUGH; i++) {
      moves.push(...measureMove(landmarks[i]));
    }
    const [least] = moves.sort((a, b) => Math.abs(a.distance) - Math.abs(b.distance));
    if (least) {
      scrolled.add(least.area);
      least.area.scrollBy(0, least.distance);
    }
  }
}

function hasSize(): boolean {
  return document.body.offsetHeight > 0;
}

/** Inner areas first. */
function compareAreas(a: Element, b: Element): number {
  return a.compareDocumentPosition(b) & Node.DOCUMENT_POSITION_FOLLOWING ? 1 : -1;
}

/** None when the component is no longer to be seen. */
function measureMove({ node, top, depth }: Landmark): Move[] {
  const element = findIn(getPageRootNode(), node)?.getElement();
  const box = element?.getBoundingClientRect();
  if (!element || !box?.height) {
    return [];
  }
  const area = getAncestor(element, depth);
  return [{ area, distance: Math.round(box.top - area.getBoundingClientRect().top - top) }];
}

function findLandmarks(area: Element): Landmark[] {
  const { top: start, bottom: end } = area.getBoundingClientRect();
  const landmarks: Landmark[] = [];
  const look = (around: Element, depth: number) => {
    for (const element of around.children) {
      const { top, bottom, height } = element.getBoundingClientRect();
      if (height === 0 || bottom <= start) {
        continue;
      }
      if (top >= end) {
        return;
      }
      const node = getData(element, 'zuxNode');
      if (!(element instanceof HTMLElement) || (node && !isOfPage(node))) {
        // Shapes of a drawing, or a page that is going out, maybe to itself with another record.
        continue;
      }
      const before = landmarks.length;
      if (!node || (top < start && node.key === null)) {
        look(element, depth + 1);
      }
      if (node && landmarks.length === before) {
        landmarks.push({ node: copy(node), top: top - start, depth });
      }
    }
  };
  look(area, 1);
  return landmarks;
}

function copy(node: ZuxNode): ZuxNode {
  const { parent, tag, key } = node;
  const copied = new ZuxNode(parent && copy(parent), tag, key);
  copied.setAttributeResolvedValue('_plainRows', getPlainRows(node));
  return copied;
}

function getAncestor(element: Element, depth: number): Element {
  return depth === 0 ? element : getAncestor(element.parentElement as Element, depth - 1);
}
