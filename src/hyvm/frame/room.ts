import { byId } from '../../platform/dom';
import { bodyPage } from '../../runtime';

/** What stood in each of the drawings' rooms when they were measured last. */
let known = new WeakMap<Node, string>();

/** The elements, and all that they stand in, up to the page. */
export function findRooms(ids: readonly string[]): Set<Element> {
  const rooms = new Set<Element>();
  for (const id of ids) {
    for (let room: Element | null = byId(id); room && room !== bodyPage(); room = room.parentElement) {
      if (rooms.has(room)) {
        break;
      }
      rooms.add(room);
    }
  }
  return rooms;
}

/** In a page that is scrolled no drawing has been measured. */
export function noteRooms(rooms: Iterable<Element>): void {
  known = new WeakMap(Array.from(rooms, (room) => [room, room.scrollTop ? '' : read(room)]));
}

/** Whether something has come, gone or got another size there. Who goes on scrolling isn't to be held up. */
export function isOther(room: Element): boolean {
  return !room.scrollTop && read(room) !== known.get(room);
}

/** Looks only at the rooms closest to what has changed; what changes beyond them tells of itself. */
export function hasOther(changed: readonly { target: unknown }[]): boolean {
  const rooms = new Set(changed.map(({ target }) => findKnown(target as Node)));
  return [...rooms].some((room) => room && isOther(room));
}

/** Whatever is drawn in an SVG, it keeps its size. */
function findKnown(node: Node | null): Element | null {
  if (!node || node instanceof SVGElement) {
    return null;
  }
  return known.has(node) ? (node as Element) : findKnown(node.parentNode);
}

/** Less what has no height, as the parts of a drawing. */
function read({ clientWidth, children }: Element): string {
  const heights = Array.from(children, (child) => (child as HTMLElement).offsetHeight).filter(Boolean);
  return String([clientWidth, ...heights]);
}
