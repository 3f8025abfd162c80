/*
 * Holds what the changes of single items have in common: the shape, the id by which old and new
 * are matched, and the comparison of values. An update runs on the new item and is given the old
 * one, an insertion runs on the new item alone, and a deletion on the old. The data shown before
 * must be set before an update asks for a direction.
 */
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
import { type Direction, getDirection } from './direction';
import type { Drawing } from './drawing';

/** Leads a shape of one drawing to its match in the next, which has the same id. */
export class HyvDCAbstract<Shape extends HyvShape = HyvShape> extends HyvObj implements LogicalObject {
  readonly __shape: Shape;
  protected __old?: Drawing;

  constructor(
    readonly __peer: HyvChartObjPeer,
    protected readonly __duration: number,
  ) {
    super();
    // Only the first displayable of the peer is animated.
    this.__shape = __peer.getDisplayables()[0] as Shape;
  }

  getId(): string {
    return `${this.__peer.getSeries()}/${this.__peer.getGroup()}`;
  }

  /** What the chart showed before. */
  setOldChart(old: Drawing): void {
    this.__old = old;
  }

  protected __getChart(): Chart {
    return this.__peer.getChart();
  }

  /**
   * Each side is looked up with its own indexes in its own data, since a series or group may have
   * moved. A line passes the groups itself, because its one peer covers many points. Without an
   * old drawing both values come from the current chart.
   */
  protected __getDirection(
    { __peer: old }: HyvDCAbstract,
    oldGroup = old.getGroupIndex(),
    group = this.__peer.getGroupIndex(),
  ): Direction {
    const [series, chart] = [this.__peer.getSeriesIndex(), this.__getChart()];
    return getDirection(this.__old ?? chart, old.getSeriesIndex(), oldGroup, chart, series, group);
  }

  /**
   * These three do nothing unless a subclass overrides them.
   */
  animateUpdate(_handler: HyvDataAnimationHandler, _old: HyvDCAbstract): void {}

  animateInsert(_handler: HyvDataAnimationHandler): void {}

  animateDelete(_handler: HyvDataAnimationHandler, _leaving: HyvContainer): void {}
}

/** What has no match fades. */
export class FadingChange<Shape extends HyvShape> extends HyvDCAbstract<Shape> {
  override animateInsert(handler: HyvDataAnimationHandler): void {
    handler.add(new HyvAnimFadeIn(this.__shape.getContext(), this.__shape, this.__duration), 0);
  }

  override animateDelete(handler: HyvDataAnimationHandler, leaving: HyvContainer): void {
    // The shape has to be in a container that is on display, or its fading would not be seen.
    leaving.addChild(this.__shape);
    handler.add(new HyvAnimFadeOut(this.__shape.getContext(), this.__shape, this.__duration), 0);
  }
}
