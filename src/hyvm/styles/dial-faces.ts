/** For each face: where the needle turns, its scale's start and extent, the needle's length. */
type Scale = [x: number, y: number, startAngle: number, angleExtent: number, needle: number];
/** The height of the smaller image, then that of the larger one. */
export type Heights = [small: number, large: number];
type Box = [x: number, y: number, width: number, height: number];

/** The last number is the radius for the numbers of a face that has none of its own. */
export const FACES: Record<string, [Scale, Heights, Box, number]> = {
  rectangleAntique: [[100.5, 95.8, 207.6, 235, 1.05], [168, 335], [79, 125, 42, 40], 65],
  domeAntique: [[99.3, 95.8, 195.5, 210.8, 0.98], [176, 352], [81, 135, 38, 35], 65],
  circleAntique: [[100, 100, 220.5, 261.1, 0.85], [200, 400], [77, 133, 46, 34], 63],
  rectangleLight: [[100, 91.445, 211, 242, 1.1], [154, 307], [78, 75, 44, 38], 60.5],
  domeLight: [[100.2, 89, 201, 222, 1.23], [138, 276], [80, 70, 41, 39], 57],
  circleLight: [[100, 100, 220.5, 261.1, 0.82], [200, 400], [76, 82, 48, 40], 60],
  circleDark: [[100, 100, 220.5, 261.5, 0.82], [200, 400], [76, 82, 48, 40], 63],
  rectangleDark: [[100.2, 99.5, 201, 222, 1.1], [154, 307], [80, 83, 41, 36], 65],
  domeDark: [[100.2, 89, 201, 222, 1.23], [138, 276], [80, 73, 41, 36], 57],
};

/** The name of a face tells its shape and its style. */
export function splitName(name: string): { shape: string; style: string } {
  const [, shape, style] = /^([a-z]+)(\w+)$/.exec(name) as RegExpExecArray;
  return { shape, style: style.toLowerCase() };
}
