import { isValueTrue } from '../../runtime';
import { MAX_RATING, RATING_SHAPE } from '../../toolkit/charts/gauges/rating/standards.data';
import type { DrawnNode, Probes } from '../component-node';
import { followOptions, setOption, takeOptions, unlessEmpty } from '../options';
import { GAUGE_PROBES } from '../styles/gauge-probes';

const look =
  (name: 'selected' | 'unselected' | 'hover' | 'changed'): Probes[string] =>
  (probe) => {
    const { color, borderTopColor } = getComputedStyle(probe);
    return { [`${name}.color`]: color, [`${name}.borderColor`]: borderTopColor };
  };

/** In what a rating differs from gauges that measure. */
export const rating = {
  maxValue: MAX_RATING,
  sample: 3,
  isReadOnly: isValueTrue,
  probes: {
    ...GAUGE_PROBES,
    'hyvm-ratingGaugeSelected': look('selected'),
    'hyvm-ratingGaugeUnselected': look('unselected'),
    'hyvm-ratingGaugeHover': look('hover'),
    'hyvm-ratingGaugeChanged': look('changed'),
  },
  readOptions(node: DrawnNode): void {
    const shape = unlessEmpty(node.getAttribute('shape'));
    for (const name of ['selected', 'changed', 'hover'] as const) {
      followOptions(node, { shape: `${name}.shape` });
    }
    const own = node.getAttribute('unselectedShape') || 'auto';
    setOption(node, 'unselected.shape', own === 'auto' ? (shape ?? RATING_SHAPE) : own);
    takeOptions(node, node, { inputIncrement: 'inputIncrement' });
  },
};
