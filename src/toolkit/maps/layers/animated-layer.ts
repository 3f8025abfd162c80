import { HyvObj } from '../../../toolkit';

/** A layer that may come into the drawing by a movement. */
export abstract class AnimatedLayer extends HyvObj {
  private animation: string | null = null;
  private animationDuration?: number;

  setAnimation(name: string | null): void {
    this.animation = name;
  }

  getAnimation(): string | null {
    return this.animation;
  }

  setAnimationDuration(seconds: number): void {
    this.animationDuration = seconds;
  }

  getAnimationDuration(): number | undefined {
    return this.animationDuration;
  }
}
