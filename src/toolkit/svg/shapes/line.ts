import { HyvRectangle } from '../../../toolkit';
import type { LinePeer } from '../../context/peers';
import { moveAttributes } from '../displayable';
import { createElement, setAttributes, setPeer } from '../elements';
import { HyvSvgShape } from './shape';

export class HyvSvgLine extends HyvSvgShape implements LinePeer {
  private x1 = 0;
  private y1 = 0;
  private x2 = 0;
  private y2 = 0;
  /** The line that a hollow square stands in for. */
  private line?: SVGGraphicsElement;

  constructor(x1 = 0, y1 = 0, x2 = 0, y2 = 0, id?: string | null) {
    super(id, 'line');
    this.setX1(x1);
    this.setY1(y1);
    this.setX2(x2);
    this.setY2(y2);
  }

  getX1(): number {
    return this.x1;
  }

  setX1(x1: number): void {
    this.x1 = x1;
    this.write('x1', x1);
  }

  getY1(): number {
    return this.y1;
  }

  setY1(y1: number): void {
    this.y1 = y1;
    this.write('y1', y1);
  }

  getX2(): number {
    return this.x2;
  }

  setX2(x2: number): void {
    this.x2 = x2;
    this.write('x2', x2);
  }

  getY2(): number {
    return this.y2;
  }

  setY2(y2: number): void {
    this.y2 = y2;
    this.write('y2', y2);
  }

  override isHollow(): boolean {
    return !!this.line;
  }

  /** A line has no inside: the hollow form is a square as wide as the line is long. */
  override setHollow(): void {
    if (this.line) {
      this.replaceElement(this.line);
      this.line = undefined;
      return;
    }
    const { x1, y1, x2 } = this;
    const size = x2 - x1;
    const square = setAttributes(createElement('rect'), {
      x: x1,
      y: y1 - size / 2,
      width: size,
      height: size,
      fill: '#ffffff',
      'fill-opacity': 0.001,
      'shape-rendering': 'crispEdges',
    });
    this.writeStrokeColor(square);
    setPeer(square, this);
    this.line = this.element;
    this.replaceElement(square);
  }

  private replaceElement(element: SVGGraphicsElement): void {
    this.withoutListeners(() => {
      moveAttributes(['id', ...this.GetAttributesTransferableToGroup()], this.element, element);
      this.element.replaceWith(element);
      this.element = element;
    });
  }

  override getDimensions(): HyvRectangle | null {
    const box = super.getDimensions();
    return box?.w || box?.h ? box : this.GetElemDimensions();
  }

  protected override GetElemDimensions(): HyvRectangle {
    const { x1, y1, x2, y2 } = this;
    const size = x2 - x1;
    return this.line
      ? new HyvRectangle(x1, y1 - size / 2, size, size)
      : new HyvRectangle(Math.min(x1, x2), Math.min(y1, y2), Math.abs(size), Math.abs(y2 - y1));
  }
}
