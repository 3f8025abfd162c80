import type { ZuxNode } from '../../runtime';
import { isSvgAvailable } from './scripts';

/** Where a component's node has what draws it. */
export const COMPONENT_INSTANCE = '_componentInstance';

const hasTag =
  (...names: string[]) =>
  (node: ZuxNode): boolean =>
    names.includes(node.getTag().getName());

export const isPieChart = hasTag('pieChart');
export const isSparkChart = hasTag('sparkChart');
export const isDialGauge = hasTag('dialGauge');
export const isStatusMeterGauge = hasTag('statusMeterGauge');
export const isRatingGauge = hasTag('ratingGauge');
export const isGauge = hasTag('ledGauge', 'statusMeterGauge', 'dialGauge', 'ratingGauge');

const nameStage = (fallback: string) => (node: ZuxNode) =>
  `${node.getId() || fallback}_${isSvgAvailable() ? 'svg' : 'canvas'}`;

/** The ids of the elements that hold the drawings. */
export const getChartStageId = nameStage('chart');
export const getThematicMapStageId = nameStage('tmap');

export function getMapId(node: ZuxNode): string {
  return node.getId() || 'map_canvas';
}
