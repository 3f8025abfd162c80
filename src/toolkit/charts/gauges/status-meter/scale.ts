import { HyvObj, type HyvRectangle } from '../../../../toolkit';
import type { HyvAxisInfo } from '../../../axis/info/axis-info';
import { holdWithin } from '../data';
import type { GaugeData } from '../records';

/** Where values stand on the meter. Without a range, all of them stand at its start. */
export class MeterScale {
  /** The ends of the meter; the start is on the right where the page reads from there. */
  readonly start: number;
  readonly end: number;
  private readonly __axis: HyvAxisInfo;

  constructor(
    private readonly __data: GaugeData,
    readonly bounds: HyvRectangle,
  ) {
    const { minValue } = __data;
    const maxValue =
      __data.maxValue > minValue ? __data.maxValue : minValue + Math.max(Math.abs(minValue), 1);
    const values = { timeAxisType: 'disabled', minDataValue: minValue, maxDataValue: maxValue };
    const options = { position: 'bottom', minValue, maxValue, layout: { gapRatio: 0 } };
    // The script of the axes comes with this gauge, but not with all of its kind.
    const { HyvAxisInfo: Axis } = HyvObj.owner as { HyvAxisInfo: typeof HyvAxisInfo };
    this.__axis = Axis.newInstance(values, options, bounds);
    this.start = this.__axis.getBoundedCoordAt(minValue) ?? 0;
    this.end = this.__axis.getBoundedCoordAt(maxValue) ?? 0;
  }

  /** A value beyond the ends stands at the nearer one. */
  getCoordAt(value: number): number {
    return this.__axis.getBoundedCoordAt(holdWithin(value, this.__data)) ?? 0;
  }

  getValueAt(coord: number): number {
    return holdWithin(this.__axis.getBoundedValueAt(coord) ?? 0, this.__data);
  }
}
