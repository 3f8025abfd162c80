import {
  HyvColorUtils,
  HyvContainer,
  type HyvContext,
  type HyvFill,
  HyvFont,
  HyvHtmlTooltipManager,
  HyvMarker,
  HyvPoint,
  HyvRect,
  HyvRectangle,
  HyvSolidFill,
  HyvSolidStroke,
  HyvTextArea,
  HyvTextUtils,
} from '../../../toolkit';

type Behavior = 'AUTO' | 'SNAP' | 'SMOOTH';

const LINE_WIDTH = 2;
const BORDER_WIDTH = 2;
const PADDING = 8;
const CORNER_RADIUS = 6;
/** How far it stands out over the plot area. */
const OVERHANG = 4;
const DOT_SIZES = [16, 12, 8];
/** The box stays this far inside of the chart. */
const MARGIN = 5;
const MAX_WIDTH = 100_000_000;

/** A line through the plot area with the nearest item's values in a box at its end, and a dot on the item itself. */
export abstract class HyvDataCursor extends HyvContainer {
  static readonly DEFAULT_BACKGROUND_COLOR = '#ffffff';
  static readonly BEHAVIOR_SNAP = 'SNAP';
  static readonly BEHAVIOR_SMOOTH = 'SMOOTH';
  static readonly BEHAVIOR_AUTO = 'AUTO';

  protected readonly __line: HyvRect;
  private readonly __dot: HyvContainer;
  private readonly __rings: HyvMarker[];
  private readonly __textContainer: HyvContainer;
  private readonly __box: HyvRect;
  private __textArea?: HyvTextArea;
  private __text?: string | null;
  private __lineColor?: string;
  private __tooltipFill?: HyvFill;
  private __font?: HyvFont;
  private __borderColor = 'black';
  private __behavior: Behavior = 'AUTO';
  private __plot = new HyvRectangle();
  private __point = new HyvPoint();
  private __limits = new HyvRectangle(0, 0, 1000, 1000);

  constructor(context: HyvContext) {
    super(context, 'dc');
    this.setMouseEnabled(false);
    this.__line = new HyvRect(context, 0, 0, LINE_WIDTH, LINE_WIDTH);
    this.__dot = new HyvContainer(context);
    this.__rings = DOT_SIZES.map((size) => {
      const marker = new HyvMarker(context, HyvMarker.CIRCLE, -size / 2, -size / 2, size, size);
      this.__dot.addChild(marker);
      return marker;
    });
    this.__textContainer = new HyvContainer(context, 'dcTextContainer');
    this.__box = new HyvRect(context, 0, 0, 0, 0);
    this.__box.setCornerRadius(CORNER_RADIUS, CORNER_RADIUS);
    this.__textContainer.addChild(this.__box);
    for (const part of [this.__line, this.__dot, this.__textContainer]) {
      this.addChild(part);
    }
    this.setVisible(false);
  }

  /** A part that is shown by itself would stay in sight when only the whole is hidden. */
  override setVisible(visible: boolean): void {
    super.setVisible(visible);
    for (const part of this.__getChildren() ?? []) {
      part.setVisible(visible);
    }
  }

  getLineColor(): string {
    return this.__lineColor ?? 'black';
  }

  setLineColor(color: string): void {
    this.__lineColor = color;
  }

  setTooltipFill(fill: HyvFill): void {
    this.__tooltipFill = fill;
  }

  setFont(font: HyvFont): void {
    this.__font = font;
  }

  /** What the line crosses, on the stage. */
  setBounds(plot: HyvRectangle): void {
    this.__plot = plot;
  }

  /** Where the line stands on the stage: at the finger, or on the item. */
  setCurrentPoint(point: HyvPoint): void {
    this.__point = point;
  }

  setText(text?: string | null): void {
    this.__text = text;
  }

  /** Puts the dot on the item that is read. */
  __setItem(stagePoint: HyvPoint, color: string): void {
    const { x, y } = this.stageToLocal(stagePoint);
    this.__dot.setTranslateX(x);
    this.__dot.setTranslateY(y);
    this.__rings[2].setFill(new HyvSolidFill(color));
    this.__borderColor = color;
  }

  getBehavior(): Behavior {
    return this.__behavior;
  }

  setBehavior(behavior: Behavior): void {
    this.__behavior = behavior;
  }

  /** What the box must not leave. */
  setDataCursorBounds(limits: HyvRectangle): void {
    this.__limits = limits;
  }

  getTextContainer(): HyvContainer {
    return this.__textContainer;
  }

