import { registerRenderers } from '../../runtime';
import { inputNumberSlider } from './input-number-slider';

registerRenderers('zux', { inputNumberSlider });
