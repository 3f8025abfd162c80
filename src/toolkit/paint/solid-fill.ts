import { getAlpha, getRGB } from '../colors/channels';
import { HyvFill } from './fill';

export class HyvSolidFill extends HyvFill {
  private __color: string;
  private __alpha: number;

  /** Without an alpha, the colour's own counts. */
  constructor(color?: string | null, alpha?: number | null) {
    super();
    const text = color || 'none';
    this.__color = alpha === null || alpha === undefined ? getRGB(text) : text;
    this.__alpha = alpha ?? getAlpha(text);
  }

  getColor(): string {
    return this.__color;
  }

  setColor(color: string): void {
    if (!this.isLocked()) {
      this.__color = color;
    }
  }

  getAlpha(): number {
    return this.__alpha;
  }

  setAlpha(alpha: number): void {
    if (!this.isLocked()) {
      this.__alpha = alpha;
    }
  }
}
