import {
  HyvColorUtils,
  type HyvContainer,
  type HyvContext,
  type HyvCSSStyle,
  type HyvMatrix,
  type HyvPoint,
  HyvPolyline,
  HyvRectangle,
  HyvSolidFill,
  HyvSolidStroke,
  HyvStroke,
  HyvText,
} from '../../../toolkit';
import type { LabelInfo } from '../basemaps/records';

/** A part of the screen, less the pan of the container that holds what lies there. */
export interface Extent {
  x: number;
  y: number;
  w: number;
  h: number;
}

interface Place {
  bounds: HyvRectangle;
  line: HyvPolyline | null;
}

/** What letters take of the height of their line. */
const LETTERS = 0.7;

/** An area's name. It keeps its size on the screen and shows only where it has room. */
export class HyvMapLabel extends HyvText {
  private readonly __places: Place[] = [];
  private __center: HyvPoint | null = null;
  private __leaderLine: HyvPolyline | null = null;
  private __size: HyvRectangle | null = null;
  private __color = '#000000';
  private __zoom = 1;
  /** Null while no place has room for it at this zoom. */
  private __place: Place | null = null;

  constructor(
    context: HyvContext,
    text: string,
    info: LabelInfo | null | undefined,
    private readonly __leaderLines: HyvContainer,
  ) {
    super(context, text, 0, 0);
    this.setMouseEnabled(false);
    this.setFontSize('11');
    this.alignTop();
    this.__paint();
    if (info) {
      const [main, ...others] = info;
      this.addBounds(HyvRectangle.create(main));
      for (const [box, points] of others) {
        const line = new HyvPolyline(context, points);
        line.setPixelHinting(true);
        line.setMouseEnabled(false);
        this.__places.push({ bounds: HyvRectangle.create(box), line });
      }
    }
  }

  addBounds(bounds: HyvRectangle): void {
    this.__places.push({ bounds, line: null });
  }

  hasBounds(): boolean {
    return this.__places.length > 0;
  }

  getLeaderLine(): HyvPolyline | null {
    return this.__leaderLine;
  }

  getCenter(): HyvPoint | null {
    return this.__center;
  }

  setCenter(center: HyvPoint): void {
    this.__center = center;
    const size = this.getDimensions();
    if (size) {
      this.setX(center.x - size.w / 2);
      this.setY(center.y - size.h / 2);
    }
  }

  override setCSSStyle(style?: HyvCSSStyle | null): void {
    super.setCSSStyle(style);
    this.__size = null;
    this.__center = null;
    this.__color = String(style?.getStyle('color') || '#000000');
    this.__paint();
  }

  /** A canvas draws no letters that only have an outline. */
  private __paint(): void {
    this.setFill(new HyvSolidFill(this.__color));
    this.setStroke(createOutline(this.__color));
  }

  /** Measured once: it is asked for at each step of a pinch. */
  private __getSize(): HyvRectangle | null {
    // Out of the drawing, and while the text is hidden, there is nothing to measure.
    this.__size ??= this.getDimensions();
    return this.__size;
  }

  /** Puts the name at its place for this zoom. The container that holds it carries the pan. */
  update(matrix: HyvMatrix): void {
    this.__zoom = matrix.getA();
    const width = this.__getSize()?.w ?? 0;
    this.__place = this.__places.find(({ bounds }) => bounds.w * this.__zoom >= width) ?? null;
    const center = (this.__place ?? this.__places[0])?.bounds.getCenter();
    if (center && (center.x !== this.__center?.x || center.y !== this.__center?.y)) {
      this.setCenter(center);
    }
    this.__show(this.__place);
    if (this.__center) {
      this.setTranslateX((this.__zoom - 1) * this.__center.x);
      this.setTranslateY((matrix.getD() - 1) * this.__center.y);
    }
  }

  /** Shows it only where nothing else lies, and answers what it then takes itself. */
  __avoid(taken: Extent[]): Extent | null {
    const extent = this.__getExtent();
    const isFree = !!extent && !taken.some((other) => isOver(extent, other));
    this.__show(isFree ? this.__place : null);
    return isFree ? extent : null;
  }

  private __getExtent(): Extent | null {
    const center = this.__place?.bounds.getCenter();
    if (!center || !this.__size) {
      return null;
    }
    const { w, h } = this.__size;
    return getLetters({ x: center.x * this.__zoom - w / 2, y: center.y * this.__zoom - h / 2, w, h });
  }

  private __show(place: Place | null): void {
    this.setVisible(!!place);
    this.__showLeaderLine(place?.line ?? null);
  }

  private __showLeaderLine(line: HyvPolyline | null): void {
    if (this.__leaderLine !== line) {
      this.__leaderLine?.getParent()?.removeChild(this.__leaderLine);
      this.__leaderLine = line;
    }
    if (line) {
      line.setStroke(new HyvSolidStroke(this.__color, 1, 1 / this.__zoom));
      if (line.getParent() !== this.__leaderLines) {
        this.__leaderLines.addChild(line);
      }
    }
  }
}

/** The part of a line of text that its letters take: lines may touch. */
export function getLetters({ x, y, w, h }: Extent): Extent {
  return { x, y: y + (h * (1 - LETTERS)) / 2, w, h: h * LETTERS };
}

function isOver(a: Extent, b: Extent): boolean {
  return a.x < b.x + b.w && b.x < a.x + a.w && a.y < b.y + b.h && b.y < a.y + a.h;
}

/** Lets letters be read on areas of any colour. */
function createOutline(textColor: string): HyvStroke {
  const { getRed, getGreen, getBlue } = HyvColorUtils;
  const brightness = 0.3 * getRed(textColor) + 0.6 * getGreen(textColor) + 0.1 * getBlue(textColor);
  const stroke = new HyvSolidStroke(brightness < 128 ? '#FFFFFF' : '#000000', 0.85, 3);
  stroke.setLineJoin(HyvStroke.ROUND);
  return stroke;
}
