/*
 * Moves a group of rows by its translation and keeps the sum of the moves, while a clip rectangle
 * stays in place. The rectangle takes effect in render, so it has to be set before that call.
 */
import { HyvClipPath, HyvContainer, type HyvContext, HyvRectangle } from '../../../toolkit';

/** Holds rows that move behind a window, and knows how far they have moved. */
export class HyvHandle extends HyvContainer {
  private __x = 0;
  private __y = 0;
  private __clipRect: HyvRectangle | null = null;

  /** @param __boundingPoints left, top, right and bottom, which move along */
  constructor(
    context: HyvContext,
    id?: string | null,
    private readonly __boundingPoints?: number[] | null,
    clipRect?: HyvRectangle | null,
    private readonly __clipId?: string | null,
  ) {
    super(context, id);
    this.setClipRect(clipRect);
  }

  getBoundingPoints(): number[] | null | undefined {
    return this.__boundingPoints;
  }

  getClipRect(): HyvRectangle | null {
    return this.__clipRect;
  }

  /**
   * Stores a copy, so later changes to the caller's rectangle have no effect here.
   */
  setClipRect(rect?: HyvRectangle | null): void {
    this.__clipRect = rect ? normalize(rect) : null;
  }

  getX(): number {
    return this.__x;
  }

  getY(): number {
    return this.__y;
  }

  /**
   * Takes a distance, not a place. The sum, the points and the translation change together, so
   * moving by other means would make getX wrong.
   */
  moveX(dx: number): void {
    this.__x += dx;
    this.__movePoints(0, dx);
    this.setTranslateX(this.getTranslateX() + dx);
  }

  moveY(dy: number): void {
    this.__y += dy;
    this.__movePoints(1, dy);
    this.setTranslateY(this.getTranslateY() + dy);
  }

  /**
   * Changes the caller's array in place. With first as 1, [0, 10, 50, 60] moved by 5 becomes [0,
   * 15, 50, 65].
   */
  private __movePoints(first: number, distance: number): void {
    if (this.__boundingPoints) {
      this.__boundingPoints[first] += distance;
      this.__boundingPoints[first + 2] += distance;
    }
  }

  /** The window stays where it is when the rows move. */
  render(): void {
    if (this.__clipRect) {
      const { x, y, w, h } = this.__clipRect;
      const clip = new HyvClipPath(this.__clipId);
      clip.addRect(x, y, w, h);
      this.setClipPath(clip);
    }
  }
}

/**
 * A negative size turns into a positive one over the same area: x 10 with w -4 becomes x 6 with w
 * 4.
 */
function normalize({ x, y, w, h }: HyvRectangle): HyvRectangle {
  return new HyvRectangle(Math.min(x, x + w), Math.min(y, y + h), Math.abs(w), Math.abs(h));
}
