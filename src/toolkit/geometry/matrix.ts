import type { HyvContext } from '../context/context';
import { HyvLockable } from '../lockable';
import { numberOr } from '../plain-values';
import { HyvPoint } from './values';

/** Translation x and y, rotation, skew along x, scale x and y. */
export type Decomposition = [number, number, number, number, number, number];

/** Maps x to a·x + b·y + tx and y to c·x + d·y + ty; each change is applied after those before it. */
export class HyvMatrix extends HyvLockable {
  static readonly _DECOMP_TX = 0;
  static readonly _DECOMP_TY = 1;
  static readonly _DECOMP_R = 2;
  static readonly _DECOMP_SKEWX = 3;
  static readonly _DECOMP_SX = 4;
  static readonly _DECOMP_SY = 5;

  _a: number;
  _b: number;
  _c: number;
  _d: number;
  _tx: number;
  _ty: number;
  _u = 0;
  _v = 0;
  _w = 1;
  _context?: HyvContext | null;

  constructor(
    context?: HyvContext | null,
    a?: number | null,
    b?: number | null,
    c?: number | null,
    d?: number | null,
    tx?: number | null,
    ty?: number | null,
  ) {
    super();
    this._context = context;
    this._a = numberOr(a, 1);
    this._b = numberOr(b, 0);
    this._c = numberOr(c, 0);
    this._d = numberOr(d, 1);
    this._tx = numberOr(tx, 0);
    this._ty = numberOr(ty, 0);
  }

  Identity(): void {
    this.__set(1, 0, 0, 1, 0, 0);
  }

  getA(): number {
    return this._a;
  }

  getB(): number {
    return this._b;
  }

  getC(): number {
    return this._c;
  }

  getD(): number {
    return this._d;
  }

  getTx(): number {
    return this._tx;
  }

  getTy(): number {
    return this._ty;
  }

  override clone(): this {
    return new HyvMatrix(this._context, this._a, this._b, this._c, this._d, this._tx, this._ty) as this;
  }

  concat(m: HyvMatrix): void {
    this.__apply(m._a, m._b, m._c, m._d, m._tx, m._ty);
  }

  translate(tx: number, ty: number): void {
    this.__apply(1, 0, 0, 1, numberOr(tx, 0), numberOr(ty, 0));
  }

  scale(sx: number, sy: number): void {
    this.__apply(sx, 0, 0, sy, 0, 0);
  }

  rotate(angle: number): void {
    const cos = Math.cos(angle);
    const sin = Math.sin(angle);
    this.__apply(cos, -sin, sin, cos, 0, 0);
  }

  skew(ax: number, ay: number): void {
    this.__apply(1, Math.tan(ax), Math.tan(ay), 1, 0, 0);
  }

  Determinant(): number {
    return this._a * this._d - this._b * this._c;
  }

  invert(): void {
    if (!this.isLocked()) {
      const { _a: a, _b: b, _c: c, _d: d, _tx: tx, _ty: ty } = this;
      const det = this.Determinant();
      this.__set(d / det, -b / det, -c / det, a / det, (b * ty - d * tx) / det, (c * tx - a * ty) / det);
    }
  }

  /** The steps that make up this matrix, or null when it flattens everything. */
  _decompose(): Decomposition | null {
    if (this.Determinant() === 0) {
      return null;
    }
    const sx = Math.hypot(this._a, this._c);
    const a = this._a / sx;
    const c = this._c / sx;
    const shear = a * this._b + c * this._d;
    const b = this._b - a * shear;
    const d = this._d - c * shear;
    // A matrix that mirrors has a negative scale along y.
    const sy = a * d - b * c < 0 ? -Math.hypot(b, d) : Math.hypot(b, d);
    return [this._tx, this._ty, Math.atan2(c, a), Math.atan(shear / sy), sx, sy];
  }

  _recompose([tx, ty, rotation, skew, sx, sy]: Decomposition): void {
    if (!this.isLocked()) {
      this.Identity();
      this.scale(sx, sy);
      this.skew(skew, 0);
      this.rotate(rotation);
      this.translate(tx, ty);
    }
  }

  equals(m?: HyvMatrix | null): boolean {
    return (
      !!m &&
      this._a === m._a &&
      this._b === m._b &&
      this._c === m._c &&
      this._d === m._d &&
      this._tx === m._tx &&
      this._ty === m._ty
    );
  }

  transformPoint({ x, y }: { x: number; y: number }): HyvPoint {
    return new HyvPoint(this._a * x + this._b * y + this._tx, this._c * x + this._d * y + this._ty);
  }

  isIdentity(): boolean {
    return (
      this._a === 1 && this._b === 0 && this._c === 0 && this._d === 1 && this._tx === 0 && this._ty === 0
    );
  }

  private __apply(a: number, b: number, c: number, d: number, tx: number, ty: number): void {
    if (!this.isLocked()) {
      this.__set(
        this._a * a + this._c * b,
        this._b * a + this._d * b,
        this._a * c + this._c * d,
        this._b * c + this._d * d,
        this._tx * a + this._ty * b + tx,
        this._tx * c + this._ty * d + ty,
      );
    }
  }

  private __set(a: number, b: number, c: number, d: number, tx: number, ty: number): void {
    this._a = a;
    this._b = b;
    this._c = c;
    this._d = d;
    this._tx = tx;
    this._ty = ty;
  }
}
