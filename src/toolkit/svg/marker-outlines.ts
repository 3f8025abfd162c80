import { HyvMarker, type HyvRectangle } from '../../toolkit';
import type { ElementName } from './elements';

type Attributes = Record<string, string | number>;
type Corner = [x: number, y: number];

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

const A_THIRD = 1 / 3;
const TWO_THIRDS = 2 / 3;

/** Corners in a box whose sides are 1 long. */
const CORNERS = new Map<number, Corner[]>([
  [
    HyvMarker.TRIANGLE_UP,
    [
      [0, 1],
      [1, 1],
      [0.5, 0],
    ],
  ],
  [
    HyvMarker.TRIANGLE_DOWN,
    [
      [0, 0],
      [1, 0],
      [0.5, 1],
    ],
  ],
  [
    HyvMarker.DIAMOND,
    [
      [0.5, 0],
      [1, 0.5],
      [0.5, 1],
      [0, 0.5],
    ],
  ],
  [
    HyvMarker.PLUS,
    [
      [A_THIRD, 0],
      [TWO_THIRDS, 0],
      [TWO_THIRDS, A_THIRD],
      [1, A_THIRD],
      [1, TWO_THIRDS],
      [TWO_THIRDS, TWO_THIRDS],
      [TWO_THIRDS, 1],
      [A_THIRD, 1],
      [A_THIRD, TWO_THIRDS],
      [0, TWO_THIRDS],
      [0, A_THIRD],
      [A_THIRD, A_THIRD],
      [A_THIRD, 0],
    ],
  ],
]);

/** X and y of each corner in turn, of a shape that has corners of its own. */
export function getMarkerCorners(type: number, { x, y, w, h }: HyvRectangle): number[] | undefined {
  return CORNERS.get(type)?.flatMap(([cx, cy]) => [x + cx * w, y + cy * h]);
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
  square: { usual: [-0.5, 3], human: [-0.15, 2.3] },
  circle: { usual: 1.7, human: 1.2 },
  corners: new Map<number, { usual: Corner[]; human: Corner[] }>([
    [
      HyvMarker.TRIANGLE_UP,
      {
        usual: [
          [-1.3, 2.4],
          [1, -1.6],
          [3.3, 2.4],
        ],
        human: [
          [-0.5, 2.2],
          [1, -0.65],
          [2.5, 2.2],
        ],
      },
    ],
    [
      HyvMarker.TRIANGLE_DOWN,
      {
        usual: [
          [-1.3, -0.4],
          [3.3, -0.4],
          [1, 3.6],
        ],
        human: [
          [-0.5, -0.2],
          [2.5, -0.2],
          [1, 2.65],
        ],
      },
    ],
    [
      HyvMarker.DIAMOND,
      {
        usual: [
          [-1.1, 1],
          [1, -1.1],
          [3.1, 1],
          [1, 3.1],
        ],
        human: [
          [-0.4, 1],
          [1, -0.4],
          [2.4, 1],
          [1, 2.4],
        ],
      },
    ],
  ]),
};

export function getUnderlayOutline(type: number, { x, y, w, h }: HyvRectangle, isHuman: boolean): Attributes {
  const around = isHuman ? 'human' : 'usual';
  const r = Math.max(w, h) / 2;
  const corners = UNDERLAYS.corners.get(type);
  if (corners) {
    return { points: corners[around].map(([cx, cy]) => `${x + cx * r} ${y + cy * r}`).join(' ') };
  }
  if (type === HyvMarker.CIRCLE) {
    const radius = UNDERLAYS.circle[around] * r;
    return { cx: x + w / 2, cy: y + h / 2, rx: radius, ry: radius };
  }
  if (type !== HyvMarker.SQUARE) {
    return {};
  }
  const [start, size] = UNDERLAYS.square[around];
  return { x: x + start * r, y: y + start * r, width: size * r, height: size * r };
}
