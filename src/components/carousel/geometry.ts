import type { Settings } from './settings';

/** The room for the items and the size of the current one, in pixels. */
export interface Frame extends Pick<Settings, 'isVertical' | 'isOneByOne' | 'halign' | 'valign'> {
  isRightToLeft: boolean;
  width: number;
  height: number;
  size: number;
  /** Height of what stands right under the current item of an upright strip. */
  below: number;
  /** What the current item and its neighbours have, going outward. In the last slot items are out of sight. */
  slots: Slot[];
}

interface Slot {
  offset: number;
  size: number;
  /** How much of the item its overlay hides, from 0 to 1. */
  veil: number;
}

export interface Box {
  left: number;
  top: number;
  size: number;
  veil: number;
  level: number;
}

const PADDING = 10;
const SMALLEST_ITEM = 30;
const SMALLEST_NEIGHBOUR = 5;
const MOST_SLOTS = 60;
const FRONT = 3000;

export function createFrame(
  settings: Settings,
  isRightToLeft: boolean,
  width: number,
  fullHeight: number,
  below: number,
): Frame {
  const { isVertical, isOneByOne, halign, valign } = settings;
  const height = fullHeight - below;
  const [along, across] = isVertical ? [height, width] : [width, height];
  const room = along < across ? Math.max(0, along - 2 * PADDING) : across;
  const size = Math.round(Math.max(SMALLEST_ITEM, room - 2 * PADDING));
  const slots = createSlots(size, along, settings);
  return { isVertical, isOneByOne, halign, valign, isRightToLeft, width, height, size, below, slots };
}

function createSlots(
  size: number,
  room: number,
  { isOneByOne, shift, scale }: Pick<Settings, 'isOneByOne' | 'shift' | 'scale'>,
): Slot[] {
  const slots = [{ offset: 0, size, veil: 0 }];
  if (isOneByOne) {
    return [...slots, { offset: size, size, veil: 0 }];
  }
  let last = slots[0];
  for (let cover = scale; slots.length < MOST_SLOTS; cover *= scale) {
    const isHidden = last.size <= SMALLEST_NEIGHBOUR || Math.abs(last.offset) - last.size / 2 > room;
    if (isHidden) {
      break;
    }
    last = {
      offset: last.offset + last.size * shift,
      size: Math.max(0, Math.round(last.size * scale)),
      veil: Math.min(1, Math.max(0.01, 1 - cover)),
    };
    slots.push(last);
  }
  return slots;
}

/** Where an item stands that is so many items after the centre. While the strip is dragged, that is no whole number. */
export function placeItem(frame: Frame, distance: number): Box {
  const { slots, isOneByOne } = frame;
  const depth = Math.min(Math.abs(distance), slots.length - 1);
  const [near, far, part] = [slots[Math.floor(depth)], slots[Math.ceil(depth)], depth % 1];
  const mix = (name: keyof Slot) => near[name] + (far[name] - near[name]) * part;
  const size = mix('size');
  const offset = Math.sign(distance) * mix('offset');
  const look = { size, veil: mix('veil'), level: FRONT - Math.ceil(Math.max(0, Math.abs(distance) - 0.5)) };
  if (isOneByOne) {
    return { ...look, left: frame.isVertical ? 0 : offset, top: frame.isVertical ? offset : 0 };
  }
  const room = Math.min(1, Math.max(0, distance)) * frame.below;
  return { ...look, left: alignLeft(frame, size, offset), top: alignTop(frame, size, offset, room) };
}

/** A neighbour at the current item's size, around its own place. */
export function enlarge(frame: Frame, distance: number): Box {
  const { size, isVertical, isRightToLeft, halign, valign } = frame;
  const box = placeItem(frame, distance);
  const growth = size - box.size;
  const end = isRightToLeft ? 'start' : 'end';
  const leftPart = !isVertical || halign === 'center' ? 0.5 : halign === end ? 1 : 0;
  const topPart = isVertical || valign === 'middle' ? 0.5 : valign === 'bottom' ? 1 : 0;
  return {
    size,
    veil: 0.01,
    level: FRONT + 1,
    left: Math.round(box.left - growth * leftPart),
    top: Math.round(box.top - growth * topPart),
  };
}

const PARTS = { start: 0.2, top: 0.2, center: 0.5, middle: 0.5, end: 0.8, bottom: 0.8 };

/** The left edge of an item within the room for all. */
export function alignLeft(frame: Frame, size: number, offset = 0): number {
  const { isVertical, isRightToLeft, halign, width } = frame;
  const free = width - size;
  const margin = (width - frame.size) / 2;
  const left = !isVertical
    ? PARTS[halign] * free + offset
    : halign === 'center'
      ? free / 2
      : halign === 'start'
        ? margin
        : free - margin;
  return Math.round(isRightToLeft ? free - left : left);
}

export function alignTop(frame: Frame, size: number, offset = 0, room = 0): number {
  const { isVertical, valign, height } = frame;
  const free = height - size;
  const margin = (height - frame.size) / 2;
  if (isVertical) {
    return Math.round(PARTS[valign] * free + offset + (valign === 'bottom' ? room / 4 : room));
  }
  return Math.round(valign === 'middle' ? free / 2 : valign === 'top' ? margin : free - margin);
}

/** Where a drag takes the strip: the item in its centre, part of the way to the next one, and the one to settle on. */
export function drag(
  frame: Frame,
  index: number,
  count: number,
  distance: number,
): { position: number; target: number } {
  // Neighbours that stand behind the current item give no measure.
  const step = frame.isOneByOne ? frame.size : frame.slots[1].offset || frame.size;
  const steps = distance / step;
  const last = count - 1;
  const target = index - Math.sign(steps) * Math.ceil(Math.max(0, Math.abs(steps) - 0.5));
  let position = index - steps;
  if (position < -1) {
    position = -1 + (position + 1) / 3;
  } else if (position > last + 1) {
    position = last + 1 + (position - last - 1) / 3;
  }
  return { position, target: Math.min(last, Math.max(0, target)) };
}
