import { findFittingStart, HyvLayoutUtils, HyvObj, HyvPoint, HyvText, HyvTextArea } from '../../../toolkit';
import { LABEL_POS_INSIDE, LABEL_POS_NONE, LABEL_POS_OUTSIDE_FEELERS } from './label-codes';
import { FEELER_HEIGHT, FEELER_LEVEL, FEELER_RADIAL, separateLabels } from './label-column';
import { adjustForDepth, HyvSliceLabelInfo, type LabelSpace, type Side } from './label-info';
import type { HyvPieChart } from './pie-chart';
import type { HyvPieSlice } from './pie-slice';
import { reflectAngleOverYAxis } from './slice-colors';
import { generateSliceLabelString } from './slice-text';

const MAX_LINES = 3;
/** Of a name in front of a number. */
const LEAST_LETTERS = 3;
const LEADING = -1.8;
/** What letters take of the height of their line. */
const LETTERS = 0.7;
/** Where inside labels may stand, in radii. */
const INSIDE = [0.66, 0.58, 0.5, 0.42, 0.34, 0.74];
/** How many lines an inside label may have, and what they may take of the width of a single one. */
const BREAKS = [
  [1, 1],
  [2, 0.55],
  [2, 0.7],
  [2, 0.85],
  [3, 0.4],
  [3, 0.55],
];
/** Pixels between a label and its feeler. */
const FEELER_DISTANCE = 3;

interface MeasuredLabel {
  label: HyvTextArea;
  w: number;
  h: number;
}

/** Places the labels of a pie: in its slices, or beside them and joined to them by lines. */
export class HyvSliceLabelLayout extends HyvObj {
  /** In the order of their breaks. They are the same for each size of the pie. */
  private readonly __insideLabels = new Map<HyvPieSlice, MeasuredLabel[]>();

  constructor(private readonly __pie: HyvPieChart) {
    super();
  }

  layoutLabelsAndFeelers(): void {
    const position = this.__pie.getPieInfo().getLabelPosition();
    if (position === LABEL_POS_INSIDE) {
      this.__placeInside();
    } else if (position !== LABEL_POS_NONE) {
      this.__placeOutside();
    }
  }

  private __placeInside(): void {
    for (const slice of this.__pie.__getSlices()) {
      if (!slice.getSliceLabel()) {
        slice.setSliceLabel(this.__findInside(slice), true);
      }
    }
  }

  /** Towards the middle a slice may have the room that it lacks at its rim, and two lines need less than one. */
  private __findInside(slice: HyvPieSlice): HyvTextArea | null {
    const { x, y } = this.__pie.getCenter();
    const [rx, ry] = [this.__pie.getRadiusX(), this.__pie.getRadiusY()];
    const labels = this.__insideLabels.get(slice) ?? [this.__measured(this.__createLabel(slice))];
    this.__insideLabels.set(slice, labels);
    const [line] = labels;
    const words = line.label.getTextString().split(/\s+/).length;
    for (const [i, [lines, share]] of BREAKS.filter(([count]) => count <= words).entries()) {
      labels[i] ??= this.__measured(this.__createLabel(slice, share * line.w, lines));
      const { label, w, h } = labels[i];
      const size = { w, h: h * (1 - (1 - LETTERS) / label.getNumLines()) };
      for (const depth of INSIDE) {
        const place = reflectAngleOverYAxis(slice.__getMiddleAngle(), x, y, rx * depth, ry * depth);
        if (!slice.__isCut(label) && isWithinSlice(slice, place.x - x, place.y - y, size)) {
          label.alignMiddle();
          label.alignCenter();
          label.setTranslateX(place.x);
          // The first line would else stand in the middle.
          label.setTranslateY(place.y - (h - h / label.getNumLines()) / 2);
          return label;
        }
      }
    }
    return null;
  }

