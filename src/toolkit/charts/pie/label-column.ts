import { adjustForDepth, type HyvSliceLabelInfo, type LabelSpace, type Side } from './label-info';

/** Breaks and measures a label anew for the room between its place and the frame, where it may be so high. */
export type FitLabel = (info: HyvSliceLabelInfo, x: number, maxHeight: number) => void;

/** How far a feeler leads away from the pie, in radii: first outwards, then level. */
export const FEELER_RADIAL = 0.1;
export const FEELER_LEVEL = 0.1;
/** How close to the pie a column may come, in radii. */
const NEAREST = 1.05;
/** Pixels by which neighbours may overlap. */
const COLLISION_MARGIN = 1;

type Collisions = 'none' | 'half' | 'all';

/** Sets the labels of each side in a column where they would meet. They come in order from the top down. */
export function separateLabels(
  sides: Record<Side, HyvSliceLabelInfo[]>,
  space: LabelSpace,
  fit: FitLabel,
): void {
  const left = refine(sides.left, 'left', space, fit);
  const right = refine(sides.right, 'right', space, fit);
  if (left === 'half' && right !== 'none') {
    columnLabels(sides.left, 'left', true, true, space, fit);
  }
  if (right === 'half' && left !== 'none') {
    columnLabels(sides.right, 'right', true, true, space, fit);
  }
}

/** A side without labels has no answer. */
function refine(
  labels: HyvSliceLabelInfo[],
  side: Side,
  space: LabelSpace,
  fit: FitLabel,
): Collisions | null {
  if (!labels.length) {
    return null;
  }
  let upper = false;
  let lower = false;
  let wasLower: boolean = false;
  let bottom = space.frame.y;
  for (const { position, y, height } of labels) {
    const isLower = position > 90;
    if (bottom - y > COLLISION_MARGIN) {
      // Where the halves meet, both have to give way.
      upper ||= !wasLower;
      lower ||= isLower;
    }
    wasLower = isLower;
    bottom = Math.max(bottom, y + height);
  }
  if (!upper && !lower) {
    return 'none';
  }
  columnLabels(labels, side, upper, lower, space, fit);
  return upper && lower ? 'all' : 'half';
}

function columnLabels(
  labels: HyvSliceLabelInfo[],
  side: Side,
  upper: boolean,
  lower: boolean,
  space: LabelSpace,
  fit: FitLabel,
): void {
  const { center, frame } = space;
  const distance = getColumnDistance(labels, side, space);
  const x = center.x + (side === 'left' ? -distance : distance);
  const middle = getMiddleLabel(labels);
  const isMiddleMoved = labels[middle].position <= 90 ? upper : lower;
  const start = upper ? 0 : middle + (isMiddleMoved ? 0 : 1);
  const end = lower ? labels.length : middle + (isMiddleMoved ? 1 : 0);
  const moved = labels.slice(start, end);
  for (const info of moved) {
    fit(info, x, info.height + frame.h - getHeight(labels));
  }
  const top = start > 0 ? labels[start - 1].y + labels[start - 1].height : frame.y;
  const bottom = end < labels.length ? labels[end].y : frame.y + frame.h;
  if (moved.length < labels.length && getHeight(moved) > bottom - top) {
    // The other half has to give way too.
    columnLabels(labels, side, true, true, space, fit);
    return;
  }
  setBounds(moved, top, bottom);
  for (const info of moved) {
    info.x = x;
    info.hasFeeler = true;
    info.y = info.boundY(getOptimalY(info, space));
  }
  for (let i = middle - 1; i >= start; i -= 1) {
    labels[i].y = Math.min(labels[i].y, labels[i + 1].y - labels[i].height);
  }
  for (let i = middle + 1; i < end; i += 1) {
    labels[i].y = Math.max(labels[i].y, labels[i - 1].y + labels[i - 1].height);
  }
}

function getHeight(labels: HyvSliceLabelInfo[]): number {
  return labels.reduce((sum, { height }) => sum + height, 0);
}

/** The column gives up room for feelers before it shortens its labels. */
function getColumnDistance(
  labels: HyvSliceLabelInfo[],
  side: Side,
  { center, rx, frame }: LabelSpace,
): number {
  const room = side === 'left' ? center.x - frame.x : frame.x + frame.w - center.x;
  const widest = Math.max(...labels.map(({ width }) => width));
  const wanted = (1 + FEELER_RADIAL + FEELER_LEVEL) * rx;
  return Math.max(Math.min(wanted, room - widest - 0.5), NEAREST * rx);
}

/** Each label leaves room for those above and below it. */
function setBounds(labels: HyvSliceLabelInfo[], top: number, bottom: number): void {
  let above = top;
  let below = bottom - getHeight(labels);
  for (const info of labels) {
    info.minY = above;
    info.maxY = below;
    above += info.height;
    below += info.height;
  }
}

/** The label that is nearest to the level of the pie's centre. */
function getMiddleLabel(labels: { position: number }[]): number {
  const distances = labels.map(({ position }) => Math.abs(position - 90));
  return distances.indexOf(Math.min(...distances));
}

/** Where the feeler leaves the slice in the direction of its middle. */
function getOptimalY({ position, height, angle }: HyvSliceLabelInfo, space: LabelSpace): number {
  const { center, ry, depth } = space;
  const level = center.y - (1 + FEELER_RADIAL) * ry * Math.cos((position * Math.PI) / 180);
  return level - FEELER_HEIGHT * height + adjustForDepth(angle, depth);
}

/** Where a feeler meets its label, as a part of the label's height. */
export const FEELER_HEIGHT = 0.7;
