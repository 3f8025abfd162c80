import { raiseAction } from '../../components/common';
import { findOnPage, findStampKey, processZuxEvent, SelectionEvent, type ZuxNode } from '../../runtime';
import type { HyvActionEvent, HyvSelectionEvent } from '../../toolkit';
import type { HyvChartDataItem } from '../../toolkit/charts';
import type { HostCallback } from '../../toolkit/interaction/events/component-event';
import type { ComponentNode } from '../component-node';

/** Turns what the user does to the chart into events of the page. */
export function createChartCallback(node: ComponentNode): HostCallback {
  return (event) => {
    if (event.getType() === 'selection') {
      select(node, (event as HyvSelectionEvent).getSelection() as HyvChartDataItem[]);
    } else if (event.getType() === 'hyvAct') {
      const tapped = (event as HyvActionEvent).getClientId() as HyvChartDataItem | null;
      const item = tapped && findItem(node, String(tapped.getId()));
      if (item) {
        raiseAction(item);
      }
    }
  };
}

function select(node: ComponentNode, items: HyvChartDataItem[]): void {
  const stamps = items.map((item) => findItem(node, String(item.getId())));
  node._selection = items.map((item, index) => ({
    get id() {
      const stamp = stamps[index];
      // No item has the empty id of a row that has gone.
      return stamp ? (findOnPage(stamp)?.getId() ?? '') : item.getId();
    },
    group: item.getGroup(),
    series: item.getSeries(),
  }));
  processZuxEvent(node, 'selection', undefined, undefined, () => {
    const keys = stamps.flatMap((stamp) => (stamp && findStampKey(stamp)) ?? []);
    return stamps.some(Boolean) && keys.length === 0 ? undefined : new SelectionEvent(keys, keys);
  });
}

/** A row may have several data items; each has listeners and an action of its own. */
function findItem(node: ComponentNode, id: string): ZuxNode | undefined {
  const key = node._rowKeyCache.get(id);
  return key === undefined
    ? undefined
    : node.getChildren('dataStamp', key).find((item) => item.getId() === id);
}
