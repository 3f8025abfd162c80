import { lookUp } from '../table';

const common = {
  aqua: '#00FFFF',
  black: '#000000',
  blue: '#0000FF',
  cyan: '#00FFFF',
  fuchsia: '#FF00FF',
  goldenrod: '#DAA520',
  gray: '#848284',
  green: '#008200',
  lightblue: '#ADD8E6',
  lightyellow: '#FFFFE0',
  lime: '#00FF00',
  maroon: '#840000',
  navy: '#000084',
  olive: '#848200',
  orange: '#FFA500',
  paleturquoise: '#AFEEEE',
  peachpuff: '#FFDAB9',
  pink: '#FFC0CB',
  purple: '#800080',
  red: '#FF0000',
  silver: '#C6C3C6',
  tan: '#D2B48C',
  teal: '#008284',
  thistle: '#D8BFD8',
  white: '#FFFFFF',
  yellow: '#FFFF00',
};

/** The names that colour texts may have, exactly as they are spelled here. */
const names = { ...common, paleGoldenRod: '#EEE8AA', transparent: 'rgba(255,255,255,0)' };

/** The names that styles know, in any case. */
export const styleColors: Record<string, string> = {
  ...common,
  palegoldenrod: '#EEE8AA',
  transparent: '#00FFFFFF',
};

export function getColorFromName(name: string): string | null {
  return lookUp(names, name) ?? null;
}
