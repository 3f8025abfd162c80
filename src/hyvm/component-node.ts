import type { StampKey, ZuxNode } from '../runtime';
import type { HyvContainer, HyvContext } from '../toolkit';
import type { HyvChart } from '../toolkit/charts';
import type { ChartData, Group, SelectionEntry, Series } from '../toolkit/charts/records';
import type { AttributeGroup } from './charts/attribute-groups';
import type { Marker } from './charts/items';
import type { OptionPath } from './options';

export type Tree = { [key: string]: unknown };

export interface DataObject extends ChartData {
  groups: Group[];
  series: Series[];
  legend: NonNullable<ChartData['legend']>;
}

/** What a chart, a gauge and a spark chart have in common. */
export interface Component extends HyvContainer {
  setOptions(options?: object | null): void;
  /** Without data, those of the last drawing count. */
  render(data: object | null, width: number, height: number): void;
}

/** Options by their paths. Empty ones say nothing. */
export type Styles = { [path in OptionPath]?: string | boolean };

/**
 * The classes of elements that are never seen, each with the options that it gives: what the style sheets say of the
 * component's parts.
 */
export type Probes = Readonly<Record<string, (probe: HTMLElement, node: DrawnNode) => Styles>>;

/** What each kind of component brings along. */
export interface Kind {
  /** What the log and the timing call it, unless it is a "chart". */
  logName?: string;
  readonly probes: Probes;
  newComponent(context: HyvContext, node: DrawnNode): Component;
}

/** A component's node, with what the bridge keeps on it from one drawing to the next. */
export interface DrawnNode extends ZuxNode {
  _kind: Kind;
  _optionsObj: Tree;
  _dataObj: object;
  /** The one that its component has drawn last, unless the user has changed the value since. */
  _shownData?: object | null;
  /** The component is yet to take the options as they are now. */
  _optionsDirty: boolean;
  /** The data object doesn't show the rows that the node has now. */
  _dataDirty: boolean;
  /** The options hold what the style sheets say. */
  _stylesResolved: boolean;
  _componentInstance: Component | null;
  /** What the user has selected last, with the ids that its rows have by now. */
  _selection?: SelectionEntry[];
  /** What the user has hidden by the legend. */
  _chosenVisibility?: HyvChart['__chosenVisibility'];
}

/** A node whose drawing has a legend of its attribute groups. */
export interface LegendNode extends DrawnNode {
  _dataObj: Pick<DataObject, 'legend'>;
  _attributeGroups: AttributeGroup[];
}

export interface ComponentNode extends LegendNode {
  _dataObj: DataObject;
  _componentInstance: HyvChart | null;
  _markers: Marker[];
  /** The row of each data item, by the item's id. */
  _rowKeyCache: Map<string, StampKey>;
}
