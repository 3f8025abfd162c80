/*
 * Fades objects through their alpha: the way in sets 0 before it animates to 1, while the way out
 * sets no start and runs from the object's present alpha.
 */
import type { HyvDisplayable } from '../../display/displayable';
import { HyvBaseAnimation } from './base-animation';
import { animateAlpha } from './transform';

export class HyvAnimFadeIn extends HyvBaseAnimation {
  protected override InitStartState(object: HyvDisplayable): void {
    object.setAlpha(0);
  }

  protected override InitEndState(object: HyvDisplayable): void {
    animateAlpha(this.__animator, object, 1);
  }
}

export class HyvAnimFadeOut extends HyvBaseAnimation {
  protected override InitEndState(object: HyvDisplayable): void {
    animateAlpha(this.__animator, object, 0);
  }
}
