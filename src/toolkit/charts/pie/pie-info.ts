import { type HyvCSSStyle, HyvFill, HyvObj } from '../../../toolkit';
import type { Converter } from '../records';
import { LABEL_POS_UNSPEC, LABEL_TYPE_UNSPEC, type LabelPosition, type LabelType } from './label-codes';

interface NumberFormat {
  getFormattedValue(value: number): string;
}

/** How all slices of a pie look. */
export class HyvPieInfo extends HyvObj {
  private __labelPosition: LabelPosition = LABEL_POS_UNSPEC;
  private __labelType: LabelType = LABEL_TYPE_UNSPEC;
  private __feelerColor: string = '#000000';
  private __converter?: Partial<Converter> | null;
  private __cssStyle?: HyvCSSStyle | null;
  private __valueFormat?: NumberFormat | null;
  private __labels?: string[] | null;
  private __sliceInteractive: boolean = false;
  private __fillType: number = HyvFill.NONE;
  private __visualEffects: boolean = true;
  private __id?: string | null;
  private __initFx: boolean = false;
  private __animationDuration?: number;

  getLabelPosition(): LabelPosition {
    return this.__labelPosition;
  }

  setLabelPosition(labelPosition: LabelPosition): void {
    this.__labelPosition = labelPosition;
  }

  getLabelType(): LabelType {
    return this.__labelType;
  }

  setLabelType(labelType: LabelType): void {
    this.__labelType = labelType;
  }

  getFeelerColor(): string {
    return this.__feelerColor;
  }

  setFeelerColor(feelerColor: string): void {
    this.__feelerColor = feelerColor;
  }

  getConverter(): Partial<Converter> | null | undefined {
    return this.__converter;
  }

  setConverter(converter?: Partial<Converter> | null): void {
    this.__converter = converter;
  }

  getCSSStyle(): HyvCSSStyle | null | undefined {
    return this.__cssStyle;
  }

  setCSSStyle(cssStyle?: HyvCSSStyle | null): void {
    this.__cssStyle = cssStyle;
  }

  getValueFormat(): NumberFormat | null | undefined {
    return this.__valueFormat;
  }

  setValueFormat(valueFormat?: NumberFormat | null): void {
    this.__valueFormat = valueFormat;
  }

  getLabels(): string[] | null | undefined {
    return this.__labels;
  }

  setLabels(labels?: string[] | null): void {
    this.__labels = labels;
  }

  isSliceInteractive(): boolean {
    return this.__sliceInteractive;
  }

  setSliceInteractive(sliceInteractive: boolean): void {
    this.__sliceInteractive = sliceInteractive;
  }

  getFillType(): number {
    return this.__fillType;
  }

  setFillType(fillType: number): void {
    this.__fillType = fillType;
  }

  hasVisualEffects(): boolean {
    return this.__visualEffects;
  }

  setVisualEffects(visualEffects: boolean): void {
    this.__visualEffects = visualEffects;
  }

  getId(): string | null | undefined {
    return this.__id;
  }

  setId(id?: string | null): void {
    this.__id = id;
  }

  isInitFx(): boolean {
    return this.__initFx;
  }

  setInitFx(initFx: boolean): void {
    this.__initFx = initFx;
  }

  getAnimationDuration(): number | undefined {
    return this.__animationDuration;
  }

  setAnimationDuration(animationDuration?: number): void {
    this.__animationDuration = animationDuration;
  }
}
