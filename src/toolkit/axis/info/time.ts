import {
  type HyvContext,
  type HyvLine,
  type HyvRectangle,
  type HyvText,
  isLocaleR2L,
} from '../../../toolkit';
import type { AxisData, AxisGroup, AxisOptions } from '../records';
import { createStroke } from './axis-info';
import { type LabelSpot, thinLabels } from './label-spots';
import { LinearAxisInfo } from './linear';
import { stackRows } from './time-rows';
import { getTimeText, type TimeText } from './time-texts';

type Row = (HyvText | null)[];

/** An axis on which groups stand at their times. */
export class HyvTimeAxisInfo extends LinearAxisInfo {
  private readonly groups: AxisGroup[];
  private readonly averageInterval: number;
  private rows?: [Row, Row | null];

  constructor(data: AxisData, options: AxisOptions, space: HyvRectangle) {
    super(data, options, space);
    this.groups = data.groups ?? [];
    this._minValue = data.minDataValue ?? 0;
    this._maxValue = data.maxDataValue ?? this._minValue;
    const intervals = this.groups.length - 1;
    this.averageInterval = intervals > 0 ? (this._maxValue - this._minValue) / intervals : 0;
    const start = Number(options.startGroupOffset) || 0;
    const end = Number(options.endGroupOffset) || 0;
    const isForward = this.isHorizontal() && !isLocaleR2L();
    [this._minCoord, this._maxCoord] = isForward
      ? [this.StartCoord + start, this.EndCoord - end]
      : [this.EndCoord - end, this.StartCoord + start];
  }

  /** The room of a group if all stood at equal distances; a single time has the whole axis. */
  getGroupWidth(): number {
    if (this._minValue === this._maxValue) {
      return this.EndCoord - this.StartCoord;
    }
    const next = this.getUnboundedCoordAt(this._minValue + this.averageInterval);
    return Math.abs(next - this.getUnboundedCoordAt(this._minValue));
  }

  /** A time in full, by itself. */
  formatLabel(time: number): string {
    const { first, second } = this.getText(time, null);
    return [first, second].filter(Boolean).join(' ');
  }

  private getTime(group: AxisGroup, index: number): number {
    return typeof group === 'number' ? group : this._minValue + index * this.averageInterval;
  }

  private getText(time: number, before: number | null): TimeText {
    const { converter } = this.Options.tickLabel ?? {};
    const date = new Date(time);
    if (converter?.getAsString && converter.getAsObject) {
      return { first: String(converter.getAsString(date) ?? '') };
    }
    return getTimeText(date, before === null ? null : new Date(before), {
      interval: this.averageInterval,
      range: this._maxValue - this._minValue,
      isVertical: !this.isHorizontal(),
    });
  }

  override getLabels(context: HyvContext, level = 0): Row | null {
    this.rows ??= this.createRows(context);
    return this.rows[level] ?? null;
  }

  private createRows(context: HyvContext): [Row, Row | null] {
    const style = this.getLabelStyle();
    const gap = this.getLabelGap();
    const times = this.groups.map((group, i) => this.getTime(group, i));
    const texts = times.map((time, i) => this.getText(time, i ? times[i - 1] : null));
    const measure = (name: keyof TimeText) =>
      this.measureLabels(
        context,
        texts.map((text, i) => {
          const coord = this.getCoordAt(times[i]);
          return text[name] && coord !== null ? { text: text[name], coord } : null;
        }),
        style,
      );
    let first = thinLabels(measure('first'), gap);
    let second: (LabelSpot | null)[] | null = thinLabels(measure('second').map(this.startAtPlace), gap);
    const [firstCount, secondCount] = [first, second].map((row) => row.filter(Boolean).length);

    const isSecondAlone = firstCount <= 1.5 * secondCount;
    if (isSecondAlone) {
      first = second;
    }
    if (isSecondAlone || secondCount < 2) {
      second = null;
    }
    if (second && !this.isHorizontal()) {
      [first, second] = stackRows(first, second, gap);
    }
    const draw = (spot: LabelSpot | null) => {
      const label = spot && this.CreateLabel(context, spot.text, spot.coord, style);
      if (label && spot.side) {
        placeBeside(label, spot.side);
      }
      return label;
    };
    return [first.map(draw), second?.map(draw) ?? null];
  }

  /** Side by side, the texts of the second row begin at their times, which are then read as a change. */
  private readonly startAtPlace = (spot: LabelSpot | null): LabelSpot | null => {
    if (!spot || !this.isHorizontal()) {
      return spot;
    }
    const { coord } = spot;
    const width = spot.end - spot.start;
    return isLocaleR2L()
      ? { ...spot, side: 'start', start: coord - width, end: coord }
      : { ...spot, side: 'start', start: coord, end: coord + width };
  };

  override getGridLines(context: HyvContext): HyvLine[] {
    const { majorTick } = this.Options;
    if (majorTick?.rendered !== true) {
      return [];
    }
    const stroke = createStroke(majorTick);
    return this.groups
      .map((group, i) => this.getCoordAt(this.getTime(group, i)))
      .filter((coord) => coord !== null)
      .map((coord) => this.CreateGridLine(context, stroke, coord));
  }
}

function placeBeside(label: HyvText, side: LabelSpot['side']): void {
  if (side === 'start') {
    label.alignStart();
  } else if (side === 'above') {
    label.alignBottom();
  } else {
    label.alignTop();
  }
}
