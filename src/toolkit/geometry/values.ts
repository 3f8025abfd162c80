import { HyvObj } from '../object-model';
import { numberOr } from '../plain-values';

export class HyvPoint extends HyvObj {
  x: number;
  y: number;

  constructor(x?: number | null, y?: number | null) {
    super();
    this.x = numberOr(x, 0);
    this.y = numberOr(y, 0);
  }
}

export class HyvDimension extends HyvObj {
  w: number;
  h: number;

  constructor(w?: number | null, h?: number | null) {
    super();
    this.w = numberOr(w, 0);
    this.h = numberOr(h, 0);
  }
}

export class HyvRectangle extends HyvObj {
  x: number;
  y: number;
  w: number;
  h: number;

  constructor(x?: number | null, y?: number | null, w?: number | null, h?: number | null) {
    super();
    this.x = numberOr(x, 0);
    this.y = numberOr(y, 0);
    this.w = numberOr(w, 0);
    this.h = numberOr(h, 0);
  }

  static create([x, y, w, h]: number[]): HyvRectangle {
    return new HyvRectangle(x, y, w, h);
  }

  containsPoint(x: number, y: number): boolean {
    return x >= this.x && x <= this.x + this.w && y >= this.y && y <= this.y + this.h;
  }

  getCenter(): HyvPoint {
    return new HyvPoint(this.x + this.w / 2, this.y + this.h / 2);
  }

  getUnion(other?: HyvRectangle | null): HyvRectangle {
    if (!other || isEmpty(other)) {
      return new HyvRectangle(this.x, this.y, this.w, this.h);
    }
    if (isEmpty(this)) {
      return new HyvRectangle(other.x, other.y, other.w, other.h);
    }
    const union = new HyvRectangle(this.x, this.y, this.w, this.h);
    union.grow(other.x, other.y);
    union.grow(other.x + other.w, other.y + other.h);
    return union;
  }

  grow(x: number, y: number): void {
    const right = Math.max(this.x + this.w, x);
    const bottom = Math.max(this.y + this.h, y);
    this.x = Math.min(this.x, x);
    this.y = Math.min(this.y, y);
    this.w = right - this.x;
    this.h = bottom - this.y;
  }

  /** Touching edges count; an empty rectangle meets nothing. */
  intersects(other?: HyvRectangle | null): boolean {
    return (
      !!other &&
      !isEmpty(this) &&
      !isEmpty(other) &&
      other.x <= this.x + this.w &&
      other.x + other.w >= this.x &&
      other.y <= this.y + this.h &&
      other.y + other.h >= this.y
    );
  }
}

export type Box = Pick<HyvRectangle, 'x' | 'y' | 'w' | 'h'>;

/** Scripts may write a rectangle as a plain record, and null for an empty one. */
export function readRectangle(box?: Box | null): HyvRectangle {
  return box instanceof HyvRectangle ? box : new HyvRectangle(box?.x, box?.y, box?.w, box?.h);
}

function isEmpty({ w, h }: HyvRectangle): boolean {
  return w === 0 || h === 0;
}
