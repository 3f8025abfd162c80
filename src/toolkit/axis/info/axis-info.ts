import {
  type HyvContext,
  HyvCSSStyle,
  HyvLine,
  HyvObj,
  type HyvRectangle,
  HyvSolidStroke,
  HyvText,
  readConverter,
} from '../../../toolkit';
import type { HyvContainer } from '../../display/container';
import type { Converter } from '../../plain-values';
import type { AxisData, AxisLineOptions, AxisOptions } from '../records';
import { type Extent, isOverlapping, type LabelSpot, skipLabels, type Tick } from './label-spots';

/** Knows where values stand along an axis, and what is written and drawn at them. */
export class HyvAxisInfo extends HyvObj {
  /** Makes the kind of axis that the data asks for. */
  static newInstance: (data: AxisData, options: AxisOptions, space: HyvRectangle) => HyvAxisInfo;

  readonly Position: string | null;
  readonly StartCoord: number;
  readonly EndCoord: number;
  /** The height that labels may take. */
  __room = 0;
  /** The width to which each label is cut, where it would else stand over its neighbours. */
  __labelRoom: number | null = null;
  /** Of one line, once the labels have been measured. */
  __labelHeight = 0;
  /** Days and months come again and again, and names are measured until they have found their places. */
  private readonly __widths = new Map<string, number>();
  private __probe?: HyvText;
  private __labelStyle?: HyvCSSStyle;

  constructor(
    readonly Data: AxisData,
    readonly Options: AxisOptions,
    { x, y, w, h }: HyvRectangle,
  ) {
    super();
    this.Position = Options.position ?? null;
    [this.StartCoord, this.EndCoord] = this.__isHorizontal() ? [x, x + w] : [y, y + h];
  }

  __isHorizontal(): boolean {
    return this.Position === 'top' || this.Position === 'bottom';
  }

  getOptions(): AxisOptions {
    return this.Options;
  }

  /** Where the labels of a row stand, nothing where one was left out; null when there is no such row. */
  protected __placeLabels(_context: HyvContext, _level: number): (Tick | null)[] | null {
    return null;
  }

  getLabels(context: HyvContext, level = 0): (HyvText | null)[] | null {
    const ticks = this.__placeLabels(context, level);
    return ticks?.map((tick) => tick && this.__drawLabel(context, tick)) ?? null;
  }

  protected __drawLabel(context: HyvContext, { text, coord }: Tick): HyvText {
    return this.CreateLabel(context, text, coord);
  }

  /** What whole labels take away from the plot. */
  __measureDepth(context: HyvContext): number {
    const rows = [0, 1].map((level) =>
      (this.__placeLabels(context, level) ?? []).flatMap((tick) => tick?.text ?? []),
    );
    return this.__isHorizontal() && !this.isLabelRotated()
      ? this.__labelHeight * rows.filter(({ length }) => length).length
      : Math.max(0, ...this.__measureWidths(context, rows.flat()));
  }

  isLabelRotated(): boolean {
    return false;
  }

  /** What must be seen of a label at least. */
  __getLeastPart(label: string): string {
    const part = label.slice(0, this.__countLeastLetters(label)) + HyvText.ELLIPSIS;
    return part.length < label.length ? part : label;
  }

  /** A part of a number or a date would be read as another one. */
  protected __countLeastLetters(label: string): number {
    return label.length;
  }

  __canShorten(label: string): boolean {
    return this.__getLeastPart(label) !== label;
  }

  getGridLines(_context: HyvContext): HyvLine[] {
    return [];
  }

  getAxisLine(context: HyvContext): HyvLine | null {
    const { axisLine } = this.Options;
    return axisLine?.rendered ? this.CreateGridLine(context, createStroke(axisLine), 0) : null;
  }

  getValueAt(_coord: number): number | null {
    return null;
  }

  getCoordAt(_value: number): number | null {
    return null;
  }

  getBoundedValueAt(_coord: number): number | null {
    return null;
  }

  getBoundedCoordAt(_value: number): number | null {
    return null;
  }

  getUnboundedCoordAt(_value: number): number | null {
    return null;
  }

  getBaselineCoord(): number | null {
    return null;
  }

  getMajorTickCount(): number | null {
    return null;
  }

  setMajorTickCount(_count: number): void {}

  getMinorTickCount(): number | null {
    return null;
  }

  setMinorTickCount(_count: number): void {}

  getMajorIncrement(): number | null {
    return null;
  }

