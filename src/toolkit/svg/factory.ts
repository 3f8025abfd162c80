/*
 * Gives the toolkit its SVG back-end: a caller asks for a kind of object and gets a new peer, with
 * the arguments handed to that peer's constructor in the same order. Nothing made here is kept, so
 * a caller has to hold on to what it gets. The document utilities and the image loader differ,
 * since they are shared objects that are answered as they are. Parsers, timers, menus and tooltips
 * come from the base class, which doesn't depend on the way of drawing.
 */
import { HyvDocumentUtils, utilityClass } from '../../toolkit';
import type {
  ArcArguments,
  CircleArguments,
  ImageArguments,
  LineArguments,
  OvalArguments,
  PathArguments,
  PointsArguments,
  RectArguments,
  TextAreaPeer,
  TextPeer,
} from '../context/peers';
import { HyvSvgContainer } from './container';
import * as documentUtils from './document-utils';
import { createElement } from './elements';
import { HyvSvgHostExt } from './host-ext';
import { HyvHtmlImplFactory } from './html/html-factory';
import { HyvSvgImageLoader } from './image-loader';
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

type Id = string | null;

/**
 * Built once when the module loads, so that each factory answers the same object.
 */
export const HyvSvgDocumentUtils = utilityClass(documentUtils, HyvDocumentUtils);

/** Makes what draws each kind of display object as SVG. */
export class HyvSvgImplFactory extends HyvHtmlImplFactory {
  newDefs(): SVGDefsElement {
    return createElement('defs');
  }

  newStage(root: Element, id?: Id): HyvSvgStage {
    return new HyvSvgStage(root, id);
  }

  newContainer(id?: Id): HyvSvgContainer {
    return new HyvSvgContainer(id);
  }

  newArc(...shape: ArcArguments): HyvSvgArc {
    return new HyvSvgArc(...shape);
  }

  newCircle(...shape: CircleArguments): HyvSvgCircle {
    return new HyvSvgCircle(...shape);
  }

  newOval(...shape: OvalArguments): HyvSvgOval {
    return new HyvSvgOval(...shape);
  }

  newImage(...shape: ImageArguments): HyvSvgImage {
    return new HyvSvgImage(...shape);
  }

  newLine(...shape: LineArguments): HyvSvgLine {
    return new HyvSvgLine(...shape);
  }

  newPath(...shape: PathArguments): HyvSvgPath {
    return new HyvSvgPath(...shape);
  }

  /**
   * Takes just the points and the id out of the argument list, whereas newPolyline hands on the
   * whole list.
   */
  newPolygon(...[points, id]: PointsArguments): HyvSvgPolygon {
    return new HyvSvgPolygon(points, id);
  }

  newPolyline(...shape: PointsArguments): HyvSvgPolyline {
    return new HyvSvgPolyline(...shape);
  }

  newRect(...shape: RectArguments): HyvSvgRect {
    return new HyvSvgRect(...shape);
  }

  newMarker(type: number, id?: Id, customKind?: 'path' | 'g'): HyvSvgMarker {
    return new HyvSvgMarker(type, id, customKind);
  }

  /**
   * Typed as TextPeer, like newTextFormatted, so that callers can treat plain and formatted text
   * alike; only this one takes the text itself at once.
   */
  newText(text?: string | null, x?: number, y?: number, id?: Id): TextPeer {
    return new HyvSvgText(text, x, y, id);
  }

  newTextArea(x?: number, y?: number, id?: Id): TextAreaPeer {
    return new HyvSvgTextArea(x, y, id);
  }

  newTextFormatted(x?: number, y?: number, id?: Id): TextPeer {
    return new HyvSvgTextFormatted(x, y, id);
  }

  newHostExt(): HyvSvgHostExt {
    return new HyvSvgHostExt();
  }

  override getDocumentUtils(): typeof HyvSvgDocumentUtils {
    return HyvSvgDocumentUtils;
  }

  /**
   * The loader keeps its pictures in one map for the whole module, so a picture that one drawing
   * has loaded is at hand for the others too.
   */
  getImageLoader(): typeof HyvSvgImageLoader {
    return HyvSvgImageLoader;
  }
}
