import { HyvObj } from '../../../toolkit';

export class HyvHtmlTimer extends HyvObj {
  private interval?: number;

  startTimer(milliseconds: number, callback: () => void, owner?: unknown): void {
    this.interval = window.setInterval(() => callback.call(owner), milliseconds);
  }

  stopTimer(): void {
    window.clearInterval(this.interval);
    this.interval = undefined;
  }
}
