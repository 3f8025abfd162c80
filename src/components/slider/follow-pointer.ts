import { byId, ElementSet, listen } from '../../platform/dom';
import {
  getElementLeft,
  isRightToLeft,
  pauseUIChanges,
  resumeUIChanges,
  ValueChangeEvent,
} from '../../runtime';
import { claimDrag, commitValue } from '../common';
import type { SliderNode } from './input-number-slider';
import { valueAt } from './range';
import type { Slider } from './slider';

/** Lets the user tap the track and drag the knob. */
export function followPointer(node: SliderNode, slider: Slider): void {
  new ElementSet(slider.track).tap((event) => {
    // The row that the slider may stand in isn't meant.
    event.stopPropagation();
    const pageX = pageXOf(event);
    // The slider may have been drawn anew under the finger: where it stands now is what counts.
    const track = byId(slider.track.id);
    if (pageX === undefined || !track) return;
    const fraction = (pageX - getElementLeft(track)) / track.offsetWidth;
    node._oldValue = node._currentValue;
    slider.place(valueAt(isRightToLeft() ? 1 - fraction : fraction, node));
    commit(node);
  });

  let letGo = () => {};
  new ElementSet(slider.track).drag('.valve-background', {
    start(event, data) {
      claimDrag(event, data);
      letGo = holdPage();
      node._oldValue = node._currentValue;
    },
    drag(event, data) {
      claimDrag(event, data);
      const delta = isRightToLeft() ? -data.deltaPageX : data.deltaPageX;
      slider.position = Math.min(Math.max(slider.position + delta, 0), slider.width);
      slider.value = valueAt(slider.position / slider.width, node);
    },
    end(event, data) {
      claimDrag(event, data);
      slider.place(node._currentValue);
      commit(node);
      node._oldValue = node._currentValue;
      letGo();
    },
  });
}

/** What would draw the slider anew under the finger waits until the answer is called. */
function holdPage(): () => void {
  pauseUIChanges();
  const touch = new AbortController();
  const letGo = () => {
    if (!touch.signal.aborted) {
      touch.abort();
      resumeUIChanges();
    }
  };
  // A hold with another finger may take the drag, which then has no end.
  for (const type of ['touchend', 'touchcancel', 'mouseup']) {
    listen(window, type, () => setTimeout(letGo), touch.signal);
  }
  return letGo;
}

/** A lifted finger is among the changed touches only. The click of a screen reader has no place. */
function pageXOf(event: Event): number | undefined {
  const { type, detail, changedTouches, pageX } = event as TouchEvent & MouseEvent;
  const isPlaced = type !== 'click' || detail > 0;
  return changedTouches ? changedTouches[0]?.pageX : isPlaced ? pageX : undefined;
}

function commit(node: SliderNode): void {
  const { _oldValue, _currentValue } = node;
  commitValue(node, _currentValue, new ValueChangeEvent(_oldValue, _currentValue));
}
