/** The published classes of the canvas back-end, each under its published name. */
export { HyvCanvasArc } from './arc';
export { HyvCanvasCircle, HyvCanvasOval } from './circle';
export { HyvCanvasContainer } from './container';
export { HyvCanvasContext } from './context';
export { HyvCanvasDisplayable } from './displayable';
export { HyvCanvasDocumentUtils, HyvCanvasImplFactory } from './factory';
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

import { utilityClass } from '../../toolkit';
import * as bounds from './bounds';
import { createCanvasDocument } from './canvas-utils';
import * as outlines from './outlines';
import * as paint from './paint';
import { measureText } from './text-size';

export const HyvCanvasDrawUtils = utilityClass({
  FILL: paint.FILL,
  NOACTION: paint.NOACTION,
  STROKE: paint.STROKE,
  applyClipRegion: paint.applyClipRegion,
  applyDrawAttrs: paint.applyDrawAttrs,
  applyFill: paint.applyFill,
  applyStroke: paint.applyStroke,
  continueLine: outlines.continueLine,
  drawArc: outlines.drawArc,
  drawDashedLine: outlines.drawDashedLine,
  drawEllipse: outlines.drawEllipse,
  drawLine: outlines.drawLine,
  drawPath: outlines.drawPath,
  drawPolygon: outlines.drawPolygon,
  drawPolyline: outlines.drawPolyline,
  drawRect: outlines.drawRect,
  drawRoundRect: outlines.drawRoundRect,
  drawText: paint.drawText,
});
export const HyvCanvasTextUtils = utilityClass({ measureText });
export const HyvCanvasUtils = utilityClass({ createCanvasDocument });
export const HyvObjDimUtils = utilityClass(bounds);
