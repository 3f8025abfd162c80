import { HyvChartBundle } from '../../axis';
import type { HyvChart as Chart } from '../chart';

type TextName =
  | 'EMPTY_TEXT'
  | 'DEFAULT_GROUP_NAME'
  | 'LABEL_SERIES'
  | 'LABEL_GROUP'
  | 'LABEL_VALUE'
  | 'LABEL_X'
  | 'LABEL_Y'
  | 'LABEL_Z'
  | 'LABEL_LOW'
  | 'LABEL_HIGH';

/** A text of the chart in the user's language. */
export function getText(chart: Chart, name: TextName, value?: string | number): string {
  return chart.getBundle().getRBString(HyvChartBundle[name], value, `HyvChartBundle.${name}`);
}
