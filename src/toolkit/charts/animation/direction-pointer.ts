import { type HyvContainer, HyvPath, HyvSolidFill, isLocaleR2L } from '../../../toolkit';
import type { HyvChart as Chart } from '../chart';
import { getAnimationDownColor, getAnimationIndicators, getAnimationUpColor } from '../rules/styles';

type Value = number | null | undefined;

/** A small triangle that shows where a value goes. It stands in the plot area while the value moves. */
export class DirectionPointer {
  private readonly __path: HyvPath;
  private readonly __plotArea: HyvContainer | null;

  private constructor(
    chart: Chart,
    readonly isDown: boolean,
    isHorizontal: boolean,
  ) {
    this.__path = new HyvPath(chart.getContext(), getOutline(isDown, isHorizontal));
    this.__path.setFill(new HyvSolidFill(isDown ? getAnimationDownColor(chart) : getAnimationUpColor(chart)));
    this.__plotArea = chart.getPlotArea();
    this.__plotArea?.addChild(this.__path);
  }

  /** Null when the value stays the same or is no number. */
  static create(chart: Chart, from: Value, to: Value, isHorizontal = false): DirectionPointer | null {
    const hasChanged = typeof from === 'number' && typeof to === 'number' && from !== to;
    return hasChanged && getAnimationIndicators(chart) !== 'none'
      ? new DirectionPointer(chart, to < from, isHorizontal)
      : null;
  }

  moveTo(x: number, y: number): void {
    this.__path.setTranslateX(x);
    this.__path.setTranslateY(y);
  }

  remove(): void {
    this.__plotArea?.removeChild(this.__path);
  }
}

/** Bars that lie grow in the direction of reading. */
function getOutline(isDown: boolean, isHorizontal: boolean): string {
  if (!isHorizontal) {
    return `M-5,0 L5,0 L0,${isDown ? 7 : -7} Z`;
  }
  return isDown === isLocaleR2L() ? 'M-5,-5 L-5,5 L2,0 Z' : 'M2,-5 L2,5 L-5,0 Z';
}
