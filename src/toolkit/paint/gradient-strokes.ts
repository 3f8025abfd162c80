import { createDefaultAlphas, createDefaultStops, withAngle, withGradient } from './gradients';
import { HyvStroke } from './stroke';

export class HyvGradientStroke extends withGradient(HyvStroke) {
  static readonly createDefaultAlphas = createDefaultAlphas;
  static readonly createDefaultStops = createDefaultStops;

  constructor(
    colors?: string[] | null,
    alphas?: number[] | null,
    stops?: number[] | null,
    bounds?: number[] | null,
    width?: number | null,
  ) {
    super(width);
    this.setGradient(colors, alphas, stops, bounds);
  }

  /** Each stop has an alpha of its own. */
  getAlpha(): number {
    return 1;
  }
}

export class HyvLinearGradientStroke extends withAngle(HyvGradientStroke) {
  constructor(
    angle?: number | null,
    colors?: string[] | null,
    alphas?: number[] | null,
    stops?: number[] | null,
    bounds?: number[] | null,
    width?: number | null,
  ) {
    super(colors, alphas, stops, bounds, width);
    this.startAt(angle);
  }
}
