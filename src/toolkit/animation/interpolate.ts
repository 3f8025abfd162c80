/*
 * Finds values between two others for the animated types, by looking up an interpolator under a
 * type name. A registry starts with the built-in types and can be changed at run time through
 * `addInterpolator` and `removeInterpolator`. `interpolate` is the way in for callers that know
 * only the name. Numbers, colours and lists are worked out here by shared helpers, lines and paths
 * by the imported functions.
 */
import { getRGB } from '../colors/channels';
import { interpolateColor } from '../colors/derived-colors';
import type { HyvContext } from '../context/context';
import type { PathCommands } from '../context/peers';
import { interpolateNumber } from '../geometry/math';
import { HyvMatrix } from '../geometry/matrix';
import { HyvPoint, HyvRectangle } from '../geometry/values';
import type { HyvFill } from '../paint/fill';
import { HyvSolidFill } from '../paint/solid-fill';
import {
  InterpolateGrowPath,
  InterpolateGrowPolyline,
  InterpolatePath,
  InterpolatePolyline,
} from './interpolate-lines';

/** What can be animated: the kinds of values by their type names. */
export interface AnimatedValues {
  typeNumber: number;
  typeMatrix: HyvMatrix;
  typeNumberArray: number[];
  typeColor: string;
  typeColorArray: string[];
  /**
   * Holds the same kind of value as `typePolyline`, but the start is ignored: the line is drawn
   * bit by bit instead of changing its shape.
   */
  typeGrowPolyline: number[];
  typeRectangle: HyvRectangle;
  typePoint: HyvPoint;
  typePath: PathCommands;
  typeGrowPath: PathCommands;
  typeFill: HyvFill;
  typePolyline: number[];
}

/** Gives the value between two others, as a new value: the start may be in use. */
export type Interpolator<Value> = (
  context: HyvContext,
  start: Value,
  destination: Value,
  progress: number,
) => Value;

/**
 * A name that is already taken gets the new interpolator, built-in names included.
 */
export function addInterpolator<Value>(type: string, interpolator: Interpolator<Value>): void {
  interpolators.set(type, interpolator);
}

/**
 * From then on values of this type jump to their destination, also when the type was built in.
 */
export function removeInterpolator(type: string): void {
  interpolators.delete(type);
}

/**
 * The cast isn't checked: the caller has to ask for the kind of value that the name was registered
 * with.
 */
export function _getInterpolator<Value>(type: string): Interpolator<Value> | null {
  return (interpolators.get(type) as Interpolator<Value> | undefined) ?? null;
}

/** A value of an unknown type jumps to its destination. */
export function interpolate<Value>(
  context: HyvContext,
  type: string,
  start: Value,
  destination: Value,
  progress: number,
): Value {
  const interpolator = _getInterpolator<Value>(type);
  return interpolator ? interpolator(context, start, destination, progress) : destination;
}

export const InterpolateNumber: Interpolator<number> = (_context, from, to, progress) =>
  interpolateNumber(from, to, progress);

/**
 * Blends entry by entry, not by angle. Between no turn and a half turn the scale entries go from 1
 * to -1 and are 0 midway, so the object collapses on its way.
 */
export const InterpolateMatrix: Interpolator<HyvMatrix> = (context, from, to, progress) =>
  new HyvMatrix(
    context,
    interpolateNumber(from.getA(), to.getA(), progress),
    interpolateNumber(from.getB(), to.getB(), progress),
    interpolateNumber(from.getC(), to.getC(), progress),
    interpolateNumber(from.getD(), to.getD(), progress),
    interpolateNumber(from.getTx(), to.getTx(), progress),
    interpolateNumber(from.getTy(), to.getTy(), progress),
  );

export const InterpolateNumberArray: Interpolator<number[]> = (_context, from, to, progress) =>
  interpolateList(from, to, (a, b) => interpolateNumber(a, b, progress));

export const InterpolateColor: Interpolator<string> = (_context, from, to, progress) =>
  interpolateColor(from, to, progress);

/**
 * Colours pair up by position; with one colour against three, that one blends into each of the
 * three.
 */
export const InterpolateColorArray: Interpolator<string[]> = (_context, from, to, progress) =>
  interpolateList(from, to, (a, b) => interpolateColor(a, b, progress));

export const InterpolateRectangle: Interpolator<HyvRectangle> = (_context, from, to, progress) =>
  new HyvRectangle(
    interpolateNumber(from.x, to.x, progress),
    interpolateNumber(from.y, to.y, progress),
    interpolateNumber(from.w, to.w, progress),
    interpolateNumber(from.h, to.h, progress),
  );

export const InterpolatePoint: Interpolator<HyvPoint> = (_context, from, to, progress) =>
  new HyvPoint(interpolateNumber(from.x, to.x, progress), interpolateNumber(from.y, to.y, progress));

/** Only solid fills blend; the alpha of their colours counts for nothing beside their own. */
export const InterpolateFill: Interpolator<HyvFill> = (_context, from, to, progress) => {
  // Here the destination itself is returned, not a copy, and at any progress, so other fills
  // change with the first step.
  if (!(from instanceof HyvSolidFill && to instanceof HyvSolidFill)) {
    return to;
  }
  const color = interpolateColor(from.getColor(), to.getColor(), progress);
  // `getRGB` reduces the blend to its colour channels, and the alpha is blended apart from them:
  // from 1 to 0 it is 0.5 midway.
  return new HyvSolidFill(getRGB(color), interpolateNumber(from.getAlpha(), to.getAlpha(), progress));
};

/** The shorter list goes on with its last entry. */
function interpolateList<Value>(
  from: Value[],
  to: Value[],
  between: (from: Value, to: Value) => Value,
): Value[] {
  // From [0, 10] to [10], the second entry pairs 10 with the repeated 10. This needs a last entry
  // to repeat, so the lists are either both empty or both filled.
  return Array.from({ length: Math.max(from.length, to.length) }, (_, i) =>
    between(from[Math.min(i, from.length - 1)], to[Math.min(i, to.length - 1)]),
  );
}

/**
 * The mapped type ties this table to `AnimatedValues`: a name added there without an interpolator
 * here doesn't compile, nor does one for the wrong kind of value.
 */
const builtIn: { [Type in keyof AnimatedValues]: Interpolator<AnimatedValues[Type]> } = {
  typeNumber: InterpolateNumber,
  typeMatrix: InterpolateMatrix,
  typeNumberArray: InterpolateNumberArray,
  typeColor: InterpolateColor,
  typeColorArray: InterpolateColorArray,
  typeGrowPolyline: InterpolateGrowPolyline,
  typeRectangle: InterpolateRectangle,
  typePoint: InterpolatePoint,
  typePath: InterpolatePath,
  typeGrowPath: InterpolateGrowPath,
  typeFill: InterpolateFill,
  typePolyline: InterpolatePolyline,
};
/**
 * Set up last, as the table needs the constants above. The functions that use the map read it only
 * when called, so none of them may run while this module is still loading.
 */
const interpolators = new Map<string, unknown>(Object.entries(builtIn));
