import {
  HyvColorUtils,
  type HyvContainer,
  type HyvContext,
  type HyvCSSStyle,
  type HyvMatrix,
  type HyvPoint,
  HyvPolyline,
  HyvRectangle,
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
  private readonly places: Place[] = [];
  private center: HyvPoint | null = null;
  private leaderLine: HyvPolyline | null = null;
  private size: HyvRectangle | null = null;
  private color = '#000000';
  private zoom = 1;
  /** Null while no place has room for it at this zoom. */
  private place: Place | null = null;

  constructor(
    context: HyvContext,
    text: string,
    info: LabelInfo | null | undefined,
    private readonly leaderLines: HyvContainer,
  ) {
    super(context, text, 0, 0);
    this.setMouseEnabled(false);
    this.setFontSize('11');
    this.alignTop();
    this.setStroke(createOutline(this.color));
    if (info) {
      const [main, ...others] = info;
      this.addBounds(HyvRectangle.create(main));
      for (const [box, points] of others) {
        const line = new HyvPolyline(context, points);
        line.setPixelHinting(true);
        line.setMouseEnabled(false);
        this.places.push({ bounds: HyvRectangle.create(box), line });
      }
    }
  }

  addBounds(bounds: HyvRectangle): void {
    this.places.push({ bounds, line: null });
  }

  hasBounds(): boolean {
    return this.places.length > 0;
  }

  getLeaderLine(): HyvPolyline | null {
    return this.leaderLine;
  }

  getCenter(): HyvPoint | null {
    return this.center;
  }

  setCenter(center: HyvPoint): void {
    this.center = center;
    const size = this.getDimensions();
    if (size) {
      this.setX(center.x - size.w / 2);
      this.setY(center.y - size.h / 2);
    }
  }

  override setCSSStyle(style?: HyvCSSStyle | null): void {
    super.setCSSStyle(style);
    this.size = null;
    this.center = null;
    this.color = String(style?.getStyle('color') || '#000000');
    this.setStroke(createOutline(this.color));
  }

  /** Measured once: it is asked for at each step of a pinch. */
  private getSize(): HyvRectangle | null {
    // Out of the drawing, and while the text is hidden, there is nothing to measure.
    this.size ??= this.getDimensions();
    return this.size;
  }

  /** Puts the name at its place for this zoom. The container that holds it carries the pan. */
  update(matrix: HyvMatrix): void {
    this.zoom = matrix.getA();
    const width = this.getSize()?.w ?? 0;
    this.place = this.places.find(({ bounds }) => bounds.w * this.zoom >= width) ?? null;
    const center = (this.place ?? this.places[0])?.bounds.getCenter();
    if (center && (center.x !== this.center?.x || center.y !== this.center?.y)) {
      this.setCenter(center);
    }
    this.show(this.place);
    if (this.center) {
      this.setTranslateX((this.zoom - 1) * this.center.x);
      this.setTranslateY((matrix.getD() - 1) * this.center.y);
    }
  }

  /** Shows it only where nothing else lies, and answers what it then takes itself. */
  avoid(taken: Extent[]): Extent | null {
    const extent = this.getExtent();
    const isFree = !!extent && !taken.some((other) => isOver(extent, other));
    this.show(isFree ? this.place : null);
    return isFree ? extent : null;
  }

  private getExtent(): Extent | null {
    const { place, size, zoom } = this;
    if (!place || !size) {
      return null;
    }
    const { x, y } = place.bounds.getCenter();
    return getLetters({ x: x * zoom - size.w / 2, y: y * zoom - size.h / 2, w: size.w, h: size.h });
  }

  private show(place: Place | null): void {
    this.setVisible(!!place);
    this.showLeaderLine(place?.line ?? null);
  }

  private showLeaderLine(line: HyvPolyline | null): void {
    if (this.leaderLine !== line) {
      this.leaderLine?.getParent()?.removeChild(this.leaderLine);
      this.leaderLine = line;
    }
    if (line) {
      line.setStroke(new HyvSolidStroke(this.color, 1, 1 / this.zoom));
      if (line.getParent() !== this.leaderLines) {
        this.leaderLines.addChild(line);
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
