import { HyvObj, type HyvPoint, type HyvRectangle, type HyvTextArea } from '../../../toolkit';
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
export class HyvSliceLabelInfo extends HyvObj {
  private __slice!: HyvPieSlice;
  private __sliceLabel!: HyvTextArea;
  private __angle = -1;
  private __position = -1;
  private __x = -1;
  private __y = -1;
  private __width = -1;
  private __height = -1;
  private __initialNumLines = -1;
  private __minY = -1;
  private __maxY = -1;
  private __hasFeeler = false;

  getSlice(): HyvPieSlice {
    return this.__slice;
  }

  setSlice(slice: HyvPieSlice): void {
    this.__slice = slice;
  }

  getSliceLabel(): HyvTextArea {
    return this.__sliceLabel;
  }

  setSliceLabel(sliceLabel: HyvTextArea): void {
    this.__sliceLabel = sliceLabel;
  }

  /** Of the middle of the slice. */
  getAngle(): number {
    return this.__angle;
  }

  setAngle(angle: number): void {
    this.__angle = angle;
  }

  /** How far down its side the label belongs: 0 at the top of the pie, 180 at the bottom. */
  getPosition(): number {
    return this.__position;
  }

  setPosition(position: number): void {
    this.__position = position;
  }

  /** The edge towards the pie. */
  getX(): number {
    return this.__x;
  }

  setX(x: number): void {
    this.__x = x;
  }

  getY(): number {
    return this.__y;
  }

  setY(y: number): void {
    this.__y = y;
  }

  getWidth(): number {
    return this.__width;
  }

  setWidth(width: number): void {
    this.__width = width;
  }

  getHeight(): number {
    return this.__height;
  }

  setHeight(height: number): void {
    this.__height = height;
  }

  /** Before its first move. */
  getInitialNumLines(): number {
    return this.__initialNumLines;
  }

  setInitialNumLines(initialNumLines: number): void {
    this.__initialNumLines = initialNumLines;
  }

  /** The room that the labels above and below leave. */
  getMinY(): number {
    return this.__minY;
  }

  setMinY(minY: number): void {
    this.__minY = minY;
  }

  getMaxY(): number {
    return this.__maxY;
  }

  setMaxY(maxY: number): void {
    this.__maxY = maxY;
  }

  hasFeeler(): boolean {
    return this.__hasFeeler;
  }

  setHasFeeler(hasFeeler: boolean): void {
    this.__hasFeeler = hasFeeler;
  }

  boundY(y: number): number {
    return Math.min(Math.max(y, this.__minY), this.__maxY);
  }
}

/** The front of a tilted pie hangs below its rim. */
export function adjustForDepth(angle: number, depth: number): number {
  return angle > 189 && angle < 351 ? depth : 0;
}
