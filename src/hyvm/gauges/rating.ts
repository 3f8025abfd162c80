import type { DrawnNode } from '../component-node';
import { setOption, takeOptions } from '../options';

export function setRatingGaugeProperties(node: DrawnNode): void {
  const shape = node.getAttribute('shape') || undefined;
  if (shape) {
    for (const look of ['selected', 'changed', 'hover'] as const) {
      setOption(node, `${look}.shape`, shape);
    }
  }
  const own = node.getAttribute('unselectedShape') || 'auto';
  setOption(node, 'unselected.shape', own === 'auto' ? (shape ?? 'star') : own);
  takeOptions(node, node, { inputIncrement: 'inputIncrement' });
}
