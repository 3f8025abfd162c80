import { isPointing } from './focus-place';

/** So long the second tap of a double tap may take, in milliseconds. */
const DOUBLE_TAP = 500;

/** So far from the first one, in pixels, it may land. */
const REACH = 20;

const PRESSABLE = 'a, input, textarea, select, [tabindex="0"], [role=listitem]';

/** Where the last press ended. */
let lifted = { clientX: Number.NaN, clientY: Number.NaN };

export function noteLifted(event: Event): void {
  const { clientX, clientY } = (event as TouchEvent).changedTouches?.[0] ?? (event as MouseEvent);
  lifted = { clientX, clientY };
}

/** These come under the finger that has asked for them, and a second tap isn't meant for them. */
export function holdOff(elements: HTMLElement[], afterwards = () => {}): void {
  const setInert = (isInert: boolean) => {
    for (const element of elements) {
      element.inert = isInert;
    }
  };
  setInert(true);
  setTimeout(() => {
    setInert(false);
    afterwards();
  }, DOUBLE_TAP);
}

/** The same for a page or a popup that has just come. What it offers elsewhere may be used at once. */
export function holdOffUnderFinger(): void {
  const { clientX, clientY } = lifted;
  if (!isPointing() || !Number.isFinite(clientX)) {
    return;
  }
  const met = new Set<HTMLElement>();
  for (const right of [-REACH, 0, REACH]) {
    for (const down of [-REACH, 0, REACH]) {
      for (const element of document.elementsFromPoint(clientX + right, clientY + down)) {
        const pressed = element.closest('.zux-node') && element.closest<HTMLElement>(PRESSABLE);
        if (pressed) {
          met.add(pressed);
        }
      }
    }
  }
  holdOff([...met]);
}
