import type { ZuxNode } from '../../runtime';
import { CommonGauge } from '../gauges/gauge';

const CHILDREN = ['threshold', 'gaugeLabelFormat'];

/** Has no reference lines and no tags for its labels, and the track of a status meter has its standard look. */
export class EarlierGauge extends CommonGauge {
  override create(node: ZuxNode): HTMLElement {
    for (const child of [...node.getChildren()]) {
      if (!CHILDREN.includes(child.getTag().getName())) {
        node.removeChild(child);
      }
    }
    const element = super.create(node);
    element.querySelector('.hyvm-gaugePlotArea')?.remove();
    return element;
  }
}
