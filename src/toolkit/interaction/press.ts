/** A mouse button may be released anywhere, also beside what it was pressed on. */
export function atNextMouseUp(end: (event: MouseEvent) => void): void {
  window.addEventListener('mouseup', end, { capture: true, once: true });
}