  private __placeOutside(): void {
    const pie = this.__pie;
    const space: LabelSpace = {
      center: pie.getCenter(),
      rx: pie.getRadiusX(),
      ry: pie.getRadiusY(),
      depth: pie.getDepth(),
      frame: pie.__getFrame(),
    };
    const lineHeight = this.__measure(this.__createText('M')).h;
    const [only, ...others] = pie.__getSlices();
    if (!others.length) {
      this.__placeBelow(only, space, lineHeight);
      return;
    }
    const sides: Record<Side, HyvSliceLabelInfo[]> = { left: [], right: [] };
    for (const slice of pie.__getSlices()) {
      const info = this.__createInfo(slice, space, lineHeight);
      const side = sides[getSide(info.getAngle())];
      const next = side.findIndex((other) => other.getPosition() > info.getPosition());
      side.splice(next < 0 ? side.length : next, 0, info);
    }
    sides.left = keepLargest(sides.left, space.frame.h);
    sides.right = keepLargest(sides.right, space.frame.h);
    separateLabels(sides, space, (info, x, maxHeight) => {
      const room = getRoom(space, info.getAngle(), x);
      const lines = Math.min(Math.floor(maxHeight / lineHeight), MAX_LINES);
      this.__setLabel(
        info,
        this.__createLabel(info.getSlice(), room, Math.max(lines, info.getInitialNumLines())),
      );
    });
    for (const side of ['left', 'right'] as const) {
      for (const info of sides[side]) {
        this.__attach(info, side, space, lineHeight);
      }
    }
    // Large slices have room for those that have none beside the pie.
    this.__placeInside();
  }

  /** A single slice has no side. */
  private __placeBelow(
    slice: HyvPieSlice,
    { center, ry, depth, frame }: LabelSpace,
    lineHeight: number,
  ): void {
    const label = this.__createLabel(slice, frame.w, MAX_LINES);
    const top = center.y + ry + depth;
    if (top + this.__measure(label).h <= frame.y + frame.h) {
      label.alignMiddle();
      label.setTranslateX(center.x);
      label.setTranslateY(top + lineHeight);
      slice.setSliceLabel(label);
    }
  }

  /** The first place of a label: close to the rim at the middle of its slice. */
  private __createInfo(slice: HyvPieSlice, space: LabelSpace, lineHeight: number): HyvSliceLabelInfo {
    const { center, rx, ry, depth, frame } = space;
    const angle = slice.__getMiddleAngle() % 360;
    const { x, y } = reflectAngleOverYAxis(angle, center.x, center.y, rx, ry);
    const room = getRoom(space, angle, x);
    const isAtRight = angle < 15 || angle > 345;
    const isAtLeft = angle > 165 && angle < 195;
    let label = this.__createLabel(slice, room, MAX_LINES);
    let size = this.__measure(label);
    // One line stands closer to the pie instead.
    if ((isAtRight || isAtLeft) && size.w + size.h / 4 > room && label.getNumLines() > 1) {
      label = this.__createLabel(slice, room - (MAX_LINES * lineHeight) / 4, MAX_LINES);
      size = this.__measure(label);
    }
    const distance = Math.min(size.h / 4, Math.max(room - size.w, 0));
    const outwards = isAtRight ? distance : isAtLeft ? -distance : 0;
    const rise = (isAtRight || isAtLeft ? 0.7 : angle > 15 && angle < 165 ? 1.4 : 0) * size.h;
    const depthRise = is3DSpecialRegion(angle, this.__pie.is3D()) ? size.h : 0;
    const top = Math.max(y - rise - depthRise + adjustForDepth(angle, depth), frame.y);
    const info = new HyvSliceLabelInfo();
    info.setSlice(slice);
    info.setAngle(angle);
    info.setPosition(getSide(angle) === 'left' ? angle - 90 : (450 - angle) % 360);
    this.__setLabel(info, label, size);
    info.setInitialNumLines(label.getNumLines());
    info.setX(x + outwards);
    info.setY(Math.min(top, frame.y + frame.h - size.h));
    return info;
  }

  private __setLabel(info: HyvSliceLabelInfo, label: HyvTextArea, { w, h } = this.__measure(label)): void {
    info.setSliceLabel(label);
    info.setWidth(w);
    info.setHeight(h);
  }

