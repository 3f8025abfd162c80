import { HyvMath } from '../../toolkit';
import type { ArcClosure, PathCommands } from '../context/peers';
import type { Pen } from './displayable';

/** Angles run against the clock, from the right. */
export function drawArc(
  pen: Pen,
  cx: number,
  cy: number,
  rx: number,
  ry: number,
  start: number,
  extent: number,
  closure: ArcClosure,
): void {
  const [from, to] = [start, start + extent].map((angle) => -HyvMath.degreesToRads(angle));
  pen.ellipse(cx, cy, rx, ry, 0, from, to, extent > 0);
  if (closure === 'PIE') {
    pen.lineTo(cx, cy);
  }
}

/** An ellipse that is flat isn't there at all. */
export function drawEllipse(pen: Pen, cx: number, cy: number, rx: number, ry: number): void {
  if (rx && ry) {
    pen.ellipse(cx, cy, rx, ry, 0, 0, 2 * Math.PI);
  }
}

/** Sharp sides may be moved onto whole pixels; the larger radius counts for all corners. */
export function drawRect(
  pen: Pen,
  x: number,
  y: number,
  width: number,
  height: number,
  radius: number,
  shift: number,
): void {
  if (radius) {
    pen.roundRect(x, y, width, height, radius);
  } else {
    pen.rect(x + shift, y + shift, width, height);
  }
}

export function drawPolygon(pen: Pen, points: number[]): void {
  for (let i = 0; i < points.length; i += 2) {
    pen.lineTo(points[i], points[i + 1]);
  }
}

/** How many numbers lead to the next point. */
const groupSizes: Record<string, number | undefined> = { M: 2, L: 2, H: 1, V: 1, C: 6, Q: 4, Z: 0 };

/** Traces lines and curves; other commands are told to the console. */
export function drawPath(pen: Pen, commands: PathCommands): void {
  let [x, y] = [0, 0];
  let start = [x, y];
  for (let i = 0; i < commands.length; ) {
    const letter = String(commands[i]);
    const command = letter.toUpperCase();
    const size = groupSizes[command];
    if (size === undefined) {
      console.log(`Unknown path cmd=${letter}  i=${i}`);
    } else if (!size) {
      pen.closePath();
      [x, y] = start;
    }
    i += 1;
    for (let isFirst = true; size && typeof commands[i] === 'number'; isFirst = false, i += size) {
      const from = letter === command ? [0, 0] : [x, y];
      const group = commands.slice(i, i + size) as number[];
      const points =
        command === 'H'
          ? [from[0] + group[0], y]
          : command === 'V'
            ? [x, from[1] + group[0]]
            : group.map((value, index) => from[index % 2] + value);
      [x, y] = points.slice(-2);
      if (command === 'M' && isFirst) {
        pen.moveTo(x, y);
        start = [x, y];
      } else if (command === 'C') {
        pen.bezierCurveTo(...(points as Parameters<Pen['bezierCurveTo']>));
      } else if (command === 'Q') {
        pen.quadraticCurveTo(...(points as Parameters<Pen['quadraticCurveTo']>));
      } else {
        pen.lineTo(x, y);
      }
    }
  }
}
