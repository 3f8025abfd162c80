/** Gives an animation's progress another course; back and elastic courses leave the range from 0 to 1. */
export type Easing = (progress: number) => number;

export function linear(p: number): number {
  return p;
}

export function quadraticIn(p: number): number {
  return PolyIn(p, 2);
}

export function quadraticOut(p: number): number {
  return PolyOut(p, 2);
}

export function quadraticInOut(p: number): number {
  return PolyInOut(p, 2);
}

export function cubicIn(p: number): number {
  return PolyIn(p, 3);
}

export function cubicOut(p: number): number {
  return PolyOut(p, 3);
}

export function cubicInOut(p: number): number {
  return PolyInOut(p, 3);
}

/** Draws back before it starts; the overshoot tells how far. */
export function backIn(p: number, overshoot?: number): number {
  // An overshoot of 0 also takes the default. With it the course is at -0.0877 at half time.
  const s = overshoot || 1.70158;
  return p * p * ((s + 1) * p - s);
}

/**
 * Mirrors backIn, so it passes 1 and returns: at 0.5 it is at 1.0877.
 */
export function backOut(p: number, overshoot?: number): number {
  return 1 - backIn(1 - p, overshoot);
}

export function elasticIn(p: number, amplitude?: number, period?: number): number {
  // The formula below only comes near 0 at the start, so both ends are answered directly.
  if (p <= 0 || p >= 1) {
    return p;
  }
  // An amplitude below 1 would make the arcsine below NaN.
  const a = Math.max(amplitude || 1, 1);
  const turn = (2 * Math.PI) / (period || 0.45);
  // Shifts the wave so that it arrives at exactly 1 when p is 1.
  const shift = Math.asin(1 / a) / turn;
  return -a * 2 ** (10 * (p - 1)) * Math.sin((p - 1 - shift) * turn);
}

export function elasticOut(p: number, amplitude?: number, period?: number): number {
  return 1 - elasticIn(1 - p, amplitude, period);
}

export function PolyIn(p: number, exponent: number): number {
  // Progress outside the range is held at its ends.
  return Math.min(Math.max(p, 0), 1) ** exponent;
}

export function PolyOut(p: number, exponent: number): number {
  return 1 - PolyIn(1 - p, exponent);
}

export function PolyInOut(p: number, exponent: number): number {
  // Both halves give 0.5 in the middle, so the course has no jump there.
  return p < 0.5 ? PolyIn(2 * p, exponent) / 2 : (1 + PolyOut(2 * p - 1, exponent)) / 2;
}
