import { HyvGeomUtils, type HyvRectangle, HyvSolidFill, HyvSolidStroke, HyvStroke } from '../../../toolkit';
import type { ShapePeer } from '../../context/peers';
import type { HyvDisplayable } from '../../display/displayable';
import type { HyvFill } from '../../paint/fill';
import { HyvSvgContainer } from '../container';
import { measure } from '../displayable';
import { type ElementName, setAttribute, setAttributes } from '../elements';
import { writeColor } from '../paint/color';
import type { Definition } from '../paint/definitions';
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
  private fill?: HyvFill | null;
  private stroke?: HyvStroke | null;
  private fillDefinition?: Definition;
  private strokeDefinition?: Definition;
  private savedPaint?: SavedPaint;

  constructor(id: string | null | undefined, elementName: ElementName) {
    super(id, elementName);
    this.element.setAttribute('fill', 'none');
  }

  /** What stands there already isn't written again: the page would lay the element out once more. */
  protected write(name: string, value?: number | null): void {
    if (this.element.getAttribute(name) !== String(value)) {
      setAttribute(this.element, name, value);
    }
  }

  getFill(): HyvFill | null | undefined {
    return this.fill;
  }

  setFill(fill?: HyvFill | null): void {
    if (fill && fill === this.fill) {
      return;
    }
    this.fill = fill;
    this.fillDefinition = this.exchange(this.fillDefinition, fill);
    if (this.fillDefinition) {
      this.element.setAttribute('fill', `url(#${this.fillDefinition.element.id})`);
      this.element.setAttribute('fill-opacity', '1');
    } else if (fill instanceof HyvSolidFill) {
      writeColor(this.element, 'fill', fill.getColor(), fill.getAlpha());
    } else {
      this.element.setAttribute('fill', 'none');
      this.element.removeAttribute('fill-opacity');
    }
  }

  getStroke(): HyvStroke | null | undefined {
    return this.stroke;
  }

  setStroke(stroke?: HyvStroke | null): void {
    this.stroke = stroke;
    this.strokeDefinition = this.exchange(this.strokeDefinition, stroke);
    if (!stroke) {
      for (const name of STROKE_ATTRIBUTES) {
        this.element.removeAttribute(name);
      }
      return;
    }
    this.writeStrokeColor(this.element);
    const dash = stroke.getType() === HyvStroke.SOLID ? null : stroke.getDash();
    setAttributes(this.element, {
      'stroke-width': stroke.getWidth(),
      'stroke-dasharray': dash || null,
      'stroke-linejoin': stroke.getLineJoin() || null,
      'stroke-linecap': stroke.getLineEnd() || null,
      'stroke-miterlimit': stroke.getMiterLimit() || null,
    });
  }

  protected writeStrokeColor(element: Element): void {
    if (this.strokeDefinition) {
      element.setAttribute('stroke', `url(#${this.strokeDefinition.element.id})`);
      element.setAttribute('stroke-opacity', '1');
    } else if (this.stroke instanceof HyvSolidStroke) {
      writeColor(element, 'stroke', this.stroke.getColor(), this.stroke.getAlpha());
    }
  }

  /** The new paint is looked up first, since it may share its definition with the old one. */
  private exchange(before?: Definition, paint?: HyvFill | HyvStroke | null): Definition | undefined {
    const definition = paint ? this.getContext().paints.use(paint) : undefined;
    if (before) {
      this.getContext().paints.release(before);
    }
    return definition;
  }

  isHollow(): boolean {
    return !!this.savedPaint;
  }

  setHollow(color?: string | null, strokeWidth?: number): void {
    this.savedPaint = toggleHollow(this, this.savedPaint, color, strokeWidth);
  }

  override getDimensions(): HyvRectangle | null {
    return this.getElem() === this.element ? this.GetElemDimensions() : super.getDimensions();
  }

  /** The box of the shape alone. Shapes that know it from their numbers spare the page a layout. */
  protected GetElemDimensions(): HyvRectangle | null {
    return measure(this.element);
  }

  protected GetElemDimensionsWithStroke(): HyvRectangle | null {
    const box = this.GetElemDimensions();
    const width = this.stroke?.getWidth();
    return box && width ? HyvGeomUtils.getPaddedRectangle(box, width / 2) : box;
  }

  protected override GetDimensionsWithStroke(target: HyvDisplayable): HyvRectangle | null {
    const box = this.GetElemDimensionsWithStroke();
    const object = this.getObj();
    return box && object && object !== target ? object.ConvertCoordSpaceRect(box, target) : box;
  }
}
