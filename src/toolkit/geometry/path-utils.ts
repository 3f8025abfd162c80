import type { PathCommands } from '../context/peers';
import { readNumber } from '../plain-values';
import * as polygon from './polygon-utils';
import type { HyvRectangle } from './values';

export function moveTo(x: number, y: number): string {
  return segment('M', x, y);
}

export function lineTo(x: number, y: number): string {
  return segment('L', x, y);
}

export function quadTo(cx: number, cy: number, x: number, y: number): string {
  return segment('Q', cx, cy, x, y);
}

export function cubicTo(cx1: number, cy1: number, cx2: number, cy2: number, x: number, y: number): string {
  return segment('C', cx1, cy1, cx2, cy2, x, y);
}

/** Part of a circle; the extent in radians tells which of the two ways round is meant. */
export function arcTo(radius: number, extent: number, sweep: number, x: number, y: number): string {
  return segment('A', radius, radius, 0, extent > Math.PI ? 1 : 0, sweep, x, y);
}

export function closePath(): string {
  return 'Z';
}

function segment(letter: string, ...numbers: number[]): string {
  return letter + numbers.map(decimal).join(',');
}

/** A number without an exponent, whose "e" would read as a command. */
function decimal(value: number): string {
  const text = String(value);
  const [, sign, digit, fraction = '', power] = /^(-?)(\d)\.?(\d*)e([+-]\d+)$/.exec(text) ?? [];
  if (!power) {
    return text;
  }
  const digits = digit + fraction;
  return +power < 0 ? `${sign}0.${'0'.repeat(-power - 1)}${digits}` : sign + digits.padEnd(+power + 1, '0');
}

/** Commands and numbers, as they stand in a text. Drawing programs write no blank before a minus or a second dot. */
const PIECE = /[MLCQHVZ]|-?(?:(?:e-|[^MLCQHVZ,\s.-])+\.?|\.)(?:e-|[^MLCQHVZ,\s.-])*/gi;

/** Arcs aren't told apart from their numbers. */
export function createPathArray(text?: string | null): PathCommands | null {
  return text?.match(PIECE)?.map((piece) => readNumber(piece) ?? piece) ?? null;
}

export function getPathString(list: PathCommands): string {
  return list
    .filter((element) => element != null)
    .map((element) => (typeof element === 'number' ? decimal(element) : element))
    .join(' ');
}

/** How many numbers lead to the next point. */
const groupSizes: Record<string, number | undefined> = { M: 2, L: 2, C: 6, Q: 4, H: 1, V: 1 };

/** The box around an outline's points. Curves count with their ends only. */
export function getDimensions(list?: PathCommands | null): HyvRectangle {
  const points: number[] = [];
  let letter = '';
  let [x, y] = [0, 0];
  let start = [x, y];
  for (let i = 0; list && i < list.length; i++) {
    const element = list[i];
    const command = letter.toUpperCase();
    const size = groupSizes[command];
    if (typeof element !== 'number') {
      letter = element;
      if (letter === 'Z' || letter === 'z') {
        [x, y] = start;
      }
    } else if (size) {
      const [fromX, fromY] = letter === command ? [0, 0] : [x, y];
      const end = i + size - 1;
      if (command !== 'V') {
        x = fromX + Number(list[command === 'H' ? i : end - 1]);
      }
      if (command !== 'H') {
        y = fromY + Number(list[end]);
      }
      if (command === 'M') {
        start = [x, y];
        // Further pairs of a move are lines.
        letter = letter === 'M' ? 'L' : 'l';
      }
      points.push(x, y);
      i = end;
    }
  }
  return polygon.getDimensions(points);
}

/** What the numbers of a command are in turn: radii are scaled, x and y are also moved, the rest stays. */
const roles: Record<string, string | undefined> = { A: 'wh---xy', H: 'x', V: 'y' };

export function transformPath(
  text: string | null | undefined,
  tx: number,
  ty: number,
  sx: number,
  sy: number,
): string | null {
  if (!text) {
    return null;
  }
  const change: Record<string, (value: number, moved: number) => number> = {
    w: (value) => value * sx,
    h: (value) => value * sy,
    x: (value, moved) => value * sx + moved * tx,
    y: (value, moved) => value * sy + moved * ty,
  };
  return text.replace(/([a-df-z])([^a-df-z]*)/gi, (_, letter: string, rest: string) => {
    const command = letter.toUpperCase();
    const order = roles[command] ?? 'xy';
    const moved = letter === command ? 1 : 0;
    const numbers = rest.match(PIECE) ?? [];
    const changed = numbers.map((number, i) => {
      const role = change[order[i % order.length]];
      return role ? decimal(role(Number(number), moved)) : number;
    });
    return `${[letter, ...changed].join(' ')} `;
  });
}
