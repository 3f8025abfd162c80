/** The published classes of the canvas back-end, each under its published name. */
export { HyvCanvasArc } from './arc';
export { HyvCanvasCircle, HyvCanvasOval } from './circle';
export { HyvCanvasContainer } from './container';
export { HyvCanvasContext } from './context';
export { HyvCanvasDisplayable } from './displayable';
export { HyvCanvasImplFactory } from './factory';
export { HyvCanvasHostExt } from './host-ext';
export { HyvCanvasImage } from './image';
export { HyvCanvasLine } from './line';
export { HyvCanvasMarker } from './marker';
export { HyvCanvasPath } from './path';
export { HyvCanvasPolygon, HyvCanvasPolyline } from './points';
export { HyvCanvasRect } from './rect';
export { HyvCanvasShape } from './shape';
export { HyvCanvasStage } from './stage';
export { HyvCanvasText } from './text';
export { HyvCanvasTextArea } from './text-area';

import { HyvDocumentUtils, utilityClass } from '../../toolkit';
import * as bounds from './bounds';
import { createCanvasDocument } from './canvas-utils';
import * as documentUtils from './document-utils';
import * as outlines from './outlines';
import * as paint from './paint';
import { measureText } from './text-size';

export const HyvCanvasDocumentUtils = utilityClass(documentUtils, HyvDocumentUtils);
export const HyvCanvasDrawUtils = utilityClass({ ...outlines, ...paint });
export const HyvCanvasTextUtils = utilityClass({ measureText });
export const HyvCanvasUtils = utilityClass({ createCanvasDocument });
export const HyvObjDimUtils = utilityClass(bounds);
