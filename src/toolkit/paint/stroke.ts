import { Definable } from '../lockable';
import { numberOr } from './number-or';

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

  private width: number;
  private type: number | null = null;
  private dash: string | null = null;
  private lineJoin: string | null = null;
  private lineEnd: string | null = null;
  private miterLimit: number | null = null;

  constructor(width?: number | null) {
    super();
    this.width = numberOr(width, 1);
  }

  static convertTypeString(text?: string | null): number {
    if (text === 'dashed') {
      return HyvStroke.DASHED;
    }
    return text === 'dotted' ? HyvStroke.DOTTED : HyvStroke.SOLID;
  }

  getWidth(): number {
    return this.width;
  }

  setWidth(width: number): void {
    if (!this.isLocked()) {
      this.width = width;
    }
  }

  getType(): number | null {
    return this.type;
  }

  /** A solid line loses its dashes. */
  setType(type: number, dash?: string | null): void {
    if (!this.isLocked()) {
      this.type = type;
      this.dash = type === HyvStroke.SOLID ? null : dash || defaultDash(type);
    }
  }

  getDash(): string | null {
    return this.dash;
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
      this.type = type ?? null;
      this.dash = dash || defaultDash(type);
      this.lineJoin = lineJoin || this.lineJoin;
      this.lineEnd = lineEnd || this.lineEnd;
      this.miterLimit = miterLimit || this.miterLimit;
    }
  }

  getLineJoin(): string | null {
    return this.lineJoin;
  }

  setLineJoin(lineJoin: string | null): void {
    if (!this.isLocked()) {
      this.lineJoin = lineJoin;
    }
  }

  getLineEnd(): string | null {
    return this.lineEnd;
  }

  setLineEnd(lineEnd: string | null): void {
    if (!this.isLocked()) {
      this.lineEnd = lineEnd;
    }
  }

  getMiterLimit(): number | null {
    return this.miterLimit;
  }

  setMiterLimit(miterLimit: number | null): void {
    if (!this.isLocked()) {
      this.miterLimit = miterLimit;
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
