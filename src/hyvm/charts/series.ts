import { isValueTrue, type ZuxNode } from '../../runtime';
import type { Series } from '../../toolkit/charts/records';
import type { ComponentNode } from '../component-node';
import { readText } from '../frame/values';

/** What a style stands for that doesn't say otherwise. */
export const standardLook: Partial<Series> = { type: 'line' };

const TEXTS = ['type', 'color', 'borderColor', 'markerShape', 'markerColor', 'lineStyle', 'assignedToY2'];
const NUMBERS = ['markerSize', 'lineWidth'];

/** Gives a series that the data items have made a look of its own. */
export function processSeriesStyle(node: ComponentNode, style: ZuxNode): void {
  const id = style.getAttribute('seriesId') ?? readText(style, 'series');
  const series = node._dataObj.series.find((entry) => entry.id === id);
  if (id === undefined || !series) {
    return;
  }
  const look: Record<string, unknown> = { ...standardLook };
  for (const name of [...TEXTS, ...NUMBERS, 'markerDisplayed']) {
    const value = style.getAttribute(name);
    if (value !== undefined) {
      look[name] = NUMBERS.includes(name) && value !== null ? Number(value) : value;
    }
  }
  if ('markerDisplayed' in look) {
    look.markerDisplayed = isValueTrue(look.markerDisplayed) || look.markerDisplayed === 'on';
  }
  Object.assign(series, look satisfies Partial<Record<keyof Series, unknown>>);
}
