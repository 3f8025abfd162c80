import {
  type HyvContainer,
  HyvDisplayableUtils,
  HyvMarker,
  type HyvPath,
  HyvPathUtils,
  HyvRectangle,
} from '../../toolkit';
import type { HyvContext } from '../context/context';
import type { MarkerPeer, PathCommands } from '../context/peers';
import { getMarkerCorners, getShownImage } from '../svg';
import type { Pen } from './displayable';
import { drawEllipse, drawPath, drawPolygon, traceRect } from './outlines';
import { Picture } from './picture';
import { HyvCanvasShape } from './shape';

/** A symbol in the box that it gets first. Custom figures aren't painted. */
export class HyvCanvasMarker extends HyvCanvasShape implements MarkerPeer {
  private readonly __type: number;
  private readonly __picture = new Picture();
  private __box?: HyvRectangle;
  private __figure?: PathCommands | null;
  private __source?: string | null;

  constructor(context: HyvContext, type: number, id?: string | null) {
    super(context, id);
    this.__type = type;
  }

  getType(): number {
    return this.__type;
  }

  getDefaultScale(): number {
    return 1;
  }

  getUnderlay(): null {
    return null;
  }

  setUnderlay(): void {}

  setBounds(x: number, y: number, width: number, height: number, template?: HyvContainer | null): void {
    if (this.__box) {
      return;
    }
    this.__box = new HyvRectangle(x, y, width, height);
    if (this.__type === HyvMarker.HUMAN) {
      this.__figure = this.__fitFigure(template as HyvPath, this.__box);
    }
    this.UpdateMarkerImage();
  }

  /** The figure's longer side is as long as the box. */
  private __fitFigure(template: HyvPath, { x, y, w, h }: HyvRectangle): PathCommands | null {
    const size = HyvDisplayableUtils._getDimForced(template.getContext(), template) ?? new HyvRectangle();
    const longer = Math.max(size.w, size.h);
    const [sx, sy] = [w / longer, h / longer];
    const left = x + (w - size.w * sx) / 2 - size.x * sx;
    const top = y + (h - size.h * sy) / 2 - size.y * sy;
    return HyvPathUtils.createPathArray(HyvPathUtils.transformPath(template.getCmds(), left, top, sx, sy));
  }

  /** None for custom figures. */
  getBounds(): HyvRectangle | null {
    return this.__GetOwnBox();
  }

  /** The box that the marker was given, whatever its shape fills of it. */
  getRect(): HyvRectangle | null {
    return this.__box?.getUnion() ?? null;
  }

  getCx(): number | undefined {
    return this.__box?.getCenter().x;
  }

  getCy(): number | undefined {
    return this.__box?.getCenter().y;
  }

  getRadius(): number | undefined {
    return this.__box && this.__box.w / 2;
  }

  /** Pointed shapes are as high as they are wide. */
  getPoints(): number[] | undefined {
    const box = this.__box;
    return box && getMarkerCorners(this.__type, new HyvRectangle(box.x, box.y, box.w, box.w));
  }

  getCmds(): PathCommands | null {
    return this.__figure ?? null;
  }

  UpdateMarkerImage(): void {
    this.__source = getShownImage(this.getObj() as HyvMarker);
  }

  protected override __Paint(pen: Pen): void {
    if (this.__type === HyvMarker.IMAGE && this.__box) {
      const { x, y, w, h } = this.__box;
      this.__picture.draw(pen, this.getObj(), this.__source, x, y, w, h);
    } else if (this.__GetOwnBox()) {
      super.__Paint(pen);
    }
  }

  protected __Trace(pen: Pen, shift: number): void {
    const { x, y, w, h } = this.__box as HyvRectangle;
    const corners = this.getPoints();
    if (corners) {
      drawPolygon(pen, corners);
    } else if (this.__figure) {
      drawPath(pen, this.__figure);
    } else if (this.__type === HyvMarker.CIRCLE) {
      drawEllipse(pen, x + w / 2, y + h / 2, w / 2);
    } else {
      const radius = this.__type === HyvMarker.ROUNDED_RECTANGLE ? Math.min(6, w / 4, h / 4) : 0;
      traceRect(pen, x, y, w, h, radius, shift);
    }
    pen.closePath();
  }

  __GetOwnBox(): HyvRectangle | null {
    if (this.__figure) {
      return HyvPathUtils.getDimensions(this.__figure);
    }
    return this.__type === HyvMarker.CUSTOM ? null : this.getRect();
  }
}
