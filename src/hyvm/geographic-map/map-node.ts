import type { PlainRows } from '../../runtime';
import type { HyvGeographicMap } from '../../toolkit/geographic-map';
import type { GeoDataLayer, GeoMapData } from '../../toolkit/geographic-map/records';
import type { PlacedNode, Tree } from '../component-node';

/** A map's node, with what the bridge keeps on it from one drawing to the next. */
export interface GeoMapNode extends PlacedNode {
  _optionsObj: Tree & { mapOptions: Tree };
  _dataObj: GeoMapData & { dataLayers: GeoDataLayer[] };
  _componentInstance: HyvGeographicMap | null;
  /** The component before the one to come, which goes on with what the user did to it. */
  _formerInstance?: HyvGeographicMap | null;
  /** The rows of each layer in the last drawing, where they have no keys. */
  _drawnRows?: (PlainRows | undefined)[];
  _readyToRender: boolean;
}
