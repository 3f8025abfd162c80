/*
 * Puts a small triangle into the plot area, lets an animation carry it along and takes it out
 * again. Whoever creates one must also call remove when the movement ends, as nothing here does so
 * by itself.
 */
import type { HyvContainer, HyvPath } from '../../../toolkit';
import type { HyvChart as Chart } from '../chart';
import { getAnimationDownColor, getAnimationIndicators, getAnimationUpColor } from '../rules/styles';
import { DIR_DOWN, DIR_NOCHANGE, type Direction, drawDirectionPointer } from './direction';

/** Shows where a value goes. It stands in the plot area while the value moves. */
export class DirectionPointer {
  private readonly __path: HyvPath;
  private readonly __plotArea: HyvContainer | null;

  private constructor(
    chart: Chart,
    readonly isDown: boolean,
    isHorizontal: boolean,
  ) {
    const color = isDown ? getAnimationDownColor(chart) : getAnimationUpColor(chart);
    this.__path = drawDirectionPointer(isDown, 0, 0, 0, color, chart.getContext(), isHorizontal);
    this.__plotArea = chart.getPlotArea();
    this.__plotArea?.addChild(this.__path);
  }

  /**
   * Null when the value stays the same or indicators are switched off, so callers have to allow
   * for a missing pointer.
   */
  static create(chart: Chart, direction: Direction, isHorizontal = false): DirectionPointer | null {
    return direction === DIR_NOCHANGE || getAnimationIndicators(chart) === 'none'
      ? null
      : new DirectionPointer(chart, direction === DIR_DOWN, isHorizontal);
  }

  /**
   * Replaces the translation set at creation, including its gap of 12 pixels; callers add their
   * own distance.
   */
  moveTo(x: number, y: number): void {
    this.__path.setTranslateX(x);
    this.__path.setTranslateY(y);
  }

  remove(): void {
    this.__plotArea?.removeChild(this.__path);
  }
}
