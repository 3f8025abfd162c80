/** A mouse button may be released anywhere, also beside what it was pressed on. */
export function atNextMouseUp(end: (event: MouseEvent) => void): void {
  window.addEventListener('mouseup', end, { capture: true, once: true });
}

/** Follows a drag until the button is released, over the whole page. */
export function followMouse(move: (event: MouseEvent) => void, end: (event: MouseEvent) => void): void {
  window.addEventListener('mousemove', move, true);
  atNextMouseUp((event) => {
    window.removeEventListener('mousemove', move, true);
    end(event);
  });
}
