export { getUnmeasuredZoom } from './agent/agent';

import './publish';

export { DEFAULT_DURATION, toObjects } from './animation/effects/base-animation';
export {
  animateMatrix,
  animateScale,
  animateTranslation,
  ValueAnimation,
} from './animation/effects/transform';
export * from './classes';
export { pageColor } from './colors/page-color';
export { readRectangle } from './geometry/values';
export { _getShapeOutlineHelper, getShapeOutline } from './import/outline';
export { eventOf } from './interaction/events/event-of';
export { isCancelled } from './interaction/input';
export { atNextMouseUp, followMouse } from './interaction/press';
export { hasLeftStart, isSideways } from './interaction/touch/fingers';
export { publishLate } from './late-classes';
export { HUMAN_CMDS } from './markers/human-figure';
export * as markerTemplates from './markers/marker-templates';
export { addOperation, publishClasses, utilityClass } from './object-model';
export { readOptions } from './options/read-options';
export { listRecords, numberOr, readConverter, readFlag, readNumber, splitKeys } from './plain-values';
export { runtime } from './runtime';
export { DEFAULT_FONT_COLOR, DEFAULT_FONT_FAMILY } from './styles/css-style';
export { getReadingSide, isLocaleR2L, keepMinusInFront } from './styles/reading-direction';
export { fontText, measureFont, measureText } from './text/measure-text';
export { findFittingStart } from './text/truncate';
export { uniqueNumber } from './unique-id';
export { writeNumber } from './write-number';
