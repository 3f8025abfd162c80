import {
  type HyvAnimator,
  HyvBlackBoxAnimationHandler,
  HyvClipPath,
  type HyvContainer,
  type HyvContext,
  HyvMatrix,
  HyvPanEvent,
  type HyvPlayable,
  HyvRectangle,
  HyvSelectionEffectUtils,
  HyvSelectionEvent,
  HyvZoomEvent,
  uniqueNumber,
} from '../../../toolkit';
import type { HostCallback, HyvBaseComponentEvent } from '../../interaction/events/component-event';
import type { HyvXmlNode } from '../../xml/xml-node';
import type { HyvPanZoomCanvas } from '../canvas/canvas';
import { HyvThematicMapParser } from '../description/read-map';
import { removeAll } from '../layers/map-layer';
import { HyvMapDataObject } from '../objects/data-object';
import type { MapContainers } from './containers';
import { HyvMapDrillEvent } from './drill-event';
import type { DrillChange } from './drilling';
import { HyvThematicMapEventManager } from './events';
import { HyvThematicMapKeyboardHandler } from './keys';
import { LayeredMap } from './layered-map';
import { createTransition } from './transitions';
import { type ChosenView, MapView } from './view';

/** Draws land, the data on it and the names of both, after a description. */
export class HyvThematicMap extends LayeredMap {
  /** It stays, so that fingers go on with the map when that is drawn anew below them. */
  private readonly eventManager: HyvThematicMapEventManager;
  private old: MapContainers | null = null;
  /** It knows what the description says of all rows. */
  private parser = new HyvThematicMapParser(this);
  private readonly clipId = `thematicMap${uniqueNumber()}ClipPath`;
  private view: MapView | null = null;
  /** What the user looks at stays in sight when the map is drawn anew. */
  chosenView: ChosenView | null = null;
  /** Around the land or the data that fill the view, where it isn't the usual one. */
  padding: number | null = null;
  private animation: HyvPlayable | null = null;

  private selectedRowKeys: string[] = [];
  private isDisplayed = false;
  private topLayerName: string | null = null;

  constructor(
    context: HyvContext,
    private readonly callback?: HostCallback | null,
    private readonly callbackObj?: unknown,
  ) {
    super(context);
    this.eventManager = this.createEventManager();
    if (context.getDocumentUtils()?.isFilterSupported() === false) {
      HyvSelectionEffectUtils.DEFAULT_SEL_TYPE = HyvSelectionEffectUtils.SEL_TYPE_STROKE_NO_FILTERS;
    }
  }

  private createEventManager(): HyvThematicMapEventManager {
    const manager = new HyvThematicMapEventManager(this.getContext(), this.heed, this);
    manager.setKeyboardHandler(new HyvThematicMapKeyboardHandler(this, manager));
    manager.addListeners(this);
    return manager;
  }

  /** Hears what the user does before the page does. */
  private heed(event: HyvBaseComponentEvent): void {
    if (event instanceof HyvSelectionEvent) {
      this.chooseAreas(event);
    } else if (event instanceof HyvMapDrillEvent) {
      this.drill(event);
    }
    this.tellHost(event);
  }

  private tellHost(event: HyvBaseComponentEvent): void {
    this.getContext().getHostExt().dispatchEvent(this.callback, this.callbackObj, this, event);
  }

  override destroy(): void {
    this.stopAnimation();
    super.destroy();
    this.eventManager.destroy();
  }

  getEventHandler(): HyvThematicMapEventManager {
    return this.eventManager;
  }

  /** What was drawn stays in sight until the new drawing takes its place. */
  protected override LoadXmlInitial(_mode: string | undefined, element: HyvXmlNode): void {
    this.stopAnimation();
    if (this.view) {
      this.old = this.containers;
      this.forgetLayers();
      this.eventManager.forgetSelections();
    }
    this.eventManager.hideTooltip();
    this.parser = new HyvThematicMapParser(this);
    this.parser.loadXmlInitial(element);
  }

  /** Whether parts stand in place of areas. */
  hasOpenAreas(): boolean {
    return this.drilling.hasOpen();
  }

  /** Reads new rows of data layers that are on the map already. */
  updateLayer(layers: HyvXmlNode): void {
    this.stopAnimation();
    this.parser.ParseDataLayers(layers, true);
    this.separateNames();
    this.setFocus();
    this.getContext().queueRender();
  }

  selectRows(dataLayer: string, rowKeys: string[]): void {
    this.findDataLayer(dataLayer)?.selectRows(rowKeys);
  }

