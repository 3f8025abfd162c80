/*
 * Draws the two end buttons of a scrolling legend and recolors them as their state changes. The
 * base constructor makes the shapes once, and each later change only sets fills, strokes and
 * opacity on them. The stored state decides how a button looks at rest and whether it answers to
 * the pointer, while the active and hover looks are painted over it without changing it. The
 * subclasses supply the edge towards the rows and the direction of the triangle. The constructor
 * asks them for both, and calls init, before a subclass's own fields exist, so these methods may
 * use only what the base has set by then.
 */
import {
  HyvAgent,
  HyvContainer,
  type HyvContext,
  type HyvFill,
  HyvLinearGradientFill,
  HyvPath,
  HyvPathUtils,
  HyvRect,
  HyvSelectionEffectUtils,
  HyvSolidFill,
  HyvSolidStroke,
} from '../../../toolkit';

const { closePath, lineTo, moveTo } = HyvPathUtils;

/** Keeps a shape there for fingers and mouse while it can't be seen. */
const UNSEEN = 0.001;
/** How far a finger may miss a button, on the side away from the rows. */
const TOUCH_MARGIN = 15;

type ButtonState = 0 | 1 | 2;

/** A button at one end of a legend that scrolls. */
export abstract class HyvBaseScroller extends HyvContainer {
  static readonly TYPE_DISABLED = 0;
  static readonly TYPE_ENABLED = 1;
  static readonly TYPE_ACTIVE = 2;
  static readonly SYMBOL_WIDTH = 11;
  static readonly SYMBOL_HEIGHT = 5;
  static readonly BUTTON_CORNER_RADIUS = 0;
  static readonly UP_BORDER_COLOR = '#858585';
  static readonly UP_FILL_COLOR = '#FFFFFF';
  static readonly OVER_BORDER_COLOR = '#7BA0D9';
  static readonly OVER_FILL_COLORS = ['#BFD8FB', '#FFFFFF'];
  static readonly SYMBOL_BORDER_COLOR_UP = '#46566C';
  static readonly SYMBOL_BORDER_COLOR_OVER = '#858585';
  static readonly SYMBOL_BORDER_COLOR_DISABLED = '#999999';
  static readonly SYMBOL_FILL_COLOR_UP = '#625D5D';
  static readonly SYMBOL_FILL_COLOR_OVER = '#46566C';
  static readonly SYMBOL_FILL_COLOR_UP_DISABLED = '#999999';

  private __state: ButtonState = HyvBaseScroller.TYPE_DISABLED;
  private readonly __shapes: { button: HyvPath; line: HyvPath; symbol: HyvPath };

  constructor(
    context: HyvContext,
    protected readonly __width: number,
    protected readonly __height: number,
    position: string,
  ) {
    super(context, `legendScroller_${position}`);
    if (HyvAgent.getAgent().isTouchDevice()) {
      // The extra strip lies on the far side, so that it takes no touches from the rows. With a
      // height of 10, the upper button's area reaches from -15 to 10, the lower one's from 0 to
      // 25.
      const top = this.__getLineY() > 0 ? -TOUCH_MARGIN : 0;
      const area = new HyvRect(context, 0, top, __width, __height + TOUCH_MARGIN);
      area.setFill(new HyvSolidFill('#FFFFFF', UNSEEN));
      // Added before the shapes, so it lies behind them.
      this.addChild(area);
    }
    this.__shapes = this.__createShapes();
    // Matches the state a button starts with, and needs the shapes, so it can't come before they
    // are made.
    this.drawDisabledState();
    this.init();
  }

  /** For what a button of an application's own has besides. */
  init(): void {}

  /** The edge towards the rows. */
  protected abstract __getLineY(): number;
  protected abstract __getSymbol(left: number, top: number, right: number, bottom: number): string;

  setUpStateType(state: ButtonState): void {
    // Stored first, since the drawing below picks its colors by it. The redraw also replaces any
    // hover or active look.
    this.__state = state;
    this.drawUpState();
  }

  addMouseEventHandlers(): void {
    this.addEventListener('mouseover', this.mouseOverHandler, false, this);
    this.addEventListener('mouseout', this.mouseOutHandler, false, this);
  }

  mouseOverHandler(): void {
    // A disabled button shows no reaction, and one in the active state keeps its look while the
    // pointer passes.
    if (this.__state === HyvBaseScroller.TYPE_ENABLED) {
      this.drawOverState();
    }
  }

  mouseOutHandler(): void {
    if (this.__state === HyvBaseScroller.TYPE_ENABLED) {
      this.drawUpState();
    }
  }

  drawUpState(): void {
    if (this.__state === HyvBaseScroller.TYPE_ENABLED) {
      this.drawEnabledState();
    } else if (this.__state === HyvBaseScroller.TYPE_ACTIVE) {
      this.drawActiveState();
    } else {
      this.drawDisabledState();
    }
  }

  drawEnabledState(): void {
    this.__drawInUpColors();
  }

