import {
  type HyvContext,
  type HyvLine,
  type HyvRectangle,
  type HyvText,
  isLocaleR2L,
  readFlag,
} from '../../../toolkit';
import type { AxisData, AxisGroup, AxisOptions } from '../records';
import { createStroke, HyvAxisInfo } from './axis-info';
import { isOverlapping, type Tick } from './label-spots';
import { isSequence } from './sequence';

/** So many letters of a name tell it from others. */
const LEAST_LETTERS = 3;

/** An axis on which groups stand side by side. */
export class HyvGroupAxisInfo extends HyvAxisInfo {
  private readonly __groups: AxisGroup[];
  /** Where the first group stands. */
  private readonly __origin: number;
  private readonly __groupWidth: number;
  private __isInSequence: boolean | undefined;
  private __isRotated = false;

  constructor(data: AxisData, options: AxisOptions, space: HyvRectangle) {
    super(data, options, space);
    this.__groups = data.groups ?? [];
    const startOffset = Math.max(Number(options.startGroupOffset) || 0, 0);
    const endOffset = Math.max(Number(options.endGroupOffset) || 0, 0);
    const isReversed = this.__isHorizontal() && isLocaleR2L();
    const [start, end] = isReversed ? [this.EndCoord, this.StartCoord] : [this.StartCoord, this.EndCoord];
    const widths = startOffset + endOffset + this.__groups.length - 1;
    this.__groupWidth = widths > 0 ? (end - start) / widths : end - start;
    // A single group without room at its sides stands in the middle.
    this.__origin = widths > 0 ? start + this.__groupWidth * startOffset : (start + end) / 2;
  }

  override getCoordAt(group: number): number | null {
    return group < 0 ? null : this.__origin + this.__groupWidth * group;
  }

  /** The nearest group; there may be none of that number. */
  override getValueAt(coord: number): number {
    return this.__groupWidth ? Math.round((coord - this.__origin) / this.__groupWidth) : 0;
  }

  override isLabelRotated(): boolean {
    return this.__isRotated;
  }

  protected override __countLeastLetters(name: string): number {
    this.__isInSequence ??= isSequence(this.__groups.map(getGroupName));
    return this.__isInSequence || !Number.isNaN(Number(name)) ? name.length : LEAST_LETTERS;
  }

  protected override __placeLabels(context: HyvContext, level: number): (Tick | null)[] | null {
    if (level > 0) {
      return null;
    }
    const ticks = this.__groups.map((group, i) => ({
      text: getGroupName(group),
      coord: this.__origin + this.__groupWidth * i,
    }));
    return this.__selectNames(context, ticks);
  }

  protected override __drawLabel(context: HyvContext, tick: Tick): HyvText {
    const label = super.__drawLabel(context, tick);
    if (this.__isRotated) {
      rotateLabel(label);
    }
    return label;
  }

  /** Names that would stand over each other are turned, cut or left out. */
  private __selectNames(context: HyvContext, ticks: Tick[]): (Tick | null)[] {
    const gap = this.__getLabelGap();
    const isCrowded = (names: Tick[]) => isOverlapping(this.__measureLabels(context, names), 0, gap);
    const isTight =
      this.__isHorizontal() &&
      this.Options.tickLabel?.rotation === 'auto' &&
      // Where there are too many, the first ones tell.
      (isCrowded(ticks.slice(0, 20)) || isCrowded(ticks));
    if (isTight) {
      const width = Math.abs(this.__groupWidth) - gap;
      const upright = this.__selectLabels(context, ticks, true);
      // Cut names stand as they show more of themselves.
      const isWide = width > this.__room && this.__isReadable(context, ticks, width);
      this.__isRotated = !isWide && this.__isReadable(context, upright, this.__room);
      const names = this.__isRotated ? upright : this.__cut(context, ticks, gap);
      if (names) {
        return names;
      }
    }
    return this.__selectLabels(context, ticks);
  }

  /** Leaves out names until the others can be read, each cut to the room around its place: it must not name others. */
  private __cut(context: HyvContext, ticks: Tick[], gap: number): Tick[] | null {
    const [left, right] = this.__getLabelEnds();
    for (let step = 1; step < ticks.length; step++) {
      const kept = ticks.filter((_, i) => i % step === 0);
      const toEdge = Math.min(...kept.map(({ coord }) => Math.min(coord - left, right - coord)));
      const between = Math.abs(this.__groupWidth) * step - gap;
      // While all are there, one that moves inwards from the edge can't be taken for another.
      const width = step > 1 ? Math.min(between, 2 * toEdge) : between;
      if (this.__isReadable(context, kept, width)) {
        this.__labelRoom = width;
        return kept;
      }
    }
    return !this.Options.isLayout && ticks.some(({ text }) => this.__canShorten(text)) ? [] : null;
  }

  /** Whether enough of each name would be read in such a room. */
  private __isReadable(context: HyvContext, names: (Tick | null)[], room: number): boolean {
    const needed = names.flatMap((name) => (name ? this.__getLeastPart(name.text) : []));
    return this.__measureWidths(context, needed).every((width) => width <= room);
  }

  override getGridLines(context: HyvContext): HyvLine[] {
    const { majorTick } = this.Options;
    if (!readFlag(majorTick?.rendered)) {
      return [];
    }
    const stroke = createStroke(majorTick);
    return this.__groups.map((_, i) =>
      this.CreateGridLine(context, stroke, this.__origin + this.__groupWidth * i),
    );
  }
}

function getGroupName(group: AxisGroup): string {
  return String((typeof group === 'object' && group ? group.name : group) ?? '');
}

/** It reads upwards, or downwards where the page reads from the right. */
function rotateLabel(label: HyvText): void {
  const coord = label.getX();
  label.setX(0);
  label.setY(0);
  label.setRotation(isLocaleR2L() ? Math.PI / 2 : 1.5 * Math.PI);
  label.setTranslateX(coord);
}
