import type { HyvPoint, HyvRectangle, HyvTextArea } from '../../../toolkit';
import type { HyvPieSlice } from './pie-slice';
import { recordOf, unset } from './record-of';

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
export class HyvSliceLabelInfo extends recordOf({
  getSlice: unset<HyvPieSlice>() as HyvPieSlice,
  getSliceLabel: unset<HyvTextArea>() as HyvTextArea,
  /** Of the middle of the slice. */
  getAngle: -1,
  /** How far down its side the label belongs: 0 at the top of the pie, 180 at the bottom. */
  getPosition: -1,
  /** The edge towards the pie. */
  getX: -1,
  getY: -1,
  getWidth: -1,
  getHeight: -1,
  /** Before its first move. */
  getInitialNumLines: -1,
  /** The room that the labels above and below leave. */
  getMinY: -1,
  getMaxY: -1,
}) {
  private __hasFeeler = false;

  hasFeeler(): boolean {
    return this.__hasFeeler;
  }

  setHasFeeler(hasFeeler: boolean): void {
    this.__hasFeeler = hasFeeler;
  }

  boundY(y: number): number {
    return Math.min(Math.max(y, this.getMinY()), this.getMaxY());
  }
}

/** The front of a tilted pie hangs below its rim. */
export function adjustForDepth(angle: number, depth: number): number {
  return angle > 189 && angle < 351 ? depth : 0;
}
