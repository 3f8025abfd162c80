import { HyvFill } from './fill';
import { changeAngle, type Gradient, makeGradient } from './gradients';
import { numberOr } from './number-or';

export class HyvGradientFill extends HyvFill {
  private readonly gradient: Gradient;

  constructor(
    colors?: string[] | null,
    alphas?: number[] | null,
    stops?: number[] | null,
    bounds?: number[] | null,
  ) {
    super();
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
}

export class HyvLinearGradientFill extends HyvGradientFill {
  private angle: number;

  constructor(
    angle?: number | null,
    colors?: string[] | null,
    alphas?: number[] | null,
    stops?: number[] | null,
    bounds?: number[] | null,
  ) {
    super(colors, alphas, stops, bounds);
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
