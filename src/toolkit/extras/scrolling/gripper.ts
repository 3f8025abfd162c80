/*
 * Draws a handle at one end of a scrollbar's thumb and passes drags on it to the scrollbar. An
 * outer `__rect` takes the pointer and shows as the nail where the inner `__grippy` leaves it
 * free; touch devices add a larger, unseen area for fingers. They get their place from the thumb
 * by `updatePosition`, which has to be called again once the thumb has moved or changed its
 * length. The state methods choose a look, and `__paint` finds its constants by name.
 */
import { HyvLinearGradientFill, HyvRect, HyvSolidFill, HyvSolidStroke } from '../../../toolkit';
import type { HyvTouch } from '../../events/touch';
import type { TouchInput } from '../../interaction/input';
import { DraggedPart, type Place } from './dragged-part';
import type { HyvScrollbarThumb } from './thumb';

type GripperSide = 0 | 1 | 2 | 3;

type Look = 'UP' | 'OVER' | 'TOUCH' | 'DOWN';

/** One end of a thumb, which can be moved by itself. A narrow nail at its outer edge belongs to it. */
export class HyvScrollbarGripper extends DraggedPart {
  static readonly TYPE_LEFT = 0;
  static readonly TYPE_RIGHT = 1;
  static readonly TYPE_TOP = 2;
  static readonly TYPE_BOTTOM = 3;
  static readonly SIZE_GRIPPY = 6;
  static readonly SIZE_NAIL = 2;
  static readonly TOUCH_WIDTH = 28;
  static readonly TOUCH_HEIGHT = 25;
  /** Keeps a part there for the pointer while it can't be seen. */
  static readonly UNSEEN = 0.001;
  /**
   * A look needs six constants named to this pattern, three for each part, because `__paint` puts
   * the names together at run time.
   */
  static readonly GRIPPY_UP_BORDER_COLOR = '#097bf8';
  static readonly GRIPPY_UP_FILL_COLORS = ['#0477f8', '#68befe'];
  static readonly GRIPPY_UP_FILL_ALPHAS = [1, 1];
  static readonly NAIL_UP_BORDER_COLOR = '#097bf8';
  static readonly NAIL_UP_FILL_COLORS = ['#1280f8', '#c1ddfc'];
  static readonly NAIL_UP_FILL_ALPHAS = [1, 1];
  static readonly GRIPPY_OVER_BORDER_COLOR = '#097bf8';
  static readonly GRIPPY_OVER_FILL_COLORS = ['#0477f8', '#68befe'];
  static readonly GRIPPY_OVER_FILL_ALPHAS = [1, 1];
  static readonly NAIL_OVER_BORDER_COLOR = '#097bf8';
  static readonly NAIL_OVER_FILL_COLORS = ['#1280f8', '#c1ddfc'];
  static readonly NAIL_OVER_FILL_ALPHAS = [1, 1];
  static readonly GRIPPY_TOUCH_BORDER_COLOR = '#c2cadb';
  static readonly GRIPPY_TOUCH_FILL_COLORS = ['#ffffff', '#c2cadb'];
  static readonly GRIPPY_TOUCH_FILL_ALPHAS = [1, 1];
  static readonly NAIL_TOUCH_BORDER_COLOR = '#c2cadb';
  static readonly NAIL_TOUCH_FILL_COLORS = ['#ffffff', '#c2cadb'];
  static readonly NAIL_TOUCH_FILL_ALPHAS = [1, 1];
  static readonly GRIPPY_DOWN_BORDER_COLOR = '#097bf8';
  static readonly GRIPPY_DOWN_FILL_COLORS = ['#3595fe', '#034ea0'];
  static readonly GRIPPY_DOWN_FILL_ALPHAS = [1, 1];
  static readonly NAIL_DOWN_BORDER_COLOR = '#097bf8';
  static readonly NAIL_DOWN_FILL_COLORS = ['#ffffff', '#bfdefd'];
  static readonly NAIL_DOWN_FILL_ALPHAS = [1, 1];

  protected readonly __rect: HyvRect;
  private readonly __grippy: HyvRect;
  private readonly __touchArea?: HyvRect;

  constructor(
    private readonly __thumb: HyvScrollbarThumb,
    private readonly __type: GripperSide,
  ) {
    super(__thumb.getContext());
    const { SIZE_GRIPPY, SIZE_NAIL, TOUCH_HEIGHT, TOUCH_WIDTH, UNSEEN } = HyvScrollbarGripper;
    const context = this.getContext();
    const isHorizontal = __thumb.isHorizontal();
    const [x, y, w, h] = [__thumb.getX(), __thumb.getY(), __thumb.getWidth(), __thumb.getHeight()];
    // Depth runs along the scrollbar; across it a part is as thick as the thumb. A horizontal
    // thumb 20 high gets a gripper of 8 by 20.
    const createPart = (depth: number) =>
      isHorizontal ? new HyvRect(context, x, y, depth, h) : new HyvRect(context, x, y, w, depth);
    this.__rect = createPart(SIZE_GRIPPY + SIZE_NAIL);
    this.__rect.setCursor(isHorizontal ? 'e-resize' : 'n-resize');
    this.__grippy = createPart(SIZE_GRIPPY);
    this.__grippy.setPixelHinting(true);
    // The pointer is left to `__rect`, which carries the resize cursor.
    this.__grippy.setMouseEnabled(false);
    this.addChild(this.__rect);
    if (this.__isTouch) {
      this.__touchArea = new HyvRect(context, x, y, TOUCH_WIDTH, TOUCH_HEIGHT);
      this.__touchArea.setFill(new HyvSolidFill('white', UNSEEN));
      // Added before the grippy, so that it lies below and doesn't cover it.
      this.__rect.addChild(this.__touchArea);
    }
    this.__rect.addChild(this.__grippy);
    this.updatePosition();
    if (this.__isTouch) {
      // A finger can't hover, so on touch devices the gripper shows from the start. With a mouse
      // it stays unseen until the pointer comes.
      this._drawOverState();
    } else {
      this._drawOutState();
    }
  }

