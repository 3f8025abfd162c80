export interface ChartInput {
  type: 'bar' | 'line' | 'area';
  groups: string[];
  series: { name: string; data: number[] }[];
}

/** What each library gives the measurement of charts. */
export interface Drawing {
  /** A chart with a legend, in place of what was there. */
  draw(input: ChartInput): void;
  /** The same chart with other values. */
  change(input: ChartInput): void;
}

declare global {
  interface Window {
    drawing: Drawing;
  }
}

export const WIDTH = 390;
export const HEIGHT = 300;
export const getPlace = () => document.getElementById('chart') as HTMLElement;
