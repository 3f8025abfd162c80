import type { HyvLockable } from '../lockable';
import { numberOr } from './number-or';

type Numbers = number[] | null;

// biome-ignore lint/suspicious/noExplicitAny: a class can only be extended here when it takes any arguments
type PaintClass = new (...args: any[]) => HyvLockable;

/** Gives fills and strokes the colours of a gradient. The lists may be shared, so nobody changes them. */
export function withGradient<Base extends PaintClass>(Base: Base) {
  return class extends Base {
    private colors: string[] = [];
    private alphas: number[] = [];
    private stops: number[] = [];
    private bounds: Numbers = null;

    protected setGradient(
      colors?: string[] | null,
      alphas?: Numbers,
      stops?: Numbers,
      bounds?: Numbers,
    ): void {
      this.colors = colors ?? [];
      this.alphas = alphas ?? createDefaultAlphas(this.colors.length - 1);
      this.stops = stops ?? createDefaultStops(this.colors.length - 1);
      this.bounds = bounds ?? null;
    }

    getColors(): string[] {
      return this.colors;
    }

    getAlphas(): number[] {
      return this.alphas;
    }

    /** Where the colours stand, from 0 to 1. */
    getStops(): number[] {
      return this.stops;
    }

    /** X, y, width and height in the shape's space; without them it spans the shape's own box. */
    getBounds(): Numbers {
      return this.bounds;
    }
  };
}

/** Gives a gradient its direction. Degrees run counter-clockwise from left to right. */
export function withAngle<Base extends PaintClass>(Base: Base) {
  return class extends Base {
    private angle = 0;

    getAngle(): number {
      return this.angle;
    }

    /** Only a new gradient can get an angle of 0. */
    setAngle(angle: number): void {
      if (angle && !this.isLocked()) {
        this.angle = Math.abs(angle) > 360 ? angle % 360 : angle;
      }
    }

    protected startAt(angle?: number | null): void {
      this.angle = numberOr(angle, 0);
    }
  };
}

/** @param last the index of the last colour */
export function createDefaultAlphas(last: number): number[] {
  return Array.from({ length: last + 1 }, () => 1);
}

export function createDefaultStops(last: number): number[] {
  const stops = [0];
  for (let i = 1; i < last; i += 1) {
    stops.push(stops[i - 1] + 1 / last);
  }
  return [...stops, 1];
}
