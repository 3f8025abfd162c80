import { HyvObj } from '../object-model';

/** A gradient as a style's text tells it. The lists are unset when the text names no colour. */
export class HyvCSSGradient extends HyvObj {
  static readonly LINEAR = 0;
  static readonly RADIAL = 1;

  private readonly __type: number;
  private __colors?: string[];
  private __alphas?: number[];
  private __ratios?: (number | null)[];

  constructor(type: number) {
    super();
    this.__type = type;
  }

  getGradientType(): number {
    return this.__type;
  }

  getColors(): string[] | null {
    return this.__colors ?? null;
  }

  setColors(colors: string[]): void {
    this.__colors = colors;
  }

  getAlphas(): number[] | null {
    return this.__alphas ?? null;
  }

  setAlphas(alphas: number[]): void {
    this.__alphas = alphas;
  }

  /** Where the colours stand, from 0 to 1; a colour beside others with places may have none. */
  getRatios(): (number | null)[] | null {
    return this.__ratios ?? null;
  }

  setRatios(ratios: (number | null)[]): void {
    this.__ratios = ratios;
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

  private __direction?: number;
  private __angle?: number;

  constructor() {
    super(HyvCSSGradient.LINEAR);
  }

  getDirection(): number | null {
    return this.__direction ?? null;
  }

  setDirection(direction: number): void {
    this.__direction = direction;
  }

  /** The angle of a corner depends on the box that is painted, so only the direction tells it. */
  getAngle(): number | null {
    return this.__direction ? null : (this.__angle ?? HyvLinearGradient.TOP);
  }

  setAngle(angle: number): void {
    this.__angle = angle;
    this.__direction = HyvLinearGradient.ANGLE;
  }
}
