import type { TextPeer } from '../context/peers';
import { PlacedShape } from '../shapes/placed-shape';

/** How a text stands at its point, and the input field that can take its place. */
export class PlacedText extends PlacedShape {
  declare protected impl: TextPeer;

  override getImpl(): TextPeer {
    return this.impl;
  }

  setFontSize(size: number | string): void {
    this.impl.setFontSize(size);
  }

  /** In degrees, about the rotation point. */
  setAngle(angle: number): void {
    this.impl.setAngle(angle);
  }

  setRotatePoint(x: number, y: number): void {
    this.impl.setRotatePoint(x, y);
  }

  alignStart(): void {
    this.impl.alignStart();
  }

  alignMiddle(): void {
    this.impl.alignMiddle();
  }

  alignEnd(): void {
    this.impl.alignEnd();
  }

  alignTop(): void {
    this.impl.alignTop();
  }

  alignCenter(): void {
    this.impl.alignCenter();
  }

  alignBottom(): void {
    this.impl.alignBottom();
  }

  alignBaseline(): void {
    this.impl.alignBaseline();
  }

  getEditMode(): boolean {
    return this.impl.getEditMode();
  }

  setEditWidth(width: number): void {
    this.impl.setEditWidth(width);
  }

  setEditTooltip(tooltip: string): void {
    this.impl.setEditTooltip(tooltip);
  }

  selectEditText(): void {
    this.impl.selectEditText?.();
  }

  focusEditText(): void {
    this.impl.focusEditText?.();
  }
}
