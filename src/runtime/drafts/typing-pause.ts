import { TYPING_PAUSE } from '../../core/base/times.data';

const FIELDS = 'input, textarea';

let lastKey = Number.NEGATIVE_INFINITY;
const opening: (() => void)[] = [];
let timer: ReturnType<typeof setTimeout> | undefined;

/** Opens something that takes the focus: at once, unless the user is typing. He would close unread what has come. */
export function openInPause(open: () => void): void {
  opening.push(open);
  openAll();
}

function openAll(): void {
  clearTimeout(timer);
  const left = lastKey + TYPING_PAUSE - performance.now();
  if (left > 0) {
    timer = setTimeout(openAll, left);
    return;
  }
  while (opening.length > 0) {
    opening.shift()?.();
  }
}

/** For a field whose text has given way: whoever types on without looking up would add the rest of his to another one. */
export function lockUntilPause(field: HTMLInputElement): void {
  const unlock = () => {
    field.readOnly = false;
  };
  field.readOnly = true;
  openInPause(unlock);
  field.addEventListener('pointerdown', unlock);
}

const watch = (type: string, handle: (target: Element, event: Event) => void) =>
  window.addEventListener(type, (event) => handle(event.target as Element, event), true);

function endPause(): void {
  lastKey = Number.NEGATIVE_INFINITY;
  // What has been pressed acts first.
  setTimeout(openAll);
}

watch('keydown', (target, event) => {
  const { key, isComposing } = event as KeyboardEvent;
  const isEnter = key === 'Enter' && !isComposing;
  if (target.matches?.(FIELDS)) {
    lastKey = performance.now();
    if (isEnter && target.matches('input')) {
      // Who ends a search by Enter waits for what comes. Where a script takes the key, wherever it listens, he types on.
      setTimeout(() => event.defaultPrevented || endPause());
    }
  } else if (isEnter) {
    endPause();
  }
});
watch('input', () => {
  lastKey = performance.now();
});
for (const type of ['touchend', 'mouseup', 'click']) {
  watch(type, (target) => {
    if (target !== document.activeElement || !target.matches(FIELDS)) {
      endPause();
    }
  });
}
