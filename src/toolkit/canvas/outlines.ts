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

/** An ellipse that is flat isn't there at all; one radius makes a circle. */
export function drawEllipse(pen: Pen, cx: number, cy: number, rx: number, ry?: number | null): void {
  if (rx && ry !== 0) {
    pen.ellipse(cx, cy, rx, ry || rx, 0, 0, 2 * Math.PI);
  }
}

type Segment = [x1: number, y1: number, x2: number, y2: number];

/** An upright or level line covers whole pixels. */
export function alignLine(x1: number, y1: number, x2: number, y2: number): Segment {
  const dx = x1 === x2 && y1 !== y2 ? 0.5 : 0;
  const dy = y1 === y2 && x1 !== x2 ? 0.5 : 0;
  return [x1 + dx, y1 + dy, x2 + dx, y2 + dy];
}

export function drawLine(pen: Pen, ...line: [...Segment, dash?: string | null]): void {
  const [x1, y1, x2, y2, dash] = line;
  if (!dash) {
    const [x, y] = alignLine(x1, y1, x2, y2);
    pen.moveTo(x, y);
  }
  continueLine(pen, ...line);
}

/** Goes on from where the pen is, unless the line is dashed. */
export function continueLine(
  pen: Pen,
  x1: number,
  y1: number,
  x2: number,
  y2: number,
  dash?: string | null,
): void {
  if (dash) {
    drawDashedLine(pen, x1, y1, x2, y2, dash);
  } else {
    const [, , x, y] = alignLine(x1, y1, x2, y2);
    pen.lineTo(x, y);
  }
}

/** @param dash the lengths that are drawn and left out in turn; what makes no sense leaves the line solid */
export function drawDashedLine(pen: Pen, x1: number, y1: number, x2: number, y2: number, dash: string): void {
  const lengths = dash.split(',').map(Number);
  const hasGaps = lengths.every((length) => length >= 0) && lengths.some(Boolean);
  const whole = Math.hypot(x2 - x1, y2 - y1);
  pen.moveTo(x1, y1);
  for (let i = 0, end = 0; whole - end >= 0.1; i += 1) {
    end = hasGaps ? Math.min(end + lengths[i % lengths.length], whole) : whole;
    const [x, y] = [x1 + ((x2 - x1) * end) / whole, y1 + ((y2 - y1) * end) / whole];
    if (i % 2) {
      pen.moveTo(x, y);
    } else {
      pen.lineTo(x, y);
    }
  }
}

export function drawPolyline(pen: Pen, points: number[]): void {
  for (let i = 2; i < points.length; i += 2) {
    drawLine(pen, points[i - 2], points[i - 1], points[i], points[i + 1]);
  }
}

type Box = [x: number, y: number, width: number, height: number];

/** Fills what has sharp corners at once, on whole pixels; the larger radius counts for all corners. */
export function drawRect(
  pen: Pen,
  ...[x, y, width, height, rx, ry]: [...Box, rx?: number | null, ry?: number | null]
): void {
  const radius = Math.max(rx || 0, ry || 0);
  traceRect(pen, x, y, width, height, radius, 0.5);
  if (!radius) {
    pen.fillRect(x, y, width, height);
  }
}

/** Sharp sides may be moved onto whole pixels. */
export function traceRect(
  pen: Pen,
  ...[x, y, width, height, radius, shift]: [...Box, radius: number, shift: number]
): void {
  if (radius) {
    drawRoundRect(pen, x, y, width, height, radius);
  } else {
    pen.rect(x + shift, y + shift, width, height);
  }
}

/** Not every phone's web view knows `roundRect`. */
export function drawRoundRect(pen: Pen, ...box: [...Box, radius: number]): void {
  const [x, y, width, height, radius] = box.map(Number);
  const [right, bottom] = [x + width, y + height];
  const r = Math.max(Math.min(radius, width / 2, height / 2), 0);
  pen.moveTo(x + r, y);
  pen.arcTo(right, y, right, bottom, r);
  pen.arcTo(right, bottom, x, bottom, r);
  pen.arcTo(x, bottom, x, y, r);
  pen.arcTo(x, y, right, y, r);
  pen.closePath();
}

export function drawPolygon(pen: Pen, points: number[]): void {
  pen.moveTo(points[0], points[1]);
  for (let i = 2; i < points.length; i += 2) {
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
