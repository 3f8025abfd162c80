import { HyvObj, HyvRect, HyvSolidStroke, readRectangle } from '../../toolkit';
import type { HyvContext } from '../context/context';
import type { HyvContainer } from '../display/container';
import type { Box, HyvPoint } from '../geometry/values';
import type { LogicalObject } from '../interaction/logical-object';

/** An application's own band may be a plain shape. */
type Panel = HyvRect & Partial<Pick<MarqueePanel, 'setPanelSize' | 'setBandAttributes' | 'Render'>>;

class MarqueePanel extends HyvRect {
  setPanelSize(width: number, height: number): void {
    this.setRect(0, 0, width, height);
  }

  setBandAttributes(width: number, color: string): void {
    this.setStroke(new HyvSolidStroke(color, 1, width));
  }

  /** This one shows each change by itself. */
  Render(): void {}
}

/** Draws a band around what the mouse is dragged over, within a region of the stage. */
export class HyvMarqueeHandler extends HyvObj {
  static readonly PANEL_BEHAVIOR_BOTH = 0;
  static readonly PANEL_BEHAVIOR_HORIZ = 1;
  static readonly PANEL_BEHAVIOR_VERT = 2;

  protected m_iBandWidth = 1;
  protected m_iBandColor = '#c0c0c0';
  /** The band, from the region's corner. */
  protected _panelX = 0;
  protected _panelY = 0;
  protected _panelWidth = 0;
  protected _panelHeight = 0;
  protected _panel!: Panel;
  protected _isMarqueeEnabled = true;
  protected m_bMouseDown = false;
  /** Where the mouse is and where the drag began, from the region's corner. */
  protected m_mouseX = 0;
  protected m_mouseY = 0;
  protected m_iStartPosX = 0;
  protected m_iStartPosY = 0;
  protected m_prevPosX = 0;
  protected m_prevPosY = 0;
  protected readonly x: number;
  protected readonly y: number;
  protected readonly m_w: number;
  protected readonly m_h: number;

  constructor(
    protected readonly _context: HyvContext,
    protected readonly _rootDisplayable: HyvContainer,
    region: Box,
    protected readonly _panelBehavior: number = HyvMarqueeHandler.PANEL_BEHAVIOR_BOTH,
  ) {
    super();
    const { x, y, w, h } = readRectangle(region);
    this.x = x;
    this.y = y;
    this.m_w = w;
    this.m_h = h;
    this._panel = this.InitMarqueePanel() ?? this._panel;
  }

  /** Keeps the panel, or answers it. */
  InitMarqueePanel(): Panel | void {
    const panel = new MarqueePanel(this._context);
    panel.setMouseEnabled(false);
    panel.setVisible(false);
    this._rootDisplayable.addChild(panel);
    return panel;
  }

  isMarqueeEnabled(): boolean {
    return this._isMarqueeEnabled;
  }

  enableMarquee(enabled: boolean): void {
    this._isMarqueeEnabled = enabled;
  }

  isMarqueeHappening(): boolean {
    return this.m_bMouseDown;
  }

  processDragStart(point: HyvPoint, _item?: LogicalObject | null): boolean {
    this.__follow(point);
    const starts = this._isMarqueeEnabled && this.isInBounds();
    if (starts) {
      this.m_bMouseDown = true;
      this.m_iStartPosX = this.m_prevPosX = this.m_mouseX;
      this.m_iStartPosY = this.m_prevPosY = this.m_mouseY;
    }
    return starts;
  }

  isInBounds(): boolean {
    const { m_mouseX: x, m_mouseY: y } = this;
    return x >= 0 && x <= this.m_w && y >= 0 && y <= this.m_h;
  }

  processDragMove(point: HyvPoint): boolean {
    this.__follow(point);
    return this._isMarqueeEnabled && this.handleMarqueeMove();
  }

  processDragEnd(point: HyvPoint): void {
    this.__follow(point);
    if (this.m_bMouseDown) {
      this.m_bMouseDown = false;
      if (this._isMarqueeEnabled) {
        this.handleMarqueeEnd();
      }
    }
  }

  cancelMarqueeZoom(): void {
    this.removeCursor();
    this.m_bMouseDown = false;
    this._panel.setVisible(false);
  }

  /** Hears of the band when the drag has ended. */
  HandleMarqueeDone(): void {}

  updateCursor(): void {}

  removeCursor(): void {}

  private __follow({ x, y }: HyvPoint): void {
    this.m_mouseX = x - this.x;
    this.m_mouseY = y - this.y;
  }

  handleMarqueeMove(): boolean {
    this.updateCursor();
    if (this.m_bMouseDown) {
      this.calcMarqueeCoords();
      if (this._panel.setPanelSize) {
        this._panel.setPanelSize(this._panelWidth, this._panelHeight);
      } else {
        this._panel.setRect(0, 0, this._panelWidth, this._panelHeight);
      }
      this._panel.Render?.();
      this._panel.setTranslateX(this.x + this._panelX);
      this._panel.setTranslateY(this.y + this._panelY);
      this._panel.setBandAttributes?.(this.m_iBandWidth, this.m_iBandColor);
      this._panel.setVisible(true);
    }
    return this.m_bMouseDown;
  }

  handleMarqueeEnd(): void {
    this.removeCursor();
    this.calcMarqueeCoords();
    this._panel.setVisible(false);
    this.HandleMarqueeDone();
  }

  /** A band over the whole width or height follows the mouse in the other direction only. */
  calcMarqueeCoords(): void {
    const { m_w: w, m_h: h } = this;
    const x = Math.min(Math.max(this.m_mouseX, 0), w);
    const y = Math.min(Math.max(this.m_mouseY, 0), h);
    const isFullWidth = this._panelBehavior === HyvMarqueeHandler.PANEL_BEHAVIOR_VERT;
    const isFullHeight = this._panelBehavior === HyvMarqueeHandler.PANEL_BEHAVIOR_HORIZ;
    this._panelX = isFullWidth ? 0 : Math.min(this.m_iStartPosX, x - 1);
    this._panelY = isFullHeight ? 0 : Math.min(this.m_iStartPosY, y - 1);
    this._panelWidth = isFullWidth ? w : Math.abs(x - this.m_iStartPosX);
    this._panelHeight = isFullHeight ? h : Math.abs(y - this.m_iStartPosY);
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
    region: Box,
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
