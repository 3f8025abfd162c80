import {
  type HyvContext,
  type HyvLine,
  type HyvRectangle,
  type HyvText,
  isLocaleR2L,
  numberOr,
  readFlag,
  readNumber,
} from '../../../toolkit';
import type { AxisData, AxisGroup, AxisOptions } from '../records';
import { createStroke } from './axis-info';
import type { LabelSpot, Tick } from './label-spots';
import { LinearAxisInfo } from './linear';
import { findDistances, keepEvenly, nameChanges, stackRows } from './time-rows';
import {
  chooseLevel,
  countSteps,
  DAY,
  findRougherLevel,
  getTimeText,
  HOUR,
  MINUTE,
  STEPS,
  type TimeLevel,
  type TimeText,
  YEAR,
} from './time-texts';

type Spots = (LabelSpot | null)[];

/** Of bars that stand closer than can be seen. */
const LEAST_GROUP_WIDTH = 3;

/** An axis on which groups stand at their times. */
export class HyvTimeAxisInfo extends LinearAxisInfo {
  static readonly TIME_SECOND = 1000;
  static readonly TIME_MINUTE = MINUTE;
  static readonly TIME_HOUR = HOUR;
  static readonly TIME_DAY = DAY;
  static readonly TIME_MONTH_MIN = 28 * DAY;
  static readonly TIME_MONTH = YEAR / 12;
  static readonly TIME_YEAR = YEAR;
  static readonly INTERVAL_MILLISECONDS = 0;
  static readonly INTERVAL_SECONDS = 1;
  static readonly INTERVAL_MINUTE = 2;
  static readonly INTERVAL_HOUR = 3;
  static readonly INTERVAL_DAY = 4;
  static readonly INTERVAL_MONTH = 5;
  static readonly INTERVAL_YEAR = 6;

  /** Each once, the earliest first: rows come in any order. */
  private readonly __times: number[];
  private readonly __averageInterval: number;
  private __rows?: [Spots, Spots];

  constructor(data: AxisData, options: AxisOptions, space: HyvRectangle) {
    super(data, options, space);
    this._minValue = numberOr(data.minDataValue, 0);
    this._maxValue = numberOr(data.maxDataValue, this._minValue);
    const range = this._maxValue - this._minValue;
    const groups = data.groups ?? [];
    const times = groups.map(
      (group, i) => readTime(group) ?? this._minValue + (i * range) / Math.max(groups.length - 1, 1),
    );
    this.__times = [...new Set(times)].sort((a, b) => a - b);
    this.__averageInterval = this.__times.length > 1 ? range / (this.__times.length - 1) : 0;
    const start = Number(options.startGroupOffset) || 0;
    const end = Number(options.endGroupOffset) || 0;
    const isForward = this.__isHorizontal() && !isLocaleR2L();
    [this._minCoord, this._maxCoord] = isForward
      ? [this.StartCoord + start, this.EndCoord - end]
      : [this.EndCoord - end, this.StartCoord + start];
  }

  /** What keeps neighbours apart that are as close as any; a single time has the whole axis. */
  getGroupWidth(): number {
    if (this._minValue === this._maxValue) {
      return this.EndCoord - this.StartCoord;
    }
    const least = Math.min(...findDistances(this.__times), this._maxValue - this._minValue);
    const width = this.getUnboundedCoordAt(this._minValue + least) - this.getUnboundedCoordAt(this._minValue);
    return Math.max(Math.abs(width), LEAST_GROUP_WIDTH);
  }

  /** A time in full, by itself. */
  formatLabel(time: number): string {
    // However many there are, each is told as exactly as its neighbours lie apart.
    const level = chooseLevel(new Date(time), this.__averageInterval, 0);
    const { first, second, whole = second } = this.__getText(time, null, level);
    return [first, whole].filter(Boolean).join(' ');
  }

  private __getText(time: number, before: number | null, level: TimeLevel): TimeText {
    const converter = this.__getConverter();
    const date = new Date(time);
    if (converter) {
      return { first: String(converter.getAsString(date) ?? '') };
    }
    return getTimeText(date, before === null ? null : new Date(before), level, !this.__isHorizontal());
  }

  protected override __placeLabels(context: HyvContext, level: number): Spots | null {
    const range = this._maxValue - this._minValue;
    this.__rows ??= this.__arrange(
      context,
      chooseLevel(new Date(this._minValue), this.__averageInterval, range),
    );
    const row = this.__rows[level];
    return level && !row?.some(Boolean) ? null : row;
  }

