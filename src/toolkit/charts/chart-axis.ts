/*
 * Passes the questions of the plot area on to the info object of the axis, which does the
 * reckoning. While there is no info, lookups answer null, lists are empty and setters do nothing,
 * so callers must be ready for an axis without places. On top of this it tells the kind of axis
 * from the class of its info, and works out group widths and the room for labels.
 */
import type { HyvContext, HyvLine } from '../../toolkit';
import { HyvAxis, HyvGroupAxisInfo, HyvTimeAxisInfo } from '../axis';
import type { AxisOptions } from '../axis/records';

/** An axis as the plot area reads it: where values stand, and which values stand at a place. */
export class HyvChartAxis extends HyvAxis {
  getValueAt(coord: number): number | null {
    return this.__getInfo()?.getValueAt(coord) ?? null;
  }

  /** Nothing for a value outside of the axis. */
  getCoordAt(value: number): number | null {
    return this.__getInfo()?.getCoordAt(value) ?? null;
  }

  /**
   * The bounded variants keep to the range of the axis, where the plain ones may answer null.
   */
  getBoundedValueAt(coord: number): number | null {
    return this.__getInfo()?.getBoundedValueAt(coord) ?? null;
  }

  getBoundedCoordAt(value: number): number | null {
    return this.__getInfo()?.getBoundedCoordAt(value) ?? null;
  }

  getUnboundedCoordAt(value: number): number | null {
    return this.__getInfo()?.getUnboundedCoordAt(value) ?? null;
  }

  getBaselineCoord(): number | null {
    return this.__getInfo()?.getBaselineCoord() ?? null;
  }

  getOptions(): AxisOptions {
    return this.__getOptions();
  }

  getPosition(): string | null {
    return this.getOptions().position ?? null;
  }

  /**
   * An axis without a position counts as upright.
   */
  isHorizontal(): boolean {
    const position = this.getPosition();
    return position === 'top' || position === 'bottom';
  }

  /** What the label at the top of an upright axis takes above the plot. */
  __getOverhang(): number {
    // Infinity is bounded to the coordinate of the largest value; a group axis has no such end and
    // uses its first group.
    const top = this.isGroupAxis() ? this.getCoordAt(0) : this.getBoundedCoordAt(Number.POSITIVE_INFINITY);
    // Half of the label reaches above its place. A height of 12 at coordinate 4 gives 6 - 4 = 2,
    // and at coordinate 10 the result is -4, which means there is room to spare.
    return this.isHorizontal() ? 0 : (this.__getInfo()?.__labelHeight ?? 0) / 2 - (top ?? 0);
  }

  isGroupAxis(): boolean {
    return this.__getInfo() instanceof HyvGroupAxisInfo;
  }

  isTimeAxis(): boolean {
    return this.__getInfo() instanceof HyvTimeAxisInfo;
  }

  /**
   * A time axis knows its own width. On a group axis it is the distance between the first two
   * groups: 30 and 80 give 50, in either direction. If the second has no coordinate it counts as
   * 0, and a plain value axis has width 0.
   */
  getGroupWidth(): number {
    const info = this.__getInfo();
    if (info instanceof HyvTimeAxisInfo) {
      return info.getGroupWidth();
    }
    return this.isGroupAxis() ? Math.abs((this.getCoordAt(1) ?? 0) - (this.getCoordAt(0) ?? 0)) : 0;
  }

  /**
   * Null for any axis that does not show time.
   */
  __formatTime(time: number): string | null {
    const info = this.__getInfo();
    return info instanceof HyvTimeAxisInfo ? info.formatLabel(time) : null;
  }

  getAxisLine(context: HyvContext): HyvLine | null {
    return this.__getInfo()?.getAxisLine(context) ?? null;
  }

  /**
   * An empty list instead of null lets callers loop without a check.
   */
  getGridLines(context: HyvContext): HyvLine[] {
    return this.__getInfo()?.getGridLines(context) ?? [];
  }

  getMajorTickCount(): number | null {
    return this.__getInfo()?.getMajorTickCount() ?? null;
  }

  /**
   * The count is lost if there is no info yet; nothing keeps it for later.
   */
  setMajorTickCount(count: number): void {
    this.__getInfo()?.setMajorTickCount(count);
  }

  getMinorTickCount(): number | null {
    return this.__getInfo()?.getMinorTickCount() ?? null;
  }

  setMinorTickCount(count: number): void {
    this.__getInfo()?.setMinorTickCount(count);
  }

  getMajorIncrement(): number | null {
    return this.__getInfo()?.getMajorIncrement() ?? null;
  }

  getMinorIncrement(): number | null {
    return this.__getInfo()?.getMinorIncrement() ?? null;
  }
}
