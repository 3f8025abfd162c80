import { transitionsOver } from '../../platform/dom';

/** Moves the popup to its place from beyond an edge of the page, as long as its animation is a known one. */
export function slideIn(popup: HTMLElement, animation: string): void {
  const { clientWidth, clientHeight } = document.documentElement;
  const width = Math.max(300, clientWidth);
  const height = Math.max(300, clientHeight);
  const endWidth = document.dir === 'rtl' ? -width : width;
  const starts = new Map([
    ['slideUp', [0, height]],
    ['slideDown', [0, -height]],
    ['slideStart', [endWidth, 0]],
    ['slideEnd', [-endWidth, 0]],
    ['slideLeft', [width, 0]],
    ['slideRight', [-width, 0]],
  ]);
  const start = starts.get(animation);
  if (!start) return;
  popup.style.transform = `translate(${start[0]}px, ${start[1]}px)`;
  // Makes the web view take this as the place to start from.
  popup.getBoundingClientRect();
  popup.classList.add('transitioning');
  popup.style.transform = '';
  transitionsOver(popup).done(() => popup.classList.remove('transitioning'));
}