  protected override __drawLabel(context: HyvContext, tick: Tick): HyvText {
    const label = super.__drawLabel(context, tick);
    if (tick.side) {
      placeBeside(label, tick.side);
    }
    return label;
  }

  private __arrange(context: HyvContext, level: TimeLevel): [Spots, Spots] {
    const times = this.__times;
    const gap = this.__getLabelGap();
    const texts = times.map((time, i) => this.__getText(time, i ? times[i - 1] : null, level));
    const measure = (name: 'first' | 'second' | 'whole') =>
      this.__measureLabels(
        context,
        texts.map(({ [name]: text }, i) => {
          const coord = this.getCoordAt(times[i]);
          return text && coord !== null ? { text, coord } : null;
        }),
      );
    const changes = texts.flatMap(({ second }, i) => (second ? i : []));
    const isBeginning = times.length > 0 && this.__getText(times[0], times[0] - 1, level).second;
    const anchor = (isBeginning ? 0 : changes[1]) ?? 0;
    const all = measure('first').map(this.__moveInside);
    // A converter writes each time, however far apart the parts are that labels of ours tell.
    const unit = this.__getConverter() ? chooseLevel(new Date(times[0]), this.__averageInterval, 0) : level;
    const first = keepEvenly(
      all,
      countSteps(times, unit, anchor, this.__averageInterval),
      STEPS[unit],
      anchor,
      gap,
    );
    const kept = times.filter((_, i) => first[i]);
    const distances = findDistances(kept).sort((a, b) => a - b);
    // Not the average: where nothing was read for long, rougher labels tell no more.
    const distance = distances.at(distances.length / 2) ?? Number.POSITIVE_INFINITY;
    const isThinned = kept.length < all.filter(Boolean).length;
    const rougher = isThinned && changes.length > 2 ? findRougherLevel(level, distance) : null;
    if (rougher) {
      return this.__arrange(context, rougher);
    }
    const isDue = texts.map((text) => !!text.isDue);
    const [names, wholes] = [measure('second'), measure('whole')].map((row) => this.__beginBelow(first, row));
    const second = nameChanges(names, wholes, isDue, gap);
    return this.__isHorizontal()
      ? [first, second]
      : stackRows(first, second, gap, this.EndCoord + this.__labelHeight / 2);
  }

  /** As the axis does with labels that would leave the drawing. */
  private readonly __moveInside = (spot: LabelSpot | null): LabelSpot | null => {
    const [left, right] = this.__getLabelEnds();
    const shift =
      spot && this.__isHorizontal() ? Math.max(left - spot.start, 0) + Math.min(right - spot.end, 0) : 0;
    return spot && { ...spot, start: spot.start + shift, end: spot.end + shift };
  };

  /** Side by side, the texts of the second row begin where those above them do, which are then read as a change. */
  private __beginBelow(above: Spots, row: Spots): Spots {
    if (!this.__isHorizontal()) {
      return row;
    }
    const [left, right] = this.__getLabelEnds();
    let last = isLocaleR2L() ? right : left;
    return row.map((spot, i) => {
      if (!spot) {
        return null;
      }
      const width = spot.end - spot.start;
      const shift = ((above[i]?.end ?? 0) - (above[i]?.start ?? 0)) / 2;
      // None comes before an earlier one, and at the end of the axis they are moved back into the drawing.
      last = isLocaleR2L() ? Math.min(spot.coord + shift, last) : Math.max(spot.coord - shift, last);
      const coord = isLocaleR2L() ? Math.max(last, left + width) : Math.min(last, right - width);
      const start = isLocaleR2L() ? coord - width : coord;
      return { ...spot, side: 'start', coord, start, end: start + width };
    });
  }

  override getGridLines(context: HyvContext): HyvLine[] {
    const { majorTick } = this.Options;
    if (!readFlag(majorTick?.rendered)) {
      return [];
    }
    const stroke = createStroke(majorTick);
    return this.__times
      .map((time) => this.getCoordAt(time))
      .filter((coord) => coord !== null)
      .map((coord) => this.CreateGridLine(context, stroke, coord));
  }
}

function readTime(group: AxisGroup): number | undefined {
  return readNumber(typeof group === 'object' ? group?.name : group);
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
