/** The English texts of charts and gauges. */
export const LABEL_GROUP = 'Group: {0}';
export const LABEL_LOW = 'Low: {0}';
export const DEFAULT_GROUP_NAME = 'Group {0}';
export const LABEL_SERIES = 'Series: {0}';
export const EMPTY_TEXT = 'No data to display';
export const LABEL_HIGH = 'High: {0}';
export const LABEL_VALUE = 'Value: {0}';
export const LABEL_Z = 'Z: {0}';
export const LABEL_Y = 'Y: {0}';
export const LABEL_X = 'X: {0}';
