import type { HyvDisplayable } from '../../display/displayable';
import { HyvAnimator } from '../animator';
import { HyvBaseAnimation } from './base-animation';

export class HyvAnimFadeIn extends HyvBaseAnimation {
  protected override InitStartState(object: HyvDisplayable): void {
    object.setAlpha(0);
  }

  protected override InitEndState(object: HyvDisplayable): void {
    this.animator.addProp(HyvAnimator.TYPE_NUMBER, object, object.getAlpha, object.setAlpha, 1);
  }
}

export class HyvAnimFadeOut extends HyvBaseAnimation {
  protected override InitEndState(object: HyvDisplayable): void {
    this.animator.addProp(HyvAnimator.TYPE_NUMBER, object, object.getAlpha, object.setAlpha, 0);
  }
}
