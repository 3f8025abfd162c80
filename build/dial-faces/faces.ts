import { FACES, splitName } from '../../src/hyvm/styles/dial-faces';

export type Shape = 'rectangle' | 'dome' | 'circle';
export type Style = 'antique' | 'light' | 'dark';

/** Where things stand on a face that is 200 wide, as the dials' options tell it. */
export interface Face {
  shape: Shape;
  style: Style;
  height: number;
  pivot: [x: number, y: number];
  /** In degrees, counter-clockwise from 3 o'clock; the scale runs clockwise from there. */
  startAngle: number;
  angleExtent: number;
  /** Of the circle that the numbers stand on. */
  radius: number;
}

export const faces: Face[] = Object.entries(FACES).map(([name, [scale, [height], , radius]]) => {
  const [x, y, startAngle, angleExtent] = scale;
  const { shape, style } = splitName(name);
  return {
    shape: shape as Shape,
    style: style as Style,
    height,
    pivot: [x, y],
    startAngle,
    angleExtent,
    radius,
  };
});

export interface Look {
  face: string;
  border: string;
  ink: string;
  accent: string;
  /** The disc that the needle turns on; a value may be written over it. */
  hub: string;
  font: string;
}

export const looks: Record<Style, Look> = {
  antique: {
    face: '#fbf5e6',
    border: '#b9a27c',
    ink: '#4a3b2a',
    accent: '#9b2d1f',
    hub: '#4a3b2a',
    font: "Georgia, 'Times New Roman', Times, 'Liberation Serif', serif",
  },
  light: {
    face: '#ffffff',
    border: '#ccd2d8',
    ink: '#56616c',
    accent: '#0b5fae',
    hub: '#eef1f4',
    font: "Helvetica, Arial, 'Liberation Sans', sans-serif",
  },
  dark: {
    face: '#2a3139',
    border: '#4a545f',
    ink: '#cfd6dd',
    accent: '#5cb0ff',
    hub: '#3b444e',
    font: "Helvetica, Arial, 'Liberation Sans', sans-serif",
  },
};
