import type { HyvContext } from '../../context/context';
import { HyvContainer } from '../../display/container';
import type { HyvDisplayable } from '../../display/displayable';
import { arcTo, closePath, lineTo, moveTo } from '../../geometry/path-utils';
import { HyvPoint, HyvRectangle } from '../../geometry/values';
import { alignTextStart } from '../../layout/layout-utils';
import type { HyvFill } from '../../paint/fill';
import { HyvFont } from '../../paint/font';
import { HyvSolidFill } from '../../paint/solid-fill';
import { HyvSolidStroke } from '../../paint/solid-stroke';
import { HyvPath } from '../../shapes/path';
import { HyvRect } from '../../shapes/rect';
import { HyvText } from '../../text/text';
import { HyvTextArea } from '../../text/text-area';
import { applyFont } from '../../text/text-utils';
import type { HyvCustomTooltipItem } from './popup-items';

const FONT_SIZE = 11;
const LINE_GAP = 5;
const CORNER_RADIUS = 5;
const POINTER_BASE = 12;
const MENU_BORDER_COLOR = 'rgb(229,232,238)';
const UNLIMITED = 100_000_000;

type ContentType = 'tooltipOnly' | 'menuOnly' | 'menuAndTooltip' | 'empty';

interface Row {
  item: HyvCustomTooltipItem;
  text: HyvText;
  y: number;
  height: number;
}

/** A drawn popup: a text, the entries of a menu, or both. */
export class HyvCustomTooltip extends HyvContainer {
  static readonly DEFAULT_BORDER_COLOR = 'gray';
  static readonly DEFAULT_BACKGROUND_COLOR = '#ffffff';
  static readonly TOOLTIP_ONLY = 'tooltipOnly';
  static readonly MENU_ONLY = 'menuOnly';
  static readonly MENU_AND_TOOLTIP = 'menuAndTooltip';
  static readonly EMPTY = 'empty';
  static readonly MENU_PADDING_LEFT = 21;
  static readonly MENU_PADDING_RIGHT = 10;

  private __text: string | null = null;
  private __borderColor: string | null = null;
  private __items: HyvCustomTooltipItem[] = [];
  private __menuFontSize = FONT_SIZE;
  private __fill: HyvFill | null = null;
  private __font = new HyvFont(FONT_SIZE);
  private __includesPointer = false;
  /** The pointer's tip, from the popup's corner. */
  private __pointer = new HyvPoint(0, 0);
  private __width = 0;
  private __height = 0;
  /** The entries behind the shapes that show them. */
  private __drawnItems = new Map<HyvDisplayable, HyvCustomTooltipItem>();

  constructor(context: HyvContext, _id?: string) {
    super(context, 'customTT');
  }

  getRootDisplayable(): HyvContainer {
    return this;
  }

  getDisplayWidth(): number {
    return this.__width;
  }

  getDisplayHeight(): number {
    return this.__height;
  }

  UpdateTooltipSize(width: number, height: number): void {
    this.__width = width;
    this.__height = height;
  }

  setIncludePointer(includes: boolean): void {
    this.__includesPointer = includes;
  }

  __setPointerLocation(x: number, y: number): void {
    this.__pointer = new HyvPoint(x, y);
  }

  getTooltipText(): string | null {
    return this.__text;
  }

  setTooltipText(text: string | null): void {
    this.__text = text;
  }

  hasTooltip(): boolean {
    return !!this.__text;
  }

  getTooltipBorderColor(): string | null {
    return this.__borderColor;
  }

  setTooltipBorderColor(color: string | null): void {
    this.__borderColor = color;
  }

  setTooltipFill(fill: HyvFill): void {
    this.__fill = fill;
  }

  setFont(font: HyvFont): void {
    this.__font = font;
  }

  setMenuFontSize(size: number): void {
    this.__menuFontSize = size;
  }

  addMenuItem(item: HyvCustomTooltipItem): void {
    this.__items.push(item);
  }

  getMenuItems(): HyvCustomTooltipItem[] {
    return this.__items;
  }

  hasMenuItems(): boolean {
    return this.__items.length > 0;
  }

  clearMenuItems(): void {
    this.__items = [];
  }

  containsMenuId(id: string): boolean {
    return this.__items.some((item) => item.getId() === id);
  }

  /** The entry that a drawn text or its surroundings stand for. */
  __getItem(shape?: HyvDisplayable | null): HyvCustomTooltipItem | undefined {
    return shape ? this.__drawnItems.get(shape) : undefined;
  }

  getTooltipType(): ContentType {
    if (this.hasMenuItems()) {
      return this.hasTooltip() ? 'menuAndTooltip' : 'menuOnly';
    }
    return this.hasTooltip() ? 'tooltipOnly' : 'empty';
  }

  clearContent(): void {
    this.clearMenuItems();
    this.__borderColor = null;
    this.__text = null;
  }