  /** A label that doesn't fit into the frame is left out, as is one of which too little would be read. */
  private __attach(info: HyvSliceLabelInfo, side: Side, space: LabelSpace, lineHeight: number): void {
    const { frame } = space;
    const [slice, y] = [info.getSlice(), info.getY()];
    const x = info.hasFeeler() ? info.getX() : getFreeX(info, side, space);
    let label = info.getSliceLabel();
    if (x !== info.getX()) {
      info.setX(x);
      label = this.__createLabel(slice, getRoom(space, info.getAngle(), x), label.getNumLines());
    }
    const text = label.getTextString();
    const isNumberCut =
      /\d\D{0,4}$/.test(slice.getSliceLabelString() ?? '') && /(^\D?|\d\D?)\.{3,}$/.test(text);
    const isWordLost = /(^|\.{3}).{0,2}\.{3}/.test(text);
    if (isNumberCut || isWordLost || y < frame.y || y + info.getHeight() > frame.y + frame.h) {
      return;
    }
    if (side === 'left') {
      HyvLayoutUtils.alignTextEnd(label);
    } else {
      HyvLayoutUtils.alignTextStart(label);
    }
    label.setTranslateX(x);
    label.setTranslateY(y + lineHeight);
    slice.setSliceLabel(label);
    if (info.hasFeeler() && this.__pie.getPieInfo().getLabelPosition() === LABEL_POS_OUTSIDE_FEELERS) {
      slice.setOutsideFeelerPoints(...calculateFeeler(info, side, space));
    }
  }

  /** Without a width the label takes one line. */
  private __createLabel(slice: HyvPieSlice, maxWidth = -1, maxLines = -1): HyvTextArea {
    const text = generateSliceLabelString(slice);
    slice.setSliceLabelString(text);
    const label = this.__createText(text, maxWidth, maxLines);
    const name = slice.getSliceInfo().getText() ?? '';
    const number = text?.startsWith(name) && text.slice(name.length);
    const shown = label.getTextString();
    if (label.isTruncated() && number && !shown.endsWith(number.slice(2))) {
      // With the number there is room for less of it.
      return this.__shortenName(name.slice(0, shown.length), number, maxWidth, maxLines) ?? label;
    }
    return label;
  }

  /** What stands behind the name is what the label is there for. */
  private __shortenName(
    name: string,
    number: string,
    maxWidth: number,
    maxLines: number,
  ): HyvTextArea | null {
    const shorten = (start: string) => {
      const label = this.__createText(trimName(start) + HyvText.ELLIPSIS + number, maxWidth, maxLines);
      return label.isTruncated() ? null : label;
    };
    for (const { index, 0: word } of [...name.matchAll(/\S+\s?/g)].reverse()) {
      const before = name.slice(0, index);
      // Without room for its first letter, a word has none for more of them.
      if (shorten(before + word[0])) {
        const start = before + findFittingStart(word, (part) => !!shorten(before + part));
        return trimName(start).length < trimName(name.slice(0, LEAST_LETTERS)).length ? null : shorten(start);
      }
    }
    return null;
  }

  private __createText(text: string | null, maxWidth = -1, maxLines = -1): HyvTextArea {
    const label = new HyvTextArea(this.__pie.getContext(), 0, 0);
    label.alignBaseline();
    label.setCSSStyle(this.__pie.getPieInfo().getCSSStyle());
    label.setLeading(LEADING);
    label.setMaxLines(maxLines);
    label.setMaxWidth(maxWidth);
    label.setText(text);
    return label;
  }

  private __measured(label: HyvTextArea): MeasuredLabel {
    return { label, ...this.__measure(label) };
  }

  /** A font may depend on the page around the label. */
  private __measure(label: HyvTextArea): { w: number; h: number } {
    this.__pie.addChild(label);
    const size = label.getDimensions();
    this.__pie.removeChild(label);
    return { w: size?.w ?? 0, h: size?.h ?? 0 };
  }
}

