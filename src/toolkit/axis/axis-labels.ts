import { HyvLayoutUtils, type HyvRectangle, type HyvText, isLocaleR2L } from '../../toolkit';
import type { HyvAxis } from './axis';
import { fitText } from './fitted-text';
import type { HyvAxisInfo } from './info/axis-info';

/** A text in the room that was measured for it must not go for a trace of a pixel. */
export const TOLERANCE = 0.5;

/** Writes the labels into the space and answers how much of it they take, away from the plot. */
export function renderLabels(axis: HyvAxis, info: HyvAxisInfo, space: HyvRectangle): number {
  if (axis.__getOptions().tickLabel?.rendered === false) {
    return 0;
  }
  if (axis.__getOptions().isLayout) {
    return info.__measureDepth(axis.getContext());
  }
  const first = getRow(axis, info, 0);
  const second = getRow(axis, info, 1);
  if (!info.__isHorizontal()) {
    return renderBeside(axis, [...first, ...second], space);
  }
  return info.isLabelRotated()
    ? renderRotated(axis, first, space)
    : renderRows(axis, info, first, second, space);
}

function getRow(axis: HyvAxis, info: HyvAxisInfo, level: number): (HyvText | null)[] {
  return info.getLabels(axis.getContext(), level) ?? [];
}

function renderRows(
  axis: HyvAxis,
  info: HyvAxisInfo,
  first: (HyvText | null)[],
  second: (HyvText | null)[],
  space: HyvRectangle,
): number {
  let height = 0;
  for (const row of [first, second]) {
    let labels = row.filter((label) => label !== null);
    const rowHeight = Math.max(0, ...labels.map((label) => getBox(label).h));
    if (height && height + rowHeight > space.h + TOLERANCE) {
      break;
    }
    const y = space.y + height;
    for (const label of labels) {
      label.alignTop();
      label.setY(y);
    }
    const room = info.__labelRoom;
    if (room !== null) {
      labels = labels.filter((label) => fit(axis, label, room, Number.POSITIVE_INFINITY));
    }
    for (const label of keepInside(axis, info, labels)) {
      axis.addChild(label);
    }
    height += rowHeight;
  }
  return height;
}

/**
 * Moves labels that leave the drawing inwards. A name that can be shortened gives way to both of its neighbours; else
 * the one that comes later is left out.
 */
function keepInside(axis: HyvAxis, info: HyvAxisInfo, labels: HyvText[]): HyvText[] {
  const gap = info.__getLabelGap();
  const [left, right] = info.__getLabelEnds();
  const kept: HyvText[] = [];
  for (const [i, label] of labels.entries()) {
    const { x, w } = getBox(label);
    let [from, to] = [left, right];
    const isInside = x >= left && x + w <= right;
    for (const other of [kept.at(-1), canShorten(axis, label) ? labels[i + 1] : undefined]) {
      const box = other && getBox(other);
      if (box && box.x < x) {
        from = Math.max(from, box.x + box.w + gap);
      } else if (box) {
        to = Math.min(to, box.x - gap);
      }
    }
    const isFitting = isInside
      ? x >= from - TOLERANCE && x + w <= to + TOLERANCE
      : fitBetween(axis, label, from, to);
    if (isFitting) {
      kept.push(label);
    }
  }
  return kept;
}

function fitBetween(axis: HyvAxis, label: HyvText, from: number, to: number): boolean {
  const room = to - from;
  const isFitting = getBox(label).w <= room || fit(axis, label, room, Number.POSITIVE_INFINITY);
  const { x, w } = getBox(label);
  label.setX(label.getX() + Math.max(Math.min(x, to - w), from) - x);
  return isFitting;
}

function renderRotated(axis: HyvAxis, labels: (HyvText | null)[], space: HyvRectangle): number {
  let height = 0;
  for (const label of labels) {
    if (label && addFitted(axis, label, space.h, space.w)) {
      // Its end, or its beginning where it reads downwards, is at the plot.
      if (isLocaleR2L()) {
        HyvLayoutUtils.alignTextStart(label);
      } else {
        HyvLayoutUtils.alignTextEnd(label);
      }
      label.setTranslateY(space.y);
      height = Math.max(height, getBox(label).w);
    }
  }
  return height;
}

function renderBeside(axis: HyvAxis, labels: (HyvText | null)[], space: HyvRectangle): number {
  let width = 0;
  for (const label of labels) {
    width = Math.max(width, label ? getBox(label).w : 0);
    if (label && addFitted(axis, label, space.w, space.h)) {
      label.setX(space.x + space.w);
      HyvLayoutUtils.alignTextEnd(label);
    }
  }
  return width;
}

function addFitted(axis: HyvAxis, label: HyvText, width: number, height: number): boolean {
  const isFitting = fit(axis, label, width, height);
  if (isFitting) {
    axis.addChild(label);
  }
  return isFitting;
}

/** Shortens only what is still understood then; all else is left out where it has no room. */
function fit(axis: HyvAxis, label: HyvText, width: number, height: number): boolean {
  const room = width + TOLERANCE;
  const box = label.getDimensions();
  if (box && box.w <= room && box.h <= height) {
    return true;
  }
  const least = axis.__getInfo()?.__getLeastPart(label.getTextString()).length ?? 0;
  return (
    (!box || canShorten(axis, label)) &&
    fitText(axis.__getEventManager(), axis, label, room, height) &&
    label.getTextString().length >= least
  );
}

function canShorten(axis: HyvAxis, label: HyvText): boolean {
  return !!axis.__getInfo()?.__canShorten(label.getTextString());
}

/** Its place along the axis, before any rotation. */
function getBox(label: HyvText): { x: number; w: number; h: number } {
  return label.getDimensions() ?? { x: label.getX(), w: 0, h: 0 };
}
