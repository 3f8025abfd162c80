import { HyvGeomUtils, type HyvRectangle, HyvSolidFill, HyvSolidStroke, HyvStroke } from '../../../toolkit';
import type { ShapePeer } from '../../context/peers';
import type { HyvDisplayable } from '../../display/displayable';
import type { HyvFill } from '../../paint/fill';
import { HyvSvgContainer } from '../container';
import { measure } from '../displayable';
import { type ElementName, setAttribute, setAttributes } from '../elements';
import { writeColor } from '../paint/color';
import { type Definition, isServer } from '../paint/definitions';
import { type SavedPaint, toggleHollow } from './hollow-paint';

const STROKE_ATTRIBUTES = [
  'stroke',
  'stroke-opacity',
  'stroke-width',
  'stroke-dasharray',
  'stroke-linejoin',
  'stroke-linecap',
  'stroke-miterlimit',
];

/** An element with paint. */
export class HyvSvgShape extends HyvSvgContainer implements ShapePeer {
  private __fill?: HyvFill | null;
  private __stroke?: HyvStroke | null;
  private __fillDefinition?: Definition;
  private __strokeDefinition?: Definition;
  private __savedPaint?: SavedPaint;

  constructor(id: string | null | undefined, elementName: ElementName) {
    super(id, elementName);
    this.__element.setAttribute('fill', 'none');
  }

  /** What stands there already isn't written again: the page would lay the element out once more. */
  protected __write(name: string, value?: number | null): void {
    if (this.__element.getAttribute(name) !== String(value)) {
      setAttribute(this.__element, name, value);
    }
  }

  getFill(): HyvFill | null | undefined {
    return this.__fill;
  }

  setFill(fill?: HyvFill | null): void {
    if (fill && fill === this.__fill) {
      return;
    }
    this.__fill = fill;
    this.__fillDefinition = this.__exchange(this.__fillDefinition, fill);
    if (this.__fillDefinition) {
      this.__element.setAttribute('fill', `url(#${this.__fillDefinition.element.id})`);
      this.__element.setAttribute('fill-opacity', '1');
    } else if (fill instanceof HyvSolidFill) {
      writeColor(this.__element, 'fill', fill.getColor(), fill.getAlpha());
    } else {
      this.__element.setAttribute('fill', 'none');
      this.__element.removeAttribute('fill-opacity');
    }
  }

  getStroke(): HyvStroke | null | undefined {
    return this.__stroke;
  }

  setStroke(stroke?: HyvStroke | null): void {
    this.__stroke = stroke;
    this.__strokeDefinition = this.__exchange(this.__strokeDefinition, stroke);
    if (!stroke) {
      for (const name of STROKE_ATTRIBUTES) {
        this.__element.removeAttribute(name);
      }
      return;
    }
    this.__writeStrokeColor(this.__element);
    const dash = stroke.getType() === HyvStroke.SOLID ? null : stroke.getDash();
    setAttributes(this.__element, {
      'stroke-width': stroke.getWidth(),
      'stroke-dasharray': dash || null,
      'stroke-linejoin': stroke.getLineJoin() || null,
      'stroke-linecap': stroke.getLineEnd() || null,
      'stroke-miterlimit': stroke.getMiterLimit() || null,
    });
  }

  protected __writeStrokeColor(element: Element): void {
    if (this.__strokeDefinition) {
      element.setAttribute('stroke', `url(#${this.__strokeDefinition.element.id})`);
      element.setAttribute('stroke-opacity', '1');
    } else if (this.__stroke instanceof HyvSolidStroke) {
      writeColor(element, 'stroke', this.__stroke.getColor(), this.__stroke.getAlpha());
    }
  }

  /** The new paint is looked up first, since it may share its definition with the old one. */
  private __exchange(before?: Definition, paint?: HyvFill | HyvStroke | null): Definition | undefined {
    const definition = isServer(paint) ? this.getContext().__paints.use(paint) : undefined;
    if (before) {
      this.getContext().__paints.release(before);
    }
    return definition;
  }

  isHollow(): boolean {
    return !!this.__savedPaint;
  }

  setHollow(color?: string | null, strokeWidth?: number): void {
    this.__savedPaint = toggleHollow(this, this.__savedPaint, color, strokeWidth);
  }

  override getDimensions(): HyvRectangle | null {
    return this.getElem() === this.__element ? this.__GetElemDimensions() : super.getDimensions();
  }

  /** The box of the shape alone. Shapes that know it from their numbers spare the page a layout. */
  protected __GetElemDimensions(): HyvRectangle | null {
    return measure(this.__element);
  }

  protected GetElemDimensionsWithStroke(): HyvRectangle | null {
    const box = this.__GetElemDimensions();
    const width = this.__stroke?.getWidth();
    return box && width ? HyvGeomUtils.getPaddedRectangle(box, width / 2) : box;
  }

  protected override GetDimensionsWithStroke(target: HyvDisplayable): HyvRectangle | null {
    const box = this.GetElemDimensionsWithStroke();
    const object = this.getObj();
    return box && object && object !== target ? object.ConvertCoordSpaceRect(box, target) : box;
  }
}