  drawActiveState(): void {
    // Tests only for disabled, so an enabled button can look pressed while its state stays
    // enabled; the next drawUpState then brings back the resting look.
    if (this.__state !== HyvBaseScroller.TYPE_DISABLED) {
      this.__drawInUpColors(new HyvSolidFill(HyvBaseScroller.UP_FILL_COLOR, 1));
    }
  }

  private __drawInUpColors(fill?: HyvFill): void {
    const { SYMBOL_BORDER_COLOR_UP, SYMBOL_FILL_COLOR_UP, UP_BORDER_COLOR } = HyvBaseScroller;
    this.__draw(UP_BORDER_COLOR, SYMBOL_FILL_COLOR_UP, SYMBOL_BORDER_COLOR_UP, fill);
  }

  drawOverState(): void {
    // A button may have become disabled during the press that ends with this call, and must then
    // keep its grey.
    if (this.__state !== HyvBaseScroller.TYPE_DISABLED) {
      const { OVER_BORDER_COLOR, SYMBOL_BORDER_COLOR_OVER, SYMBOL_FILL_COLOR_OVER } = HyvBaseScroller;
      const fill = new HyvLinearGradientFill(90, HyvBaseScroller.OVER_FILL_COLORS);
      this.__draw(OVER_BORDER_COLOR, SYMBOL_FILL_COLOR_OVER, SYMBOL_BORDER_COLOR_OVER, fill);
    }
  }

  drawDisabledState(): void {
    // Border and symbol outline share one color here. Without a fill, the line towards the rows is
    // what remains beside the symbol.
    const { SYMBOL_BORDER_COLOR_DISABLED: border, SYMBOL_FILL_COLOR_UP_DISABLED: fill } = HyvBaseScroller;
    this.__draw(border, fill, border);
  }

  /** With a fill, the whole button is in sight, else only the line between it and the rows. */
  private __draw(border: string, symbolFill: string, symbolBorder: string, fill?: HyvFill): void {
    const { button, line, symbol } = this.__shapes;
    // Nearly transparent instead of hidden, so that the whole area of the button still takes the
    // pointer when only the line shows.
    button.setAlpha(fill ? 1 : UNSEEN);
    button.setFill(fill ?? new HyvSolidFill(HyvBaseScroller.UP_FILL_COLOR, 0));
    button.setStroke(fill && new HyvSolidStroke(border));
    // The outline already has an edge where the line runs, so the two take turns.
    line.setAlpha(fill ? UNSEEN : 1);
    line.setStroke(new HyvSolidStroke(border));
    symbol.setFill(new HyvSolidFill(symbolFill));
    symbol.setStroke(new HyvSolidStroke(symbolBorder));
  }

  private __createShapes() {
    const [context, w, h, lineY] = [this.getContext(), this.__width, this.__height, this.__getLineY()];
    // Centers the symbol. A button of 96 by 10 has it from 42.5 to 53.5 across and from 2.5 to 7.5
    // down.
    const left = (w - HyvBaseScroller.SYMBOL_WIDTH) / 2;
    const top = (h - HyvBaseScroller.SYMBOL_HEIGHT) / 2;
    const [right, bottom] = [left + HyvBaseScroller.SYMBOL_WIDTH, top + HyvBaseScroller.SYMBOL_HEIGHT];
    const outline = moveTo(0, 0) + lineTo(w, 0) + lineTo(w, h) + lineTo(0, h) + closePath();
    const shapes = {
      button: new HyvPath(context, outline),
      line: new HyvPath(context, moveTo(0, lineY) + lineTo(w, lineY)),
      symbol: new HyvPath(context, this.__getSymbol(left, top, right, bottom) + closePath()),
    };
    shapes.button.setPixelHinting(true);
    shapes.line.setPixelHinting(true);
    // The order is also the order of drawing: the symbol comes last, or the button's fill would
    // cover it.
    for (const shape of [shapes.button, shapes.line, shapes.symbol]) {
      shape.setCursor(HyvSelectionEffectUtils.getSelectingCursor());
      this.addChild(shape);
    }
    return shapes;
  }
}

export class HyvUpScroller extends HyvBaseScroller {
  protected __getLineY(): number {
    // This button stands above the rows, so its lower edge faces them. The constructor also reads
    // a value above 0 as the sign to put the touch margin on top.
    return this.__height;
  }

  protected __getSymbol(left: number, top: number, right: number, bottom: number): string {
    // The tip is in the middle of the upper side, as y grows downwards; the caller closes the
    // path.
    return moveTo((left + right) / 2, top) + lineTo(right, bottom) + lineTo(left, bottom);
  }
}

export class HyvDownScroller extends HyvBaseScroller {
  protected __getLineY(): number {
    // The rows are above this button, and 0 also makes the constructor extend the touch area
    // downwards.
    return 0;
  }

  protected __getSymbol(left: number, top: number, right: number, bottom: number): string {
    // The flat side is on top and the tip in the middle of the lower side.
    return moveTo(left, top) + lineTo(right, top) + lineTo((left + right) / 2, bottom);
  }
}
