export type Shape = 'rectangle' | 'dome' | 'circle';
export type Style = 'antique' | 'light' | 'dark';

/** Where things stand on a face that is 200 wide. The dials' options tell the same places. */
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

function face(
  shape: Shape,
  style: Style,
  height: number,
  pivot: [x: number, y: number],
  [startAngle, angleExtent]: [number, number],
  radius: number,
): Face {
  return { shape, style, height, pivot, startAngle, angleExtent, radius };
}

export const faces: Face[] = [
  face('rectangle', 'antique', 168, [100.5, 95.8], [207.6, 235], 65),
  face('dome', 'antique', 176, [99.3, 95.8], [195.5, 210.8], 65),
  face('circle', 'antique', 200, [100, 100], [220.5, 261.1], 63),
  face('rectangle', 'light', 154, [100, 91.445], [211, 242], 60.5),
  face('dome', 'light', 138, [100.2, 89], [201, 222], 57),
  face('circle', 'light', 200, [100, 100], [220.5, 261.1], 60),
  face('rectangle', 'dark', 154, [100.2, 99.5], [201, 222], 65),
  face('dome', 'dark', 138, [100.2, 89], [201, 222], 57),
  face('circle', 'dark', 200, [100, 100], [220.5, 261.5], 63),
];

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
