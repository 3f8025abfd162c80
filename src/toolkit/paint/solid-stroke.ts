import { HyvStroke } from './stroke';

export class HyvSolidStroke extends HyvStroke {
  private __color: string | null;
  private __alpha: number | null;

  constructor(color?: string | null, alpha?: number | null, width?: number | null) {
    super(width);
    this.setType(HyvStroke.SOLID);
    this.__color = color ?? null;
    this.__alpha = alpha ?? null;
  }

  getColor(): string | null {
    return this.__color;
  }

  setColor(color: string): void {
    if (!this.isLocked()) {
      this.__color = color;
    }
  }

  getAlpha(): number {
    return this.__alpha ?? 1;
  }

  setAlpha(alpha: number): void {
    if (!this.isLocked()) {
      this.__alpha = alpha;
    }
  }
}
