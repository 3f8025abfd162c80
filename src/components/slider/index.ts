import { getData } from '../../platform/dom';
import { registerRenderers } from '../../runtime';
import { inputNumberSlider, type SliderNode } from './input-number-slider';

registerRenderers('zux', { inputNumberSlider });

/** For all sliders, also for the "resize" events that scripts raise on what they show anew, which don't bubble. */
function placeKnobs(): void {
  for (const field of document.querySelectorAll('.zux-inputNumberSlider')) {
    const node = getData(field, 'zuxNode') as SliderNode;
    node.setValue?.(node._currentValue);
  }
}
window.addEventListener('resize', placeKnobs, true);
