/** The published classes of the data cursor, each under its published name. */
export { HyvDCEH } from './base-handler';
export { HyvDataCursor, HyvDataCursorHorizontal, HyvDataCursorVertical } from './data-cursor';
export { HyvChartDCEH } from './handler';
