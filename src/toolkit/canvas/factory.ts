import { HyvSvgImageLoader, making } from '../svg';
import { HyvCanvasArc } from './arc';
import { HyvCanvasCircle, HyvCanvasOval } from './circle';
import { HyvCanvasContainer } from './container';
import * as documentUtils from './document-utils';
import { HyvCanvasHostExt } from './host-ext';
import { HyvCanvasImage } from './image';
import { HyvCanvasLine } from './line';
import { HyvCanvasMarker } from './marker';
import { HyvCanvasPath } from './path';
import { HyvCanvasPolygon, HyvCanvasPolyline } from './points';
import { HyvCanvasRect } from './rect';
import { HyvCanvasStage } from './stage';
import { HyvCanvasText } from './text';
import { HyvCanvasTextArea } from './text-area';

/** Makes what paints each kind of display object on a canvas. */
export class HyvCanvasImplFactory extends making({
  newStage: HyvCanvasStage,
  newContainer: HyvCanvasContainer,
  newArc: HyvCanvasArc,
  newCircle: HyvCanvasCircle,
  newOval: HyvCanvasOval,
  newImage: HyvCanvasImage,
  newLine: HyvCanvasLine,
  newMarker: HyvCanvasMarker,
  newPath: HyvCanvasPath,
  newPolygon: HyvCanvasPolygon,
  newPolyline: HyvCanvasPolyline,
  newRect: HyvCanvasRect,
  newText: HyvCanvasText,
  newTextArea: HyvCanvasTextArea,
  newHostExt: HyvCanvasHostExt,
}) {
  /** A canvas has one font for a whole text. */
  newTextFormatted(x?: number, y?: number, id?: string | null): HyvCanvasText {
    return new HyvCanvasText(null, x, y, id);
  }

  override getDocumentUtils(): typeof documentUtils {
    return documentUtils;
  }

  getImageLoader(): typeof HyvSvgImageLoader {
    return HyvSvgImageLoader;
  }
}
