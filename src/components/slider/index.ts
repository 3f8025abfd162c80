import { getData, listen } from '../../platform/dom';
import { registerRenderers } from '../../runtime';
import { inputNumberSlider, type SliderNode } from './input-number-slider';

registerRenderers('zux', { inputNumberSlider });

// One listener for all sliders, also for the "resize" events that containers raise on what they show anew.
listen(window, 'resize', () => {
  for (const field of document.querySelectorAll('.zux-inputNumberSlider')) {
    const node = getData(field, 'zuxNode') as SliderNode;
    node.setValue(node._currentValue);
  }
});
