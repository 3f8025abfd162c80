/*
 * Lays out a row of square cells and translates between values and places along it. Render
 * computes __cellSize and __row before anything is drawn, and drawing, clipping and GetValueAt all
 * read them. Previewing a value only changes the clips of the three rows, through
 * __updateClipRects; the value itself changes when __processValueChangeEnd hands the one under the
 * pointer to __choose.
 */
import { HyvClipPath, type HyvContainer, HyvRectangle, isLocaleR2L } from '../../../../toolkit';
import { readData } from '../data';
import { type GaugeArguments, HyvGauge } from '../gauge';
import type { GaugeData } from '../records';
import { hasData } from '../thresholds';
import { calcOptions, type RatingOptions } from './defaults';
import { drawRow, render } from './drawing';
import { HyvRatingGaugeEventManager } from './rating-editing';
import { MAX_RATING } from './standards.data';

/** Less of the first shape means none. */
const LEAST_PART = 0.25;

/** A row of shapes, of which as many are lit as the value says. */
export class HyvRatingGauge extends HyvGauge<RatingOptions> {
  static override readonly _DEFAULT_MAX_VALUE = MAX_RATING;

  __row = new HyvRectangle(0, 0, 0, 0);
  /**
   * Width and height of a cell. It is zero before the first Render and when there is no room, and
   * GetValueAt then answers null.
   */
  __cellSize = 0;
  /**
   * Counts the updates of the clips; whether it is odd or even goes into their ids.
   */
  private __clips = 0;

  static newInstance(...gauge: GaugeArguments): HyvRatingGauge {
    return new HyvRatingGauge(...gauge);
  }

  protected override __CreateEventManager(): HyvRatingGaugeEventManager {
    return new HyvRatingGaugeEventManager(this);
  }

  override setOptions(options?: object | null): void {
    super.setOptions(calcOptions(options));
  }

  protected override __ReadData(data: object): GaugeData {
    return readData(data, HyvRatingGauge._DEFAULT_MAX_VALUE);
  }

  /** A value that the user sets comes in like one that the page gives. */
  override render(data?: object | null, width?: number | null, height?: number | null): void {
    super.render(data ?? this.Data, width, height);
  }

  protected override Render(container: HyvContainer, width: number, height: number): void {
    const { outerGap } = this.Options.__layout;
    const count = Math.max(this.Data.maxValue, 0);
    const rowHeight = Math.max(height - 2 * outerGap, 0);
    // The height or the width for each shape sets the limit: at 300 by 40 with a gap of 1, five
    // shapes get min(38, 59.6) = 38, and the row begins at (300 - 190) / 2 = 55. For a count of 0
    // the divisor is 1.
    this.__cellSize = Math.min(rowHeight, Math.max(width - 2 * outerGap, 0) / (count || 1));
    const rowWidth = this.__cellSize * count;
    this.__row = new HyvRectangle((width - rowWidth) / 2, outerGap, rowWidth, rowHeight);
    render(this, container, width, height);
  }

  /** Shows the shapes up to a value as selected or, while the user chooses, as what would be selected. */
  __updateClipRects(value: number | null, mode: 'render' | 'hover', container = this.__drawing): void {
    // Relies on the order in which the rows were added. Without a drawing hover is undefined, and
    // the method ends early.
    const [unselected, selected, hover] = container?.__getChildren() ?? [];
    if (!hasData(this) || !hover) {
      return;
    }
    // The hover shapes are made when they are first needed and then kept, so further moves change
    // only the clips.
    if (mode === 'hover' && !hover.getNumChildren()) {
      drawRow(this, hover, this.Options.hover);
    }
    const length = Math.max(Math.min(value ?? 0, this.Data.maxValue), 0) * this.__cellSize;
    // The browser may not notice that a clip path in use has changed.
    this.__clips += 1;
    // The unselected row gets what the other leaves: with cells of 38, a value of 3 shows 0 to 114
    // as selected and 114 to 190 as unselected.
    this.__clip(unselected, 'unsel', length, this.__row.w);
    this.__clip(selected, 'sel', 0, mode === 'render' ? length : 0);
    this.__clip(hover, 'hover', 0, mode === 'hover' ? length : 0);
  }

  /** Leaves a part of the row, which begins where the page's text does. */
  private __clip(container: HyvContainer, part: string, from: number, to: number): void {
    const { x, y, w, h } = this.__row;
    // Two updates in a row get different ids, so a drawing that fades out keeps its own clips
    // while the next one appears.
    const clipPath = new HyvClipPath(this.__createClipId(`${part}${this.__clips % 2}`));
    // From right to left, distances count from the right edge: 0 to 38 in a row from 55 to 245
    // begins at x = 207.
    clipPath.addRect(isLocaleR2L() ? x + w - to : x + from, y, to - from, h);
    container.setClipPath(clipPath);
  }

  override GetValueAt(x: number): number | null {
    if (!hasData(this) || !this.__cellSize) {
      return null;
    }
    const row = this.__row;
    const distance = isLocaleR2L() ? row.x + row.w - x : x - row.x;
    // Places before the row count as minValue.
    const count = Math.max(distance / this.__cellSize, this.Data.minValue);
    if (count < LEAST_PART) {
      return 0;
    }
    const step = this.__getStep();
    // Rounds up to a step: 1.18 shapes give 2, or 1.5 in half steps. Places beyond the row give
    // the maximum.
    return Math.min(Math.ceil(count / step) * step, this.Data.maxValue);
  }

  protected override __getStep(): number {
    return this.Options.inputIncrement === 'half' ? 0.5 : 1;
  }

  override __getValueText(): string {
    return String(this.Data.value ?? '');
  }

  __processHoverStart(x: number, _y: number): void {
    this.__updateClipRects(this.GetValueAt(x), 'hover');
  }

  __processHoverEnd(): void {
    this.__updateClipRects(this.Data.value, 'render');
  }

  override __processValueChangeStart(x: number, y: number): void {
    this.__processHoverStart(x, y);
  }

  override __processValueChangeMove(x: number, y: number): void {
    this.__processHoverStart(x, y);
  }

  override __processValueChangeCancel(): void {
    this.__processHoverEnd();
  }

  override __processValueChangeEnd(x: number, _y: number): void {
    // Where no value can be read from the place, the present one is handed on.
    this.__choose(this.GetValueAt(x) ?? this.Data.value);
  }
}
