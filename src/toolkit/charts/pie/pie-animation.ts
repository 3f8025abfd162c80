import {
  HyvAnimator,
  HyvCustomAnimation,
  HyvDataAnimationHandler,
  HyvParallelPlayable,
  HyvPlayable,
} from '../../../toolkit';
import type { HyvPieChart } from './pie-chart';
import type { HyvPieSlice } from './pie-slice';

/** Leads from an old pie to a new one: the slices change their size, and the pie is drawn anew with each step. */
export function animatePie(pie: HyvPieChart, handler: HyvDataAnimationHandler, old: HyvPieChart): void {
  const context = pie.getContext();
  const changes = new HyvDataAnimationHandler(context, pie);
  changes.constructAnimation(old.__getSlices(), [...pie.__getSlices()]);
  if (!changes.getNumPlayables()) {
    return;
  }
  const redraw = new HyvCustomAnimation(context, pie, pie.getPieInfo().getAnimationDuration());
  // The value stays the same, but it is set with each step, after those of the slices.
  redraw.getAnimator().addProp(HyvAnimator.TYPE_NUMBER, pie, () => 1, pie.render, 1);
  const all = new HyvParallelPlayable(context, changes.getAnimation(), redraw);
  // Slices that have gone leave the pie at the end of their own animations.
  HyvPlayable.appendOnEnd(all, pie.render, pie);
  handler.add(all, 0);
  pie.render();
}

const GONE = [0, 0, 0];

export function animateSliceUpdate(
  slice: HyvPieSlice,
  handler: HyvDataAnimationHandler,
  old: HyvPieSlice,
): void {
  const from = old.GetAnimationParams();
  const to = slice.GetAnimationParams();
  if (from.some((value, index) => value !== to[index])) {
    handler.add(createAnimation(slice, from, to), 0);
  }
}

export function animateSliceInsert(slice: HyvPieSlice, handler: HyvDataAnimationHandler): void {
  handler.add(createAnimation(slice, GONE, slice.GetAnimationParams()), 0);
}

/** The slice shrinks in the new pie, behind the one that it followed in its own. */
export function animateSliceDelete(
  old: HyvPieSlice,
  handler: HyvDataAnimationHandler,
  pie: HyvPieChart,
): void {
  const oldSlices = old.getPieChart().__getSlices();
  const before = oldSlices[oldSlices.indexOf(old) - 1]?.getId();
  const slice = pie.addSliceInfo(old.getSliceInfo());
  const slices = pie.__getSlices();
  slices.pop();
  const index = before ? slices.findIndex((other) => before.equals(other.getId())) : -1;
  slices.splice(index + 1, 0, slice);
  const animation = createAnimation(slice, old.GetAnimationParams(), GONE);
  HyvPlayable.appendOnEnd(animation, () => slices.splice(slices.indexOf(slice), 1));
  handler.add(animation, 0);
}

function createAnimation(slice: HyvPieSlice, from: number[], to: number[]): HyvCustomAnimation {
  const pie = slice.getPieChart();
  const animation = new HyvCustomAnimation(pie.getContext(), pie, pie.getPieInfo().getAnimationDuration());
  slice.SetAnimationParams(from);
  animation
    .getAnimator()
    .addProp(HyvAnimator.TYPE_NUMBER_ARRAY, slice, slice.GetAnimationParams, slice.SetAnimationParams, to);
  return animation;
}
