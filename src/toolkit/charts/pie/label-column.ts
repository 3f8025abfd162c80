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
  for (const info of labels) {
    const y = info.getY();
    const isLower = info.getPosition() > 90;
    if (bottom - y > COLLISION_MARGIN) {
      // Where the halves meet, both have to give way.
      upper ||= !wasLower;
      lower ||= isLower;
    }
    wasLower = isLower;
    bottom = Math.max(bottom, y + info.getHeight());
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
  const isMiddleMoved = labels[middle].getPosition() <= 90 ? upper : lower;
  const start = upper ? 0 : middle + (isMiddleMoved ? 0 : 1);
  const end = lower ? labels.length : middle + (isMiddleMoved ? 1 : 0);
  const moved = labels.slice(start, end);
  for (const info of moved) {
    fit(info, x, info.getHeight() + frame.h - getHeight(labels));
  }
  const top = start > 0 ? getBottom(labels[start - 1]) : frame.y;
  const bottom = end < labels.length ? labels[end].getY() : frame.y + frame.h;
  if (moved.length < labels.length && getHeight(moved) > bottom - top) {
    // The other half has to give way too.
    columnLabels(labels, side, true, true, space, fit);
    return;
  }
  setBounds(moved, top, bottom);
  for (const info of moved) {
    info.setX(x);
    info.setHasFeeler(true);
    info.setY(info.boundY(getOptimalY(info, space)));
  }
  for (let i = middle - 1; i >= start; i -= 1) {
    labels[i].setY(Math.min(labels[i].getY(), labels[i + 1].getY() - labels[i].getHeight()));
  }
  for (let i = middle + 1; i < end; i += 1) {
    labels[i].setY(Math.max(labels[i].getY(), getBottom(labels[i - 1])));
  }
}

function getBottom(info: HyvSliceLabelInfo): number {
  return info.getY() + info.getHeight();
}

function getHeight(labels: HyvSliceLabelInfo[]): number {
  return labels.reduce((sum, info) => sum + info.getHeight(), 0);
}

/** The column gives up room for feelers before it shortens its labels. */
function getColumnDistance(
  labels: HyvSliceLabelInfo[],
  side: Side,
  { center, rx, frame }: LabelSpace,
): number {
  const room = side === 'left' ? center.x - frame.x : frame.x + frame.w - center.x;
  const widest = Math.max(...labels.map((info) => info.getWidth()));
  const wanted = (1 + FEELER_RADIAL + FEELER_LEVEL) * rx;
  return Math.max(Math.min(wanted, room - widest - 0.5), NEAREST * rx);
}

/** Each label leaves room for those above and below it. */
function setBounds(labels: HyvSliceLabelInfo[], top: number, bottom: number): void {
  let above = top;
  let below = bottom - getHeight(labels);
  for (const info of labels) {
    info.setMinY(above);
    info.setMaxY(below);
    above += info.getHeight();
    below += info.getHeight();
  }
}

/** The label that is nearest to the level of the pie's centre. */
function getMiddleLabel(labels: HyvSliceLabelInfo[]): number {
  const distances = labels.map((info) => Math.abs(info.getPosition() - 90));
  return distances.indexOf(Math.min(...distances));
}

/** Where the feeler leaves the slice in the direction of its middle. */
function getOptimalY(info: HyvSliceLabelInfo, { center, ry, depth }: LabelSpace): number {
  const level = center.y - (1 + FEELER_RADIAL) * ry * Math.cos((info.getPosition() * Math.PI) / 180);
  return level - FEELER_HEIGHT * info.getHeight() + adjustForDepth(info.getAngle(), depth);
}

/** Where a feeler meets its label, as a part of the label's height. */
export const FEELER_HEIGHT = 0.7;
