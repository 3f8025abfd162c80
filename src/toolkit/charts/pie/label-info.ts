import type { HyvPoint, HyvRectangle, HyvTextArea } from '../../../toolkit';
import type { HyvPieSlice } from './pie-slice';
import { recordOf, unset, value } from './record-of';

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
  __slice: value('getSlice', 'setSlice', unset<HyvPieSlice>()),
  __sliceLabel: value('getSliceLabel', 'setSliceLabel', unset<HyvTextArea>()),
  /** Of the middle of the slice. */
  __angle: value('getAngle', 'setAngle', -1),
  /** How far down its side the label belongs: 0 at the top of the pie, 180 at the bottom. */
  __position: value('getPosition', 'setPosition', -1),
  /** The edge towards the pie. */
  __x: value('getX', 'setX', -1),
  __y: value('getY', 'setY', -1),
  __width: value('getWidth', 'setWidth', -1),
  __height: value('getHeight', 'setHeight', -1),
  /** Before its first move. */
  __initialNumLines: value('getInitialNumLines', 'setInitialNumLines', -1),
  __hasFeeler: value('hasFeeler', 'setHasFeeler', false),
  /** The room that the labels above and below leave. */
  __minY: value('getMinY', 'setMinY', -1),
  __maxY: value('getMaxY', 'setMaxY', -1),
}) {
  boundY(y: number): number {
    return Math.min(Math.max(y, this.getMinY()), this.getMaxY());
  }
}

/** The front of a tilted pie hangs below its rim. */
export function adjustForDepth(angle: number, depth: number): number {
  return angle > 189 && angle < 351 ? depth : 0;
}
