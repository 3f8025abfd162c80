import {
  type HyvAnimator,
  HyvBlackBoxAnimationHandler,
  HyvClipPath,
  type HyvContainer,
  type HyvContext,
  HyvHidePopupEvent,
  HyvMatrix,
  HyvPanEvent,
  type HyvPlayable,
  HyvPoint,
  HyvRectangle,
  HyvSelectionEffectUtils,
  HyvSelectionEvent,
  HyvShowPopupEvent,
  HyvZoomEvent,
  uniqueNumber,
} from '../../../toolkit';
import type { HyvDropTarget } from '../../extras/drag';
import type { HostCallback, HyvBaseComponentEvent } from '../../interaction/events/component-event';
import type { HyvXmlNode } from '../../xml/xml-node';
import type { HyvPanZoomCanvas } from '../canvas/canvas';
import { HyvThematicMapParser } from '../description/read-map';
import { removeAll } from '../layers/map-layer';
import type { MapContainers } from './containers';
import { DescribedMap } from './described-map';
import { HyvMapDrillEvent } from './drill-event';
import type { DrillChange } from './drilling';
import { HyvThematicMapEventManager } from './events';
import { HyvThematicMapKeyboardHandler } from './keys';
import { createTransition } from './transitions';
import { type ChosenView, MapView } from './view';

/** They tell whose data they are about. */
const LAYER_EVENTS = new Set<string>([HyvMapDrillEvent.TYPE, HyvShowPopupEvent.TYPE, HyvHidePopupEvent.TYPE]);

/** Draws land, the data on it and the names of both, after a description. */
export class HyvThematicMap extends DescribedMap {
  /** It stays, so that fingers go on with the map when that is drawn anew below them. */
  private readonly __eventManager: HyvThematicMapEventManager;
  private __old: MapContainers | null = null;
  /** It knows what the description says of all rows. */
  private __parser = new HyvThematicMapParser(this);
  private readonly __clipId = `thematicMap${uniqueNumber()}ClipPath`;
  private __view: MapView | null = null;
  /** What the user looks at stays in sight when the map is drawn anew. */
  __chosenView: ChosenView | null = null;
  /** What users could do with the last drawing, if no host was in their way. */
  private __allowed = { panning: true, zooming: true };
  /** Around the land or the data that fill the view, where it isn't the usual one. */
  __padding: number | null = null;
  private __animation: HyvPlayable | null = null;
  /** What gives way while areas open or close. */
  private __fading: HyvContainer[] = [];
  private __selectedRowKeys: string[] = [];
  private __topLayerName: string | null = null;
  private __dropTarget: HyvDropTarget | null = null;
  /** Asks once more where something is dragged over the map. */
  private __repeatDrag: (() => void) | null = null;

  constructor(
    context: HyvContext,
    private readonly __callback?: HostCallback | null,
    private readonly __callbackObj?: unknown,
  ) {
    super(context);
    this.__eventManager = new HyvThematicMapEventManager(context, this.__heed, this);
    this.__eventManager.setKeyboardHandler(new HyvThematicMapKeyboardHandler(this, this.__eventManager));
    this.__eventManager.addListeners(this);
    if (context.getDocumentUtils()?.isFilterSupported() === false) {
      HyvSelectionEffectUtils.DEFAULT_SEL_TYPE = HyvSelectionEffectUtils.SEL_TYPE_STROKE_NO_FILTERS;
    }
  }

  /** Hears what the user does before the page does. */
  private __heed(event: HyvBaseComponentEvent): void {
    if (event instanceof HyvSelectionEvent) {
      this.__selectedRowKeys = event.getSelection().map(String);
      this.__choose(this.__findDataLayer(event.getParamValue('clientId')));
    } else if (event instanceof HyvMapDrillEvent) {
      this.__drill(event);
    }
    if (LAYER_EVENTS.has(event.getType())) {
      event.addParam('clientId', this.__eventClientId);
    }
    this.__tellHost(event);
  }

  private __tellHost(event: HyvBaseComponentEvent): void {
    this.getContext().getHostExt().dispatchEvent(this.__callback, this.__callbackObj, this, event);
  }

  override destroy(): void {
    this.stopAnimation();
    super.destroy();
    this.__eventManager.destroy();
  }

