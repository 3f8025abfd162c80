import { Definable } from '../lockable';
import { numberOr } from '../plain-values';

/** What all outlines have: width, dashes, joins and ends. */
export class HyvStroke extends Definable {
  static readonly SOLID = 0;
  static readonly DASHED = 1;
  static readonly DOTTED = 2;
  static readonly DASHED_DOTTED = 3;
  static readonly DASH = '6';
  static readonly DOT = '3';
  static readonly DASH_DOT = '6,4,3,4';
  static readonly MITER = 'miter';
  static readonly ROUND = 'round';
  static readonly BEVEL = 'bevel';
  static readonly BUTT = 'butt';
  static readonly SQUARE = 'square';

  private __width: number;
  private __type: number | null = null;
  private __dash: string | null = null;
  private __lineJoin: string | null = null;
  private __lineEnd: string | null = null;
  private __miterLimit: number | null = null;

  constructor(width?: number | null) {
    super();
    this.__width = numberOr(width, 1);
  }

  static convertTypeString(text?: string | null): number {
    if (text === 'dashed') {
      return HyvStroke.DASHED;
    }
    return text === 'dotted' ? HyvStroke.DOTTED : HyvStroke.SOLID;
  }

  getWidth(): number {
    return this.__width;
  }

  setWidth(width: number): void {
    if (!this.isLocked()) {
      this.__width = width;
    }
  }

  getType(): number | null {
    return this.__type;
  }

  /** A solid line loses its dashes. */
  setType(type: number, dash?: string | null): void {
    if (!this.isLocked()) {
      this.__type = type;
      this.__dash = type === HyvStroke.SOLID ? null : dash || defaultDash(type);
    }
  }

  getDash(): string | null {
    return this.__dash;
  }

  /** Type and dashes are replaced even by nothing, the rest only by what is given. */
  setStyle(
    type?: number | null,
    dash?: string | null,
    lineJoin?: string | null,
    lineEnd?: string | null,
    miterLimit?: number | null,
  ): void {
    if (!this.isLocked()) {
      this.__type = type ?? null;
      this.__dash = dash || defaultDash(type);
      this.__lineJoin = lineJoin || this.__lineJoin;
      this.__lineEnd = lineEnd || this.__lineEnd;
      this.__miterLimit = miterLimit || this.__miterLimit;
    }
  }

  getLineJoin(): string | null {
    return this.__lineJoin;
  }

  setLineJoin(lineJoin: string | null): void {
    if (!this.isLocked()) {
      this.__lineJoin = lineJoin;
    }
  }

  getLineEnd(): string | null {
    return this.__lineEnd;
  }

  setLineEnd(lineEnd: string | null): void {
    if (!this.isLocked()) {
      this.__lineEnd = lineEnd;
    }
  }

  getMiterLimit(): number | null {
    return this.__miterLimit;
  }

  setMiterLimit(miterLimit: number | null): void {
    if (!this.isLocked()) {
      this.__miterLimit = miterLimit;
    }
  }
}

function defaultDash(type?: number | null): string | null {
  switch (type) {
    case HyvStroke.DASHED:
      return HyvStroke.DASH;
    case HyvStroke.DOTTED:
      return HyvStroke.DOT;
    case HyvStroke.DASHED_DOTTED:
      return HyvStroke.DASH_DOT;
    default:
      return null;
  }
}
