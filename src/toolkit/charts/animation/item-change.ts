import {
  HyvAnimFadeIn,
  HyvAnimFadeOut,
  type HyvContainer,
  type HyvDataAnimationHandler,
  HyvObj,
  type HyvShape,
} from '../../../toolkit';
import type { LogicalObject } from '../../interaction/logical-object';
import type { HyvChart as Chart } from '../chart';
import type { HyvChartObjPeer } from '../interaction/peer';
import { getValue } from '../rules/data';
import { getAnimationDuration } from '../rules/styles';
import type { Drawing } from './drawing';

/** Leads a shape of one drawing to its match in the next; what has none fades. */
export abstract class HyvDCAbstract<Shape extends HyvShape> extends HyvObj implements LogicalObject {
  constructor(
    /** The one that changes, with its new data. */
    protected readonly chart: Chart,
    /** The one that the shape belongs to. */
    readonly drawing: Drawing,
    readonly peer: HyvChartObjPeer,
    readonly shape: Shape,
    private readonly id: string,
  ) {
    super();
  }

  getId(): string {
    return this.id;
  }

  getValue(group = this.peer.getGroupIndex()): number | null | undefined {
    return getValue(this.drawing, this.peer.getSeriesIndex(), group);
  }

  protected getDuration(): number {
    return getAnimationDuration(this.chart);
  }

  animateInsert(handler: HyvDataAnimationHandler): void {
    handler.add(new HyvAnimFadeIn(this.chart.getContext(), this.shape, this.getDuration()), 0);
  }

  animateDelete(handler: HyvDataAnimationHandler, leaving: HyvContainer): void {
    leaving.addChild(this.shape);
    handler.add(new HyvAnimFadeOut(this.chart.getContext(), this.shape, this.getDuration()), 0);
  }
}
