import { HyvPoint } from '../../toolkit';

/** Where the endless lines through two pairs of points meet; null when they don't, or don't in one point. */
export function intersect2Lines(
  from1: HyvPoint,
  to1: HyvPoint,
  from2: HyvPoint,
  to2: HyvPoint,
  out?: HyvPoint | null,
): HyvPoint | null {
  const [dx1, dy1] = [to1.x - from1.x, to1.y - from1.y];
  const [dx2, dy2] = [to2.x - from2.x, to2.y - from2.y];
  const cross = dx1 * dy2 - dy1 * dx2;
  if (cross === 0) {
    return null;
  }
  const part = ((from2.x - from1.x) * dy2 - (from2.y - from1.y) * dx2) / cross;
  return write(from1.x + part * dx1, from1.y + part * dy1, out);
}

export function lineLen(x1: number, y1: number, x2: number, y2: number): number {
  return Math.hypot(x2 - x1, y2 - y1);
}

export function midPt(x1: number, y1: number, x2: number, y2: number, out?: HyvPoint | null): HyvPoint {
  return write((x1 + x2) / 2, (y1 + y2) / 2, out);
}

function write(x: number, y: number, out?: HyvPoint | null): HyvPoint {
  const point = out ?? new HyvPoint();
  point.x = x;
  point.y = y;
  return point;
}
