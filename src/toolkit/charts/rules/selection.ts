import type { HyvChart as Chart } from '../chart';
import { HyvChartDataItem } from '../interaction/data-item';
import type { SelectionEntry } from '../records';
import { replaceOtherSlice } from './pie';

/** What the data wants selected; an item that is named by its own id alone gets its place from the drawing. */
export function getInitialSelection(chart: Chart): SelectionEntry[] {
  const selection = chart.getData().selection ?? [];
  for (const entry of selection) {
    const isPlaced = (entry.series ?? null) !== null && (entry.group ?? null) !== null;
    if ((entry.id ?? null) !== null && !isPlaced) {
      const peer = chart.getObjects().find((candidate) => candidate.getDataItemId() === entry.id);
      if (peer) {
        entry.series = peer.getSeries();
        entry.group = peer.getGroup();
      }
    }
  }
  return selection;
}

export function getCurrentSelection(chart: Chart): SelectionEntry[] {
  const ids = chart.getSelectionHandler()?.getSelectedIds() ?? [];
  return replaceOtherSlice(chart, ids)
    .filter((id) => id instanceof HyvChartDataItem)
    .map((id) => ({ series: id.getSeries(), group: id.getGroup(), id: id.getId() }));
}
