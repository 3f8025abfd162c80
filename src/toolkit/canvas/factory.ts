import type { ArcClosure, PathCommands } from '../context/peers';
import { HyvHtmlImplFactory, HyvHtmlRichTooltipManager, HyvSvgImageLoader } from '../svg';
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

type Id = string | null;
type Size = number | null;

/** Makes what paints each kind of display object on a canvas. */
export class HyvCanvasImplFactory extends HyvHtmlImplFactory {
  newStage(root: Element, id?: Id): HyvCanvasStage {
    return new HyvCanvasStage(root as HTMLCanvasElement, id);
  }

  newContainer(id?: Id): HyvCanvasContainer {
    return new HyvCanvasContainer(id);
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
  ): HyvCanvasArc {
    return new HyvCanvasArc(cx, cy, rx, ry, start, extent, closure, id);
  }

  newCircle(cx?: number, cy?: number, radius?: number, id?: Id): HyvCanvasCircle {
    return new HyvCanvasCircle(cx, cy, radius, id);
  }

  newOval(cx?: number, cy?: number, rx?: number, ry?: number, id?: Id): HyvCanvasOval {
    return new HyvCanvasOval(cx, cy, rx, ry, id);
  }

  newImage(source?: Id, x?: number, y?: number, width?: Size, height?: Size, id?: Id): HyvCanvasImage {
    return new HyvCanvasImage(source, x, y, width, height, id);
  }

  newLine(x1?: number, y1?: number, x2?: number, y2?: number, id?: Id): HyvCanvasLine {
    return new HyvCanvasLine(x1, y1, x2, y2, id);
  }

  newMarker(type: number, id?: Id): HyvCanvasMarker {
    return new HyvCanvasMarker(type, id);
  }

  newPath(commands?: string | PathCommands | null, id?: Id): HyvCanvasPath {
    return new HyvCanvasPath(commands, id);
  }

  newPolygon(points?: number[] | null, id?: Id): HyvCanvasPolygon {
    return new HyvCanvasPolygon(points, id);
  }

  newPolyline(points?: number[] | null, id?: Id): HyvCanvasPolyline {
    return new HyvCanvasPolyline(points, id);
  }

  newRect(x?: number, y?: number, width?: number, height?: number, id?: Id): HyvCanvasRect {
    return new HyvCanvasRect(x, y, width, height, id);
  }

  newText(text?: string | null, x?: number, y?: number, id?: Id): HyvCanvasText {
    return new HyvCanvasText(text, x, y, id);
  }

  newTextArea(x?: number, y?: number, id?: Id): HyvCanvasTextArea {
    return new HyvCanvasTextArea(x, y, id);
  }

  /** A canvas has one font for a whole text. */
  newTextFormatted(x?: number, y?: number, id?: Id): HyvCanvasText {
    return new HyvCanvasText(null, x, y, id);
  }

  newHostExt(): HyvCanvasHostExt {
    return new HyvCanvasHostExt();
  }

  newRichTooltipManager(id: string): HyvHtmlRichTooltipManager {
    this.GetContext().onRelease(() => document.getElementById(id)?.remove());
    return new HyvHtmlRichTooltipManager(id);
  }

  override getDocumentUtils(): typeof documentUtils {
    return documentUtils;
  }

  getImageLoader(): typeof HyvSvgImageLoader {
    return HyvSvgImageLoader;
  }
}