  getEventHandler(): HyvThematicMapEventManager {
    return this.__eventManager;
  }

  /** What was drawn stays in sight until the new drawing takes its place. */
  protected override LoadXmlInitial(_mode: string | undefined, element: HyvXmlNode): void {
    this.stopAnimation();
    if (this.__view) {
      this.__old = this.__containers;
      this.__forgetLayers();
      this.__eventManager.__forgetSelections();
    }
    this.__eventManager.hideTooltip();
    this.__parser = new HyvThematicMapParser(this);
    this.__parser.loadXmlInitial(element);
  }

  /** Whether parts stand in place of areas. */
  __hasOpenAreas(): boolean {
    return this.__drilling.hasOpen();
  }

  /** Reads new rows of data layers that are on the map already. */
  updateLayer(layers: HyvXmlNode): void {
    this.stopAnimation();
    this.__parser.ParseDataLayers(layers, true);
    this.__separateNames();
    this.__keepPlace();
    this.getContext().queueRender();
  }

  __selectRows(dataLayer: string, rowKeys: string[]): void {
    this.__findDataLayer(dataLayer)?.__selectRows(rowKeys);
  }

  protected override CreatePanZoomCanvas(width: number, height: number): HyvPanZoomCanvas {
    const canvas = this.getPanZoomCanvas();
    canvas?.setSize(width, height);
    return canvas ?? super.CreatePanZoomCanvas(width, height);
  }

  protected override InitComponentInternal(): void {
    super.InitComponentInternal();
    const clip = new HyvClipPath(this.__clipId);
    clip.addRect(0, 0, this.Width, this.Height);
    this.setClipPath(clip);
    const canvas = this.getPanZoomCanvas() as HyvPanZoomCanvas;
    const former = this.__allowed;
    const panning = this.__panning && !this.isPanningOff();
    const zooming = this.__zooming && !this.isZoomingOff();
    // A host may have switched them off for as long as something is dragged.
    canvas.setPanningEnabled(panning && (canvas.isPanningEnabled() || !former.panning));
    canvas.setZoomingEnabled(zooming && (canvas.isZoomingEnabled() || !former.zooming));
    this.__allowed = { panning, zooming };
    canvas.setZoomToFitPadding(this.__padding ?? canvas.getZoomToFitPadding());
  }

  protected override RenderComponentInternal(): void {
    super.RenderComponentInternal();
    const canvas = this.getPanZoomCanvas() as HyvPanZoomCanvas;
    const name = this.__view ? this.__old && this.__getChangeAnimation() : this.__animationOnDisplay;
    this.__view ??= new MapView(this.getContext(), canvas);
    const top = this.__getTopLayer();
    if (top) {
      this.__draw(canvas, this.__view);
    }
    const duration = this.__animationDuration;
    const animation = createTransition(canvas, name, duration, this.__containers, this.__old);
    if (animation) {
      this.__animate(animation, this.OnAnimationEnd);
    } else {
      this.__removeOld();
    }
    this.__topLayerName = top?.getLayerName() ?? null;
  }

  private __draw(canvas: HyvPanZoomCanvas, view: MapView): void {
    const pane = canvas.getContentPane();
    pane.setMatrix(new HyvMatrix(this.getContext()));
    this.__containers.show(canvas);
    const shown = this.__layers.filter((layer) => this.__isShown(layer));
    for (const layer of shown) {
      layer.render(pane.getMatrix());
    }
    removeAll(this.__drilling.openInitial(this.getDrillMode() === 'single'));
    const data = shown.flatMap((layer) => layer.getDataLayers());
    const chosen = this.__chosenView?.mapName === this.getMapName() ? this.__chosenView : null;
    const zoom = view.begin(this.__initialView, chosen, this.__containers.getExtents(), data);
    for (const layer of this.getDataLayers()) {
      layer.__sizePatterns(zoom);
    }
    if (canvas.getZoom() === 1) {
      // The land fits as it is, and no event has told of a new zoom.
      this.__followZoom(pane.getMatrix());
    }
    this.__keepPlace();
  }