  getType(): GripperSide {
    return this.__type;
  }

  __isAtStart(): boolean {
    return this.__type === HyvScrollbarGripper.TYPE_LEFT || this.__type === HyvScrollbarGripper.TYPE_TOP;
  }

  getContainer(): HyvRect {
    return this.__rect;
  }

  updatePosition(): void {
    const { __thumb: thumb, __rect: rect, __grippy: grippy } = this;
    const { SIZE_GRIPPY, SIZE_NAIL, TOUCH_HEIGHT, TOUCH_WIDTH } = HyvScrollbarGripper;
    // The nail lies at the outer edge, so at the start of the thumb the grippy moves inward by its
    // size. For a thumb at x 115 and 100 wide, the left rect and grippy are at 115 and 117, the
    // right ones both at 207.
    const nail = this.__isAtStart() ? SIZE_NAIL : 0;
    const depth = SIZE_GRIPPY + SIZE_NAIL;
    if (thumb.isHorizontal()) {
      rect.setX(this.__isAtStart() ? thumb.getX() : thumb.getX() + thumb.getWidth() - depth);
      grippy.setX(rect.getX() + nail);
    } else {
      rect.setY(this.__isAtStart() ? thumb.getY() : thumb.getY() + thumb.getHeight() - depth);
      grippy.setY(rect.getY() + nail);
    }
    // Centred on the grippy, hence after that has moved. A grippy of 6 by 20 at 117, 0 gives 117 -
    // 22 / 2 = 106 and 0 - 5 / 2 = -2.5.
    this.__touchArea?.setPos(
      grippy.getX() - (TOUCH_WIDTH - grippy.getWidth()) / 2,
      grippy.getY() - (TOUCH_HEIGHT - grippy.getHeight()) / 2,
    );
  }

  override setAlpha(alpha: number): void {
    this.__rect.setAlpha(alpha);
    // At UNSEEN itself the grippy is hidden, since the comparison is strict, while `__rect` stays
    // to notice the pointer.
    this.__grippy.setVisible(alpha > HyvScrollbarGripper.UNSEEN);
  }

  private __draw(look: Look): void {
    const isHorizontal = this.__thumb.isHorizontal();
    this.__paint(this.__grippy, `GRIPPY_${look}`, isHorizontal ? 270 : 0);
    this.__paint(this.__rect, `NAIL_${look}`, isHorizontal ? 90 : 180);
  }

  private __paint(part: HyvRect, look: `${'GRIPPY' | 'NAIL'}_${Look}`, angle: number): void {
    const looks = HyvScrollbarGripper;
    part.setStroke(new HyvSolidStroke(looks[`${look}_BORDER_COLOR`]));
    part.setFill(
      new HyvLinearGradientFill(angle, looks[`${look}_FILL_COLORS`], looks[`${look}_FILL_ALPHAS`]),
    );
  }

  /**
   * Leaves the alpha alone, so a visible gripper stays visible when a drag ends.
   */
  _drawUpState(): void {
    this.__draw('UP');
  }

  _drawOutState(): void {
    this.setAlpha(HyvScrollbarGripper.UNSEEN);
    this.__draw('UP');
  }

  _drawOverState(): void {
    this.setAlpha(1);
    if (this.__isTouch) {
      this.drawPlainState();
    } else {
      this.drawHighlightState();
    }
  }

  _drawDownState(): void {
    this.__draw('DOWN');
  }

  drawHighlightState(): void {
    this.__draw('OVER');
  }

  drawPlainState(): void {
    this.__draw('TOUCH');
  }

  protected __startDrag(place: Place): void {
    this.__thumb.__getScrollbar().handleGripDragStart(this, place);
  }

  protected __moveDrag(place: Place): void {
    this.__thumb.__getScrollbar().handleGripDragMove(this, place);
  }

  protected __endDrag(place: Place): void {
    this.__thumb.__getScrollbar().handleGripDragEnd(this, place);
  }

  immediateTouchAttempted(event: TouchInput, touch: HyvTouch): void {
    this.__claim(event, touch, this.__thumb, 'gripper');
  }

  /**
   * The event may be null here, and the end is reported without a place, by `processGripDragEnd`
   * instead of `__endDrag`.
   */
  immediateTouchEnded(event: TouchInput | null): void {
    event?.preventDefault();
    this.__thumb.__calmDown();
    this.__thumb.__getScrollbar().processGripDragEnd();
  }
}
