import {
  HyvContainer,
  type HyvContext,
  HyvRectangle,
  HyvXmlParser,
  listRecords,
  numberOr,
} from '../../../toolkit';
import type { HyvLegend } from '../../charts/legend';
import type { HostCallback } from '../../interaction/events/component-event';
import type { HyvXmlNode } from '../../xml/xml-node';
import {
  describeMap,
  getLayerAttributes,
  listSelected,
  type MapDescription,
  writeLayers,
  writeMap,
} from '../description/write';
import { HyvThematicMap } from '../map/thematic-map';
import type { ChosenView } from '../map/view';
import { calcOptions, getGapSize, type PageMapData, type PageMapOptions } from './defaults';
import { LEGEND_GAP, placeLegend } from './legend-place';

/** Between the land and the edges of a map that isn't small. */
const PADDING = 20;

interface Drawing extends MapDescription {
  /** The size of the map, and what its layers are apart from their rows. */
  frame: string;
  hasOpenAreas: boolean;
}

function dropSelection(rows: string): string {
  return rows.split(' selected="true"').join('');
}

/** The thematic map of a page: the map itself with its legend beside it. */
export class HyvZuxThematicMap extends HyvContainer {
  static readonly _LEGEND_COMPONET_GAP = LEGEND_GAP;

  Options: PageMapOptions = calcOptions();
  Data: PageMapData = {};
  private readonly __map: HyvThematicMap;
  private readonly __mapContainer: HyvContainer;
  private __legend: HyvLegend | null = null;
  private __drawing: Drawing | null = null;
  private __width = 0;
  private __height = 0;

  constructor(context: HyvContext, callback?: HostCallback | null, callbackObj?: unknown) {
    super(context);
    this.__map = new HyvThematicMap(context, callback, callbackObj);
    this.__mapContainer = new HyvContainer(context);
    this.__mapContainer.addChild(this.__map);
    this.addChild(this.__mapContainer);
  }

  static newInstance(
    context: HyvContext,
    callback?: HostCallback | null,
    callbackObj?: unknown,
    options?: object | null,
  ): HyvZuxThematicMap {
    const map = new HyvZuxThematicMap(context, callback, callbackObj);
    map.setOptions(options);
    return map;
  }

  setOptions(options?: object | null): void {
    this.Options = calcOptions(options);
    if (this.__isOnCanvas()) {
      this.Options.animationOnDisplay = 'none';
      this.Options.animationOnMapChange = 'none';
    }
  }

  __getChosenView(): ChosenView | null {
    return this.__map.__chosenView;
  }

  /** For a map that takes the place of another one. */
  __setChosenView(view: ChosenView | null): void {
    this.__map.__chosenView = view;
  }

  private __isOnCanvas(): boolean {
    return this.getContext().__backend === 'canvas';
  }

  render(data: PageMapData | null | undefined, width: number, height: number): void {
    this.Data = { ...data, dataLayers: listRecords(data?.dataLayers) };
    this.__width = width;
    this.__height = height;
    this.__legend?.getEventManager().destroy();
    this.removeChild(this.__legend);
    const space = new HyvRectangle(0, 0, width, height);
    this.__legend = placeLegend(this, space);
    this.__mapContainer.setTranslateX(space.x);
    this.__mapContainer.setTranslateY(space.y);
    this.__map.__padding = getGapSize(this, PADDING);
    const drawing = this.__describe(space);
    const former = this.__drawing;
    this.__drawing = drawing;
    if (!former || !this.__isOnSameLand(former, drawing) || !this.__update(former.layers, drawing.layers)) {
      this.__map.render(writeMap(drawing), space.w, space.h);
    }
  }

  /** Open areas stand in place of others, and a map that begins with its data follows them until the user moves it. */
  private __isOnSameLand(former: Drawing, { frame, hasOpenAreas, land }: Drawing): boolean {
    const isFollowing = this.Options.initialZooming === 'auto' && !this.__map.__chosenView;
    const isWhole = !hasOpenAreas && !this.__map.__hasOpenAreas() && !isFollowing;
    return isWhole && former.frame === frame && former.land === land;
  }

  /** Draws only what has changed, and answers whether anything has. */
  private __update(former: string[], layers: string[]): boolean {
    const isNew = (rows: string, i: number) =>
      rows !== former[i] && dropSelection(rows) !== dropSelection(former[i]);
    const changed = layers.filter(isNew);
    if (changed.length) {
      const markup = new HyvXmlParser(this.getContext()).parse(writeLayers(changed));
      this.__map.updateLayer(markup as HyvXmlNode);
    }
    const selected = layers.flatMap((rows, i) => (rows === former[i] || isNew(rows, i) ? [] : i));
    for (const i of selected) {
      const layer = this.Data.dataLayers?.[i] ?? {};
      this.__map.__selectRows(String(layer.id), listSelected(layer));
    }
    return changed.length + selected.length > 0;
  }

  private __describe({ w, h }: HyvRectangle): Drawing {
    const isOnCanvas = this.__isOnCanvas();
    const layers = this.Data.dataLayers ?? [];
    const description = describeMap(this.Data, this.Options, isOnCanvas);
    return {
      ...description,
      frame: JSON.stringify([w, h, layers.map((layer) => getLayerAttributes(layer, isOnCanvas))]),
      hasOpenAreas:
        layers.some((layer) => layer.isolatedRowKey) ||
        description.layers.some((rows) => rows.includes(' drilled="true"')),
    };
  }

  /** Gaps are smaller on small maps. */
  getGapRatio(): number {
    return numberOr(this.Options.layout.gapRatio, Math.min(this.__width / 400, this.__height / 300, 1));
  }

  override destroy(): void {
    super.destroy();
    this.__legend?.getEventManager().destroy();
  }
}
