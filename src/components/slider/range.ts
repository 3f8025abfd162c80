/** The numbers that a slider offers: its two ends and, between them, the multiples of the step. */
export interface Range {
  _min: number;
  _max: number;
  _step: number;
}

/** The offered number for any other. */
export function snap(value: number, { _min, _max, _step }: Range): number {
  if (Number.isNaN(value) || value <= _min) return _min;
  if (value >= _max) return _max;
  // Three steps of 0.1 are 0.3, not 0.30000000000000004.
  const multiple = Number((Math.round(value / _step) * _step).toPrecision(15));
  return Math.min(Math.max(multiple, _min), _max);
}

/** The value at a part of the way from the lower to the upper end. */
export function valueAt(fraction: number, { _min, _max }: Range): number {
  return fraction >= 1 ? _max : fraction * (_max - _min) + _min;
}

export function fractionOf(value: number, { _min, _max }: Range): number {
  return _max > _min ? (value - _min) / (_max - _min) : 0;
}
