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
    protected readonly __chart: Chart,
    /** The one that the shape belongs to. */
    readonly __drawing: Drawing,
    readonly __peer: HyvChartObjPeer,
    readonly __shape: Shape,
    private readonly __id: string,
  ) {
    super();
  }

  getId(): string {
    return this.__id;
  }

  getValue(group = this.__peer.getGroupIndex()): number | null | undefined {
    return getValue(this.__drawing, this.__peer.getSeriesIndex(), group);
  }

  protected getDuration(): number {
    return getAnimationDuration(this.__chart);
  }

  animateInsert(handler: HyvDataAnimationHandler): void {
    handler.add(new HyvAnimFadeIn(this.__chart.getContext(), this.__shape, this.getDuration()), 0);
  }

  animateDelete(handler: HyvDataAnimationHandler, leaving: HyvContainer): void {
    leaving.addChild(this.__shape);
    handler.add(new HyvAnimFadeOut(this.__chart.getContext(), this.__shape, this.getDuration()), 0);
  }
}
