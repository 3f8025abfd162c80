export const LABEL_POS_UNSPEC = -1;
export const LABEL_POS_NONE = 0;
export const LABEL_POS_INSIDE = 1;
export const LABEL_POS_OUTSIDE = 2;
/** Lines join the labels to their slices. */
export const LABEL_POS_OUTSIDE_FEELERS = 3;
export type LabelPosition = -1 | 0 | 1 | 2 | 3;

export const LABEL_TYPE_UNSPEC = -1;
export const LABEL_TYPE_PERCENT = 0;
export const LABEL_TYPE_VALUE = 1;
export const LABEL_TYPE_TEXT = 2;
export const LABEL_TYPE_TEXT_PERCENT = 3;
export const LABEL_TYPE_TEXT_VALUE = 4;
export const LABEL_TYPE_CUSTOM = 5;
export type LabelType = -1 | 0 | 1 | 2 | 3 | 4 | 5;
