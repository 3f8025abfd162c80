import { HyvContainer, type HyvContext, HyvRectangle, HyvXmlParser, readNumber } from '../../../toolkit';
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
  private readonly map: HyvThematicMap;
  private readonly mapContainer: HyvContainer;
  private legend: HyvLegend | null = null;
  private drawing: Drawing | null = null;
  private width = 0;
  private height = 0;

  constructor(context: HyvContext, callback?: HostCallback | null, callbackObj?: unknown) {
    super(context);
    this.map = new HyvThematicMap(context, callback, callbackObj);
    this.mapContainer = new HyvContainer(context);
    this.mapContainer.addChild(this.map);
    this.addChild(this.mapContainer);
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
    if (this.isOnCanvas()) {
      this.Options.animationOnDisplay = 'none';
      this.Options.animationOnMapChange = 'none';
    }
  }

  getChosenView(): ChosenView | null {
    return this.map.chosenView;
  }

  /** For a map that takes the place of another one. */
  setChosenView(view: ChosenView | null): void {
    this.map.chosenView = view;
  }

  private isOnCanvas(): boolean {
    return this.getContext().backend === 'canvas';
  }

  render(data: PageMapData | null | undefined, width: number, height: number): void {
    this.Data = data ?? {};
    this.width = width;
    this.height = height;
    this.legend?.getEventManager().destroy();
    this.removeChild(this.legend);
    const space = new HyvRectangle(0, 0, width, height);
    this.legend = placeLegend(this, space);
    this.mapContainer.setTranslateX(space.x);
    this.mapContainer.setTranslateY(space.y);
    this.map.padding = getGapSize(this, PADDING);
    const drawing = this.describe(space);
    const former = this.drawing;
    this.drawing = drawing;
    if (!former || !this.isOnSameLand(former, drawing) || !this.update(former.layers, drawing.layers)) {
      this.map.render(writeMap(drawing), space.w, space.h);
    }
  }

  /** Open areas stand in place of others, and a map that begins with its data follows them until the user moves it. */
  private isOnSameLand(former: Drawing, { frame, hasOpenAreas, land }: Drawing): boolean {
    const isFollowing = this.Options.initialZooming === 'auto' && !this.map.chosenView;
    const isWhole = !hasOpenAreas && !this.map.hasOpenAreas() && !isFollowing;
    return isWhole && former.frame === frame && former.land === land;
  }

  /** Draws only what has changed, and answers whether anything has. */
  private update(former: string[], layers: string[]): boolean {
    const isNew = (rows: string, i: number) =>
      rows !== former[i] && dropSelection(rows) !== dropSelection(former[i]);
    const changed = layers.filter(isNew);
    if (changed.length) {
      const markup = new HyvXmlParser(this.getContext()).parse(writeLayers(changed));
      this.map.updateLayer(markup as HyvXmlNode);
    }
    const selected = layers.flatMap((rows, i) => (rows === former[i] || isNew(rows, i) ? [] : i));
    for (const i of selected) {
      const layer = this.Data.dataLayers?.[i] ?? {};
      this.map.selectRows(String(layer.id), listSelected(layer));
    }
    return changed.length + selected.length > 0;
  }

  private describe({ w, h }: HyvRectangle): Drawing {
    const isOnCanvas = this.isOnCanvas();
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
    return readNumber(this.Options.layout.gapRatio) ?? Math.min(this.width / 400, this.height / 300, 1);
  }

  override destroy(): void {
    super.destroy();
    this.legend?.getEventManager().destroy();
  }
}
