import { byId, listen } from '../../platform/dom';
import {
  getElementLeft,
  isRightToLeft,
  onDrag,
  onTap,
  pauseUIChanges,
  registerFocus,
  registerWriter,
  resumeUIChanges,
} from '../../runtime';
import { claimDrag, commitChange, getArrowStep } from '../common';
import type { SliderNode } from './input-number-slider';
import { valueAt } from './range';
import type { Slider } from './slider';

/** The arrow keys move the knob. */
export function followKeys(node: SliderNode, slider: Slider): void {
  registerFocus(slider.knob);
  registerWriter(slider.knob);
  listen(slider.knob, 'keydown', (event) => {
    const step = getArrowStep(event.key);
    if (step) {
      // Else the page would scroll.
      event.preventDefault();
      choose(node, slider, node._currentValue + step * node._step);
    }
  });
}

/** Lets the user tap the track and drag the knob. */
export function followPointer(node: SliderNode, slider: Slider): void {
  onTap(slider.track, (event) => {
    // The row that the slider may stand in isn't meant.
    event.stopPropagation();
    const pageX = pageXOf(event);
    // The slider may have been drawn anew under the finger: where it stands now is what counts.
    const track = byId(slider.track.id);
    if (pageX === undefined || !track) return;
    const fraction = (pageX - getElementLeft(track)) / track.offsetWidth;
    choose(node, slider, valueAt(isRightToLeft() ? 1 - fraction : fraction, node));
  });

  // What would draw the slider anew under the finger waits meanwhile.
  let isHeld = false;
  const letGo = () => {
    isHeld = false;
    resumeUIChanges();
  };
  onDrag(slider.track, '.valve-background', {
    start(event, data) {
      if (data.touches && isUpright(data.originalAngle)) {
        return;
      }
      claimDrag(event, data);
      isHeld = true;
      pauseUIChanges();
      node._oldValue = node._currentValue;
    },
    drag(event, data) {
      if (!isHeld) {
        return;
      }
      claimDrag(event, data);
      const delta = isRightToLeft() ? -data.deltaPageX : data.deltaPageX;
      slider.position = Math.min(Math.max(slider.position + delta, 0), slider.width);
      slider.value = valueAt(slider.position / slider.width, node);
    },
    end(event, data) {
      if (!isHeld) {
        return;
      }
      claimDrag(event, data);
      slider.place(node._currentValue);
      commitChange(node, node._oldValue, node._currentValue);
      node._oldValue = node._currentValue;
      letGo();
    },
    cancel() {
      if (isHeld) {
        slider.place(node._oldValue);
        letGo();
      }
    },
  });
}

/** A finger that first goes up or down scrolls the page. */
function isUpright(angle: number): boolean {
  return Math.abs(angle) > 45 && Math.abs(angle) < 135;
}

/** A lifted finger is among the changed touches only. The click of a screen reader has no place. */
function pageXOf(event: Event): number | undefined {
  const { type, detail, changedTouches, pageX } = event as TouchEvent & MouseEvent;
  const isPlaced = type !== 'click' || detail > 0;
  return changedTouches ? changedTouches[0]?.pageX : isPlaced ? pageX : undefined;
}

function choose(node: SliderNode, slider: Slider, value: number): void {
  node._oldValue = node._currentValue;
  slider.place(value);
  commitChange(node, node._oldValue, node._currentValue);
}
