import { HyvMarker, type HyvRectangle } from '../../toolkit';
import type { ElementName } from './elements';

type Attributes = Record<string, string | number>;

const ELEMENTS = new Map<number, ElementName>([
  [HyvMarker.CIRCLE, 'ellipse'],
  [HyvMarker.TRIANGLE_UP, 'polygon'],
  [HyvMarker.TRIANGLE_DOWN, 'polygon'],
  [HyvMarker.DIAMOND, 'polygon'],
  [HyvMarker.PLUS, 'polygon'],
  [HyvMarker.HUMAN, 'path'],
  [HyvMarker.IMAGE, 'image'],
]);

export function getElementName(type: number): ElementName {
  return ELEMENTS.get(type) ?? 'rect';
}

/** Where the arms of a plus begin and end. */
const A = 1 / 3;
const B = 2 / 3;

/** X and y of each corner in turn, in a box whose sides are 1 long. */
const CORNERS = new Map([
  [HyvMarker.TRIANGLE_UP, [0, 1, 1, 1, 0.5, 0]],
  [HyvMarker.TRIANGLE_DOWN, [0, 0, 1, 0, 0.5, 1]],
  [HyvMarker.DIAMOND, [0.5, 0, 1, 0.5, 0.5, 1, 0, 0.5]],
  [HyvMarker.PLUS, [A, 0, B, 0, B, A, 1, A, 1, B, B, B, B, 1, A, 1, A, B, 0, B, 0, A, A, A, A, 0]],
]);

function place(corners: number[] | undefined, x: number, y: number, w: number, h: number) {
  return corners?.map((value, i) => (i % 2 ? y + value * h : x + value * w));
}

/** The corners of a shape that has corners of its own. */
export function getMarkerCorners(type: number, { x, y, w, h }: HyvRectangle): number[] | undefined {
  return place(CORNERS.get(type), x, y, w, h);
}

/** The outline of a built-in shape that fills the box. */
export function getOutline(type: number, box: HyvRectangle): Attributes {
  const { x, y, w, h } = box;
  const corners = getMarkerCorners(type, box);
  if (corners) {
    return { points: corners.join(' ') };
  }
  if (type === HyvMarker.CIRCLE) {
    return { cx: x + w / 2, cy: y + h / 2, rx: w / 2, ry: h / 2 };
  }
  const sides = { x, y, width: w, height: h };
  const radius = Math.min(6, w / 4, h / 4);
  return type === HyvMarker.ROUNDED_RECTANGLE ? { ...sides, rx: radius, ry: radius } : sides;
}

/** What lies around a marker, in halves of its size; a human figure is narrow and needs less. */
const UNDERLAYS = {
  usual: {
    square: [-0.5, 3],
    circle: 1.7,
    corners: new Map([
      [HyvMarker.TRIANGLE_UP, [-1.3, 2.4, 1, -1.6, 3.3, 2.4]],
      [HyvMarker.TRIANGLE_DOWN, [-1.3, -0.4, 3.3, -0.4, 1, 3.6]],
      [HyvMarker.DIAMOND, [-1.1, 1, 1, -1.1, 3.1, 1, 1, 3.1]],
    ]),
  },
  human: {
    square: [-0.15, 2.3],
    circle: 1.2,
    corners: new Map([
      [HyvMarker.TRIANGLE_UP, [-0.5, 2.2, 1, -0.65, 2.5, 2.2]],
      [HyvMarker.TRIANGLE_DOWN, [-0.5, -0.2, 2.5, -0.2, 1, 2.65]],
      [HyvMarker.DIAMOND, [-0.4, 1, 1, -0.4, 2.4, 1, 1, 2.4]],
    ]),
  },
};

export function getUnderlayOutline(type: number, { x, y, w, h }: HyvRectangle, isHuman: boolean): Attributes {
  const { square, circle, corners } = UNDERLAYS[isHuman ? 'human' : 'usual'];
  const r = Math.max(w, h) / 2;
  const points = place(corners.get(type), x, y, r, r);
  if (points) {
    return { points: points.join(' ') };
  }
  if (type === HyvMarker.CIRCLE) {
    return { cx: x + w / 2, cy: y + h / 2, rx: circle * r, ry: circle * r };
  }
  if (type !== HyvMarker.SQUARE) {
    return {};
  }
  const [start, size] = square;
  return { x: x + start * r, y: y + start * r, width: size * r, height: size * r };
}
