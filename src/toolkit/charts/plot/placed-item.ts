import type { HyvShape } from '../../../toolkit';

/** Where a data item stands in the plot area: its middle and its size. */
export interface PlacedItem {
  series: number;
  group: number;
  x: number;
  y: number;
  width: number;
  height: number;
  /** Missing where it stands for several items. */
  shape?: HyvShape;
}
