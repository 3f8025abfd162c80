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
} from '../context/peers';
import { HyvHtmlImplFactory, HyvSvgImageLoader } from '../svg';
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

export const HyvCanvasDocumentUtils = utilityClass(documentUtils, HyvDocumentUtils);

/** Makes what paints each kind of display object on a canvas. */
export class HyvCanvasImplFactory extends HyvHtmlImplFactory {
  newStage(root: Element, id?: Id): HyvCanvasStage {
    return new HyvCanvasStage(this.GetContext(), root as HTMLCanvasElement, id);
  }

  newContainer(id?: Id): HyvCanvasContainer {
    return new HyvCanvasContainer(this.GetContext(), id);
  }

  newArc(...shape: ArcArguments): HyvCanvasArc {
    return new HyvCanvasArc(this.GetContext(), ...shape);
  }

  newCircle(...shape: CircleArguments): HyvCanvasCircle {
    return new HyvCanvasCircle(this.GetContext(), ...shape);
  }

  newOval(...shape: OvalArguments): HyvCanvasOval {
    return new HyvCanvasOval(this.GetContext(), ...shape);
  }

  newImage(...shape: ImageArguments): HyvCanvasImage {
    return new HyvCanvasImage(this.GetContext(), ...shape);
  }

  newLine(...shape: LineArguments): HyvCanvasLine {
    return new HyvCanvasLine(this.GetContext(), ...shape);
  }

  newMarker(type: number, id?: Id): HyvCanvasMarker {
    return new HyvCanvasMarker(this.GetContext(), type, id);
  }

  newPath(...shape: PathArguments): HyvCanvasPath {
    return new HyvCanvasPath(this.GetContext(), ...shape);
  }

  newPolygon(...shape: PointsArguments): HyvCanvasPolygon {
    return new HyvCanvasPolygon(this.GetContext(), ...shape);
  }

  newPolyline(...shape: PointsArguments): HyvCanvasPolyline {
    return new HyvCanvasPolyline(this.GetContext(), ...shape);
  }

  newRect(...shape: RectArguments): HyvCanvasRect {
    return new HyvCanvasRect(this.GetContext(), ...shape);
  }

  newText(text?: string | null, x?: number, y?: number, id?: Id): HyvCanvasText {
    return new HyvCanvasText(this.GetContext(), text, x, y, id);
  }

  newTextArea(x?: number, y?: number, id?: Id): HyvCanvasTextArea {
    return new HyvCanvasTextArea(this.GetContext(), x, y, id);
  }

  /** A canvas has one font for a whole text. */
  newTextFormatted(x?: number, y?: number, id?: Id): HyvCanvasText {
    return new HyvCanvasText(this.GetContext(), null, x, y, id);
  }

  newHostExt(): HyvCanvasHostExt {
    return new HyvCanvasHostExt();
  }

  override getDocumentUtils(): typeof HyvCanvasDocumentUtils {
    return HyvCanvasDocumentUtils;
  }

  getImageLoader(): typeof HyvSvgImageLoader {
    return HyvSvgImageLoader;
  }
}
