import type { ArcClosure, PathCommands, TextAreaPeer, TextPeer } from '../context/peers';
import { HyvSvgContainer } from './container';
import * as documentUtils from './document-utils';
import { createElement } from './elements';
import { HyvSvgHostExt } from './host-ext';
import { HyvHtmlImplFactory } from './html/html-factory';
import * as imageLoader from './image-loader';
import { HyvSvgMarker } from './marker';
import { HyvHtmlRichTooltipManager } from './rich-tooltip';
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
type Size = number | null;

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

  newArc(
    cx?: number,
    cy?: number,
    rx?: number,
    ry?: number,
    start?: number,
    extent?: number,
    closure?: ArcClosure,
    id?: Id,
  ): HyvSvgArc {
    return new HyvSvgArc(cx, cy, rx, ry, start, extent, closure, id);
  }

  newCircle(cx?: number, cy?: number, radius?: number, id?: Id): HyvSvgCircle {
    return new HyvSvgCircle(cx, cy, radius, id);
  }

  newOval(cx?: number, cy?: number, rx?: number, ry?: number, id?: Id): HyvSvgOval {
    return new HyvSvgOval(cx, cy, rx, ry, id);
  }

  newImage(source?: Id, x?: number, y?: number, width?: Size, height?: Size, id?: Id): HyvSvgImage {
    return new HyvSvgImage(source, x, y, width, height, id);
  }

  newLine(x1?: number, y1?: number, x2?: number, y2?: number, id?: Id): HyvSvgLine {
    return new HyvSvgLine(x1, y1, x2, y2, id);
  }

  newPath(commands?: string | PathCommands | null, id?: Id): HyvSvgPath {
    return new HyvSvgPath(commands, id);
  }

  newPolygon(points?: number[] | null, id?: Id): HyvSvgPolygon {
    return new HyvSvgPolygon(points, id);
  }

  newPolyline(points?: number[] | null, id?: Id): HyvSvgPolyline {
    return new HyvSvgPolyline(points, id);
  }

  newRect(x?: number, y?: number, width?: number, height?: number, id?: Id): HyvSvgRect {
    return new HyvSvgRect(x, y, width, height, id);
  }

  newMarker(type: number, id?: Id, customKind?: 'path' | 'g'): HyvSvgMarker {
    return new HyvSvgMarker(type, id, customKind);
  }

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

  /** A popup's drawing has a context of its own, so that this can't stand in the base that contexts build on. */
  newRichTooltipManager(id: string): HyvHtmlRichTooltipManager {
    this.GetContext().onRelease(() => document.getElementById(id)?.remove());
    return new HyvHtmlRichTooltipManager(id);
  }

  override getDocumentUtils(): typeof documentUtils {
    return documentUtils;
  }

  getImageLoader(): typeof imageLoader {
    return imageLoader;
  }
}
