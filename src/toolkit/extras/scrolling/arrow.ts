/*
 * Draws a box with a small triangle at one end of a scrollbar and reports presses on it to that
 * scrollbar. The constructor takes its geometry from the scrollbar and registers either touch or
 * mouse listeners. Mouse events change the look and the resting flag, and a press or release goes
 * on to `handleArrowDown` or `handleArrowUp`. Touches go to `processArrowDown` and
 * `processArrowUp` and leave the look as it is.
 */
import {
  atNextMouseUp,
  HyvAgent,
  HyvContainer,
  HyvLinearGradientFill,
  HyvPolygon,
  HyvRect,
  HyvSolidFill,
  HyvSolidStroke,
} from '../../../toolkit';
import type { MouseInput, TouchInput } from '../../interaction/input';
import type { HyvScrollbar } from './scrollbar';

/**
 * Serves as the index into TRIANGLES, so the ORIENT_ constants and the rows there must keep the
 * same order.
 */
type Orientation = 0 | 1 | 2 | 3;

/** The triangle around its middle, by orientation. */
const TRIANGLES = [
  [-2, -3, 2, 0, -2, 3],
  [-3, 2, 0, -2, 3, 2],
  [2, -3, -2, 0, 2, 3],
  [-3, -2, 0, 2, 3, -2],
];

/** A button at one end of a scrollbar. */
export class HyvScrollbarArrow extends HyvContainer {
  static readonly ORIENT_RIGHT = 0;
  static readonly ORIENT_UP = 1;
  static readonly ORIENT_LEFT = 2;
  static readonly ORIENT_DOWN = 3;
  static readonly WIDTH = 15;
  static readonly BG_UP_FILL_COLORS = ['#ffffff', '#ffffff'];
  static readonly BG_UP_FILL_ALPHAS = [0, 0];
  static readonly BG_OVER_FILL_COLORS = ['#0d8cf9', '#4ab5fc'];
  static readonly BG_OVER_FILL_ALPHAS = [1, 1];
  static readonly BG_DOWN_FILL_COLORS = ['#4e555e', '#a7b7d4'];
  static readonly BG_DOWN_FILL_ALPHAS = [1, 1];
  static readonly ARROW_UP_FILL = '#000000';
  static readonly ARROW_OVER_FILL = '#000000';
  static readonly ARROW_DOWN_FILL = '#ffffff';
  static readonly ARROW_UP_BORDER = '#000000';
  static readonly ARROW_OVER_BORDER = '#000000';
  static readonly ARROW_DOWN_BORDER = '#4e555e';

  private readonly __rect: HyvRect;
  private readonly __triangle: HyvPolygon;
  private __disabled = false;
  /**
   * The finger that holds the arrow. None is null rather than 0, as 0 is a valid identifier.
   */
  private __touchId: number | null = null;

  constructor(
    private readonly __scrollbar: HyvScrollbar,
    private readonly __orientation: Orientation,
  ) {
    super(__scrollbar.getContext());
    const { ORIENT_DOWN, ORIENT_RIGHT } = HyvScrollbarArrow;
    // The arrow fills the stretch before the scroll area. For a vertical bar at 300, 0 of 20 by
    // 200 whose area starts at 15, the down arrow gets x 300, y 0 + 200 - 15 = 185, width 20 and
    // height 15.
    const length = __scrollbar.getScrollAreaStart();
    const isHorizontal = __scrollbar.isHorizontal();
    const w = isHorizontal ? length : __scrollbar.getWidth();
    const h = isHorizontal ? __scrollbar.getHeight() : length;
    const x = __scrollbar.getX() + (__orientation === ORIENT_RIGHT ? __scrollbar.getWidth() - w : 0);
    const y = __scrollbar.getY() + (__orientation === ORIENT_DOWN ? __scrollbar.getHeight() - h : 0);
    this.__rect = new HyvRect(this.getContext(), x, y, w, h);
    this.__rect.setPixelHinting(true);
    // Even places hold x and odd ones y, moved to the middle of the box. In a box at 300, 185 of
    // 20 by 15 the down triangle's tip (0, 2) lands at 310, 194.5.
    const points = TRIANGLES[__orientation].map((value, i) => value + (i % 2 ? y + h / 2 : x + w / 2));
    this.__triangle = new HyvPolygon(this.getContext(), points);
    // The triangle lies over the box and would otherwise catch events meant for it.
    this.__triangle.setMouseEnabled(false);
    this.addChild(this.__rect);
    this.addChild(this.__triangle);
    this._drawOutState();
    const isTouch = HyvAgent.getAgent().isTouchDevice();
    const types = isTouch
      ? ['touchstart', 'touchmove', 'touchend']
      : ['mouseover', 'mouseout', 'mousedown', 'mouseup'];
    for (const type of types) {
      this.addEventListener(type, isTouch ? this.__hearTouch : this.__hearMouse, false, this);
    }
  }

