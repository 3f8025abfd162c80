import { HyvSelectionHandler } from '../../../toolkit';
import type { HyvChart as Chart } from '../chart';
import { HyvChartDataItem } from '../interaction/data-item';
import type { HyvChartObjPeer } from '../interaction/peer';
import type { SelectionEntry } from '../records';
import { replaceOtherSlice } from './pie';
import { isBubble, isScatter } from './types';

const { _isEquals: isEqual } = HyvSelectionHandler;

/**
 * What the data wants selected, by series and group or else by its own id. That goes first where groups only number the
 * items, to whose places others may have come.
 */
export function getInitialSelection(chart: Chart): HyvChartObjPeer[] {
  return (chart.getData().selection ?? []).flatMap(({ id = null, series = null, group = null }) => {
    const isNumbered = isScatter(chart) || isBubble(chart);
    const isById = id !== null && (isNumbered || series === null || group === null);
    const peers = chart.getObjects();
    const named = peers.filter(
      (peer) => isEqual(series, peer.getSeries()) && isEqual(group, peer.getGroup()),
    );
    return isById || (id && named.length === 0)
      ? peers.filter((peer) => isEqual(id, peer.getDataItemId()))
      : named;
  });
}

export function getCurrentSelection(chart: Chart): SelectionEntry[] {
  const ids = chart.getSelectionHandler()?.getSelectedIds() ?? [];
  return replaceOtherSlice(chart, ids)
    .filter((id) => id instanceof HyvChartDataItem)
    .map((id) => ({ series: id.getSeries(), group: id.getGroup(), id: id.getId() }));
}