function trimName(name: string): string {
  return name.replace(/[\s,]+$/, '');
}

/** Where the labels of a side are too many for its height, those of small slices are left out. */
function keepLargest(labels: HyvSliceLabelInfo[], height: number): HyvSliceLabelInfo[] {
  const largest = [...labels].sort((a, b) => b.getSlice().getAngleExtent() - a.getSlice().getAngleExtent());
  let used = 0;
  const kept = new Set(
    largest.filter((label) => {
      used += label.getHeight();
      return used <= height;
    }),
  );
  return labels.filter((label) => kept.has(label));
}

/** Whether all corners of a label, whose middle is told from that of the pie, lie in its slice. */
function isWithinSlice(
  slice: HyvPieSlice,
  x: number,
  y: number,
  { w, h }: { w: number; h: number },
): boolean {
  const [rx, ry] = [slice._radiusX, slice._radiusY];
  return [-1, 1].every((right) =>
    [-1, 1].every((down) => {
      const [dx, dy] = [(x + (right * w) / 2) / rx, (y + (down * h) / 2) / ry];
      const angle = (Math.atan2(-dy, dx) * 180) / Math.PI;
      const turn = Math.abs(((angle - slice.__getMiddleAngle() + 540) % 360) - 180);
      return Math.hypot(dx, dy) <= 1 && turn <= slice.getAngleExtent() / 2;
    }),
  );
}

/** Where a label that had to move up or down lies beside the pie instead of on it. */
function getFreeX(info: HyvSliceLabelInfo, side: Side, { center, rx, ry, depth }: LabelSpace): number {
  const [x, y] = [info.getX(), info.getY()];
  const below = Math.max(y - center.y - depth, 0);
  const above = Math.max(center.y - y - info.getHeight(), 0);
  const width = rx * Math.sqrt(Math.max(1 - (Math.max(below, above) / (ry || 1)) ** 2, 0)) + 1;
  return side === 'left' ? Math.min(x, center.x - width) : Math.max(x, center.x + width);
}

function getSide(angle: number): Side {
  return angle >= 90 && angle < 270 ? 'left' : 'right';
}

function getRoom({ frame }: LabelSpace, angle: number, x: number): number {
  return Math.max(getSide(angle) === 'left' ? x - frame.x : frame.x + frame.w - x, 1);
}

/** Where the rim of a tilted pie bends down to its front. */
function is3DSpecialRegion(angle: number, is3D: boolean): boolean {
  return is3D && ((angle > 180 && angle <= 189) || (angle >= 351 && angle < 360));
}

/** From the rim in the direction of the slice's middle, then level to the label. */
function calculateFeeler(
  info: HyvSliceLabelInfo,
  side: Side,
  { center, rx, ry, depth }: LabelSpace,
): [start: HyvPoint, bend: HyvPoint, end: HyvPoint] {
  const inwards = side === 'left' ? 1 : -1;
  const [x, angle] = [info.getX(), info.getAngle()];
  const level = info.getY() + FEELER_HEIGHT * info.getHeight();
  const end = new HyvPoint(x + inwards * FEELER_DISTANCE, level);
  const beyondBend = Math.abs(x - center.x) - (1 + FEELER_RADIAL) * rx;
  const length = Math.min(Math.max(beyondBend, 0), FEELER_LEVEL * rx);
  const bend = new HyvPoint(end.x + inwards * length, level);
  const start = reflectAngleOverYAxis(angle, center.x, center.y + adjustForDepth(angle, depth), rx, ry);
  const wanted = (info.getPosition() * Math.PI) / 180;
  const rise = start.y - bend.y;
  const actual = Math.abs(Math.atan2(bend.x - start.x, rise));
  const right = Math.PI / 2;
  if (
    (wanted > right && actual > right && actual < wanted) ||
    (wanted < right && actual < right && actual > wanted)
  ) {
    bend.x = start.x - inwards * rise * Math.tan(wanted);
  }
  return [start, bend, end];
}