  Render(): void {
    const text = this.__text;
    this.setVisible(true);
    this.__line.setVisible(!!text);
    this.__textContainer.setVisible(!!text);
    const font = this.__dress();
    if (text) {
      const { w, h } = this.__fillBox(text, font);
      const point = this.stageToLocal(this.__point);
      const { x, y } = this.stageToLocal(new HyvPoint(this.__plot.x, this.__plot.y));
      const area = new HyvRectangle(x, y, this.__plot.w, this.__plot.h);
      const box = this.__placeBox(point, area, w, h);
      box.x = fit(box.x, w, this.__limits.w);
      box.y = fit(box.y, h, this.__limits.h);
      this.__textContainer.setTranslateX(box.x);
      this.__textContainer.setTranslateY(box.y);
      this.__drawLine(point, area, box);
    }
  }

  /** What nobody has chosen looks as the style sheets have it for tips. */
  private __dress(): HyvFont {
    if (!this.__lineColor || !this.__tooltipFill || !this.__font) {
      const tip = document.createElement('div');
      tip.className = HyvHtmlTooltipManager.DATATIP_POPUP_CLASS;
      document.body.append(tip);
      const { backgroundColor, color, fontFamily, fontSize } = getComputedStyle(tip);
      // A page may have no style sheets for tips.
      const isOpaque = HyvColorUtils.getAlpha(backgroundColor) > 0;
      this.__lineColor ??= color;
      this.__tooltipFill ??= new HyvSolidFill(
        isOpaque ? backgroundColor : HyvDataCursor.DEFAULT_BACKGROUND_COLOR,
      );
      this.__font ??= new HyvFont(Number.parseFloat(fontSize), color, 1, fontFamily);
      tip.remove();
    }
    const ink = new HyvSolidFill(this.__lineColor);
    this.__line.setFill(ink);
    this.__rings[0].setFill(ink);
    this.__rings[1].setFill(this.__tooltipFill);
    this.__box.setFill(this.__tooltipFill);
    return this.__font;
  }

  private __fillBox(content: string, font: HyvFont): { w: number; h: number } {
    const text = new HyvTextArea(this.getContext(), 0, 0);
    HyvTextUtils.applyFont(text, font);
    text.alignTop();
    text.alignMiddle();
    // Only text with a limit has several lines.
    text.setMaxWidth(MAX_WIDTH);
    text.setText(content);
    this.__textContainer.removeChild(this.__textArea);
    this.__textContainer.addChild(text);
    this.__textArea = text;
    const size = text.getDimensions();
    const w = (size?.w ?? 0) + 2 * PADDING + BORDER_WIDTH;
    const h = (size?.h ?? 0) + PADDING + BORDER_WIDTH;
    text.setTranslateX(w / 2);
    text.setTranslateY((PADDING + BORDER_WIDTH) / 2);
    this.__box.setRect(0, 0, w, h);
    this.__box.setStroke(new HyvSolidStroke(this.__borderColor, 1, BORDER_WIDTH));
    return { w, h };
  }

  /** Where the box stands when the chart leaves it the room. */
  protected abstract __placeBox(point: HyvPoint, plot: HyvRectangle, w: number, h: number): HyvRectangle;

  /** From the box to the other end of the plot area. */
  protected abstract __drawLine(point: HyvPoint, plot: HyvRectangle, box: HyvRectangle): void;
}

function fit(start: number, size: number, room: number): number {
  return Math.max(Math.min(start, room - MARGIN - size), MARGIN);
}

/** For groups side by side. */
export class HyvDataCursorVertical extends HyvDataCursor {
  protected __placeBox({ x }: HyvPoint, plot: HyvRectangle, w: number, h: number): HyvRectangle {
    return new HyvRectangle(x - w / 2, plot.y - OVERHANG, w, h);
  }

  protected __drawLine({ x }: HyvPoint, plot: HyvRectangle, box: HyvRectangle): void {
    const top = box.y + box.h;
    this.__line.setRect(x - LINE_WIDTH / 2, top, LINE_WIDTH, Math.max(plot.y + plot.h - top, 0));
  }
}

/** For groups below each other. */
export class HyvDataCursorHorizontal extends HyvDataCursor {
  protected __placeBox({ y }: HyvPoint, plot: HyvRectangle, w: number, h: number): HyvRectangle {
    return new HyvRectangle(plot.x + plot.w - w + MARGIN, y - h / 2, w, h);
  }

  protected __drawLine({ y }: HyvPoint, plot: HyvRectangle, box: HyvRectangle): void {
    this.__line.setRect(plot.x, y - LINE_WIDTH / 2, Math.max(box.x - plot.x, 0), LINE_WIDTH);
  }
}
