/*
 * Measures a popup and its target and writes the popup's inline offsets: one side per axis, or
 * both sides where it is larger than the view. The earlier offsets must be cleared before
 * measuring. Extents include margins, because an offset places the margin edge and not the visible
 * box.
 */
import { getComputedStyle, getElementLeft, getElementRight, getElementTop } from '../../runtime';

/** Puts the popup next to the element that it belongs to, yet always inside the view. */
export function placePopup(popup: HTMLElement, view: HTMLElement, target: HTMLElement, align: string): void {
  const { style } = popup;
  // Its own size is what counts, not what the last place has left of it.
  style.left = style.right = style.top = style.bottom = '';
  const margins = readMargins(popup);
  const width = popup.offsetWidth + margins.left + margins.right;
  const height = popup.offsetHeight + margins.top + margins.bottom;

  if (width > view.offsetWidth) {
    style.left = style.right = '0px';
  } else if (document.dir === 'rtl') {
    style.right = clamp(getElementRight(target), width, view.offsetWidth);
  } else {
    style.left = clamp(getElementLeft(target), width, view.offsetWidth);
  }
  if (height > view.offsetHeight) {
    style.top = style.bottom = '0px';
  } else {
    const [side, position] = alignVertically(target, align, view.offsetHeight);
    style[side] = clamp(position, height, view.offsetHeight);
  }
}

function alignVertically(target: HTMLElement, align: string, viewHeight: number): ['top' | 'bottom', number] {
  const top = getElementTop(target);
  const bottom = top + target.offsetHeight;
  const margins = readMargins(target);
  switch (align) {
    case 'before':
      // Bottom offsets count up from the view's lower edge: with a view of 600, a top of 200 and a
      // margin of 5 this gives 405, so the popup ends at 195.
      return ['bottom', viewHeight - top + margins.top];
    case 'overlapBottom':
      return ['bottom', viewHeight - bottom - margins.bottom];
    case 'overlapTop':
      return ['top', top - margins.top];
    default:
      return ['top', bottom + margins.bottom];
  }
}

/**
 * Expects an extent no larger than the limit, which the callers check first. Position 560 with
 * extent 90 and limit 600 becomes 510px; a negative position becomes 0px.
 */
function clamp(position: number, extent: number, limit: number): string {
  return `${Math.max(0, Math.min(position, limit - extent))}px`;
}

function readMargins(element: HTMLElement): Record<'top' | 'right' | 'bottom' | 'left', number> {
  const style = getComputedStyle(element);
  // A margin such as auto parses to NaN and counts as 0.
  return {
    top: Number.parseInt(style.marginTop, 10) || 0,
    right: Number.parseInt(style.marginRight, 10) || 0,
    bottom: Number.parseInt(style.marginBottom, 10) || 0,
    left: Number.parseInt(style.marginLeft, 10) || 0,
  };
}
