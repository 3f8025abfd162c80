import { isDesignTime } from '../../runtime';
import { CommonChart } from '../charts/chart';
import { forEachStamped } from '../charts/read-data';
import type { ComponentNode } from '../component-node';

/** A series style that names no type leaves the series what the chart makes of it, and not a line. */
export class EarlierChart extends CommonChart {
  protected override readTag(node: ComponentNode, isNew: boolean): void {
    const isDataNew = node._dataDirty;
    super.readTag(node, isNew);
    if (!isDataNew || isDesignTime() || this._chartType === 'pie') {
      return;
    }
    forEachStamped(node, 'seriesStamp', (style) => {
      const id = style.getAttribute('seriesId') ?? style.getAttribute('series');
      const series = node._dataObj.series.find((entry) => entry.id === id);
      if (series && !style.getAttribute('type')) {
        delete series.type;
      }
    });
  }
}
