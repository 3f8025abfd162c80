import type { DragData } from '../../platform/dom';

/** One finger moves one thing: neither the page nor what encloses the dragged element goes along. */
export function claimDrag(event: Event, data: DragData): void {
  event.preventDefault();
  event.stopPropagation();
  data.preventDefault = true;
  data.stopPropagation = true;
}
