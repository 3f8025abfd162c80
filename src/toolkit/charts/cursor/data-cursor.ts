import {
  HyvContainer,
  type HyvContext,
  HyvCSSStyle,
  HyvHtmlTooltipManager,
  HyvMarker,
  HyvRect,
  HyvRectangle,
  HyvSolidFill,
  HyvSolidStroke,
  HyvTextArea,
} from '../../../toolkit';

type Behavior = 'AUTO' | 'SNAP' | 'SMOOTH';

/** What the cursor shows of one data item. */
export interface Reading {
  /** Where the line stands: at the finger, or on the item. */
  x: number;
  y: number;
  itemX: number;
  itemY: number;
  text: string | null;
  color: string;
}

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
  static readonly BEHAVIOR_SNAP = 'SNAP';
  static readonly BEHAVIOR_SMOOTH = 'SMOOTH';
  static readonly BEHAVIOR_AUTO = 'AUTO';

  protected readonly __line: HyvRect;
  private readonly __dot: HyvContainer;
  private readonly __rings: HyvMarker[];
  private readonly __textContainer: HyvContainer;
  private readonly __box: HyvRect;
  private __text?: HyvTextArea;
  private __textStyle?: HyvCSSStyle;
  private __behavior: Behavior = 'AUTO';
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

  show(reading: Reading, plot: HyvRectangle): void {
    this.__textStyle ??= this.__dress();
    this.setVisible(true);
    this.__dot.setTranslateX(reading.itemX);
    this.__dot.setTranslateY(reading.itemY);
    this.__rings[2].setFill(new HyvSolidFill(reading.color));
    this.__line.setVisible(!!reading.text);
    this.__textContainer.setVisible(!!reading.text);
    if (reading.text) {
      const { w, h } = this.__fillBox(reading.text, reading.color);
      const box = this.__placeBox(reading, plot, w, h);
      box.x = fit(box.x, w, this.__limits.w);
      box.y = fit(box.y, h, this.__limits.h);
      this.__textContainer.setTranslateX(box.x);
      this.__textContainer.setTranslateY(box.y);
      this.__drawLine(reading, plot, box);
    }
  }

  /** Takes the colours of tips from the style sheets, and returns the style of their texts. */
  private __dress(): HyvCSSStyle {
    const tip = document.createElement('div');
    tip.className = HyvHtmlTooltipManager.DATATIP_POPUP_CLASS;
    document.body.append(tip);
    const { backgroundColor, color, fontFamily, fontSize } = getComputedStyle(tip);
    const [ink, paper] = [new HyvSolidFill(color), new HyvSolidFill(backgroundColor)];
    const style = new HyvCSSStyle(`color: ${color}; font-family: ${fontFamily}; font-size: ${fontSize}`);
    tip.remove();
    this.__line.setFill(ink);
    this.__rings[0].setFill(ink);
    this.__rings[1].setFill(paper);
    this.__box.setFill(paper);
    return style;
  }

  private __fillBox(content: string, color: string): { w: number; h: number } {
    const text = new HyvTextArea(this.getContext(), 0, 0);
    text.setCSSStyle(this.__textStyle);
    text.alignMiddle();
    // Only text with a limit has several lines.
    text.setMaxWidth(MAX_WIDTH);
    text.setText(content);
    this.__textContainer.removeChild(this.__text);
    this.__textContainer.addChild(text);
    this.__text = text;
    const size = text.getDimensions();
    const w = (size?.w ?? 0) + 2 * PADDING + BORDER_WIDTH;
    const h = (size?.h ?? 0) + PADDING + BORDER_WIDTH;
    text.setTranslateX(w / 2);
    text.setTranslateY((PADDING + BORDER_WIDTH) / 2);
    this.__box.setRect(0, 0, w, h);
    this.__box.setStroke(new HyvSolidStroke(color, 1, BORDER_WIDTH));
    return { w, h };
  }

  /** Where the box stands when the chart leaves it the room. */
  protected abstract __placeBox(reading: Reading, plot: HyvRectangle, w: number, h: number): HyvRectangle;

  /** From the box to the other end of the plot area. */
  protected abstract __drawLine(reading: Reading, plot: HyvRectangle, box: HyvRectangle): void;
}

function fit(start: number, size: number, room: number): number {
  return Math.max(Math.min(start, room - MARGIN - size), MARGIN);
}

/** For groups side by side. */
export class HyvDataCursorVertical extends HyvDataCursor {
  protected __placeBox({ x }: Reading, plot: HyvRectangle, w: number, h: number): HyvRectangle {
    return new HyvRectangle(x - w / 2, plot.y - OVERHANG, w, h);
  }

  protected __drawLine({ x }: Reading, plot: HyvRectangle, box: HyvRectangle): void {
    const top = box.y + box.h;
    this.__line.setRect(x - LINE_WIDTH / 2, top, LINE_WIDTH, Math.max(plot.y + plot.h - top, 0));
  }
}

/** For groups below each other. */
export class HyvDataCursorHorizontal extends HyvDataCursor {
  protected __placeBox({ y }: Reading, plot: HyvRectangle, w: number, h: number): HyvRectangle {
    return new HyvRectangle(plot.x + plot.w - w + MARGIN, y - h / 2, w, h);
  }

  protected __drawLine({ y }: Reading, plot: HyvRectangle, box: HyvRectangle): void {
    this.__line.setRect(plot.x, y - LINE_WIDTH / 2, Math.max(box.x - plot.x, 0), LINE_WIDTH);
  }
}
