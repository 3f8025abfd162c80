import { isPointing } from './focus-place';

/** So long the second tap of a double tap may take, in milliseconds. */
const DOUBLE_TAP = 500;

/** So far from the first one, in pixels, it may land. */
const REACH = 20;

const PRESSABLE = 'a, input, textarea, select, [tabindex="0"], [role=listitem]';

/** Where and when the last press ended. */
let lifted = { clientX: Number.NaN, clientY: Number.NaN, time: Number.NEGATIVE_INFINITY };

export function noteLifted(event: Event): void {
  const { clientX, clientY } = (event as TouchEvent).changedTouches?.[0] ?? (event as MouseEvent);
  lifted = { clientX, clientY, time: performance.now() };
}

/** These come under the finger that has asked for them, and a second tap isn't meant for them. */
export function holdOff(elements: HTMLElement[], afterwards = () => {}, time = DOUBLE_TAP): void {
  const setInert = (isInert: boolean) => {
    for (const element of elements) {
      element.inert = isInert;
    }
  };
  setInert(true);
  setTimeout(() => {
    setInert(false);
    afterwards();
  }, time);
}

/**
 * The same for a page or a popup that has come while the first tap may still be one of two. The user has seen it coming:
 * later he means what it offers, such as the next "Next". What stands elsewhere may be used at once.
 */
export function holdOffUnderFinger(): void {
  const { clientX, clientY, time } = lifted;
  const left = time + DOUBLE_TAP - performance.now();
  if (!isPointing() || !Number.isFinite(clientX) || left <= 0) {
    return;
  }
  const met = new Set<HTMLElement>();
  for (const right of [-REACH, 0, REACH]) {
    for (const down of [-REACH, 0, REACH]) {
      for (const element of document.elementsFromPoint(clientX + right, clientY + down)) {
        const pressed = element.closest('.zux-node') && element.closest<HTMLElement>(PRESSABLE);
        // The page below a popup isn't reached anyway, and gets the focus back when that closes.
        if (pressed && !pressed.closest('[aria-hidden=true]')) {
          met.add(pressed);
        }
      }
    }
  }
  holdOff([...met], undefined, left);
}
