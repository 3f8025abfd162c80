import {
  changeAngle,
  createDefaultAlphas,
  createDefaultStops,
  type Gradient,
  makeGradient,
} from './gradients';
import { numberOr } from './number-or';
import { HyvStroke } from './stroke';

export class HyvGradientStroke extends HyvStroke {
  static readonly createDefaultAlphas = createDefaultAlphas;
  static readonly createDefaultStops = createDefaultStops;

  private readonly gradient: Gradient;

  constructor(
    colors?: string[] | null,
    alphas?: number[] | null,
    stops?: number[] | null,
    bounds?: number[] | null,
    width?: number | null,
  ) {
    super(width);
    this.gradient = makeGradient(colors, alphas, stops, bounds);
  }

  getColors(): string[] {
    return this.gradient.colors;
  }

  getAlphas(): number[] {
    return this.gradient.alphas;
  }

  getStops(): number[] {
    return this.gradient.stops;
  }

  getBounds(): number[] | null {
    return this.gradient.bounds;
  }

  /** Each stop has an alpha of its own. */
  getAlpha(): number {
    return 1;
  }
}

export class HyvLinearGradientStroke extends HyvGradientStroke {
  private angle: number;

  constructor(
    angle?: number | null,
    colors?: string[] | null,
    alphas?: number[] | null,
    stops?: number[] | null,
    bounds?: number[] | null,
    width?: number | null,
  ) {
    super(colors, alphas, stops, bounds, width);
    this.angle = numberOr(angle, 0);
  }

  getAngle(): number {
    return this.angle;
  }

  setAngle(angle: number): void {
    if (!this.isLocked()) {
      this.angle = changeAngle(this.angle, angle);
    }
  }
}
