/*
 * Calls back again and again, not just once, until stopTimer clears the interval whose number
 * startTimer has kept.
 */
import { HyvObj } from '../../../toolkit';

export class HyvHtmlTimer extends HyvObj {
  private __interval?: number;

  startTimer(milliseconds: number, callback: () => void, owner?: unknown): void {
    this.__interval = window.setInterval(() => callback.call(owner), milliseconds);
  }

  stopTimer(): void {
    window.clearInterval(this.__interval);
    this.__interval = undefined;
  }
}
