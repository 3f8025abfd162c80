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
  /** What it takes of the screen, less the pan of its container; null while it is hidden. */
  private extent: HyvRectangle | null = null;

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
    this.setStroke(createOutline('#000000'));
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
    this.setStroke(createOutline(String(style?.getStyle('color') || '#000000')));
  }

  /** Measured once: it is asked for at each step of a pinch. */
  private getSize(): HyvRectangle | null {
    // Out of the drawing, and while the text is hidden, there is nothing to measure.
    this.size ??= this.getDimensions();
    return this.size;
  }

  /** Puts the name at its place for this zoom. The container that holds it carries the pan. */
  update(matrix: HyvMatrix): void {
    const zoom = matrix.getA();
    const { w, h } = this.getSize() ?? new HyvRectangle();
    const place = this.places.find(({ bounds }) => bounds.w * zoom >= w) ?? null;
    const center = (place ?? this.places[0])?.bounds.getCenter();
    if (center && (center.x !== this.center?.x || center.y !== this.center?.y)) {
      this.setCenter(center);
    }
    this.showLeaderLine(place?.line ?? null, zoom);
    this.setVisible(!!place);
    this.extent =
      place && center ? new HyvRectangle(center.x * zoom - w / 2, center.y * zoom - h / 2, w, h) : null;
    if (this.center) {
      this.setTranslateX((zoom - 1) * this.center.x);
      this.setTranslateY((matrix.getD() - 1) * this.center.y);
    }
  }

  /** Hides it where it would lie on one of the others, and answers whether it is shown. */
  avoid(others: HyvMapLabel[]): boolean {
    if (others.some(({ extent }) => extent && this.extent && isOver(extent, this.extent))) {
      this.setVisible(false);
      this.showLeaderLine(null, 1);
      this.extent = null;
    }
    return !!this.extent;
  }

  private showLeaderLine(line: HyvPolyline | null, zoom: number): void {
    if (this.leaderLine !== line) {
      this.leaderLine?.getParent()?.removeChild(this.leaderLine);
      this.leaderLine = line;
    }
    if (line) {
      line.setStroke(new HyvSolidStroke('#000000', 1, 1 / zoom));
      if (line.getParent() !== this.leaderLines) {
        this.leaderLines.addChild(line);
      }
    }
  }
}

/** Lines may touch: their letters are lower. */
function isOver(a: HyvRectangle, b: HyvRectangle): boolean {
  const [width, height] = [(a.w + b.w) / 2, ((a.h + b.h) / 2) * LETTERS];
  const [from, to] = [a.getCenter(), b.getCenter()];
  return Math.abs(from.x - to.x) < width && Math.abs(from.y - to.y) < height;
}

/** Lets letters be read on areas of any colour. */
function createOutline(textColor: string): HyvStroke {
  const { getRed, getGreen, getBlue } = HyvColorUtils;
  const brightness = 0.3 * getRed(textColor) + 0.6 * getGreen(textColor) + 0.1 * getBlue(textColor);
  const stroke = new HyvSolidStroke(brightness < 128 ? '#FFFFFF' : '#000000', 0.85, 3);
  stroke.setLineJoin(HyvStroke.ROUND);
  return stroke;
}
