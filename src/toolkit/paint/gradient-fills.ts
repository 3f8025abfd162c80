import { HyvFill } from './fill';
import { changeAngle, type Gradient, makeGradient } from './gradients';
import { numberOr } from './number-or';

export class HyvGradientFill extends HyvFill {
  private gradient: Gradient;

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

  override mergeProps(target: HyvGradientFill): void {
    target.gradient = this.gradient;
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

  override clone(): HyvLinearGradientFill {
    const copy = new HyvLinearGradientFill();
    this.mergeProps(copy);
    return copy;
  }

  override mergeProps(target: HyvLinearGradientFill): void {
    super.mergeProps(target);
    target.angle = this.angle;
  }
}

/** Centre and radius are in the shape's space and count only beside bounds. */
export class HyvRadialGradientFill extends HyvGradientFill {
  private cx?: number | null;
  private cy?: number | null;
  private radius?: number | null;

  constructor(
    colors?: string[] | null,
    alphas?: number[] | null,
    stops?: number[] | null,
    cx?: number | null,
    cy?: number | null,
    radius?: number | null,
    bounds?: number[] | null,
  ) {
    super(colors, alphas, stops, bounds);
    this.cx = cx;
    this.cy = cy;
    this.radius = radius;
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

  override clone(): HyvRadialGradientFill {
    const copy = new HyvRadialGradientFill();
    this.mergeProps(copy);
    return copy;
  }

  override mergeProps(target: HyvRadialGradientFill): void {
    super.mergeProps(target);
    target.cx = this.cx;
    target.cy = this.cy;
    target.radius = this.radius;
  }
}
