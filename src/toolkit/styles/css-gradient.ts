import { HyvObj } from '../object-model';

/** A gradient as a style's text tells it. The lists are unset when the text names no colour. */
export class HyvCSSGradient extends HyvObj {
  static readonly LINEAR = 0;
  static readonly RADIAL = 1;

  private readonly type: number;
  private colors?: string[];
  private alphas?: number[];
  private ratios?: (number | null)[];

  constructor(type: number) {
    super();
    this.type = type;
  }

  getGradientType(): number {
    return this.type;
  }

  getColors(): string[] | null {
    return this.colors ?? null;
  }

  setColors(colors: string[]): void {
    this.colors = colors;
  }

  getAlphas(): number[] | null {
    return this.alphas ?? null;
  }

  setAlphas(alphas: number[]): void {
    this.alphas = alphas;
  }

  /** Where the colours stand, from 0 to 1; a colour beside others with places may have none. */
  getRatios(): (number | null)[] | null {
    return this.ratios ?? null;
  }

  setRatios(ratios: (number | null)[]): void {
    this.ratios = ratios;
  }
}

/** Runs at an angle in degrees or towards a corner. */
export class HyvLinearGradient extends HyvCSSGradient {
  static readonly ANGLE = 0;
  static readonly TOP_LEFT = 1;
  static readonly TOP_RIGHT = 2;
  static readonly BOTTOM_LEFT = 3;
  static readonly BOTTOM_RIGHT = 4;
  static readonly RIGHT = 0;
  static readonly BOTTOM = 90;
  static readonly LEFT = 180;
  static readonly TOP = 270;

  private direction?: number;
  private angle?: number;

  constructor() {
    super(HyvCSSGradient.LINEAR);
  }

  getDirection(): number | null {
    return this.direction ?? null;
  }

  setDirection(direction: number): void {
    this.direction = direction;
  }

  /** The angle of a corner depends on the box that is painted, so only the direction tells it. */
  getAngle(): number | null {
    return this.direction ? null : (this.angle ?? HyvLinearGradient.TOP);
  }

  setAngle(angle: number): void {
    this.angle = angle;
    this.direction = HyvLinearGradient.ANGLE;
  }
}
