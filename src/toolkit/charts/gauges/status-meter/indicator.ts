/*
 * Describes a bar by four numbers that an animation can change step by step: setCoords derives the
 * rectangle from them, and getAnimationParams gives them back as they were set.
 */
import { HyvRect } from '../../../../toolkit';
import type { HyvContext } from '../../../context/context';
import type { AnimatedShape } from '../gauge';

/** A bar from one place on the axis to another, whichever of them is on the left. */
export class HyvStatusMeterGaugeIndicator extends HyvRect implements AnimatedShape {
  /** Of the height. */
  static readonly _CORNER_RADIUS_SIZE = 0.25;
  /** Smaller corners stay sharp. */
  static readonly _MIN_CORNER_RADIUS = 2.5;

  private __params: number[] = [];

  constructor(context: HyvContext, ...coords: Parameters<HyvStatusMeterGaugeIndicator['setCoords']>) {
    super(context);
    // Must come after super, because the initial value of __params is assigned right then and
    // would replace the coordinates.
    this.setCoords(...coords);
  }

  setCoords(baselineCoord: number, endCoord: number, y1: number, y2: number, rounded = false): void {
    // Kept unsorted, since the rectangle loses the direction: from 100 to 60 becomes x 60 with
    // width 40.
    this.__params = [baselineCoord, endCoord, y1, y2];
    const height = Math.max(y2 - y1, 0);
    this.setRect(Math.min(baselineCoord, endCoord), y1, Math.abs(endCoord - baselineCoord), height);
    const radius = height * HyvStatusMeterGaugeIndicator._CORNER_RADIUS_SIZE;
    // A height of 10 gives exactly 2.5 and is rounded, 8 gives 2 and isn't. Animation steps leave
    // rounded false and so set no radius.
    if (rounded && radius >= HyvStatusMeterGaugeIndicator._MIN_CORNER_RADIUS) {
      this.setCornerRadius(radius, radius);
    }
  }

  getAnimationParams(): number[] {
    return this.__params;
  }

  setAnimationParams(params?: number[] | null): void {
    if (params?.length === 4) {
      const [baselineCoord, endCoord, y1, y2] = params;
      this.setCoords(baselineCoord, endCoord, y1, y2);
    }
  }
}
