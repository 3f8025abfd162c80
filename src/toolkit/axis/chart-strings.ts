import { HyvBundle } from '../../toolkit';
import * as english from '../resource/english.data';
import * as units from '../resource/english-units.data';

/** The English texts of charts. Each is looked up in the user's language under its name here. */
export class HyvChartBundle extends HyvBundle {
  static readonly EMPTY_TEXT = english.EMPTY_TEXT;
  static readonly DEFAULT_GROUP_NAME = english.DEFAULT_GROUP_NAME;
  static readonly LABEL_SERIES = english.LABEL_SERIES;
  static readonly LABEL_GROUP = english.LABEL_GROUP;
  static readonly LABEL_VALUE = english.LABEL_VALUE;
  static readonly LABEL_X = english.LABEL_X;
  static readonly LABEL_Y = english.LABEL_Y;
  static readonly LABEL_Z = english.LABEL_Z;
  static readonly LABEL_LOW = english.LABEL_LOW;
  static readonly LABEL_HIGH = english.LABEL_HIGH;
  static readonly LABEL_OTHER = 'Other';

  readonly SCALING_SUFFIX_THOUSAND = units.HYV_SCALING_THOUSAND;
  readonly SCALING_SUFFIX_MILLION = units.HYV_SCALING_MILLION;
  readonly SCALING_SUFFIX_BILLION = units.HYV_SCALING_BILLION;
  readonly SCALING_SUFFIX_TRILLION = units.HYV_SCALING_TRILLION;
  readonly SCALING_SUFFIX_QUADRILLION = units.HYV_SCALING_QUADRILLION;
}
