import { HyvLinearGradientFill, HyvRect, HyvSolidFill, HyvSolidStroke } from '../../../toolkit';
import type { HyvTouch } from '../../events/touch';
import type { HyvPoint } from '../../geometry/values';
import type { TouchInput } from '../../interaction/input';
import { DraggedPart } from './dragged-part';
import type { HyvScrollbarThumb } from './thumb';

type GripperSide = 0 | 1 | 2 | 3;

interface Colors {
  border: string;
  fill: string[];
}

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
  static readonly GRIPPY_UP_BORDER_COLOR = '#097bf8';
  static readonly GRIPPY_UP_FILL_COLORS = ['#0477f8', '#68befe'];
  static readonly NAIL_UP_BORDER_COLOR = '#097bf8';
  static readonly NAIL_UP_FILL_COLORS = ['#1280f8', '#c1ddfc'];
  static readonly GRIPPY_TOUCH_BORDER_COLOR = '#c2cadb';
  static readonly GRIPPY_TOUCH_FILL_COLORS = ['#ffffff', '#c2cadb'];
  static readonly NAIL_TOUCH_BORDER_COLOR = '#c2cadb';
  static readonly NAIL_TOUCH_FILL_COLORS = ['#ffffff', '#c2cadb'];
  static readonly GRIPPY_DOWN_BORDER_COLOR = '#097bf8';
  static readonly GRIPPY_DOWN_FILL_COLORS = ['#3595fe', '#034ea0'];
  static readonly NAIL_DOWN_BORDER_COLOR = '#097bf8';
  static readonly NAIL_DOWN_FILL_COLORS = ['#ffffff', '#bfdefd'];

  protected readonly rect: HyvRect;
  private readonly grippy: HyvRect;
  private readonly touchArea?: HyvRect;

  constructor(
    private readonly thumb: HyvScrollbarThumb,
    private readonly type: GripperSide,
  ) {
    super(thumb.getContext());
    const { SIZE_GRIPPY, SIZE_NAIL, TOUCH_HEIGHT, TOUCH_WIDTH, UNSEEN } = HyvScrollbarGripper;
    const context = this.getContext();
    const isHorizontal = thumb.isHorizontal();
    const [x, y, w, h] = [thumb.getX(), thumb.getY(), thumb.getWidth(), thumb.getHeight()];
    const createPart = (depth: number) =>
      isHorizontal ? new HyvRect(context, x, y, depth, h) : new HyvRect(context, x, y, w, depth);
    this.rect = createPart(SIZE_GRIPPY + SIZE_NAIL);
    this.rect.setCursor(isHorizontal ? 'e-resize' : 'n-resize');
    this.grippy = createPart(SIZE_GRIPPY);
    this.grippy.setPixelHinting(true);
    this.grippy.setMouseEnabled(false);
    this.addChild(this.rect);
    if (this.isTouch) {
      this.touchArea = new HyvRect(context, x, y, TOUCH_WIDTH, TOUCH_HEIGHT);
      this.touchArea.setFill(new HyvSolidFill('white', UNSEEN));
      this.rect.addChild(this.touchArea);
    }
    this.rect.addChild(this.grippy);
    this.updatePosition();
    if (this.isTouch) {
      this._drawOverState();
    } else {
      this._drawOutState();
    }
  }

  getType(): GripperSide {
    return this.type;
  }

  isAtStart(): boolean {
    return this.type === HyvScrollbarGripper.TYPE_LEFT || this.type === HyvScrollbarGripper.TYPE_TOP;
  }

  getContainer(): HyvRect {
    return this.rect;
  }

  updatePosition(): void {
    const { thumb, rect, grippy } = this;
    const { SIZE_GRIPPY, SIZE_NAIL, TOUCH_HEIGHT, TOUCH_WIDTH } = HyvScrollbarGripper;
    const nail = this.isAtStart() ? SIZE_NAIL : 0;
    const depth = SIZE_GRIPPY + SIZE_NAIL;
    if (thumb.isHorizontal()) {
      rect.setX(this.isAtStart() ? thumb.getX() : thumb.getX() + thumb.getWidth() - depth);
      grippy.setX(rect.getX() + nail);
    } else {
      rect.setY(this.isAtStart() ? thumb.getY() : thumb.getY() + thumb.getHeight() - depth);
      grippy.setY(rect.getY() + nail);
    }
    this.touchArea?.setPos(
      grippy.getX() - (TOUCH_WIDTH - grippy.getWidth()) / 2,
      grippy.getY() - (TOUCH_HEIGHT - grippy.getHeight()) / 2,
    );
  }

  override setAlpha(alpha: number): void {
    this.rect.setAlpha(alpha);
    this.grippy.setVisible(alpha > HyvScrollbarGripper.UNSEEN);
  }

  private draw(grippy: Colors, nail: Colors): void {
    const isHorizontal = this.thumb.isHorizontal();
    this.grippy.setStroke(new HyvSolidStroke(grippy.border));
    this.grippy.setFill(new HyvLinearGradientFill(isHorizontal ? 270 : 0, grippy.fill));
    this.setStroke(new HyvSolidStroke(nail.border));
    this.setFill(new HyvLinearGradientFill(isHorizontal ? 90 : 180, nail.fill));
  }

  _drawUpState(): void {
    this.drawHighlightState();
  }

  _drawOutState(): void {
    this.setAlpha(HyvScrollbarGripper.UNSEEN);
    this.drawHighlightState();
  }

  _drawOverState(): void {
    this.setAlpha(1);
    if (this.isTouch) {
      this.drawPlainState();
    } else {
      this.drawHighlightState();
    }
  }

  _drawDownState(): void {
    const colors = HyvScrollbarGripper;
    this.draw(
      { border: colors.GRIPPY_DOWN_BORDER_COLOR, fill: colors.GRIPPY_DOWN_FILL_COLORS },
      { border: colors.NAIL_DOWN_BORDER_COLOR, fill: colors.NAIL_DOWN_FILL_COLORS },
    );
  }

  drawHighlightState(): void {
    const colors = HyvScrollbarGripper;
    this.draw(
      { border: colors.GRIPPY_UP_BORDER_COLOR, fill: colors.GRIPPY_UP_FILL_COLORS },
      { border: colors.NAIL_UP_BORDER_COLOR, fill: colors.NAIL_UP_FILL_COLORS },
    );
  }

  drawPlainState(): void {
    const colors = HyvScrollbarGripper;
    this.draw(
      { border: colors.GRIPPY_TOUCH_BORDER_COLOR, fill: colors.GRIPPY_TOUCH_FILL_COLORS },
      { border: colors.NAIL_TOUCH_BORDER_COLOR, fill: colors.NAIL_TOUCH_FILL_COLORS },
    );
  }

  protected startDrag(point: HyvPoint): void {
    this.thumb.getScrollbar().processGripDragStart(this, point);
  }

  protected moveDrag(point: HyvPoint): void {
    this.thumb.getScrollbar().processGripDragMove(this, point);
  }

  protected endDrag(point: HyvPoint): void {
    this.thumb.getScrollbar().handleGripDragEnd(this, point);
  }

  immediateTouchAttempted(event: TouchInput, touch: HyvTouch): void {
    this.claim(event, touch, this.thumb, 'gripper');
  }

  immediateTouchEnded(event: TouchInput | null): void {
    event?.preventDefault();
    this.thumb.calmDown();
    this.thumb.getScrollbar().processGripDragEnd();
  }
}
