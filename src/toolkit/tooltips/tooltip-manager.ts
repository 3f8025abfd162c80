import { HyvObj } from '../object-model';

/** Shows no tips. Applications that show them in their own way build on it. */
export class HyvTooltipManager extends HyvObj {
  showTooltip(..._tip: unknown[]): void {}

  showDatatip(..._tip: unknown[]): void {}

  hideTooltip(): void {}
}
