import type { HyvChartDataItem } from '../interaction/data-item';
import { recordOf, unset, value } from './record-of';

/** What a slice of a pie stands for, and how it looks. Its fields are published as well. */
export class HyvSliceInfo extends recordOf({
  id: value('getId', 'setId', unset<HyvChartDataItem | undefined>()),
  index: value('getIndex', 'setIndex', unset<number | undefined>()),
  explode: value('getExplode', 'setExplode', 0),
  value: value('getValue', 'setValue', unset<number | undefined>()),
  text: value('getText', 'setText', unset<string | null | undefined>()),
  tooltip: value('getTooltip', 'setTooltip', unset<string | null | undefined>()),
  fillColor: value('getFillColor', 'setFillColor', unset<string | undefined>()),
  fillAlpha: value('getFillAlpha', 'setFillAlpha', unset<number | undefined>()),
  fillPattern: value('getFillPattern', 'setFillPattern', unset<string | null | undefined>()),
  strokeColor: value('getStrokeColor', 'setStrokeColor', unset<string | null | undefined>()),
  strokeAlpha: value('getStrokeAlpha', 'setStrokeAlpha', unset<number | undefined>()),
  action: value('getAction', 'setAction', unset<string | null | undefined>()),
  contextMenuId: value('getContextMenuId', 'setContextMenuId', unset<string | null | undefined>()),
}) {}
