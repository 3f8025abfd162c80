import { readOptions } from '../../../toolkit';
import type { LegendData, LegendOptions } from '../../charts/legend/records';
import { legend } from '../../charts/standards.data';
import type { MapData, MapOptions } from '../description/records';

export interface PageMapOptions extends MapOptions {
  legend: Partial<Omit<LegendOptions, 'layout' | 'position'>> & {
    position: string | null;
    rendered: unknown;
    layout: Partial<LegendOptions['layout']>;
  };
  layout: {
    /** The size of the gaps; none lets them follow from the map's size. */
    gapRatio: unknown;
    /** The largest share of the map's room that the legend may take. */
    legendMaxSize: number;
  };
}

export interface PageMapData extends MapData {
  legend?: LegendData | null;
}

export const VERSION_1: PageMapOptions = {
  legend: { ...legend, rendered: true, layout: { gapRatio: 1 } },
  layout: { gapRatio: null, legendMaxSize: 0.3 },
};

export function calcOptions(options?: object | null): PageMapOptions {
  return readOptions(options, VERSION_1);
}

export function getGapSize(component: { getGapRatio(): number }, size: number): number {
  return Math.ceil(size * component.getGapRatio());
}
