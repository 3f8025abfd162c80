import { HyvSvgContainer } from './container';
import * as documentUtils from './document-utils';
import { createElement } from './elements';
import { HyvSvgHostExt } from './host-ext';
import { making } from './html/making';
import * as imageLoader from './image-loader';
import { HyvSvgMarker } from './marker';
import { HyvSvgArc } from './shapes/arc';
import { HyvSvgCircle } from './shapes/circle';
import { HyvSvgImage } from './shapes/image';
import { HyvSvgLine } from './shapes/line';
import { HyvSvgOval } from './shapes/oval';
import { HyvSvgPath } from './shapes/path';
import { HyvSvgPolygon } from './shapes/polygon';
import { HyvSvgPolyline } from './shapes/polyline';
import { HyvSvgRect } from './shapes/rect';
import { HyvSvgStage } from './stage';
import { HyvSvgText } from './text/text';
import { HyvSvgTextArea } from './text/text-area';
import { HyvSvgTextFormatted } from './text/text-formatted';

/** Makes what draws each kind of display object as SVG. */
export class HyvSvgImplFactory extends making({
  newStage: HyvSvgStage,
  newContainer: HyvSvgContainer,
  newArc: HyvSvgArc,
  newCircle: HyvSvgCircle,
  newOval: HyvSvgOval,
  newImage: HyvSvgImage,
  newLine: HyvSvgLine,
  newPath: HyvSvgPath,
  newPolygon: HyvSvgPolygon,
  newPolyline: HyvSvgPolyline,
  newRect: HyvSvgRect,
  newMarker: HyvSvgMarker,
  newText: HyvSvgText,
  newTextArea: HyvSvgTextArea,
  newTextFormatted: HyvSvgTextFormatted,
  newHostExt: HyvSvgHostExt,
}) {
  newDefs(): SVGDefsElement {
    return createElement('defs');
  }

  override getDocumentUtils(): typeof documentUtils {
    return documentUtils;
  }

  getImageLoader(): typeof imageLoader {
    return imageLoader;
  }
}
