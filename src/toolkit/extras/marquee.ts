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
  private readonly panel: HyvRect;
  private isEnabled = true;
  private isDragging = false;
  private start = { x: 0, y: 0 };
  private mouse = { x: 0, y: 0 };

  constructor(
    protected readonly _context: HyvContext,
    protected readonly _rootDisplayable: HyvContainer,
    private readonly region: Region,
    private readonly behavior: number = HyvMarqueeHandler.PANEL_BEHAVIOR_BOTH,
  ) {
    super();
    this.panel = this.InitMarqueePanel();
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
    return this.isEnabled;
  }

  enableMarquee(enabled: boolean): void {
    this.isEnabled = enabled;
  }

  isMarqueeHappening(): boolean {
    return this.isDragging;
  }

  processDragStart(point: HyvPoint, _item?: LogicalObject | null): boolean {
    this.follow(point);
    const { x, y } = this.mouse;
    const { w, h } = this.region;
    const starts = this.isEnabled && x >= 0 && x <= w && y >= 0 && y <= h;
    if (starts) {
      this.isDragging = true;
      this.start = this.mouse;
    }
    return starts;
  }

  processDragMove(point: HyvPoint): boolean {
    this.follow(point);
    return this.isEnabled && this.handleMarqueeMove();
  }

  processDragEnd(point: HyvPoint): void {
    this.follow(point);
    if (this.isDragging) {
      this.isDragging = false;
      if (this.isEnabled) {
        this.handleMarqueeEnd();
      }
    }
  }

  cancelMarqueeZoom(): void {
    this.removeCursor();
    this.isDragging = false;
    this.panel.setVisible(false);
  }

  /** Hears of the band when the drag has ended. */
  HandleMarqueeDone(): void {}

  updateCursor(): void {}

  removeCursor(): void {}

  private follow({ x, y }: HyvPoint): void {
    this.mouse = { x: x - this.region.x, y: y - this.region.y };
  }

  handleMarqueeMove(): boolean {
    this.updateCursor();
    if (this.isDragging) {
      this.calcMarqueeCoords();
      this.panel.setRect(0, 0, this._panelWidth, this._panelHeight);
      this.panel.setTranslateX(this.region.x + this._panelX);
      this.panel.setTranslateY(this.region.y + this._panelY);
      this.panel.setVisible(true);
    }
    return this.isDragging;
  }

  handleMarqueeEnd(): void {
    this.removeCursor();
    this.calcMarqueeCoords();
    this.panel.setVisible(false);
    this.HandleMarqueeDone();
  }

  /** A band over the whole width or height follows the mouse in the other direction only. */
  calcMarqueeCoords(): void {
    const { w, h } = this.region;
    const x = Math.min(Math.max(this.mouse.x, 0), w);
    const y = Math.min(Math.max(this.mouse.y, 0), h);
    const isFullWidth = this.behavior === HyvMarqueeHandler.PANEL_BEHAVIOR_VERT;
    const isFullHeight = this.behavior === HyvMarqueeHandler.PANEL_BEHAVIOR_HORIZ;
    this._panelX = isFullWidth ? 0 : Math.min(this.start.x, x - 1);
    this._panelY = isFullHeight ? 0 : Math.min(this.start.y, y - 1);
    this._panelWidth = isFullWidth ? w : Math.abs(x - this.start.x);
    this._panelHeight = isFullHeight ? h : Math.abs(y - this.start.y);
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
