import { getAlpha, getRGB } from '../colors/channels';
import { HyvFill } from './fill';

export class HyvSolidFill extends HyvFill {
  private color: string;
  private alpha: number;

  /** Without an alpha, the colour's own counts. */
  constructor(color?: string | null, alpha?: number | null) {
    super();
    const text = color || 'none';
    this.color = alpha === null || alpha === undefined ? getRGB(text) : text;
    this.alpha = alpha ?? getAlpha(text);
  }

  getColor(): string {
    return this.color;
  }

  setColor(color: string): void {
    if (!this.isLocked()) {
      this.color = color;
    }
  }

  getAlpha(): number {
    return this.alpha;
  }

  setAlpha(alpha: number): void {
    if (!this.isLocked()) {
      this.alpha = alpha;
    }
  }
}