  protected override CreatePanZoomCanvas(width: number, height: number): HyvPanZoomCanvas {
    const canvas = this.getPanZoomCanvas();
    canvas?.setSize(width, height);
    return canvas ?? super.CreatePanZoomCanvas(width, height);
  }

  protected override InitComponentInternal(): void {
    super.InitComponentInternal();
    const clip = new HyvClipPath(this.clipId);
    clip.addRect(0, 0, this.Width, this.Height);
    this.setClipPath(clip);
    const canvas = this.getPanZoomCanvas() as HyvPanZoomCanvas;
    canvas.setPanningEnabled(this.panning && !this.isPanningOff());
    canvas.setZoomingEnabled(this.zooming && !this.isZoomingOff());
    canvas.setZoomToFitPadding(this.padding ?? canvas.getZoomToFitPadding());
  }

  protected override RenderComponentInternal(): void {
    super.RenderComponentInternal();
    const canvas = this.getPanZoomCanvas() as HyvPanZoomCanvas;
    this.view ??= new MapView(this.getContext(), canvas);
    const top = this.getTopLayer();
    if (top) {
      this.draw(canvas, this.view);
    }
    const animation = this.createAnimation(canvas.getZoom());
    if (animation) {
      this.animate(animation, () => this.removeOld());
    } else {
      this.removeOld();
    }
    this.isDisplayed = true;
    this.topLayerName = top?.getLayerName() ?? null;
  }

  private draw(canvas: HyvPanZoomCanvas, view: MapView): void {
    const pane = canvas.getContentPane();
    pane.setMatrix(new HyvMatrix(this.getContext()));
    this.containers.show(canvas);
    const shown = this.layers.filter((layer) => this.isShown(layer));
    for (const layer of shown) {
      layer.render(pane.getMatrix());
    }
    removeAll(this.drilling.openInitial(this.getDrillMode() === 'single'));
    const data = shown.flatMap((layer) => layer.getDataLayers());
    const { content } = this.containers;
    const { chosenView } = this;
    const zoom = view.begin(
      this.initialView,
      chosenView?.mapName === this.getMapName() ? chosenView : null,
      content,
      data,
    );
    for (const layer of this.getDataLayers()) {
      layer.sizePatterns(zoom);
    }
    this.setFocus();
    if (canvas.getZoom() === 1) {
      // The land fits as it is, and no event has told of a new zoom.
      this.followZoom(pane.getMatrix());
    }
  }

  /** Keys go on where the user is, also when that is drawn anew. */
  private setFocus(): void {
    const { eventManager } = this;
    const [areas, objects] = [this.getNavigableAreas(), this.getNavigableObjects()];
    const former = eventManager.getFocus();
    const same = [...areas, ...objects].find(
      (item) => former instanceof HyvMapDataObject && item.isSame(former),
    );
    eventManager.setFocus(same ?? null);
    if (!same) {
      const keys = eventManager.getKeyboardHandler();
      eventManager.setInitialFocus(keys?.getDefaultNavigable(areas.length ? areas : objects));
    }
    if (same !== former && former?.isShowingKeyboardFocusEffect?.()) {
      same?.showKeyboardFocusEffect();
    }
  }

  private createAnimation(zoom: number): HyvPlayable | null {
    const { Width: width, Height: height, animationDuration: duration, old } = this;
    const scene = { width, height, zoom, duration };
    const name = this.isDisplayed ? old && this.getChangeAnimation() : this.animationOnDisplay;
    return createTransition(this.getContext(), name, scene, this.containers, old);
  }

  private getChangeAnimation(): string | null {
    const top = this.getTopLayer();
    if (this.isMapChanged) {
      return this.animationOnMapChange;
    }
    if (!top || top.getLayerName() === this.topLayerName) {
      return null;
    }
    const ofData = top.getDataLayers().map((layer) => layer.getAnimation());
    return top.getAnimation() ?? ofData.find(Boolean) ?? null;
  }

  /** No finger gets through meanwhile. */
  private animate(animation: HyvPlayable, done: () => void): void {
    this.animation = animation;
    this.eventManager.hideTooltip();
    this.eventManager.removeListeners(this);
    animation.setOnEnd(() => {
      this.animation = null;
      done();
      this.eventManager.addListeners(this);
    });
    animation.play();
  }

  private removeOld(): void {
    this.old?.remove();
    this.old = null;
  }

  stopAnimation(): void {
    this.view?.stop();
    this.animation?.stop(true);
  }

