const FIELDS = 'input, textarea, select';
/** What the user chooses in these counts when he leaves them: their wheels may still turn. */
const WHEELS = '[type^="date"], [type="time"], [multiple]';

/** So long after his last key the user has stopped typing, in milliseconds. */
export const TYPING_PAUSE = 1000;

let lastKey = Number.NEGATIVE_INFINITY;
/** The field with a text that isn't committed yet. */
let halfTyped: EventTarget | null = null;
const opening: (() => void)[] = [];
let timer: ReturnType<typeof setTimeout> | undefined;

/**
 * Opens something that takes the focus: at once, unless the user is typing. He would lose what he has begun, and close
 * unread what has come.
 */
export function openInPause(open: () => void): void {
  opening.push(open);
  openAll();
}

function openAll(): void {
  clearTimeout(timer);
  if (isTyping()) {
    timer = setTimeout(openAll, TYPING_PAUSE / 5);
    return;
  }
  while (opening.length > 0) {
    opening.shift()?.();
  }
}

function isTyping(): boolean {
  const isBegun = halfTyped !== null && halfTyped === document.activeElement;
  return isBegun || performance.now() - lastKey < TYPING_PAUSE;
}

const watch = (type: string, handle: (target: EventTarget | null, event: Event) => void) =>
  window.addEventListener(type, (event) => handle(event.target, event), true);

const leave = (target: EventTarget | null) => {
  if (target === halfTyped) {
    halfTyped = null;
  }
};
watch('keydown', (target, event) => {
  const { key, isComposing } = event as KeyboardEvent;
  lastKey = performance.now();
  // Who ends a search or presses something by Enter waits for what comes, also where a script keeps him in the field.
  if (key === 'Enter' && !isComposing && !(target as Element).matches?.('textarea')) {
    lastKey = Number.NEGATIVE_INFINITY;
    leave(target);
  }
});
watch('input', (target) => {
  halfTyped = target;
});
watch('blur', leave);
watch('change', (target) => {
  if (!(target as Element).matches?.(WHEELS)) {
    leave(target);
  }
});
// Who presses a button waits for what it does. Who goes to another field types on.
for (const type of ['touchstart', 'mousedown', 'click', 'contextmenu']) {
  watch(type, (target) => {
    lastKey = (target as Element).closest?.(FIELDS) ? performance.now() : Number.NEGATIVE_INFINITY;
  });
}