  /** Keys and drags go on where the user is, also when that is drawn anew. */
  private __keepPlace(): void {
    this.__eventManager.__followFocus();
    this.__dropTarget?.dragExit();
    this.__repeatDrag?.();
  }

  private __getChangeAnimation(): string | null {
    const top = this.__getTopLayer();
    if (this.__isMapChanged) {
      return this.__animationOnMapChange;
    }
    if (!top || top.getLayerName() === this.__topLayerName) {
      return null;
    }
    const ofData = top.getDataLayers().map((layer) => layer.getAnimation());
    return top.getAnimation() ?? ofData.find(Boolean) ?? null;
  }

  /** No finger gets through meanwhile. */
  private __animate(animation: HyvPlayable, onEnd: () => void): void {
    this.__animation = animation;
    this.__eventManager.hideTooltip();
    this.__eventManager.removeListeners(this);
    animation.setOnEnd(onEnd, this);
    animation.play();
  }

  protected OnAnimationEnd(): void {
    this.__removeOld();
    this.__endAnimation();
  }

  protected OnDrillAnimationEnd(): void {
    removeAll(this.__fading.splice(0));
    this.__endAnimation();
  }

  private __endAnimation(): void {
    this.__animation = null;
    this.__eventManager.addListeners(this);
  }

  private __removeOld(): void {
    this.__old?.remove();
    this.__old = null;
  }

  stopAnimation(): void {
    this.__view?.stop();
    this.__animation?.stop(true);
  }

  private __drill(event: HyvMapDrillEvent): void {
    const opened = this.getDrillMode() === 'multiple' ? this.__disclosedRowKeys : [];
    this.__disclosedRowKeys = [...opened, ...this.__selectedRowKeys];
    if (event.getDrillType() === HyvMapDrillEvent.DRILL_DOWN) {
      this.drillDown();
    } else if (event.getDrillType() === HyvMapDrillEvent.DRILL_UP) {
      this.drillUp();
    } else {
      this.resetMap();
    }
    event.setDisclosed(this.__disclosedRowKeys);
  }

  override zoomToFit(animator?: HyvAnimator): void {
    this.getPanZoomCanvas()?.zoomToFit(animator, this.__view?.getLand());
  }

  /** Without a target, shows what is selected or else was clicked. */
  fitRegion(target?: HyvContainer | HyvContainer[] | null): void {
    this.__view?.fitRegion([target ?? this.__getChosen() ?? []].flat());
  }

  fitMap(): void {
    this.__view?.fitMap();
  }

  drillDown(): void {
    const change = this.__drilling.goDown(this.getDrillMode() === 'single');
    if (this.__drillZoomToFit) {
      this.fitRegion(change.shown);
    }
    this.__showChange(change);
  }

  drillUp(): void {
    this.__showChange(this.__drilling.goUp());
    if (this.__drillZoomToFit) {
      this.fitMap();
    }
  }

  resetMap(): void {
    removeAll(this.__drilling.closeAll().hidden);
    for (const layer of this.getDataLayers()) {
      layer.__getSelectionHandler()?.clearSelection();
    }
    this.__disclosedRowKeys = [];
    this.fitMap();
  }

