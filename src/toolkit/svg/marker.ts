/*
 * Draws a marker's symbol into a box and answers for its size without asking the browser again.
 * The first call of setBounds writes either a ready outline or a template's paths scaled to fit,
 * and keeps both the given box and the part of it that is filled. An underlay is a second peer for
 * the same marker object; it puts both shapes into a group, which is why visibility is handled on
 * the shape alone. Template and image markers read the marker object, so it must be set before
 * their bounds are.
 */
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
  private readonly __type: number;
  /**
   * Unset until the first call of setBounds, and the sign that the marker has been drawn. An
   * underlay made before then is outlined around an empty rectangle.
   */
  private __box?: HyvRectangle;
  /** What the outline fills of the box. */
  private __drawnBox?: HyvRectangle;
  /**
   * Box units for one unit of the template, along its longer side; it stays 1 for a marker without
   * a template.
   */
  private __defaultScale = 1;
  private __underlay: HyvSvgMarker | null = null;

  constructor(type: number, id?: string | null, elementName?: ElementName) {
    super(id, elementName ?? getElementName(type));
    this.__type = type;
  }

  getType(): number {
    return this.__type;
  }

  getDefaultScale(): number {
    return this.__defaultScale;
  }

  /** Later boxes change nothing: a marker that is drawn moves by its matrix. */
  setBounds(x: number, y: number, width: number, height: number, template?: HyvContainer | null): void {
    if (this.__box) {
      return;
    }
    const box = new HyvRectangle(x, y, width, height);
    this.__box = box;
    if (template) {
      this.__drawnBox = this.__drawTemplate(template, box);
    } else {
      this.__drawnBox = box;
      setAttributes(this.__element, getOutline(this.__type, box));
    }
    // A picture is stretched to the whole box, whatever its own proportions.
    if (this.__type === HyvMarker.IMAGE) {
      this.__element.setAttribute('preserveAspectRatio', 'none');
      this.UpdateMarkerImage();
    }
  }

  /** Answers the box that the template fills. */
  private __drawTemplate(template: HyvContainer, box: HyvRectangle): HyvRectangle {
    const marker = this.__getMarker();
    const size = HyvDisplayableUtils._getDimForced(this.getContext(), template) ?? new HyvRectangle();
    // An empty template would otherwise divide by zero here and in the scales below.
    const longer = Math.max(size.w, size.h) || 1;
    const keepsAspect = this.__type === HyvMarker.HUMAN || marker.getMaintainAspect();
    // With a template of 20 by 10 and a box of 10 by 10, keeping the aspect gives 0.5 both ways:
    // the figure is 10 by 5 and starts 2.5 below the top of the box. Otherwise the scales are 0.5
    // and 1, and the figure fills the box.
    const sx = box.w / (keepsAspect ? longer : size.w || 1);
    const sy = box.h / (keepsAspect ? longer : size.h || 1);
    const [w, h] = [size.w * sx, size.h * sy];
    const x = box.x + (box.w - w) / 2;
    const y = box.y + (box.h - h) / 2;
    // The template's own corner is scaled and taken off the offset, so that paths which don't
    // start at zero still land at the corner of the fitted box.
    const fit = (path: HyvPath) =>
      HyvPathUtils.transformPath(path.getCmds(), x - size.x * sx, y - size.y * sy, sx, sy);
    this.__defaultScale = (size.h === longer ? box.h : box.w) / longer;
    if (template instanceof HyvPath) {
      setAttribute(this.__element, 'd', fit(template));
      // Just a custom marker takes the template's paint; another type drawn from a single path
      // keeps its own.
      if (this.__type === HyvMarker.CUSTOM) {
        copyPaint(template, marker, Math.min(sx, sy));
      }
    } else {
      // The template may serve several markers, so its paths are copied into a new container and
      // stay as they are.
      const figure = new HyvContainer(this.getContext(), `${template.getId()}_x`);
      const paths = template.getIterator();
      // Each child is treated as a path, so a template container must hold nothing else.
      for (let path = paths.getNext() as HyvPath; path; path = paths.getNext() as HyvPath) {
        const copy = new HyvPath(this.getContext(), fit(path), path.getId());
        copyPaint(path, copy, Math.min(sx, sy));
        figure.addChild(copy);
      }
      marker.addChild(figure);
    }
    return new HyvRectangle(x, y, w, h);
  }

  private __getMarker(): HyvMarker {
    return this.getObj() as HyvMarker;
  }

  UpdateMarkerImage(): void {
    setHref(this.__element, getShownImage(this.__getMarker()));
  }

  getUnderlay(): HyvSvgMarker | null {
    return this.__underlay;
  }

  /** A larger shape below the marker; it leads fingers to the marker too. */
  setUnderlay(type: number, color: string, alpha: number): void {
    const underlay = new HyvSvgMarker(type);
    // Both peers share one marker object, so what reaches the underlay's element can be led to the
    // same marker.
    underlay.setObj(this.__getMarker());
    underlay.setFill(new HyvSolidFill(color, alpha));
    const box = this.__box ?? new HyvRectangle();
    setAttributes(underlay.__element, getUnderlayOutline(type, box, this.__type === HyvMarker.HUMAN));
    // The group has to exist first, for getElem answers it from then on. SVG paints in document
    // order, so the underlay goes to the front of the group to lie below the shape.
    this.CreateChildGroupElem();
    this.getElem().prepend(underlay.getOuterElem());
    this.__underlay = underlay;
  }

  /** A hidden marker leaves its underlay to the display list. */
  protected override __GetVisibilityElem(): Element {
    return this.__element;
  }

  protected override GetAttributesTransferableToGroup(): string[] {
    // On the group, a hidden state would be inherited by the underlay and hide it too.
    return super.GetAttributesTransferableToGroup().filter((name) => name !== 'visibility');
  }

  protected override __GetElemDimensions(): HyvRectangle | null {
    return this.__drawnBox ?? super.__GetElemDimensions();
  }
}

/** The picture for what the marker shows of fingers and selection. */
export function getShownImage(marker: HyvMarker): string | null {
  // The two flags add up to one index, so that hover and selection together have a picture of
  // their own.
  const hover = marker.isHoverEffectShown() ? HyvMarker.IMAGE_SOURCE_HOVER : 0;
  const selected = marker.isSelected() ? HyvMarker.IMAGE_SOURCE_SELECTED : 0;
  return marker.GetMarkerImage(hover + selected);
}

/** The outline gets thinner or thicker with the shape. */
function copyPaint(from: HyvPath, to: HyvShape, scale: number): void {
  // The width is changed below, so the stroke must be a clone: at a scale of 0.5, a width of 2
  // becomes 1 in the copy and stays 2 in the template.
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
