import { findComponent } from '../gestures/follow-element';
import type { ZuxNode } from '../tree/zux-node';
import { RecordPlace } from './record-place';

/** What the user has his finger on, or had last, since the page last showed anything new. */
let pressed: { node: ZuxNode; place: RecordPlace } | null = null;
let isDown = false;

/** The record for which he has pressed the component: what he drags or chooses there is meant for that. */
export function findPressedPlace(node: ZuxNode): RecordPlace | null {
  return pressed?.node === node ? pressed.place : null;
}

/** Once the page shows what the model has now. */
export function forgetPressed(): void {
  if (!isDown) {
    pressed = null;
  }
}

window.addEventListener(
  'pointerdown',
  ({ target }) => {
    const node = target instanceof Element ? findComponent(target) : null;
    isDown = true;
    pressed = node?.modifiableEl ? { node, place: new RecordPlace(node) } : null;
  },
  true,
);
for (const type of ['pointerup', 'pointercancel']) {
  window.addEventListener(
    type,
    () => {
      isDown = false;
    },
    true,
  );
}
