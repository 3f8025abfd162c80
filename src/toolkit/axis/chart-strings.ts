import { HyvBundle } from '../../toolkit';

/** The English texts of charts. Each is looked up in the user's language under its name here. */
export class HyvChartBundle extends HyvBundle {
  static readonly EMPTY_TEXT = 'No data to display';
  static readonly DEFAULT_GROUP_NAME = 'Group {0}';
  static readonly LABEL_SERIES = 'Series: {0}';
  static readonly LABEL_GROUP = 'Group: {0}';
  static readonly LABEL_VALUE = 'Value: {0}';
  static readonly LABEL_X = 'X: {0}';
  static readonly LABEL_Y = 'Y: {0}';
  static readonly LABEL_Z = 'Z: {0}';
  static readonly LABEL_LOW = 'Low: {0}';
  static readonly LABEL_HIGH = 'High: {0}';
  static readonly LABEL_OTHER = 'Other';

  readonly SCALING_SUFFIX_THOUSAND = 'K';
  readonly SCALING_SUFFIX_MILLION = 'M';
  readonly SCALING_SUFFIX_BILLION = 'B';
  readonly SCALING_SUFFIX_TRILLION = 'T';
  readonly SCALING_SUFFIX_QUADRILLION = 'Q';
}
