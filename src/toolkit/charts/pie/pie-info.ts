import { type HyvCSSStyle, HyvFill } from '../../../toolkit';
import type { Converter } from '../../plain-values';
import { LABEL_POS_UNSPEC, LABEL_TYPE_UNSPEC, type LabelPosition, type LabelType } from './label-codes';
import { recordOf, unset, value } from './record-of';

interface NumberFormat {
  getFormattedValue(value: number): string;
}

/** How all slices of a pie look. */
export class HyvPieInfo extends recordOf({
  __labelPosition: value('getLabelPosition', 'setLabelPosition', LABEL_POS_UNSPEC as LabelPosition),
  __labelType: value('getLabelType', 'setLabelType', LABEL_TYPE_UNSPEC as LabelType),
  __feelerColor: value('getFeelerColor', 'setFeelerColor', '#000000'),
  __converter: value('getConverter', 'setConverter', unset<Partial<Converter> | null | undefined>()),
  __cssStyle: value('getCSSStyle', 'setCSSStyle', unset<HyvCSSStyle | null | undefined>()),
  __valueFormat: value('getValueFormat', 'setValueFormat', unset<NumberFormat | null | undefined>()),
  __labels: value('getLabels', 'setLabels', unset<string[] | null | undefined>()),
  __isSliceInteractive: value('isSliceInteractive', 'setSliceInteractive', false),
  __fillType: value('getFillType', 'setFillType', HyvFill.NONE as number),
  __hasVisualEffects: value('hasVisualEffects', 'setVisualEffects', true),
  __id: value('getId', 'setId', unset<string | null | undefined>()),
  __isInitFx: value('isInitFx', 'setInitFx', false),
  __animationDuration: value('getAnimationDuration', 'setAnimationDuration', unset<number | undefined>()),
}) {}
