import { HyvPolygonUtils, HyvRectangle } from '../../../toolkit';
import type { LinePeer } from '../../context/peers';
import { moveAttributes } from '../displayable';
import { createElement, setAttributes, setPeer } from '../elements';
import { HyvSvgShape } from './shape';

export class HyvSvgLine extends HyvSvgShape implements LinePeer {
  private __x1 = 0;
  private __y1 = 0;
  private __x2 = 0;
  private __y2 = 0;
  /** The line that a hollow square stands in for. */
  private __line?: SVGGraphicsElement;

  constructor(x1 = 0, y1 = 0, x2 = 0, y2 = 0, id?: string | null) {
    super(id, 'line');
    this.setX1(x1);
    this.setY1(y1);
    this.setX2(x2);
    this.setY2(y2);
  }

  getX1(): number {
    return this.__x1;
  }

  setX1(x1: number): void {
    this.__x1 = x1;
    this.__write('x1', x1);
  }

  getY1(): number {
    return this.__y1;
  }

  setY1(y1: number): void {
    this.__y1 = y1;
    this.__write('y1', y1);
  }

  getX2(): number {
    return this.__x2;
  }

  setX2(x2: number): void {
    this.__x2 = x2;
    this.__write('x2', x2);
  }

  getY2(): number {
    return this.__y2;
  }

  setY2(y2: number): void {
    this.__y2 = y2;
    this.__write('y2', y2);
  }

  override isHollow(): boolean {
    return !!this.__line;
  }

  /** A line has no inside: the hollow form is a square as wide as the line is long. */
  override setHollow(): void {
    if (this.__line) {
      this.__replaceElement(this.__line);
      this.__line = undefined;
      return;
    }
    const { x, y, w, h } = this.__getSquare();
    const square = setAttributes(createElement('rect'), {
      x,
      y,
      width: w,
      height: h,
      fill: '#ffffff',
      'fill-opacity': 0.001,
      'shape-rendering': 'crispEdges',
    });
    this.__writeStrokeColor(square);
    setPeer(square, this);
    this.__line = this.__element;
    this.__replaceElement(square);
  }

  private __replaceElement(element: SVGGraphicsElement): void {
    this.__withoutListeners(() => {
      moveAttributes(['id', ...this.GetAttributesTransferableToGroup()], this.__element, element);
      this.__element.replaceWith(element);
      this.__element = element;
    });
  }

  override getDimensions(): HyvRectangle | null {
    const box = super.getDimensions();
    return box?.w || box?.h ? box : this.__GetElemDimensions();
  }

  protected override __GetElemDimensions(): HyvRectangle {
    return this.__line
      ? this.__getSquare()
      : HyvPolygonUtils.getDimensions([this.__x1, this.__y1, this.__x2, this.__y2]);
  }

  private __getSquare(): HyvRectangle {
    const size = this.__x2 - this.__x1;
    return new HyvRectangle(this.__x1, this.__y1 - size / 2, size, size);
  }
}
