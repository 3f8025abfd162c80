import { HyvBundle } from '../../../toolkit';
import * as english from '../../resource/english.data';
import * as units from '../../resource/english-units.data';

/** The English texts of gauges. Those of a chart in the user's language serve gauges too. */
export class HyvGaugeBundle extends HyvBundle {
  readonly EMPTY_TEXT = english.EMPTY_TEXT;
  readonly SCALING_SUFFIX_THOUSAND = units.HYV_SCALING_THOUSAND;
  readonly SCALING_SUFFIX_MILLION = units.HYV_SCALING_MILLION;
  readonly SCALING_SUFFIX_BILLION = units.HYV_SCALING_BILLION;
  readonly SCALING_SUFFIX_TRILLION = units.HYV_SCALING_TRILLION;
  readonly SCALING_SUFFIX_QUADRILLION = units.HYV_SCALING_QUADRILLION;
}
