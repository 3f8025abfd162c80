import { HyvClipPath, HyvContainer, type HyvContext, HyvRectangle } from '../../../toolkit';

/** Holds rows that move behind a window, and knows how far they have moved. */
export class HyvHandle extends HyvContainer {
  private x = 0;
  private y = 0;
  private clipRect: HyvRectangle | null = null;

  /** @param boundingPoints left, top, right and bottom, which move along */
  constructor(
    context: HyvContext,
    id: string,
    private readonly boundingPoints?: number[] | null,
    clipRect?: HyvRectangle | null,
    private readonly clipId?: string | null,
  ) {
    super(context, id);
    this.setClipRect(clipRect);
  }

  getBoundingPoints(): number[] | null | undefined {
    return this.boundingPoints;
  }

  getClipRect(): HyvRectangle | null {
    return this.clipRect;
  }

  setClipRect(rect?: HyvRectangle | null): void {
    this.clipRect = rect ? normalize(rect) : null;
  }

  getX(): number {
    return this.x;
  }

  getY(): number {
    return this.y;
  }

  moveX(dx: number): void {
    this.x += dx;
    this.movePoints(0, dx);
    this.setTranslateX(this.getTranslateX() + dx);
  }

  moveY(dy: number): void {
    this.y += dy;
    this.movePoints(1, dy);
    this.setTranslateY(this.getTranslateY() + dy);
  }

  private movePoints(first: number, distance: number): void {
    if (this.boundingPoints) {
      this.boundingPoints[first] += distance;
      this.boundingPoints[first + 2] += distance;
    }
  }

  /** The window stays where it is when the rows move. */
  render(): void {
    if (this.clipRect) {
      const { x, y, w, h } = this.clipRect;
      const clip = new HyvClipPath(this.clipId);
      clip.addRect(x, y, w, h);
      this.setClipPath(clip);
    }
  }
}

function normalize({ x, y, w, h }: HyvRectangle): HyvRectangle {
  return new HyvRectangle(Math.min(x, x + w), Math.min(y, y + h), Math.abs(w), Math.abs(h));
}
