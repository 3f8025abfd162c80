import { HyvAgent, HyvAnimator } from '../../../toolkit';
import type { HyvPieChart } from './pie-chart';
import type { HyvPieSlice } from './pie-slice';

export const EXPLODE = 0;
export const UNITE = 1;
export type ExplodeMode = 0 | 1;

/** Moves slices out of the pie or back into it; answers how long that takes, in seconds. */
export function animateExplode(pie: HyvPieChart, slices: HyvPieSlice[], mode: ExplodeMode): number {
  const context = pie.getContext();
  const duration = HyvAgent.getAgent().isWebkit() && context.__backend === 'svg' ? 1 : 2;
  const distance = mode === EXPLODE ? pie.__calcMaxExplodeDistance() : 0;
  const animator = new HyvAnimator(context, duration);
  for (const slice of slices) {
    animator.addProp(HyvAnimator.TYPE_NUMBER, slice, slice.getExplode, slice.explodeSlice, distance);
  }
  animator.play();
  return duration;
}
