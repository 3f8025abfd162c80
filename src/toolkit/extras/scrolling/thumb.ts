/*
 * Draws the thumb of a scrollbar and passes its drags on. It keeps no position of its own to
 * decide by: a drag is turned into a stage point and given to the scrollbar, which works out the
 * new place and calls updateSize, and the thumb then reads that place back. The colours and the
 * visibility of the grippers follow the pointer's state, with a different resting look on touch
 * devices, where nothing can hover. A touch is taken over only if no other part has claimed it.
 */
import { HyvLinearGradientFill, HyvPath, HyvPathUtils, HyvRect, HyvSolidStroke } from '../../../toolkit';
import type { HyvTouch } from '../../events/touch';
import type { TouchInput } from '../../interaction/input';
import { DraggedPart, getStagePoint, type Place } from './dragged-part';
import { HyvScrollbarGripper } from './gripper';
import type { HyvScrollbar } from './scrollbar';

/** Lines in the thumb's middle, to take hold of. */
const GRIP_LINES = [-4.5, -1.5, 1.5, 4.5];
/**
 * Half the length of a grip line, which is therefore 6 long across the bar.
 */
const GRIP_REACH = 3;

/** Shows which part of the content is in sight, and moves it. */
export class HyvScrollbarThumb extends DraggedPart {
  static readonly UP_BORDER_COLOR = '#c2cadb';
  static readonly UP_FILL_COLORS = ['#ffffff', '#e4eef8'];
  static readonly UP_FILL_ALPHAS = [1, 1];
  /**
   * The pressed colours below equal the resting ones, so the highlight belongs to hovering and
   * goes away while the button is down.
   */
  static readonly OVER_BORDER_COLOR = '#097bf8';
  static readonly OVER_FILL_COLORS = ['#ffffff', '#bfdefd'];
  static readonly OVER_FILL_ALPHAS = [1, 1];
  static readonly DOWN_BORDER_COLOR = '#c2cadb';
  static readonly DOWN_FILL_COLORS = ['#ffffff', '#e4eef8'];
  static readonly DOWN_FILL_ALPHAS = [1, 1];
  static readonly GRIP_ZONE_COLOR = '#b6bbca';

  protected readonly __rect: HyvRect;
  private readonly __grippers: HyvScrollbarGripper[] = [];
  private readonly __grip: HyvPath;

  constructor(
    private readonly __scrollbar: HyvScrollbar,
    drawGrippers: boolean,
  ) {
    super(__scrollbar.getContext());
    const { TYPE_BOTTOM, TYPE_LEFT, TYPE_RIGHT, TYPE_TOP } = HyvScrollbarGripper;
    this.__rect = new HyvRect(this.getContext(), __scrollbar.getX(), __scrollbar.getY());
    this.__rect.setPixelHinting(true);
    // Starts at the full size of the bar. updateSize changes the bar's direction alone, so the
    // size across it comes from here and stays.
    this.__rect.setWidth(__scrollbar.getWidth());
    this.__rect.setHeight(__scrollbar.getHeight());
    this.addChild(this.__rect);
    // Grippers sit at the two ends of the bar's direction: left and right, or top and bottom.
    // Without them the list stays empty and the loops over it do nothing.
    if (drawGrippers) {
      const types = __scrollbar.isHorizontal()
        ? ([TYPE_LEFT, TYPE_RIGHT] as const)
        : ([TYPE_TOP, TYPE_BOTTOM] as const);
      for (const type of types) {
        const gripper = new HyvScrollbarGripper(this, type);
        this.__grippers.push(gripper);
        this.__rect.addChild(gripper);
      }
    }
    // Has to exist before updateSize, which writes the lines into it.
    this.__grip = new HyvPath(this.getContext());
    this.__grip.setStroke(new HyvSolidStroke(HyvScrollbarThumb.GRIP_ZONE_COLOR));
    this.__rect.addChild(this.__grip);
    // The thumb sizes itself here because the scrollbar does not hold it yet and cannot ask for
    // it.
    this.updateSize();
    // With no hovering on touch devices, grippers would never come into sight, so the over state
    // is the one to begin with.
    if (this.__isTouch) {
      this._drawOverState();
    } else {
      this._drawUpState();
    }
  }

  isHorizontal(): boolean {
    return this.__scrollbar.isHorizontal();
  }

  __getScrollbar(): HyvScrollbar {
    return this.__scrollbar;
  }

  /**
   * Called after the scrollbar has stored a new start and length. A bar at x 10 with a thumb start
   * of 20 puts the thumb at x 30. Grippers and grip lines come last, since they follow the new
   * size.
   */
  updateSize(): void {
    const scrollbar = this.__scrollbar;
    if (scrollbar.isHorizontal()) {
      this.setX(scrollbar.getX() + scrollbar.getThumbStart());
      this.setWidth(scrollbar.getThumbLength());
    } else {
      this.setY(scrollbar.getY() + scrollbar.getThumbStart());
      this.setHeight(scrollbar.getThumbLength());
    }
    for (const gripper of this.__grippers) {
      gripper.updatePosition();
    }
    this.__placeGrip();
  }

