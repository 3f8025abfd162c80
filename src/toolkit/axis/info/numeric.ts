import {
  type HyvContext,
  type HyvLine,
  type HyvRectangle,
  isLocaleR2L,
  keepMinusInFront,
  readFlag,
  readNumber,
} from '../../../toolkit';
import { HyvChartBundle } from '../chart-strings';
import type { AxisData, AxisOptions } from '../records';
import { getTrueDecimals, HyvLinearScaleAxisValueFormatter, toFixedText } from '../value-formatter';
import { createStroke } from './axis-info';
import { skipLabels, type Tick } from './label-spots';
import { LinearAxisInfo } from './linear';
import { getMajorTicks, getNiceScale, getPowerOfTen, getTick, type Scale } from './nice-scale';

/** An axis for numbers, with round steps between its ticks. */
export class HyvDataAxisInfo extends LinearAxisInfo {
  private readonly __scale: Scale;

  constructor(data: AxisData, options: AxisOptions, space: HyvRectangle) {
    super(data, options, space);
    this.__scale = getNiceScale({
      dataMin: data.minDataValue,
      dataMax: data.maxDataValue,
      fromBaseline: options.scaledFromBaseline === 'on',
      length: this.EndCoord - this.StartCoord,
      minValue: options.minValue,
      maxValue: options.maxValue,
      majorIncrement: options.majorIncrement,
      minorIncrement: options.minorIncrement,
    });
    this._minValue = this.__scale.min;
    this._maxValue = this.__scale.max;
    const isForward = this.__isHorizontal() && !isLocaleR2L();
    [this._minCoord, this._maxCoord] = isForward
      ? [this.StartCoord, this.EndCoord]
      : [this.EndCoord, this.StartCoord];
  }

  override getBaselineCoord(): number {
    return this.getBoundedCoordAt(0);
  }

  override getMajorTickCount(): number {
    return this.__scale.majorCount;
  }

  /** Divides the axis like another one, whose ticks it shares. */
  override setMajorTickCount(count: number): void {
    this.__scale.majorCount = count;
    this.__scale.majorIncrement = (this._maxValue - this._minValue) / count;
    this.Options.hasSharedTicks = true;
  }

  override getMinorTickCount(): number {
    return this.__scale.minorCount;
  }

  override setMinorTickCount(count: number): void {
    this.__scale.minorCount = count;
    this.__scale.minorIncrement = this.__scale.majorIncrement / count;
  }

  override getMajorIncrement(): number {
    return this.__scale.majorIncrement;
  }

  override getMinorIncrement(): number {
    return this.__scale.minorIncrement;
  }

  protected override __placeLabels(context: HyvContext, level: number): (Tick | null)[] | null {
    if (level > 0) {
      return null;
    }
    const ticks = getMajorTicks(this.__scale);
    const zero = this.getUnboundedCoordAt(0);
    const findSpots = (scaling?: string | null) => {
      const texts = this.__write(ticks, scaling);
      // Values above and below zero are read from there.
      const kept = texts.findIndex(({ coord }) => coord === zero);
      return skipLabels(this.__measureLabels(context, texts), this.__getLabelGap(), Math.max(kept, 0));
    };
    const scaling = this.Options.tickLabel?.scaling;
    const spots = findSpots(scaling);
    // One number alone tells nothing of the others.
    const isAlone = !scaling && spots.length < 2 && ticks.length > 1;
    const shorter = isAlone ? (this.__cutWords(context, ticks) ?? findSpots('auto')) : [];
    return shorter.length > 1 ? shorter : spots;
  }

  private __write(ticks: number[], scaling?: string | null): Tick[] {
    const format = this.__getFormat(ticks, scaling);
    const write = (tick: number, decimals?: number) => ({
      text: keepMinusInFront(format(tick, decimals)),
      coord: this.getUnboundedCoordAt(tick),
    });
    const own = ticks.map((tick) => write(tick));
    if (!this.__getConverter()) {
      return own;
    }
    // It may write fewer digits than a value has, which is then read as another one.
    const { majorIncrement } = this.__scale;
    const decimals = getTrueDecimals(-getPowerOfTen(majorIncrement), ticks, majorIncrement);
    const exact = ticks.map((tick) => write(tick, decimals));
    const known = own.filter(({ text }, i) => text === exact[i].text);
    return known.length > 1 ? known : exact;
  }

  /** Of the words that a converter writes, alone or behind a number, so many letters tell that they go on. */
  protected override __countLeastLetters(label: string): number {
    return (/^(.*\p{Nd})?\P{Nd}{4}(?!.*\p{Nd})/u.exec(label)?.[0] ?? label).length;
  }

  /** Side by side, numbers with many words share the axis equally. */
  private __cutWords(context: HyvContext, ticks: number[]): Tick[] | null {
    const texts = this.__write(ticks);
    const parts = texts.map(({ text, coord }) => ({ text: this.__getLeastPart(text), coord }));
    const coords = this.__selectLabels(context, parts).map((spot) => spot?.coord ?? 0);
    if (coords.length < 2 || !texts.some(({ text }) => this.__canShorten(text))) {
      return null;
    }
    this.__labelRoom = Math.abs(coords[1] - coords[0]) - this.__getLabelGap();
    return texts.filter(({ coord }) => coords.includes(coord));
  }

  private __getFormat(
    ticks: number[],
    scaling?: string | null,
  ): (value: number, decimals?: number) => string {
    const converter = this.__getConverter();
    if (converter) {
      return (value, digits) => String(converter.getAsString(value, digits) ?? '');
    }
    const { min, max, majorIncrement } = this.__scale;
    // Who sets the steps of an axis has chosen how exact its labels are.
    const isChosen =
      majorIncrement === readNumber(this.Options.majorIncrement) && !this.Options.hasSharedTicks;
    const exact = isChosen ? [] : ticks;
    if (scaling) {
      const formatter = new HyvLinearScaleAxisValueFormatter(
        new HyvChartBundle(),
        min,
        max,
        majorIncrement,
        scaling,
        this.Options.tickLabel?.autoPrecision,
        exact,
      );
      return (value) => formatter.format(value);
    }
    const fixed = getTrueDecimals(-getPowerOfTen(majorIncrement), exact, majorIncrement);
    return (value) => toFixedText(value, fixed);
  }

  override getGridLines(context: HyvContext): HyvLine[] {
    const { majorTick, minorTick } = this.Options;
    const major = createStroke(majorTick);
    const minor = createStroke(minorTick);
    const { minorCount, minorIncrement } = this.__scale;
    const lines: HyvLine[] = [];
    for (const tick of getMajorTicks(this.__scale)) {
      for (let i = 1; minorTick?.rendered && i < minorCount; i += 1) {
        const value = getTick(tick, i, minorIncrement);
        if (value > this._maxValue) {
          break;
        }
        lines.push(this.CreateGridLine(context, minor, this.getUnboundedCoordAt(value)));
      }
      if (readFlag(majorTick?.rendered ?? true)) {
        lines.push(this.CreateGridLine(context, major, this.getUnboundedCoordAt(tick)));
      }
    }
    return lines;
  }
}
