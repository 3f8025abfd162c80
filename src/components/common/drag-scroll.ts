import type { DragData } from '../../platform/dom';
import { onDrag } from '../../runtime';

declare global {
  /** Set while the user moves a row of a list; nothing scrolls by drag then. */
  var androidHackForListViewReorder: boolean | null | undefined;
}

const axes = [
  { scroll: 'scrollTop', size: 'scrollHeight', inner: 'clientHeight', delta: 'deltaPageY' },
  { scroll: 'scrollLeft', size: 'scrollWidth', inner: 'clientWidth', delta: 'deltaPageX' },
] as const;

/** The area that the drag scrolls along each axis, until it stands at its end. */
const scrolled: Partial<Record<(typeof axes)[number]['scroll'], Element | null>> = {};

/** Scrolls the page's scroll areas by drag, for web views that don't do it themselves. */
export function scrollByDrag(): void {
  let move: Event | null = null;
  let origin: EventTarget | null = null;
  onDrag(document.documentElement, '.zux-scrollable', {
    threshold: 15,
    drag(event, data, area) {
      // Each area around the finger reports the drag; the innermost one comes first and counts for all.
      if (move !== data.eventSource) {
        move = data.eventSource;
        origin = event.target;
      }
      if (origin === event.target && !window.androidHackForListViewReorder) scrollArea(area, data);
    },
    end() {
      scrolled.scrollTop = scrolled.scrollLeft = null;
    },
  });
}

function scrollArea(area: Element, data: DragData): void {
  for (const { scroll, size, inner, delta } of axes) {
    const isTaken = scrolled[scroll] && scrolled[scroll] !== area;
    if (isTaken || area[size] === area[inner]) continue;
    const before = area[scroll];
    area[scroll] -= data[delta];
    scrolled[scroll] = area[scroll] === before ? null : area;
  }
}
