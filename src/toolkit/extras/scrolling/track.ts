import { HyvAgent, HyvContainer, HyvLinearGradientFill, HyvRect, HyvSolidStroke } from '../../../toolkit';
import type { HyvTouch } from '../../events/touch';
import type { MouseInput, TouchInput } from '../../interaction/input';
import type { HyvScrollbar } from './scrollbar';

/** What the thumb of a scrollbar moves on. */
export class HyvScrollbarBackground extends HyvContainer {
  static readonly BORDER_COLOR = 'rgb(206,211,226)';
  static readonly FILL_COLORS = ['#fafafb', '#e7e9ef'];

  private touch?: HyvTouch;

  constructor(private readonly scrollbar: HyvScrollbar) {
    super(scrollbar.getContext());
    const { FILL_COLORS, BORDER_COLOR } = HyvScrollbarBackground;
    const [x, y, w, h] = [scrollbar.getX(), scrollbar.getY(), scrollbar.getWidth(), scrollbar.getHeight()];
    const rect = new HyvRect(scrollbar.getContext(), x, y, w, h);
    rect.setStroke(new HyvSolidStroke(BORDER_COLOR));
    rect.setFill(new HyvLinearGradientFill(scrollbar.isHorizontal() ? 90 : 180, FILL_COLORS));
    rect.setPixelHinting(true);
    this.addChild(rect);
    if (HyvAgent.getAgent().isTouchDevice()) {
      this.addEventListener('touchstart', this.hearTouch, false, this);
      this.addEventListener('touchend', this.hearTouch, false, this);
    } else {
      this.addEventListener('click', this.click, false, this);
    }
  }

  private click(event: MouseInput): void {
    event.preventDefault();
    this.page(event);
  }

  private hearTouch(event: TouchInput): void {
    event.blockTouchHold();
    event.preventDefault();
    if (event.type === 'touchstart') {
      this.touch = event.targetTouches[0];
    } else if (event.changedTouches.some((touch) => touch.identifier === this.touch?.identifier)) {
      this.page(event.changedTouches[0]);
    }
  }

  private page({ pageX, pageY }: { pageX: number; pageY: number }): void {
    const point = this.getContext().getRelativePosition(pageX, pageY);
    if (point) {
      this.scrollbar.processBackgroundClick(point);
    }
  }
}