  getOrientation(): Orientation {
    return this.__orientation;
  }

  /** A held arrow rests while the pointer is beside it. */
  isDisabled(): boolean {
    return this.__disabled;
  }

  private __hearMouse(event: MouseInput): void {
    event.preventDefault();
    // The other events mean that the pointer is on the arrow, so coming back with the button still
    // held ends the rest.
    this.__disabled = event.type === 'mouseout';
    if (event.type === 'mouseout') {
      this._drawOutState();
    } else if (event.type === 'mousedown') {
      this._drawDownState();
      // The button may come up outside the arrow, where no mouseup is heard here, so the scrollbar
      // is told of the next release as well.
      atNextMouseUp(() => this.__scrollbar.processGlobalMouseUp());
      this.__scrollbar.handleArrowDown(this, event);
    } else {
      this._drawOverState();
      if (event.type === 'mouseup') {
        this.__scrollbar.handleArrowUp(this, event);
      }
    }
  }

  private __hearTouch(event: TouchInput): void {
    event.blockTouchHold();
    event.preventDefault();
    // At touchend the lifted finger is no longer in `targetTouches`, which is why the release
    // below searches `changedTouches`. A second finger is ignored while the first one holds the
    // arrow.
    const [touch] = event.targetTouches;
    if (event.type === 'touchstart' && this.__touchId === null && touch) {
      this.__touchId = touch.identifier;
      this.__scrollbar.processArrowDown(this);
    } else if (
      event.type === 'touchend' &&
      event.changedTouches.some(({ identifier }) => identifier === this.__touchId)
    ) {
      this.__touchId = null;
      this.__scrollbar.processArrowUp();
    }
  }

  _drawOutState(): void {
    const { BG_UP_FILL_COLORS, BG_UP_FILL_ALPHAS, ARROW_UP_FILL, ARROW_UP_BORDER } = HyvScrollbarArrow;
    this.__draw(BG_UP_FILL_COLORS, BG_UP_FILL_ALPHAS, ARROW_UP_FILL, ARROW_UP_BORDER, 0);
  }

  _drawOverState(): void {
    const { BG_OVER_FILL_COLORS, BG_OVER_FILL_ALPHAS, ARROW_OVER_FILL, ARROW_OVER_BORDER } =
      HyvScrollbarArrow;
    this.__draw(BG_OVER_FILL_COLORS, BG_OVER_FILL_ALPHAS, ARROW_OVER_FILL, ARROW_OVER_BORDER, 0);
  }

  _drawDownState(): void {
    const { BG_DOWN_FILL_COLORS, BG_DOWN_FILL_ALPHAS, ARROW_DOWN_FILL, ARROW_DOWN_BORDER } =
      HyvScrollbarArrow;
    this.__draw(BG_DOWN_FILL_COLORS, BG_DOWN_FILL_ALPHAS, ARROW_DOWN_FILL, ARROW_DOWN_BORDER, 1);
  }

  private __draw(
    colors: string[],
    alphas: number[],
    fill: string,
    border: string,
    borderWidth: number,
  ): void {
    this.__rect.setFill(new HyvLinearGradientFill(0, colors, alphas));
    this.__triangle.setFill(new HyvSolidFill(fill));
    this.__triangle.setStroke(new HyvSolidStroke(border, 1, borderWidth));
  }
}
