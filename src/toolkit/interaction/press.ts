/** A mouse button may be released anywhere, also beside what it was pressed on, and unheard when a menu has opened. */
export function atNextMouseUp(end: (event: MouseEvent) => void): void {
  const types = ['mouseup', 'contextmenu'] as const;
  const hear = (event: MouseEvent) => {
    for (const type of types) {
      window.removeEventListener(type, hear, true);
    }
    end(event);
  };
  for (const type of types) {
    window.addEventListener(type, hear, true);
  }
}

/** Follows a drag until the button is released, over the whole page. */
export function followMouse(move: (event: MouseEvent) => void, end: (event: MouseEvent) => void): void {
  window.addEventListener('mousemove', move, true);
  atNextMouseUp((event) => {
    window.removeEventListener('mousemove', move, true);
    end(event);
  });
}
