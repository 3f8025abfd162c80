import { HyvBundle } from '../../../toolkit';

/** The English texts of gauges. Those of a chart in the user's language serve gauges too. */
export class HyvGaugeBundle extends HyvBundle {
  readonly EMPTY_TEXT = 'No data to display';
  readonly SCALING_SUFFIX_THOUSAND = 'K';
  readonly SCALING_SUFFIX_MILLION = 'M';
  readonly SCALING_SUFFIX_BILLION = 'B';
  readonly SCALING_SUFFIX_TRILLION = 'T';
  readonly SCALING_SUFFIX_QUADRILLION = 'Q';
}
