import { HyvObj } from '../../../toolkit';
import type { HyvChartDataItem } from '../interaction/data-item';

/** What a slice of a pie stands for, and how it looks. */
export class HyvSliceInfo extends HyvObj {
  id?: HyvChartDataItem;
  index?: number;
  explode: number = 0;
  value?: number;
  text?: string | null;
  tooltip?: string | null;
  fillColor?: string;
  fillAlpha?: number;
  fillPattern?: string | null;
  strokeColor?: string | null;
  strokeAlpha?: number;
  action?: string | null;
  contextMenuId?: string | null;

  getId(): HyvChartDataItem | undefined {
    return this.id;
  }

  setId(id?: HyvChartDataItem): void {
    this.id = id;
  }

  getIndex(): number | undefined {
    return this.index;
  }

  setIndex(index?: number): void {
    this.index = index;
  }

  getExplode(): number {
    return this.explode;
  }

  setExplode(explode: number): void {
    this.explode = explode;
  }

  getValue(): number | undefined {
    return this.value;
  }

  setValue(value?: number): void {
    this.value = value;
  }

  getText(): string | null | undefined {
    return this.text;
  }

  setText(text?: string | null): void {
    this.text = text;
  }

  getTooltip(): string | null | undefined {
    return this.tooltip;
  }

  setTooltip(tooltip?: string | null): void {
    this.tooltip = tooltip;
  }

  getFillColor(): string | undefined {
    return this.fillColor;
  }

  setFillColor(fillColor?: string): void {
    this.fillColor = fillColor;
  }

  getFillAlpha(): number | undefined {
    return this.fillAlpha;
  }

  setFillAlpha(fillAlpha?: number): void {
    this.fillAlpha = fillAlpha;
  }

  getFillPattern(): string | null | undefined {
    return this.fillPattern;
  }

  setFillPattern(fillPattern?: string | null): void {
    this.fillPattern = fillPattern;
  }

  getStrokeColor(): string | null | undefined {
    return this.strokeColor;
  }

  setStrokeColor(strokeColor?: string | null): void {
    this.strokeColor = strokeColor;
  }

  getStrokeAlpha(): number | undefined {
    return this.strokeAlpha;
  }

  setStrokeAlpha(strokeAlpha?: number): void {
    this.strokeAlpha = strokeAlpha;
  }

  getAction(): string | null | undefined {
    return this.action;
  }

  setAction(action?: string | null): void {
    this.action = action;
  }

  getContextMenuId(): string | null | undefined {
    return this.contextMenuId;
  }

  setContextMenuId(contextMenuId?: string | null): void {
    this.contextMenuId = contextMenuId;
  }
}
