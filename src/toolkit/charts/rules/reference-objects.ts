import type { HyvChart as Chart } from '../chart';
import type { ReferenceObject } from '../records';

export function getXAxisObjects(chart: Chart): ReferenceObject[] {
  return chart.getData().xAxis?.referenceObjects ?? [];
}

export function getYAxisObjects(chart: Chart): ReferenceObject[] {
  return chart.getData().yAxis?.referenceObjects ?? [];
}

export function getY2AxisObjects(chart: Chart): ReferenceObject[] {
  return chart.getData().y2Axis?.referenceObjects ?? [];
}

export function getObjects(chart: Chart): ReferenceObject[] {
  return [...getXAxisObjects(chart), ...getYAxisObjects(chart), ...getY2AxisObjects(chart)];
}

export function getType(_chart: Chart, object: ReferenceObject): 'area' | 'line' {
  return object.type === 'area' ? 'area' : 'line';
}

export function getLocation(_chart: Chart, object: ReferenceObject): 'front' | 'back' {
  return object.location === 'front' ? 'front' : 'back';
}
