export const NONE = -1;
export const CIRCLE = 0;
export const SQUARE = 1;
export const DIAMOND = 2;
export const TRIANGLE_UP = 3;
export const TRIANGLE_DOWN = 4;
export const PLUS = 5;
export const HUMAN = 6;
export const ROUNDED_RECTANGLE = 7;
export const CUSTOM = 8;
export const IMAGE = 9;

const shapes = new Map([
  ['circle', CIRCLE],
  ['c', CIRCLE],
  ['square', SQUARE],
  ['s', SQUARE],
  ['diamond', DIAMOND],
  ['d', DIAMOND],
  ['triangleUp', TRIANGLE_UP],
  ['tu', TRIANGLE_UP],
  ['triangleDown', TRIANGLE_DOWN],
  ['td', TRIANGLE_DOWN],
  ['plus', PLUS],
  ['p', PLUS],
  ['human', HUMAN],
  ['h', HUMAN],
  ['roundedRectangle', ROUNDED_RECTANGLE],
  ['rr', ROUNDED_RECTANGLE],
]);

export function convertShapeString(name?: string | null): number {
  return shapes.get(name ?? '') ?? NONE;
}

export function isBuiltInShape(type: unknown): type is number {
  return typeof type === 'number' && type >= CIRCLE && type <= ROUNDED_RECTANGLE;
}
