import { type HyvCSSStyle, HyvFill, HyvObj } from '../../../toolkit';
import type { Converter } from '../records';
import { LABEL_POS_UNSPEC, LABEL_TYPE_UNSPEC, type LabelPosition, type LabelType } from './label-codes';

interface NumberFormat {
  getFormattedValue(value: number): string;
}

/** How all slices of a pie look. */
export class HyvPieInfo extends HyvObj {
  private labelPosition: LabelPosition = LABEL_POS_UNSPEC;
  private labelType: LabelType = LABEL_TYPE_UNSPEC;
  private feelerColor: string = '#000000';
  private converter?: Partial<Converter> | null;
  private cssStyle?: HyvCSSStyle | null;
  private valueFormat?: NumberFormat | null;
  private labels?: string[] | null;
  private sliceInteractive: boolean = false;
  private fillType: number = HyvFill.NONE;
  private visualEffects: boolean = true;
  private id?: string | null;
  private initFx: boolean = false;
  private animationDuration?: number;

  getLabelPosition(): LabelPosition {
    return this.labelPosition;
  }

  setLabelPosition(labelPosition: LabelPosition): void {
    this.labelPosition = labelPosition;
  }

  getLabelType(): LabelType {
    return this.labelType;
  }

  setLabelType(labelType: LabelType): void {
    this.labelType = labelType;
  }

  getFeelerColor(): string {
    return this.feelerColor;
  }

  setFeelerColor(feelerColor: string): void {
    this.feelerColor = feelerColor;
  }

  getConverter(): Partial<Converter> | null | undefined {
    return this.converter;
  }

  setConverter(converter?: Partial<Converter> | null): void {
    this.converter = converter;
  }

  getCSSStyle(): HyvCSSStyle | null | undefined {
    return this.cssStyle;
  }

  setCSSStyle(cssStyle?: HyvCSSStyle | null): void {
    this.cssStyle = cssStyle;
  }

  getValueFormat(): NumberFormat | null | undefined {
    return this.valueFormat;
  }

  setValueFormat(valueFormat?: NumberFormat | null): void {
    this.valueFormat = valueFormat;
  }

  getLabels(): string[] | null | undefined {
    return this.labels;
  }

  setLabels(labels?: string[] | null): void {
    this.labels = labels;
  }

  isSliceInteractive(): boolean {
    return this.sliceInteractive;
  }

  setSliceInteractive(sliceInteractive: boolean): void {
    this.sliceInteractive = sliceInteractive;
  }

  getFillType(): number {
    return this.fillType;
  }

  setFillType(fillType: number): void {
    this.fillType = fillType;
  }

  hasVisualEffects(): boolean {
    return this.visualEffects;
  }

  setVisualEffects(visualEffects: boolean): void {
    this.visualEffects = visualEffects;
  }

  getId(): string | null | undefined {
    return this.id;
  }

  setId(id?: string | null): void {
    this.id = id;
  }

  isInitFx(): boolean {
    return this.initFx;
  }

  setInitFx(initFx: boolean): void {
    this.initFx = initFx;
  }

  getAnimationDuration(): number | undefined {
    return this.animationDuration;
  }

  setAnimationDuration(animationDuration?: number): void {
    this.animationDuration = animationDuration;
  }
}
