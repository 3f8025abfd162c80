import { HyvObj } from '../../../toolkit';
import type { HyvChartDataItem } from '../interaction/data-item';

/** What a slice of a pie stands for, and how it looks. */
export class HyvSliceInfo extends HyvObj {
  private __id?: HyvChartDataItem;
  private __index?: number;
  private __explode: number = 0;
  private __value?: number;
  private __text?: string | null;
  private __tooltip?: string | null;
  private __fillColor?: string;
  private __fillAlpha?: number;
  private __fillPattern?: string | null;
  private __strokeColor?: string | null;
  private __strokeAlpha?: number;
  private __action?: string | null;
  private __contextMenuId?: string | null;

  getId(): HyvChartDataItem | undefined {
    return this.__id;
  }

  setId(id?: HyvChartDataItem): void {
    this.__id = id;
  }

  getIndex(): number | undefined {
    return this.__index;
  }

  setIndex(index?: number): void {
    this.__index = index;
  }

  getExplode(): number {
    return this.__explode;
  }

  setExplode(explode: number): void {
    this.__explode = explode;
  }

  getValue(): number | undefined {
    return this.__value;
  }

  setValue(value?: number): void {
    this.__value = value;
  }

  getText(): string | null | undefined {
    return this.__text;
  }

  setText(text?: string | null): void {
    this.__text = text;
  }

  getTooltip(): string | null | undefined {
    return this.__tooltip;
  }

  setTooltip(tooltip?: string | null): void {
    this.__tooltip = tooltip;
  }

  getFillColor(): string | undefined {
    return this.__fillColor;
  }

  setFillColor(fillColor?: string): void {
    this.__fillColor = fillColor;
  }

  getFillAlpha(): number | undefined {
    return this.__fillAlpha;
  }

  setFillAlpha(fillAlpha?: number): void {
    this.__fillAlpha = fillAlpha;
  }

  getFillPattern(): string | null | undefined {
    return this.__fillPattern;
  }

  setFillPattern(fillPattern?: string | null): void {
    this.__fillPattern = fillPattern;
  }

  getStrokeColor(): string | null | undefined {
    return this.__strokeColor;
  }

  setStrokeColor(strokeColor?: string | null): void {
    this.__strokeColor = strokeColor;
  }

  getStrokeAlpha(): number | undefined {
    return this.__strokeAlpha;
  }

  setStrokeAlpha(strokeAlpha?: number): void {
    this.__strokeAlpha = strokeAlpha;
  }

  getAction(): string | null | undefined {
    return this.__action;
  }

  setAction(action?: string | null): void {
    this.__action = action;
  }

  getContextMenuId(): string | null | undefined {
    return this.__contextMenuId;
  }

  setContextMenuId(contextMenuId?: string | null): void {
    this.__contextMenuId = contextMenuId;
  }
}
