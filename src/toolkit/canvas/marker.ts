import {
  type HyvContainer,
  HyvDisplayableUtils,
  HyvMarker,
  type HyvPath,
  HyvPathUtils,
  HyvRectangle,
} from '../../toolkit';
import type { MarkerPeer, PathCommands } from '../context/peers';
import { getMarkerCorners, getShownImage } from '../svg';
import type { Pen } from './displayable';
import { drawEllipse, drawPath, drawPolygon, drawRect } from './outlines';
import { Picture } from './picture';
import { HyvCanvasShape } from './shape';

/** A symbol in the box that it gets first. Custom figures aren't painted. */
export class HyvCanvasMarker extends HyvCanvasShape implements MarkerPeer {
  private readonly type: number;
  private readonly picture = new Picture();
  private box?: HyvRectangle;
  private figure?: PathCommands | null;
  private source?: string | null;

  constructor(type: number, id?: string | null) {
    super(id);
    this.type = type;
  }

  getType(): number {
    return this.type;
  }

  getDefaultScale(): number {
    return 1;
  }

  getUnderlay(): null {
    return null;
  }

  setUnderlay(): void {}

  setBounds(x: number, y: number, width: number, height: number, template?: HyvContainer | null): void {
    if (this.box) {
      return;
    }
    this.box = new HyvRectangle(x, y, width, height);
    if (this.type === HyvMarker.HUMAN) {
      this.figure = this.fitFigure(template as HyvPath, this.box);
    }
    this.UpdateMarkerImage();
  }

  /** The figure's longer side is as long as the box. */
  private fitFigure(template: HyvPath, { x, y, w, h }: HyvRectangle): PathCommands | null {
    const size = HyvDisplayableUtils._getDimForced(template.getContext(), template) ?? new HyvRectangle();
    const longer = Math.max(size.w, size.h);
    const [sx, sy] = [w / longer, h / longer];
    const left = x + (w - size.w * sx) / 2 - size.x * sx;
    const top = y + (h - size.h * sy) / 2 - size.y * sy;
    return HyvPathUtils.createPathArray(HyvPathUtils.transformPath(template.getCmds(), left, top, sx, sy));
  }

  UpdateMarkerImage(): void {
    this.source = getShownImage(this.getObj() as HyvMarker);
  }

  protected override Paint(pen: Pen): void {
    if (this.type === HyvMarker.IMAGE && this.box) {
      const { x, y, w, h } = this.box;
      this.picture.draw(pen, this.getObj(), this.source, x, y, w, h);
    } else if (this.GetOwnBox()) {
      super.Paint(pen);
    }
  }

  /** Round and pointed shapes are as high as they are wide. */
  protected Trace(pen: Pen, shift: number): void {
    const { x, y, w, h } = this.box as HyvRectangle;
    const corners = getMarkerCorners(this.type, new HyvRectangle(x, y, w, w));
    if (corners) {
      drawPolygon(pen, corners);
    } else if (this.figure) {
      drawPath(pen, this.figure);
    } else if (this.type === HyvMarker.CIRCLE) {
      drawEllipse(pen, x + w / 2, y + h / 2, w / 2, w / 2);
    } else {
      const radius = this.type === HyvMarker.ROUNDED_RECTANGLE ? Math.min(6, w / 4, h / 4) : 0;
      drawRect(pen, x, y, w, h, radius, shift);
    }
    pen.closePath();
  }

  protected GetOwnBox(): HyvRectangle | null {
    if (this.figure) {
      return HyvPathUtils.getDimensions(this.figure);
    }
    return this.type === HyvMarker.CUSTOM ? null : (this.box ?? null);
  }
}
