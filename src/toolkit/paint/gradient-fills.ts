import { HyvFill } from './fill';
import { withAngle, withGradient } from './gradients';

export class HyvGradientFill extends withGradient(HyvFill) {
  constructor(
    colors?: string[] | null,
    alphas?: number[] | null,
    stops?: number[] | null,
    bounds?: number[] | null,
  ) {
    super();
    this.setGradient(colors, alphas, stops, bounds);
  }
}

export class HyvLinearGradientFill extends withAngle(HyvGradientFill) {
  constructor(
    angle?: number | null,
    colors?: string[] | null,
    alphas?: number[] | null,
    stops?: number[] | null,
    bounds?: number[] | null,
  ) {
    super(colors, alphas, stops, bounds);
    this.startAt(angle);
  }
}

/** Centre and radius are in the shape's space and count only beside bounds. */
export class HyvRadialGradientFill extends HyvGradientFill {
  constructor(
    colors?: string[] | null,
    alphas?: number[] | null,
    stops?: number[] | null,
    private readonly cx?: number | null,
    private readonly cy?: number | null,
    private readonly radius?: number | null,
    bounds?: number[] | null,
  ) {
    super(colors, alphas, stops, bounds);
  }

  getCx(): number | null {
    return this.cx ?? null;
  }

  getCy(): number | null {
    return this.cy ?? null;
  }

  getRadius(): number | null {
    return this.radius ?? null;
  }
}
