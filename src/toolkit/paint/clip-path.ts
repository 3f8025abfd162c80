import { HyvObj } from '../object-model';

/** A region of an imported drawing keeps the text of its attribute. */
type Length = number | string | null | undefined;

export type ClipRegion =
  | { type: 1; x: Length; y: Length; w: Length; h: Length; rx?: Length; ry?: Length }
  | { type: 2; d?: string | null }
  | { type: 3; points?: string | null }
  | { type: 4; cx: Length; cy: Length; rx: Length; ry: Length }
  | { type: 5; cx: Length; cy: Length; r: Length };

/** Regions of which a display object shows what lies inside. */
export class HyvClipPath extends HyvObj {
  static readonly NONE = 0;
  static readonly RECT = 1;
  static readonly PATH = 2;
  static readonly POLYGON = 3;
  static readonly ELLIPSE = 4;
  static readonly CIRCLE = 5;

  private readonly __id?: string | null;
  private readonly __regions: ClipRegion[] = [];

  constructor(id?: string | null) {
    super();
    this.__id = id;
  }

  /** Names the definition that the back-end draws; without one, nothing is clipped. */
  getId(): string | null {
    return this.__id ?? null;
  }

  getRegions(): ClipRegion[] {
    return this.__regions;
  }

  addRect(x: Length, y: Length, w: Length, h: Length, rx?: Length, ry?: Length): void {
    this._addRegion({ type: HyvClipPath.RECT, x, y, w, h, rx, ry });
  }

  addCircle(cx: Length, cy: Length, r: Length): void {
    this._addRegion({ type: HyvClipPath.CIRCLE, cx, cy, r });
  }

  addEllipse(cx: Length, cy: Length, rx: Length, ry: Length): void {
    this._addRegion({ type: HyvClipPath.ELLIPSE, cx, cy, rx, ry });
  }

  addPolygon(points?: string | null): void {
    this._addRegion({ type: HyvClipPath.POLYGON, points });
  }

  addPath(d?: string | null): void {
    this._addRegion({ type: HyvClipPath.PATH, d });
  }

  _addRegion(region?: ClipRegion | null): void {
    if (region) {
      this.__regions.push(region);
    }
  }
}
