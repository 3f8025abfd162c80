interface Hold {
  isHeld: boolean;
  /** The last that was to be done meanwhile. */
  late: (() => void) | null;
}

const holds = new WeakMap<HTMLElement, Hold>();

/** Does it at once, or when the user lets go of the element that he holds. */
export function whenReleased(element: HTMLElement, react: () => void): void {
  const hold = holds.get(element) ?? follow(element);
  if (hold.isHeld) {
    hold.late = react;
  } else {
    react();
  }
}

function follow(element: HTMLElement): Hold {
  const hold: Hold = { isHeld: false, late: null };
  holds.set(element, hold);
  const release = () => {
    const { late } = hold;
    Object.assign(hold, { isHeld: false, late: null });
    late?.();
  };
  // The service hears of it first, and tells where its map is now.
  const releaseSoon = () => setTimeout(release);
  const press = () => {
    hold.isHeld = true;
  };
  element.addEventListener('touchstart', press, { capture: true, passive: true });
  const pressMouse = () => {
    press();
    window.addEventListener('mouseup', releaseSoon, { once: true });
  };
  element.addEventListener('mousedown', pressMouse, { capture: true });
  for (const kind of ['touchend', 'touchcancel'] as const) {
    element.addEventListener(kind, ({ touches }) => touches.length === 0 && releaseSoon());
  }
  return hold;
}
