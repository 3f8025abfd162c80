import { HyvStroke } from './stroke';

export class HyvSolidStroke extends HyvStroke {
  private color: string | null;
  private alpha: number | null;

  constructor(color?: string | null, alpha?: number | null, width?: number | null) {
    super(width);
    this.setType(HyvStroke.SOLID);
    this.color = color ?? null;
    this.alpha = alpha ?? null;
  }

  getColor(): string | null {
    return this.color;
  }

  setColor(color: string): void {
    if (!this.isLocked()) {
      this.color = color;
    }
  }

  getAlpha(): number {
    return this.alpha ?? 1;
  }

  setAlpha(alpha: number): void {
    if (!this.isLocked()) {
      this.alpha = alpha;
    }
  }
}
