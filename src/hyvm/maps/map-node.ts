import type { PlainRows } from '../../runtime';
import type { HyvZuxThematicMap } from '../../toolkit/maps';
import type { MapDataLayer, MapRow } from '../../toolkit/maps/description/records';
import type { LegendNode } from '../component-node';

export interface LayerRecord extends MapDataLayer {
  id: string;
  data: MapRow[];
}

export interface MapNode extends LegendNode {
  _dataObj: LegendNode['_dataObj'] & { dataLayers: LayerRecord[] };
  _componentInstance: HyvZuxThematicMap | null;
  /** What the user has selected in each layer, by its id. It counts until the page selects something else. */
  _selections?: Map<string, { keys: unknown[]; given: string; rows?: PlainRows }>;
  /** The part of the map to which the user has gone. */
  _view?: ReturnType<HyvZuxThematicMap['__getChosenView']>;
}
