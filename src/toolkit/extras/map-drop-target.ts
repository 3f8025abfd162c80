import type { HyvMapAreaLayer } from '../maps/layers/area-layer';
import type { HyvMapArea } from '../maps/objects/area';
import { HyvDropTarget } from './drag';

/** Takes what is dropped on an area of a map, and shows which one that would be. Places are those of the basemap. */
export class HyvThematicMapDropTarget extends HyvDropTarget {
  private __area: HyvMapArea | null = null;

  constructor(private readonly __layer: HyvMapAreaLayer) {
    super();
  }

  /** Layers that a page has described have no ids. */
  override acceptDrag(x: number, y: number): string | null {
    const area = this.__layer.__getObjectUnderPoint(x, y);
    if (area !== this.__area) {
      this.__area = area;
      this.__layer.__showDropSiteFeedback(area);
    }
    return area && (this.__layer.getClientId() ?? this.__layer.getLayerName());
  }

  override dragExit(): void {
    this.__area = null;
    this.__layer.__showDropSiteFeedback(null);
  }

  override getDropSite(x: number, y: number): { regionId: string } | null {
    const area = this.__layer.__getObjectUnderPoint(x, y);
    return area && { regionId: area.getAreaName() };
  }
}
