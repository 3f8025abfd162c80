import { HyvAnimator, type HyvContainer, type HyvContext, HyvRectangle } from '../../../toolkit';
import { HyvPanZoomCanvas } from '../canvas/canvas';
import type { HyvMapDataLayer } from '../layers/data-layer';

const FIT_DURATION = 0.3;
const MAX_ENLARGEMENT = 10;
/** The space in which every basemap is drawn. */
const basemapSpace = new HyvRectangle(0, 0, 8000, 5000);

export interface InitialView {
  zoom: number | null;
  centerX: number;
  centerY: number;
  /** Begins with the data instead of the whole map. */
  toData: boolean;
}

/** The place on the land that the user has brought to the middle. */
export interface ChosenView {
  mapName: string | null;
  zoom: number;
  x: number;
  y: number;
}

/** Which part of the land is in sight, and how far the user may go from there. */
export class MapView {
  private __land = basemapSpace;
  private __fit: HyvAnimator | null = null;
  private __isBeginning = false;
  /** The map goes to its data once; drawn anew for other data or another size it is there. */
  private __isAtData = false;

  constructor(
    private readonly __context: HyvContext,
    private readonly __canvas: HyvPanZoomCanvas,
  ) {}

  /** As it was measured at first: selected areas are drawn elsewhere. */
  getLand(): HyvRectangle {
    return this.__land;
  }

  /** Where the user has gone; nothing while the map itself is moving. */
  getChoice(mapName: string | null): ChosenView | null {
    if (this.__isBeginning) {
      return null;
    }
    const { x, y } = this.__canvas.getViewport().getCenter();
    return { mapName, zoom: this.__canvas.getZoom(), x, y };
  }

  private __goTo({ zoom, x, y }: ChosenView): void {
    const { w, h } = this.__canvas.getSize();
    this.__canvas.zoomTo(zoom);
    this.__canvas.panTo(w / 2 - x * this.__canvas.getZoom(), h / 2 - y * this.__canvas.getZoom());
  }

  /** Answers the zoom that the map begins with. */
  begin(
    initial: InitialView,
    chosen: ChosenView | null,
    land: HyvRectangle[],
    data: HyvMapDataLayer[],
  ): number {
    this.__isBeginning = true;
    this.__fitLand(initial, land);
    const bounds = initial.toData && !initial.zoom && !chosen ? this.__findData(data) : null;
    if (chosen) {
      this.__goTo(chosen);
    } else if (bounds && this.__isAtData) {
      this.__canvas.zoomToFit(null, bounds);
    } else if (bounds) {
      this.__fitTo(bounds);
      this.__isAtData = true;
    }
    this.__isBeginning = false;
    return bounds ? this.__canvas.calcZoomToFitScale(bounds) : this.__canvas.getZoom();
  }

  /** Without places off the land, such as one whose degrees are swapped: they would push it out of sight. */
  private __findData(layers: HyvMapDataLayer[]): HyvRectangle | null {
    const isOnLand = (extent: HyvRectangle) => this.__land.intersects(extent);
    const pane = this.__canvas.getContentPane();
    const bounds = unite(layers.flatMap((layer) => layer.__getExtents(pane)).filter(isOnLand));
    if (!bounds) {
      return null;
    }
    // Markers and their labels keep their size on the screen: they take less of the land the closer it comes.
    const zoom = this.__canvas.calcZoomToFitScale(bounds);
    const markers = layers.flatMap((layer) => layer.__getMarkerExtents(zoom)).filter(isOnLand);
    return unite([bounds, ...markers]);
  }

  /** Shows the whole land and takes the limits from that. */
  private __fitLand(initial: InitialView, land: HyvRectangle[]): void {
    this.__land = unite(land) ?? basemapSpace;
    this.__canvas.setMinZoom(null);
    this.__canvas.setMaxZoom(null);
    this.limitPan(null);
    this.__canvas.zoomToFit(null, this.__land);
    const zoom = this.__canvas.getZoom();
    if (initial.zoom) {
      this.__canvas.zoomTo(initial.zoom);
      this.__canvas.panTo(initial.centerX, initial.centerY);
    }
    this.__canvas.setMinZoom(zoom);
    this.__canvas.setMaxZoom(zoom * MAX_ENLARGEMENT);
    this.__canvas.setZoomIncrement(zoom * HyvPanZoomCanvas.DEFAULT_ZOOM_INCREMENT);
    this.limitPan(this.__canvas.getZoom());
  }

  fitRegion(objects: HyvContainer[]): void {
    const land = this.__canvas.getContentPane();
    const bounds = unite(objects.flatMap((object) => object.getDimensions(land) ?? []));
    if (bounds) {
      this.__fitTo(bounds);
    }
  }

  fitMap(): void {
    this.__fitTo(this.__land);
  }

  private __fitTo(bounds: HyvRectangle): void {
    this.stop();
    const animator = new HyvAnimator(this.__context, FIT_DURATION);
    this.__canvas.zoomToFit(animator, bounds);
    this.__fit = animator;
    animator.play();
  }

  /** Takes a move that is under way to its end. */
  stop(): void {
    const fit = this.__fit;
    this.__fit = null;
    if (fit?.isRunning()) {
      fit.stop(true);
    }
  }

  /** Some land always stays in the middle, so that no finger pushes all of it out of sight. */
  limitPan(zoom: number | null): void {
    const view = this.__canvas.getSize();
    const { x, y, w, h } = this.__land;
    // To the canvas, 0 is no bound.
    const getBound = (room: number, edge: number) =>
      zoom === null ? null : room / 2 - edge * zoom || Number.EPSILON;
    this.__canvas.setMinPanX(getBound(view.w, x + w));
    this.__canvas.setMaxPanX(getBound(view.w, x));
    this.__canvas.setMinPanY(getBound(view.h, y + h));
    this.__canvas.setMaxPanY(getBound(view.h, y));
  }
}

function unite(boxes: HyvRectangle[]): HyvRectangle | null {
  const drawn = boxes.filter(({ w, h }) => w && h);
  return drawn.length ? drawn.reduce((union, box) => union.getUnion(box)) : null;
}
