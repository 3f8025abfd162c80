import { HyvObj, HyvRect, HyvSolidStroke } from '../../toolkit';
import type { HyvContext } from '../context/context';
import type { HyvContainer } from '../display/container';
import type { HyvPoint, HyvRectangle } from '../geometry/values';
import type { LogicalObject } from '../interaction/logical-object';

/** Of the stage; a plain record will do. */
type Region = Pick<HyvRectangle, 'x' | 'y' | 'w' | 'h'>;

/** Draws a band around what the mouse is dragged over, within a region of the stage. */
export class HyvMarqueeHandler extends HyvObj {
  static readonly PANEL_BEHAVIOR_BOTH = 0;
  static readonly PANEL_BEHAVIOR_HORIZ = 1;
  static readonly PANEL_BEHAVIOR_VERT = 2;

  protected readonly m_iBandWidth: number = 1;
  protected readonly m_iBandColor: string = '#c0c0c0';
  /** The band, from the region's corner. */
  protected _panelX = 0;
  protected _panelY = 0;
  protected _panelWidth = 0;
  protected _panelHeight = 0;
  private readonly __panel: HyvRect;
  private __isEnabled = true;
  private __isDragging = false;
  private __start = { x: 0, y: 0 };
  private __mouse = { x: 0, y: 0 };

  constructor(
    protected readonly _context: HyvContext,
    protected readonly _rootDisplayable: HyvContainer,
    private readonly __region: Region,
    private readonly __behavior: number = HyvMarqueeHandler.PANEL_BEHAVIOR_BOTH,
  ) {
    super();
    this.__panel = this.InitMarqueePanel();
  }

  InitMarqueePanel(): HyvRect {
    const panel = new HyvRect(this._context, 0, 0, 0, 0);
    panel.setStroke(new HyvSolidStroke(this.m_iBandColor, 1, this.m_iBandWidth));
    panel.setMouseEnabled(false);
    panel.setVisible(false);
    this._rootDisplayable.addChild(panel);
    return panel;
  }

  isMarqueeEnabled(): boolean {
    return this.__isEnabled;
  }

  enableMarquee(enabled: boolean): void {
    this.__isEnabled = enabled;
  }

  isMarqueeHappening(): boolean {
    return this.__isDragging;
  }

  processDragStart(point: HyvPoint, _item?: LogicalObject | null): boolean {
    this.__follow(point);
    const { x, y } = this.__mouse;
    const { w, h } = this.__region;
    const starts = this.__isEnabled && x >= 0 && x <= w && y >= 0 && y <= h;
    if (starts) {
      this.__isDragging = true;
      this.__start = this.__mouse;
    }
    return starts;
  }

  processDragMove(point: HyvPoint): boolean {
    this.__follow(point);
    return this.__isEnabled && this.handleMarqueeMove();
  }

  processDragEnd(point: HyvPoint): void {
    this.__follow(point);
    if (this.__isDragging) {
      this.__isDragging = false;
      if (this.__isEnabled) {
        this.handleMarqueeEnd();
      }
    }
  }

  cancelMarqueeZoom(): void {
    this.removeCursor();
    this.__isDragging = false;
    this.__panel.setVisible(false);
  }

  /** Hears of the band when the drag has ended. */
  HandleMarqueeDone(): void {}

  updateCursor(): void {}

  removeCursor(): void {}

  private __follow({ x, y }: HyvPoint): void {
    this.__mouse = { x: x - this.__region.x, y: y - this.__region.y };
  }

  handleMarqueeMove(): boolean {
    this.updateCursor();
    if (this.__isDragging) {
      this.calcMarqueeCoords();
      this.__panel.setRect(0, 0, this._panelWidth, this._panelHeight);
      this.__panel.setTranslateX(this.__region.x + this._panelX);
      this.__panel.setTranslateY(this.__region.y + this._panelY);
      this.__panel.setVisible(true);
    }
    return this.__isDragging;
  }

  handleMarqueeEnd(): void {
    this.removeCursor();
    this.calcMarqueeCoords();
    this.__panel.setVisible(false);
    this.HandleMarqueeDone();
  }

  /** A band over the whole width or height follows the mouse in the other direction only. */
  calcMarqueeCoords(): void {
    const { w, h } = this.__region;
    const x = Math.min(Math.max(this.__mouse.x, 0), w);
    const y = Math.min(Math.max(this.__mouse.y, 0), h);
    const isFullWidth = this.__behavior === HyvMarqueeHandler.PANEL_BEHAVIOR_VERT;
    const isFullHeight = this.__behavior === HyvMarqueeHandler.PANEL_BEHAVIOR_HORIZ;
    this._panelX = isFullWidth ? 0 : Math.min(this.__start.x, x - 1);
    this._panelY = isFullHeight ? 0 : Math.min(this.__start.y, y - 1);
    this._panelWidth = isFullWidth ? w : Math.abs(x - this.__start.x);
    this._panelHeight = isFullHeight ? h : Math.abs(y - this.__start.y);
  }
}

/** The band says what to zoom into, or with Shift what to zoom out of. */
export class HyvMarqueeZoomHandler extends HyvMarqueeHandler {
  static readonly ZOOM_OFF = 0;
  static readonly ZOOM_ON = 1;
  static readonly ZOOM_AUTO = 2;

  protected m_bZoomIn = true;

  constructor(
    context: HyvContext,
    root: HyvContainer,
    region: Region,
    protected readonly m_zoomMode: number = HyvMarqueeZoomHandler.ZOOM_ON,
    behavior?: number,
  ) {
    super(context, root, region, behavior);
    this.enableMarquee(m_zoomMode === HyvMarqueeZoomHandler.ZOOM_ON);
    if (this.isMarqueeEnabled()) {
      this.updateCursor();
    }
  }

  processShiftZoom(isShiftDown: boolean): void {
    if (this.m_bZoomIn === isShiftDown) {
      this.m_bZoomIn = !isShiftDown;
      this.updateCursor();
    }
  }
}
