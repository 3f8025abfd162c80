/*
 * Draws the track behind the thumb and turns a click or a tap on it into a page of scrolling. It
 * decides nothing about direction or distance: the page position becomes a stage point, and the
 * scrollbar compares that with the thumb.
 */
import { HyvAgent, HyvContainer, HyvLinearGradientFill, HyvRect, HyvSolidStroke } from '../../../toolkit';
import type { HyvTouch } from '../../events/touch';
import type { MouseInput, TouchInput } from '../../interaction/input';
import type { HyvScrollbar } from './scrollbar';

/** What the thumb of a scrollbar moves on. */
export class HyvScrollbarBackground extends HyvContainer {
  static readonly BORDER_COLOR = 'rgb(206,211,226)';
  static readonly FILL_COLORS = ['#fafafb', '#e7e9ef'];

  /**
   * The touch that began on the track, kept so that its end can be recognised by identifier.
   */
  private __touch?: HyvTouch;

  constructor(private readonly __scrollbar: HyvScrollbar) {
    super(__scrollbar.getContext());
    const { FILL_COLORS, BORDER_COLOR } = HyvScrollbarBackground;
    const [x, y, w, h] = [
      __scrollbar.getX(),
      __scrollbar.getY(),
      __scrollbar.getWidth(),
      __scrollbar.getHeight(),
    ];
    const rect = new HyvRect(__scrollbar.getContext(), x, y, w, h);
    rect.setStroke(new HyvSolidStroke(BORDER_COLOR));
    rect.setFill(new HyvLinearGradientFill(__scrollbar.isHorizontal() ? 90 : 180, FILL_COLORS));
    rect.setPixelHinting(true);
    this.addChild(rect);
    // One kind of listener is chosen for good. With both, a tap that the browser also reports as a
    // click could page twice.
    if (HyvAgent.getAgent().isTouchDevice()) {
      this.addEventListener('touchstart', this.__hearTouch, false, this);
      this.addEventListener('touchend', this.__hearTouch, false, this);
    } else {
      this.addEventListener('click', this.__click, false, this);
    }
  }

  private __click(event: MouseInput): void {
    event.preventDefault();
    this.__page(event);
  }

  private __hearTouch(event: TouchInput): void {
    event.blockTouchHold();
    event.preventDefault();
    if (event.type === 'touchstart') {
      // Touching down just notes the touch; paging waits until that touch is lifted.
      this.__touch = event.targetTouches[0];
    } else if (event.changedTouches.some((touch) => touch.identifier === this.__touch?.identifier)) {
      this.__page(event.changedTouches[0]);
    }
  }

  private __page({ pageX, pageY }: { pageX: number; pageY: number }): void {
    const point = this.getContext().getRelativePosition(pageX, pageY);
    // Without a position on the stage there is nothing to compare with the thumb, and the click is
    // dropped.
    if (point) {
      this.__scrollbar.processBackgroundClick(point);
    }
  }
}