  getMinorIncrement(): number | null {
    return null;
  }

  /** How far labels may stand out on both sides of a level axis. */
  __getLabelEnds(): [left: number, right: number] {
    const { left = 0, right = 0 } = this.Options.layout?.endRoom ?? {};
    return [this.StartCoord - left, this.EndCoord + right];
  }

  __getLabelGap(): number {
    const { layout } = this.Options;
    return (this.__isHorizontal() ? layout?.horizontalAxisGap : layout?.verticalAxisGap) ?? 0;
  }

  /** What writes the labels where the page wants them its own way. */
  protected __getConverter(): Converter | null {
    return readConverter(this.Options.tickLabel?.converter);
  }

  /** One text measures all of them, and how high a line is: of a thousand groups only a few get a label. */
  __measureWidths(context: HyvContext, texts: string[]): number[] {
    this.__probe ??= this.CreateLabel(context, 'x', 0);
    const probe = this.__probe;
    // Some styles take their size from the page.
    context.getStage().addChild(probe);
    this.__labelHeight = probe.getCachedDims()?.h ?? 0;
    const widths = texts.map((text) => {
      let width = this.__widths.get(text);
      if (width === undefined) {
        probe.setTextString(text);
        width = probe.getCachedDims()?.w ?? 0;
        this.__widths.set(text, width);
      }
      return width;
    });
    context.getStage().removeChild(probe);
    return widths;
  }

  /** Finds the room of labels that are centred at their places. */
  protected __measureLabels(
    context: HyvContext,
    ticks: (Tick | null)[],
    isAcross = !this.__isHorizontal(),
  ): (LabelSpot | null)[] {
    const widths = this.__measureWidths(context, isAcross ? [] : ticks.map((tick) => tick?.text ?? ''));
    return ticks.map((tick, i) => {
      const size = isAcross ? this.__labelHeight : widths[i];
      return tick && { ...tick, start: tick.coord - size / 2, end: tick.coord + size / 2 };
    });
  }

  /** Those of the labels that can be read beside each other. */
  protected __selectLabels(context: HyvContext, ticks: Tick[], isAcross?: boolean): (LabelSpot | null)[] {
    return skipLabels(this.__measureLabels(context, ticks, isAcross), this.__getLabelGap());
  }

  /** What drawn labels take of the container, for axes of an application's own. */
  protected GetLabelDims(labels: (HyvText | null)[], container: HyvContainer): (HyvRectangle | null)[] {
    return labels.map((label) => {
      if (!label) {
        return null;
      }
      container.addChild(label);
      const box = label.getDimensions(container);
      container.removeChild(label);
      return box;
    });
  }

  protected IsOverlapping(boxes: (HyvRectangle | null)[], skip: number): boolean {
    return isOverlapping(this.__getExtents(boxes), skip, this.__getLabelGap());
  }

  protected SkipLabels(labels: (HyvText | null)[], boxes: (HyvRectangle | null)[]): (HyvText | null)[] {
    const spots = this.__getExtents(boxes).map((extent, i) => extent && { ...extent, label: labels[i] });
    return skipLabels(spots, this.__getLabelGap()).map((spot) => spot?.label ?? null);
  }

  private __getExtents(boxes: (HyvRectangle | null)[]): (Extent | null)[] {
    const isHorizontal = this.__isHorizontal();
    return boxes.map(
      (box) =>
        box && (isHorizontal ? { start: box.x, end: box.x + box.w } : { start: box.y, end: box.y + box.h }),
    );
  }

  /** It is centred at its place in both directions; the axis moves it to its row. */
  protected CreateLabel(context: HyvContext, text: string, coord: number): HyvText {
    const label = new HyvText(context, text, coord, coord);
    this.__labelStyle ??= new HyvCSSStyle(this.Options.tickLabel?.style);
    label.setCSSStyle(this.__labelStyle);
    label.alignMiddle();
    label.alignCenter();
    return label;
  }

  /** Whoever draws it stretches it across the plot. */
  protected CreateGridLine(context: HyvContext, stroke: HyvSolidStroke, coord: number): HyvLine {
    const line = new HyvLine(context, coord, coord, coord, coord);
    line.setStroke(stroke);
    line.setPixelHinting(true);
    line.setMouseEnabled(false);
    return line;
  }
}

export function createStroke(options?: AxisLineOptions): HyvSolidStroke {
  return new HyvSolidStroke(options?.lineColor, 1, options?.lineWidth);
}
