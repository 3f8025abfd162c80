/*
 * Describes gradients that fill shapes. The base class has `makeGradient` complete the lists once,
 * at construction, and its getters hand out those same lists, so callers must not change them. The
 * linear kind adds an angle that can change until the fill is locked, the radial kind a fixed
 * centre and radius.
 */
import { numberOr } from '../plain-values';
import { HyvFill } from './fill';
import { changeAngle, type Gradient, makeGradient } from './gradients';

export class HyvGradientFill extends HyvFill {
  private readonly __gradient: Gradient;

  constructor(
    colors?: string[] | null,
    alphas?: number[] | null,
    stops?: number[] | null,
    bounds?: number[] | null,
  ) {
    super();
    // Three colours without alphas or stops get alphas 1, 1, 1 and stops 0, 0.5, 1.
    this.__gradient = makeGradient(colors, alphas, stops, bounds);
  }

  getColors(): string[] {
    return this.__gradient.colors;
  }

  getAlphas(): number[] {
    return this.__gradient.alphas;
  }

  getStops(): number[] {
    return this.__gradient.stops;
  }

  getBounds(): number[] | null {
    return this.__gradient.bounds;
  }
}

export class HyvLinearGradientFill extends HyvGradientFill {
  private __angle: number;

  constructor(
    angle?: number | null,
    colors?: string[] | null,
    alphas?: number[] | null,
    stops?: number[] | null,
    bounds?: number[] | null,
  ) {
    super(colors, alphas, stops, bounds);
    this.__angle = numberOr(angle, 0);
  }

  getAngle(): number {
    return this.__angle;
  }

  /**
   * Does nothing once locked. Otherwise 450 is stored as 90 and -450 as -90, while 0 keeps the
   * present angle.
   */
  setAngle(angle: number): void {
    if (!this.isLocked()) {
      this.__angle = changeAngle(this.__angle, angle);
    }
  }
}

/** Centre and radius are in the shape's space and count only beside bounds. */
export class HyvRadialGradientFill extends HyvGradientFill {
  constructor(
    colors?: string[] | null,
    alphas?: number[] | null,
    stops?: number[] | null,
    private readonly __cx?: number | null,
    private readonly __cy?: number | null,
    private readonly __radius?: number | null,
    bounds?: number[] | null,
  ) {
    super(colors, alphas, stops, bounds);
  }

  getCx(): number | null {
    return this.__cx ?? null;
  }

  getCy(): number | null {
    return this.__cy ?? null;
  }

  getRadius(): number | null {
    return this.__radius ?? null;
  }
}