  /** The shape stays: a finger that went down on it would lose the thumb with it. */
  private __placeGrip(): void {
    // The middle of the thumb in both directions. For x 30 and width 80 it is 70, and the lines of
    // a horizontal bar stand at 65.5, 68.5, 71.5 and 74.5.
    const x = this.getX() + this.getWidth() / 2;
    const y = this.getY() + this.getHeight() / 2;
    const lines = GRIP_LINES.map((offset) =>
      this.__scrollbar.isHorizontal()
        ? HyvPathUtils.moveTo(x + offset, y - GRIP_REACH) + HyvPathUtils.lineTo(x + offset, y + GRIP_REACH)
        : HyvPathUtils.moveTo(x - GRIP_REACH, y + offset) + HyvPathUtils.lineTo(x + GRIP_REACH, y + offset),
    );
    this.__grip.setCmds(lines.join(''));
  }

  /**
   * Size goes to the rectangle, which is the thumb's visible body; the thumb itself stores none.
   */
  setWidth(width: number): void {
    this.__rect.setWidth(width);
  }

  setHeight(height: number): void {
    this.__rect.setHeight(height);
  }

  private __draw(border: string, colors: string[], alphas: number[]): void {
    this.setStroke(new HyvSolidStroke(border));
    this.setFill(new HyvLinearGradientFill(this.isHorizontal() ? 270 : 0, colors, alphas));
  }

  /**
   * Hides grippers by their alpha and leaves them in place as children, so they need not be made
   * again.
   */
  private __showGrippers(alpha: number): void {
    for (const gripper of this.__grippers) {
      gripper.setAlpha(alpha);
    }
  }

  _drawUpState(): void {
    this.drawPlainState();
    this.__showGrippers(HyvScrollbarGripper.UNSEEN);
  }

  _drawOutState(): void {
    this._drawUpState();
  }

  _drawOverState(): void {
    // A finger gets the plain colours here, since on touch devices this is the resting state; the
    // grippers are shown in both cases.
    if (this.__isTouch) {
      this.drawPlainState();
    } else {
      this.drawHighlightState();
    }
    this.__showGrippers(1);
  }

  _drawDownState(): void {
    const { DOWN_BORDER_COLOR, DOWN_FILL_COLORS, DOWN_FILL_ALPHAS } = HyvScrollbarThumb;
    this.__draw(DOWN_BORDER_COLOR, DOWN_FILL_COLORS, DOWN_FILL_ALPHAS);
    this.__showGrippers(HyvScrollbarGripper.UNSEEN);
  }

  drawHighlightState(): void {
    const { OVER_BORDER_COLOR, OVER_FILL_COLORS, OVER_FILL_ALPHAS } = HyvScrollbarThumb;
    this.__draw(OVER_BORDER_COLOR, OVER_FILL_COLORS, OVER_FILL_ALPHAS);
  }

  drawPlainState(): void {
    const { UP_BORDER_COLOR, UP_FILL_COLORS, UP_FILL_ALPHAS } = HyvScrollbarThumb;
    this.__draw(UP_BORDER_COLOR, UP_FILL_COLORS, UP_FILL_ALPHAS);
  }

  /**
   * Colours the thumb and its grippers together and leaves the alpha alone, so hidden grippers
   * remain hidden.
   */
  drawFullHighlightState(): void {
    this.drawHighlightState();
    for (const gripper of this.__grippers) {
      gripper.drawHighlightState();
    }
  }

  /**
   * Undoes drawFullHighlightState. As alpha is not touched, grippers that are in sight on a touch
   * device stay there.
   */
  drawFullPlainState(): void {
    this.drawPlainState();
    for (const gripper of this.__grippers) {
      gripper.drawPlainState();
    }
  }

  /**
   * The three drag methods differ in the step they report; the scrollbar keeps where the drag
   * began, so they must come in the order start, move, end.
   */
  protected __startDrag(place: Place): void {
    this.__scrollbar.processThumbDragStart(getStagePoint(this.getContext(), place));
  }

  protected __moveDrag(place: Place): void {
    this.__scrollbar.processThumbDragMove(getStagePoint(this.getContext(), place));
  }

  protected __endDrag(place: Place): void {
    this.__scrollbar.processThumbDragEnd(getStagePoint(this.getContext(), place));
  }

  /** A gripper in the thumb has heard of the finger before. */
  immediateTouchAttempted(event: TouchInput, touch: HyvTouch): void {
    // A touch that is already known belongs to the part that claimed it. Claiming it again would
    // move the thumb while a gripper is resizing it.
    if (!this.getContext().getTouchManager().containsTouchId(touch.identifier)) {
      this.__claim(event, touch, this, 'thumb');
    }
  }

  immediateTouchEnded(event: TouchInput | null, touch: HyvTouch): void {
    // The event may be null, so the end of the drag is worked out from the touch alone.
    event?.preventDefault();
    this.__calmDown();
    this.__endDrag(touch);
  }

  /** Another finger may still hold a part of the scrollbar. */
  __calmDown(): void {
    if (!this.getContext().getTouchManager().containsGrouping(this.__scrollbar)) {
      this.drawFullPlainState();
    }
  }
}
