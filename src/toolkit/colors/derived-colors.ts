import { interpolateNumber } from '../geometry/math';
import {
  _POUND,
  _RGB,
  getBlue,
  getGreen,
  getRed,
  makePound,
  makeRGB,
  makeRGBA,
  readChannels,
  setRGB,
} from './channels';

export const _FACTOR = 0.15;

/** Keeps the factor's part of each channel. */
export function getDarker(color: string, factor?: number): string {
  return change(color, (channel) => Math.max(channel * (factor || _FACTOR), 0));
}

/** Divides each channel by the factor; black turns grey. */
export function getBrighter(color: string, factor?: number): string {
  const part = factor || _FACTOR;
  const [red, green, blue] = readChannels(color);
  if (red === 0 && green === 0 && blue === 0) {
    return change(color, () => 255 * part);
  }
  const least = Math.trunc(1 / (1 - part));
  return change(color, (channel) => (channel > 0 ? Math.max(channel, least) : channel) / part);
}

/** Goes the factor's part of the way to white. */
export function getPastel(color: string, factor: number): string {
  return change(color, (channel) => channel + (255 - channel) * factor);
}

function change(color: string, derive: (channel: number) => number): string {
  const [red, green, blue, alpha] = readChannels(color);
  const derived = (channel: number) => Math.min(Math.trunc(derive(channel)), 255);
  return makeRGBA(derived(red), derived(green), derived(blue), alpha);
}

export function getGrey(color: string): string {
  const [red, green, blue] = readChannels(color);
  const level = Math.round(0.3 * red + 0.59 * green + 0.11 * blue);
  return setRGB(color, level, level, level);
}

export function invert(color?: string | null): string {
  const [red, green, blue, alpha] = readChannels(color);
  if (color?.startsWith(_POUND) && color.length <= 7) {
    return makePound(255 - red, 255 - green, 255 - blue);
  }
  return color?.startsWith(_RGB)
    ? makeRGB(255 - red, 255 - green, 255 - blue)
    : makeRGBA(255 - red, 255 - green, 255 - blue, alpha);
}

/** A colour that has no channels, as "none", fades in the other one's. */
export function interpolateColor(from: string, to: string, progress: number): string {
  const start = readChannels(from);
  const end = readChannels(to);
  const [red, green, blue, alpha] = start.map((channel, index) =>
    interpolateNumber(known(channel, end[index]), known(end[index], channel), progress),
  );
  return makeRGBA(Math.round(red), Math.round(green), Math.round(blue), alpha);
}

function known(channel: number, other: number): number {
  return Number.isNaN(channel) ? other : channel;
}

/** The colour that stands to the third as the second stands to the first. */
export function inferColor(first: string, second: string, third: string): string {
  if (first === second) {
    return third;
  }
  if (third === first) {
    return second;
  }
  const infer = (read: (color: string) => number) => {
    const [a, b, c] = [first, second, third].map(read);
    return a === b ? c : Math.min((b / (a || 1)) * c, 255);
  };
  return makePound(infer(getRed), infer(getGreen), infer(getBlue));
}
