import {
  HyvContainer,
  HyvDisplayableUtils,
  HyvMarker,
  HyvPath,
  HyvPathUtils,
  HyvRectangle,
  HyvSolidFill,
} from '../../toolkit';
import type { MarkerPeer } from '../context/peers';
import type { HyvShape } from '../shapes/shape';
import { type ElementName, setAttribute, setAttributes, setHref } from './elements';
import { getElementName, getOutline, getUnderlayOutline } from './marker-outlines';
import { HyvSvgShape } from './shapes/shape';

/** A symbol that is drawn once, into the box that it gets first. */
export class HyvSvgMarker extends HyvSvgShape implements MarkerPeer {
  private readonly type: number;
  private box?: HyvRectangle;
  /** What the outline fills of the box. */
  private drawnBox?: HyvRectangle;
  private defaultScale = 1;
  private underlay: HyvSvgMarker | null = null;

  constructor(type: number, id?: string | null, elementName?: ElementName) {
    super(id, elementName ?? getElementName(type));
    this.type = type;
  }

  getType(): number {
    return this.type;
  }

  getDefaultScale(): number {
    return this.defaultScale;
  }

  /** Later boxes change nothing: a marker that is drawn moves by its matrix. */
  setBounds(x: number, y: number, width: number, height: number, template?: HyvContainer | null): void {
    if (this.box) {
      return;
    }
    const box = new HyvRectangle(x, y, width, height);
    this.box = box;
    if (template) {
      this.drawnBox = this.drawTemplate(template, box);
    } else {
      this.drawnBox = box;
      setAttributes(this.element, getOutline(this.type, box));
    }
    if (this.type === HyvMarker.IMAGE) {
      this.element.setAttribute('preserveAspectRatio', 'none');
      this.UpdateMarkerImage();
    }
  }

  /** Answers the box that the template fills. */
  private drawTemplate(template: HyvContainer, box: HyvRectangle): HyvRectangle {
    const marker = this.getMarker();
    const size = HyvDisplayableUtils._getDimForced(this.getContext(), template) ?? new HyvRectangle();
    const longer = Math.max(size.w, size.h) || 1;
    const keepsAspect = this.type === HyvMarker.HUMAN || marker.getMaintainAspect();
    const sx = box.w / (keepsAspect ? longer : size.w || 1);
    const sy = box.h / (keepsAspect ? longer : size.h || 1);
    const [w, h] = [size.w * sx, size.h * sy];
    const x = box.x + (box.w - w) / 2;
    const y = box.y + (box.h - h) / 2;
    const fit = (path: HyvPath) =>
      HyvPathUtils.transformPath(path.getCmds(), x - size.x * sx, y - size.y * sy, sx, sy);
    this.defaultScale = (size.h === longer ? box.h : box.w) / longer;
    if (template instanceof HyvPath) {
      setAttribute(this.element, 'd', fit(template));
      if (this.type === HyvMarker.CUSTOM) {
        copyPaint(template, marker, Math.min(sx, sy));
      }
    } else {
      const figure = new HyvContainer(this.getContext(), `${template.getId()}_x`);
      const paths = template.getIterator();
      for (let path = paths.getNext() as HyvPath; path; path = paths.getNext() as HyvPath) {
        const copy = new HyvPath(this.getContext(), fit(path), path.getId());
        copyPaint(path, copy, Math.min(sx, sy));
        figure.addChild(copy);
      }
      marker.addChild(figure);
    }
    return new HyvRectangle(x, y, w, h);
  }

  private getMarker(): HyvMarker {
    return this.getObj() as HyvMarker;
  }

  UpdateMarkerImage(): void {
    setHref(this.element, getShownImage(this.getMarker()));
  }

  getUnderlay(): HyvSvgMarker | null {
    return this.underlay;
  }

  /** A larger shape below the marker; it leads fingers to the marker too. */
  setUnderlay(type: number, color: string, alpha: number): void {
    const underlay = new HyvSvgMarker(type);
    underlay.setObj(this.getMarker());
    underlay.setFill(new HyvSolidFill(color, alpha));
    const box = this.box ?? new HyvRectangle();
    setAttributes(underlay.element, getUnderlayOutline(type, box, this.type === HyvMarker.HUMAN));
    this.CreateChildGroupElem();
    this.getElem().prepend(underlay.getOuterElem());
    this.underlay = underlay;
  }

  /** A hidden marker leaves its underlay to the display list. */
  protected override GetVisibilityElem(): Element {
    return this.element;
  }

  protected override GetAttributesTransferableToGroup(): string[] {
    return super.GetAttributesTransferableToGroup().filter((name) => name !== 'visibility');
  }

  protected override GetElemDimensions(): HyvRectangle | null {
    return this.drawnBox ?? super.GetElemDimensions();
  }
}

/** The picture for what the marker shows of fingers and selection. */
export function getShownImage(marker: HyvMarker): string | null {
  const hover = marker.isHoverEffectShown() ? HyvMarker.IMAGE_SOURCE_HOVER : 0;
  const selected = marker.isSelected() ? HyvMarker.IMAGE_SOURCE_SELECTED : 0;
  return marker.GetMarkerImage(hover + selected);
}

/** The outline gets thinner or thicker with the shape. */
function copyPaint(from: HyvPath, to: HyvShape, scale: number): void {
  const stroke = from.getStroke()?.clone();
  if (from.getFill()) {
    to.setFill(from.getFill());
  }
  if (from.getAlpha()) {
    to.setAlpha(from.getAlpha());
  }
  if (stroke) {
    stroke.setWidth(stroke.getWidth() * scale);
    to.setStroke(stroke);
  }
}
