import { SCROLL_PAUSE } from '../../core/base/times.data';
import { getData } from '../../platform/dom';
import { _getClientStateMap } from '../display/client-state';
import { isOfPage } from '../tree/page-root';
import { copyPlace, findAt, type NodePlace } from '../tree/successor';

/** A component that the user sees in a scroll area. */
interface Landmark {
  node: NodePlace;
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

const SCROLLABLE = '.zux-scrollable, .zux-view';

/** Its name among what the components keep, which goes by their ids. */
const STATE = '::readingPlace';

/**
 * Nothing is measured as long as nobody scrolls. Web views scroll by whole pixels: what was left of the last correction
 * goes into the next one, or many pushes would move the rows after all.
 */
const scrolled = new Map<Element, number>();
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
    scrolled.set(target, scrolled.get(target) ?? 0);
    // In case that the web view is hidden next.
    clearTimeout(pause);
    pause = setTimeout(findReadingPlace, SCROLL_PAUSE);
  }
};
document.addEventListener('scroll', noteScrolling, { capture: true, passive: true });

/**
 * The offset alone would bring other rows under the finger when some come or go above. The field that the user writes in
 * stays even where nobody has scrolled.
 */
export function keepReadingPlace(change: () => void): void {
  const place = findReadingPlace();
  const top = findEditor()?.getBoundingClientRect().top ?? -1;
  change();
  returnTo(place);
  const editor = findEditor();
  if (editor && top >= 0 && top < innerHeight) {
    scrollAround(editor, Math.round(editor.getBoundingClientRect().top - top));
  }
}

/** In a popup it moves with that. */
function findEditor(): Element | null {
  const { activeElement } = document;
  return activeElement?.matches(':is(input, textarea):focus:not(.zux-popup *)') ? activeElement : null;
}

function scrollAround(element: Element, distance: number): void {
  let rest = distance;
  for (let area = element.closest(SCROLLABLE); area && rest; area = area.parentElement!.closest(SCROLLABLE)) {
    const { scrollTop } = area;
    area.scrollBy(0, rest);
    rest -= area.scrollTop - scrollTop;
  }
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
    for (const area of scrolled.keys()) {
      if (!area.isConnected || area.scrollTop <= 0) {
        scrolled.delete(area);
      }
    }
    latest = [...scrolled.keys()].sort(compareAreas).map(findLandmarks);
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
      const { area, distance } = least;
      const wanted = distance + (scrolled.get(area) ?? 0);
      const pixels = Math.round(wanted);
      scrolled.set(area, wanted - pixels);
      // Any call may end the page's coasting.
      if (pixels) {
        area.scrollBy(0, pixels);
      }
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
  const element = findAt(node)?.getElement();
  const box = element?.getBoundingClientRect();
  if (!element || !box?.height) {
    return [];
  }
  const area = getAncestor(element, depth);
  return [{ area, distance: box.top - area.getBoundingClientRect().top - top }];
}

function findLandmarks(area: Element): Landmark[] {
  const { top: start, bottom: end } = area.getBoundingClientRect();
  const landmarks: Landmark[] = [];
  const look = (around: Element, depth: number) => {
    for (const element of around.children) {
      const node = getData(element, 'zuxNode');
      const isRow = (node?.key ?? null) !== null;
      const { top, bottom } = element.getBoundingClientRect();
      if (bottom <= start && (isRow || !reachesTo(element, start - top))) {
        continue;
      }
      if (top >= end) {
        return;
      }
      if (!(element instanceof HTMLElement) || (node && !isOfPage(node))) {
        // Shapes of a drawing, or a page that is going out, maybe to itself with another record.
        continue;
      }
      const before = landmarks.length;
      if (!node || (top < start && !isRow)) {
        look(element, depth + 1);
      }
      if (node && landmarks.length === before && bottom > start) {
        landmarks.push({ node: copyPlace(node), top: top - start, depth });
      }
    }
  };
  look(area, 1);
  return landmarks;
}

/** A panel may be as high as the area, and what it holds higher. */
function reachesTo(element: Element, distance: number): boolean {
  return element.scrollHeight > distance && getComputedStyle(element).overflowY === 'visible';
}

function getAncestor(element: Element, depth: number): Element {
  return depth === 0 ? element : getAncestor(element.parentElement as Element, depth - 1);
}