  /** What is selected last is what opens. */
  private chooseAreas(event: HyvSelectionEvent): void {
    const layer = this.findDataLayer(event.getParamValue('clientId'));
    if (layer) {
      this.selectedRowKeys = event.getSelection().map(String);
      this.drilling.choose({
        layer: layer.getMapLayer().getLayerName(),
        dataLayer: layer.getClientId(),
        areas: layer.getSelectedAreas(this.selectedRowKeys),
      });
    }
  }

  private drill(event: HyvMapDrillEvent): void {
    const opened = this.getDrillMode() === 'multiple' ? this.disclosedRowKeys : [];
    this.disclosedRowKeys = [...opened, ...this.selectedRowKeys];
    if (event.getDrillType() === HyvMapDrillEvent.DRILL_DOWN) {
      this.drillDown();
    } else if (event.getDrillType() === HyvMapDrillEvent.DRILL_UP) {
      this.drillUp();
    } else {
      this.resetMap();
    }
    event.setDisclosed(this.disclosedRowKeys);
  }

  override zoomToFit(animator?: HyvAnimator): void {
    this.getPanZoomCanvas()?.zoomToFit(animator, this.view?.getLand());
  }

  fitRegion(objects: HyvContainer[]): void {
    this.view?.fitRegion(objects);
  }

  drillDown(): void {
    const change = this.drilling.goDown(this.getDrillMode() === 'single');
    if (this.drillZoomToFit) {
      this.view?.fitRegion(change.shown);
    }
    this.showChange(change);
  }

  drillUp(): void {
    this.showChange(this.drilling.goUp());
    if (this.drillZoomToFit) {
      this.view?.fitMap();
    }
  }

  resetMap(): void {
    removeAll(this.drilling.closeAll().hidden);
    for (const layer of this.getDataLayers()) {
      layer.getSelectionHandler()?.clearSelection();
    }
    this.disclosedRowKeys = [];
    this.view?.fitMap();
  }

  private showChange({ hidden, shown }: DrillChange): void {
    this.animation?.stop(true);
    const view = new HyvRectangle(0, 0, this.Width, this.Height);
    const { getCombinedAnimation } = HyvBlackBoxAnimationHandler;
    const fade = getCombinedAnimation(this.getContext(), this.animationOnDrill, hidden, shown, view, 1);
    if (fade) {
      this.animate(fade, () => removeAll(hidden));
    } else {
      removeAll(hidden);
    }
  }

  protected override HandleZoomEvent(event: HyvZoomEvent): void {
    const canvas = this.getPanZoomCanvas();
    const isZoomed = event.getSubType() === HyvZoomEvent.SUBTYPE_ZOOMED;
    if (!canvas || !(isZoomed || event.getSubType() === HyvZoomEvent.SUBTYPE_ZOOMING)) {
      return;
    }
    this.containers.setOverlayShown(isZoomed || !event.getAnimator(), canvas);
    if (isZoomed) {
      const matrix = canvas.getContentPane().getMatrix();
      this.followZoom(matrix);
      this.tellView(event, matrix);
    } else {
      this.view?.limitPan(event.getNewZoom() ?? null);
    }
  }

  protected override HandlePanEvent(event: HyvPanEvent): void {
    const canvas = this.getPanZoomCanvas();
    const isPanned = event.getSubType() === HyvPanEvent.SUBTYPE_PANNED;
    if (!canvas || !(isPanned || event.getSubType() === HyvPanEvent.SUBTYPE_PANNING)) {
      return;
    }
    this.containers.setOverlayShown(isPanned || !event.getAnimator(), canvas);
    if (isPanned) {
      const matrix = canvas.getContentPane().getMatrix();
      this.containers.follow(matrix);
      for (const layer of this.layers) {
        layer.HandlePanEvent(matrix);
      }
      event.addParam('zoom', matrix.getA());
      this.tellView(event, matrix);
    }
  }

  private followZoom(matrix: HyvMatrix): void {
    this.containers.follow(matrix);
    for (const layer of this.layers) {
      layer.HandleZoomEvent(matrix);
    }
    this.separateNames();
  }

  private separateNames(): void {
    const taken = this.getNavigableObjects().flatMap((object) => object.getExtents());
    for (const name of this.layers.flatMap((layer) => layer.getNames())) {
      const extent = name.avoid(taken);
      if (extent) {
        taken.push(extent);
      }
    }
  }

  private tellView(event: HyvPanEvent | HyvZoomEvent, matrix: HyvMatrix): void {
    if (!event.getAnimator()) {
      this.chosenView = this.view?.getChoice(this.getMapName()) ?? this.chosenView;
    }
    event.addParam('panX', matrix.getTx());
    event.addParam('panY', matrix.getTy());
    this.tellHost(event);
    this.getContext().queueRender();
  }
}
