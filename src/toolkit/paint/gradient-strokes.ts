/*
 * Describes gradients that draw outlines: the width goes to `HyvStroke`, and the rest to the same
 * helpers that gradient fills use. Lists are completed at construction and handed out uncopied.
 * Only the linear kind's angle can change here, and only while the stroke is unlocked.
 */
import { numberOr } from '../plain-values';
import {
  changeAngle,
  createDefaultAlphas,
  createDefaultStops,
  type Gradient,
  makeGradient,
} from './gradients';
import { HyvStroke } from './stroke';

export class HyvGradientStroke extends HyvStroke {
  /**
   * Both take the index of the last colour, not the count: 2 stands for three colours and gives 1,
   * 1, 1 and 0, 0.5, 1.
   */
  static readonly createDefaultAlphas = createDefaultAlphas;
  static readonly createDefaultStops = createDefaultStops;

  private readonly __gradient: Gradient;

  constructor(
    colors?: string[] | null,
    alphas?: number[] | null,
    stops?: number[] | null,
    bounds?: number[] | null,
    width?: number | null,
  ) {
    super(width);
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

  /** Each stop has an alpha of its own. */
  getAlpha(): number {
    return 1;
  }
}

export class HyvLinearGradientStroke extends HyvGradientStroke {
  private __angle: number;

  constructor(
    angle?: number | null,
    colors?: string[] | null,
    alphas?: number[] | null,
    stops?: number[] | null,
    bounds?: number[] | null,
    width?: number | null,
  ) {
    super(colors, alphas, stops, bounds, width);
    this.__angle = numberOr(angle, 0);
  }

  getAngle(): number {
    return this.__angle;
  }

  /**
   * An angle of 400 becomes 40; 360 is within range and stays.
   */
  setAngle(angle: number): void {
    if (!this.isLocked()) {
      this.__angle = changeAngle(this.__angle, angle);
    }
  }
}
