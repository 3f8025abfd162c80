import type { TextPeer } from '../context/peers';
import { PlacedShape } from '../shapes/placed-shape';

/** How a text stands at its point, and the input field that can take its place. */
export class PlacedText extends PlacedShape {
  declare protected __impl: TextPeer;

  override getImpl(): TextPeer {
    return this.__impl;
  }

  setFontSize(size: number | string): void {
    this.__impl.setFontSize(size);
  }

  /** In degrees, about the rotation point. */
  setAngle(angle: number): void {
    this.__impl.setAngle(angle);
  }

  setRotatePoint(x: number, y: number): void {
    this.__impl.setRotatePoint(x, y);
  }

  alignStart(): void {
    this.__impl.alignStart();
  }

  alignMiddle(): void {
    this.__impl.alignMiddle();
  }

  alignEnd(): void {
    this.__impl.alignEnd();
  }

  alignTop(): void {
    this.__impl.alignTop();
  }

  alignCenter(): void {
    this.__impl.alignCenter();
  }

  alignBottom(): void {
    this.__impl.alignBottom();
  }

  alignBaseline(): void {
    this.__impl.alignBaseline();
  }

  getEditMode(): boolean {
    return this.__impl.getEditMode();
  }

  setEditWidth(width: number): void {
    this.__impl.setEditWidth(width);
  }

  setEditTooltip(tooltip: string): void {
    this.__impl.setEditTooltip(tooltip);
  }

  selectEditText(): void {
    this.__impl.selectEditText?.();
  }

  focusEditText(): void {
    this.__impl.focusEditText?.();
  }
}