  private __showChange({ hidden, shown }: DrillChange): void {
    this.__animation?.stop(true);
    // What is dragged over an area finds its parts when it moves on.
    this.__dropTarget?.dragExit();
    const view = new HyvRectangle(0, 0, this.Width, this.Height);
    const { getCombinedAnimation } = HyvBlackBoxAnimationHandler;
    const fade = getCombinedAnimation(this.getContext(), this.__animationOnDrill, hidden, shown, view, 1);
    if (fade) {
      this.__fading = hidden;
      this.__animate(fade, this.OnDrillAnimationEnd);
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
    this.__containers.setOverlayShown(isZoomed || !event.getAnimator(), canvas);
    if (isZoomed) {
      const matrix = canvas.getContentPane().getMatrix();
      this.__followZoom(matrix);
      this.__tellView(event, matrix);
    } else {
      this.__view?.limitPan(event.getNewZoom() ?? null);
    }
  }

  protected override HandlePanEvent(event: HyvPanEvent): void {
    const canvas = this.getPanZoomCanvas();
    const isPanned = event.getSubType() === HyvPanEvent.SUBTYPE_PANNED;
    if (!canvas || !(isPanned || event.getSubType() === HyvPanEvent.SUBTYPE_PANNING)) {
      return;
    }
    this.__containers.setOverlayShown(isPanned || !event.getAnimator(), canvas);
    if (isPanned) {
      const matrix = canvas.getContentPane().getMatrix();
      this.__containers.follow(matrix);
      for (const layer of this.__layers) {
        layer.HandlePanEvent(matrix);
      }
      event.addParam('zoom', matrix.getA());
      this.__tellView(event, matrix);
    }
  }

  private __followZoom(matrix: HyvMatrix): void {
    this.__containers.follow(matrix);
    for (const layer of this.__layers) {
      layer.HandleZoomEvent(matrix);
    }
    this.__separateNames();
  }

  private __separateNames(): void {
    const taken = this.getNavigableObjects().flatMap((object) => object.__getExtents());
    for (const name of this.__layers.flatMap((layer) => layer.__getNames())) {
      const extent = name.__avoid(taken);
      if (extent) {
        taken.push(extent);
      }
    }
  }

  private __tellView(event: HyvPanEvent | HyvZoomEvent, matrix: HyvMatrix): void {
    if (!event.getAnimator()) {
      this.__chosenView = this.__view?.getChoice(this.getMapName()) ?? this.__chosenView;
    }
    event.addParam('panX', matrix.getTx());
    event.addParam('panY', matrix.getTy());
    this.__tellHost(event);
    this.getContext().queueRender();
  }

  // What a host that lets its users drag asks for: the rows under the pointer, and the area that takes what comes from
  // elsewhere. Places are those of the stage.

  /** Answers which of these data layers the item under the pointer would be dragged from. */
  isDragAvailable(_x: number, _y: number, dataLayers: string[]): unknown {
    const source = this.getEventHandler().__getDragSource();
    return source.getDragCandidate() ? source.isDragAvailable(dataLayers) : false;
  }

  getDragTransferable(x: number, y: number): unknown {
    return this.getEventHandler().__getDragSource().getDragTransferable(x, y);
  }

  getDragOverFeedback(x: number, y: number) {
    return this.getEventHandler().__getDragSource().getDragOverFeedback(x, y);
  }

  getDragContext(x: number, y: number): unknown {
    return this.getEventHandler().__getDragSource().getDragContext(x, y);
  }

  getDragOffset(x: number, y: number) {
    return this.getEventHandler().__getDragSource().getDragOffset(x, y);
  }

  getPointerOffset(_x: number, _y: number) {
    return this.getEventHandler().__getDragSource().getPointerOffset();
  }

  initiateDrag(): void {
    this.getEventHandler().__getDragSource().initiateDrag();
  }

  dragDropEnd(): void {
    this.getEventHandler().__getDragSource().dragDropEnd();
  }

  /** Answers the client id of the layer whose area takes it, and shows that area. */
  acceptDrag(x: number, y: number, clientIds?: string[]): unknown {
    this.__repeatDrag = () => this.acceptDrag(x, y, clientIds);
    const place = this.__toLand(x, y);
    const targets = this.__drilling.hierarchy.map((layer): HyvDropTarget => layer.getDropTarget());
    const target = targets.find((candidate) => candidate.getDropSite(place.x, place.y)) ?? null;
    if (target !== this.__dropTarget) {
      this.__dropTarget?.dragExit();
    }
    this.__dropTarget = target;
    return target?.acceptDrag(place.x, place.y, clientIds) ?? null;
  }

  /** Where something has been dropped; a host needn't tell then that the drag is over. */
  getDropSite(x: number, y: number): unknown {
    this.__repeatDrag = null;
    const place = this.__toLand(x, y);
    return this.__dropTarget?.getDropSite(place.x, place.y) ?? null;
  }

  dragEnter(): void {
    this.__dropTarget?.dragEnter();
  }

  dragExit(): void {
    this.__repeatDrag = null;
    this.__dropTarget?.dragExit();
  }

  private __toLand(x: number, y: number): HyvPoint {
    const point = new HyvPoint(x, y);
    return this.getPanZoomCanvas()?.getContentPane().stageToLocal(point) ?? point;
  }
}
