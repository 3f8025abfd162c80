import type { HyvPoint, HyvRectangle, HyvTextArea } from '../../../toolkit';
import type { HyvPieSlice } from './pie-slice';

/** The pie as its labels see it, and the frame that they must not leave. */
export interface LabelSpace {
  center: HyvPoint;
  rx: number;
  ry: number;
  depth: number;
  frame: HyvRectangle;
}

export type Side = 'left' | 'right';

/** A label beside the pie while its place is sought. */
export class HyvSliceLabelInfo {
  hasFeeler = false;
  /** The room that the labels above and below leave. */
  minY = -1;
  maxY = -1;

  /**
   * @param angle of the middle of the slice
   * @param position how far down its side the label belongs: 0 at the top of the pie, 180 at the bottom
   * @param x the edge towards the pie
   */
  constructor(
    readonly slice: HyvPieSlice,
    public label: HyvTextArea,
    readonly angle: number,
    readonly position: number,
    public width: number,
    public height: number,
    public x: number,
    public y: number,
  ) {}

  boundY(y: number): number {
    return Math.min(Math.max(y, this.minY), this.maxY);
  }
}

/** The front of a tilted pie hangs below its rim. */
export function adjustForDepth(angle: number, depth: number): number {
  return angle > 189 && angle < 351 ? depth : 0;
}
