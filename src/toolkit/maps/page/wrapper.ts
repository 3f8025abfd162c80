import { HyvContainer, type HyvContext, HyvRectangle } from '../../../toolkit';
import type { HyvLegend } from '../../charts/legend';
import type { HostCallback } from '../../interaction/events/component-event';
import { convertJsonToXml } from '../description/write';
import { HyvThematicMap } from '../map/thematic-map';
import type { ChosenView } from '../map/view';
import { calcOptions, getGapSize, type PageMapData, type PageMapOptions } from './defaults';
import { LEGEND_GAP, placeLegend } from './legend-place';

/** Between the land and the edges of a map that isn't small. */
const PADDING = 20;

/** The thematic map of a page: the map itself with its legend beside it. */
export class HyvZuxThematicMap extends HyvContainer {
  static readonly _LEGEND_COMPONET_GAP = LEGEND_GAP;

  Options: PageMapOptions = calcOptions();
  Data: PageMapData = {};
  private readonly map: HyvThematicMap;
  private readonly mapContainer: HyvContainer;
  private legend: HyvLegend | null = null;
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
    this.map.render(convertJsonToXml(this.Data, this.Options, this.isOnCanvas()), space.w, space.h);
  }

  /** Gaps are smaller on small maps. */
  getGapRatio(): number {
    const { gapRatio } = this.Options.layout;
    const given = gapRatio === null || gapRatio === '' ? Number.NaN : Number(gapRatio);
    return Number.isNaN(given) ? Math.min(this.width / 400, this.height / 300, 1) : given;
  }

  override destroy(): void {
    super.destroy();
    this.legend?.getEventManager().destroy();
  }
}