  /** Lays the content out. The popup must be on the page, or nothing can be measured. */
  Render(): void {
    this.removeChildren();
    this.__drawnItems.clear();
    const type = this.getTooltipType();
    if (type === 'empty') {
      return;
    }
    this.setAlpha(type === 'tooltipOnly' ? 0.9 : 1);
    const border = this.__includesPointer ? 3 : 2;
    const padding = this.__includesPointer ? 10 : 4;
    const inset = padding + border / 2;
    const tip = this.__text ? this.__renderText(this.__text, inset) : new HyvRectangle();
    const rows: Row[] = [];
    let height = tip.h + (type === 'menuAndTooltip' ? LINE_GAP : type === 'menuOnly' ? LINE_GAP / 2 : 0);
    let width = tip.w;
    for (const item of this.__items) {
      const text = this.__renderItem(item);
      const size = text.getDimensions() ?? new HyvRectangle();
      const isLast = rows.length === this.__items.length - 1;
      rows.push({ item, text, y: inset + height, height: size.h });
      width = Math.max(
        width,
        size.w + HyvCustomTooltip.MENU_PADDING_LEFT + HyvCustomTooltip.MENU_PADDING_RIGHT,
      );
      height += size.h + (isLast ? LINE_GAP / 2 : LINE_GAP);
    }
    const box = new HyvRectangle(0, 0, width + 2 * padding + border, height + 2 * inset);
    this.__renderBackground(box, border);
    this.__renderRows(rows, box.w, (width + 2 * padding) * 0.95);
    this.__place(box, border);
  }

  private __renderText(content: string, inset: number): HyvRectangle {
    const text = new HyvTextArea(this.getContext(), 0, 0);
    applyFont(text, this.__font);
    text.setMaxWidth(UNLIMITED);
    alignTextStart(text);
    text.alignTop();
    text.setTranslateX(inset);
    text.setTranslateY(inset);
    this.addChild(text);
    text.setText(content);
    return text.getDimensions() ?? new HyvRectangle();
  }

  private __renderItem(item: HyvCustomTooltipItem): HyvText {
    const text = new HyvText(this.getContext(), item.getText(), 0, 0);
    applyFont(text, Object.assign(new HyvFont(), this.__font, { size: this.__menuFontSize }));
    alignTextStart(text);
    text.alignTop();
    text.setAlpha(item.__getMenuItem()?.isDisabled() ? 0.5 : 1);
    this.addChild(text);
    return text;
  }

  private __renderRows(rows: Row[], width: number, dividerWidth: number): void {
    const context = this.getContext();
    const x = (width - dividerWidth) / 2;
    rows.forEach(({ item, text, y, height }, i) => {
      text.setTranslateX(HyvCustomTooltip.MENU_PADDING_LEFT);
      text.setTranslateY(y);
      const surroundings = new HyvRect(context, 0, y - LINE_GAP / 2, width, height + LINE_GAP);
      surroundings.setFill(new HyvSolidFill('white', 0));
      this.addChild(surroundings);
      this.__drawnItems.set(text, item).set(surroundings, item);
      const previous = rows[i - 1]?.item.__getMenuItem();
      if (i === 0 && this.hasTooltip()) {
        this.renderDivider(this, x, y - LINE_GAP, dividerWidth, new HyvSolidFill('gray', 1));
      } else if (previous && item.__getMenuItem()?.hasSeparatorBefore()) {
        this.renderDivider(this, x, y - LINE_GAP / 2, dividerWidth, new HyvSolidFill('gray', 0.5));
      }
    });
  }

  renderDivider(container: HyvContainer, x: number, y: number, width: number, fill: HyvFill): void {
    const divider = new HyvRect(this.getContext(), x, y, width, 1);
    divider.setFill(fill);
    container.addChild(divider);
  }

  private __renderBackground(box: HyvRectangle, border: number): void {
    const context = this.getContext();
    const background = this.__includesPointer
      ? new HyvPath(context, this.__getOutline(box))
      : new HyvRect(context, box.x, box.y, box.w, box.h);
    const color = this.__borderColor ?? HyvCustomTooltip.DEFAULT_BACKGROUND_COLOR;
    background.setStroke(
      this.hasTooltip() ? new HyvSolidStroke(color, 1, border) : new HyvSolidStroke(MENU_BORDER_COLOR, 1, 1),
    );
    background.setFill(this.__fill ?? new HyvSolidFill(HyvCustomTooltip.DEFAULT_BACKGROUND_COLOR));
    this.addChildAt(background, 0);
  }

  /** A round box with a triangle on the side of the pointer's tip. */
  private __getOutline({ w, h }: HyvRectangle): string {
    const r = CORNER_RADIUS;
    const corner = (x: number, y: number) => arcTo(r, Math.PI / 2, 1, x, y);
    const base = h / 2 < POINTER_BASE ? h / 3 : POINTER_BASE;
    const tip = lineTo(this.__pointer.x, this.__pointer.y);
    const isRight = this.__pointer.x > w;
    return [
      moveTo(r, 0) + lineTo(w - r, 0) + corner(w, r),
      isRight ? lineTo(w, h / 2) + tip + lineTo(w, h / 2 + base) : '',
      lineTo(w, h - r) + corner(w - r, h) + lineTo(r, h) + corner(0, h - r),
      isRight ? '' : lineTo(0, h / 2 + base) + tip + lineTo(0, h / 2),
      lineTo(0, r) + corner(r, 0) + closePath(),
    ].join('');
  }

  /** Makes room for the border and for the pointer. */
  private __place({ w, h }: HyvRectangle, border: number): void {
    const { x, y } = this.__pointer;
    this.setTranslateX(border / 2);
    this.setTranslateY(border / 2);
    if (!this.__includesPointer) {
      this.UpdateTooltipSize(w + border, h + border);
    } else if (x > w) {
      this.UpdateTooltipSize(x, Math.max(y, h) + border);
    } else {
      this.UpdateTooltipSize(w - x + border, Math.max(y, h) + border);
      this.setTranslateX(border / 2 - x);
    }
  }
}
