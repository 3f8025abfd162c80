import { HyvObj } from '../../../toolkit';

/** A layer that may come into the drawing by a movement. */
export abstract class AnimatedLayer extends HyvObj {
  private __animation: string | null = null;
  private __animationDuration?: number;

  setAnimation(name: string | null): void {
    this.__animation = name;
  }

  getAnimation(): string | null {
    return this.__animation;
  }

  setAnimationDuration(seconds: number): void {
    this.__animationDuration = seconds;
  }

  getAnimationDuration(): number | undefined {
    return this.__animationDuration;
  }
}
