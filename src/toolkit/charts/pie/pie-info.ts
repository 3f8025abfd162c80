import { type HyvCSSStyle, HyvFill } from '../../../toolkit';
import type { Converter } from '../records';
import { LABEL_POS_UNSPEC, LABEL_TYPE_UNSPEC, type LabelPosition, type LabelType } from './label-codes';
import { recordOf, unset } from './record-of';

interface NumberFormat {
  getFormattedValue(value: number): string;
}

/** How all slices of a pie look. */
export class HyvPieInfo extends recordOf({
  getLabelPosition: LABEL_POS_UNSPEC as LabelPosition,
  getLabelType: LABEL_TYPE_UNSPEC as LabelType,
  getFeelerColor: '#000000',
  getConverter: unset<Partial<Converter> | null>(),
  getCSSStyle: unset<HyvCSSStyle | null>(),
  getValueFormat: unset<NumberFormat | null>(),
  getLabels: unset<string[] | null>(),
  isSliceInteractive: false,
  getFillType: HyvFill.NONE as number,
  hasVisualEffects: true,
  getId: unset<string | null>(),
  isInitFx: false,
  getAnimationDuration: unset<number>(),
}) {}
