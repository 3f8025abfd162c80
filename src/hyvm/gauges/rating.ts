import { type DrawnNode, setOption, takeOptions } from '../component-node';

export function setRatingGaugeProperties(node: DrawnNode): void {
  const shape = node.getAttribute('shape') || undefined;
  if (shape) {
    for (const look of ['selected', 'changed', 'hover']) {
      setOption(node, `${look}.shape`, shape);
    }
  }
  const own = node.getAttribute('unselectedShape') || 'auto';
  setOption(node, 'unselected.shape', own === 'auto' ? (shape ?? 'star') : own);
  takeOptions(node, node, { inputIncrement: 'inputIncrement' });
}
