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
  private land = basemapSpace;
  private fit: HyvAnimator | null = null;
  private isBeginning = false;
  /** The map goes to its data once; drawn anew for other data or another size it is there. */
  private isAtData = false;

  constructor(
    private readonly context: HyvContext,
    private readonly canvas: HyvPanZoomCanvas,
  ) {}

  /** As it was measured at first: selected areas are drawn elsewhere. */
  getLand(): HyvRectangle {
    return this.land;
  }

  /** Where the user has gone; nothing while the map itself is moving. */
  getChoice(mapName: string | null): ChosenView | null {
    if (this.isBeginning) {
      return null;
    }
    const { x, y } = this.canvas.getViewport().getCenter();
    return { mapName, zoom: this.canvas.getZoom(), x, y };
  }

  private goTo({ zoom, x, y }: ChosenView): void {
    const { w, h } = this.canvas.getSize();
    this.canvas.zoomTo(zoom);
    this.canvas.panTo(w / 2 - x * this.canvas.getZoom(), h / 2 - y * this.canvas.getZoom());
  }

  /** Answers the zoom that the map begins with. */
  begin(
    initial: InitialView,
    chosen: ChosenView | null,
    land: HyvRectangle[],
    data: HyvMapDataLayer[],
  ): number {
    this.isBeginning = true;
    this.fitLand(initial, land);
    const bounds = initial.toData && !initial.zoom && !chosen ? this.findData(data) : null;
    if (chosen) {
      this.goTo(chosen);
    } else if (bounds && this.isAtData) {
      this.canvas.zoomToFit(null, bounds);
    } else if (bounds) {
      this.fitTo(bounds);
      this.isAtData = true;
    }
    this.isBeginning = false;
    return bounds ? this.canvas.calcZoomToFitScale(bounds) : this.canvas.getZoom();
  }

  /** Without places off the land, such as one whose degrees are swapped: they would push it out of sight. */
  private findData(layers: HyvMapDataLayer[]): HyvRectangle | null {
    const isOnLand = (extent: HyvRectangle) => this.land.intersects(extent);
    const pane = this.canvas.getContentPane();
    const bounds = unite(layers.flatMap((layer) => layer.__getExtents(pane)).filter(isOnLand));
    if (!bounds) {
      return null;
    }
    // Markers and their labels keep their size on the screen: they take less of the land the closer it comes.
    const zoom = this.canvas.calcZoomToFitScale(bounds);
    const markers = layers.flatMap((layer) => layer.__getMarkerExtents(zoom)).filter(isOnLand);
    return unite([bounds, ...markers]);
  }

  /** Shows the whole land and takes the limits from that. */
  private fitLand(initial: InitialView, land: HyvRectangle[]): void {
    this.land = unite(land) ?? basemapSpace;
    this.canvas.setMinZoom(null);
    this.canvas.setMaxZoom(null);
    this.limitPan(null);
    this.canvas.zoomToFit(null, this.land);
    const zoom = this.canvas.getZoom();
    if (initial.zoom) {
      this.canvas.zoomTo(initial.zoom);
      this.canvas.panTo(initial.centerX, initial.centerY);
    }
    this.canvas.setMinZoom(zoom);
    this.canvas.setMaxZoom(zoom * MAX_ENLARGEMENT);
    this.canvas.setZoomIncrement(zoom * HyvPanZoomCanvas.DEFAULT_ZOOM_INCREMENT);
    this.limitPan(this.canvas.getZoom());
  }

  fitRegion(objects: HyvContainer[]): void {
    const land = this.canvas.getContentPane();
    const bounds = unite(objects.flatMap((object) => object.getDimensions(land) ?? []));
    if (bounds) {
      this.fitTo(bounds);
    }
  }

  fitMap(): void {
    this.fitTo(this.land);
  }

  private fitTo(bounds: HyvRectangle): void {
    this.stop();
    const animator = new HyvAnimator(this.context, FIT_DURATION);
    this.canvas.zoomToFit(animator, bounds);
    this.fit = animator;
    animator.play();
  }

  /** Takes a move that is under way to its end. */
  stop(): void {
    const fit = this.fit;
    this.fit = null;
    if (fit?.isRunning()) {
      fit.stop(true);
    }
  }

  /** Some land always stays in the middle, so that no finger pushes all of it out of sight. */
  limitPan(zoom: number | null): void {
    const view = this.canvas.getSize();
    const { x, y, w, h } = this.land;
    // To the canvas, 0 is no bound.
    const getBound = (room: number, edge: number) =>
      zoom === null ? null : room / 2 - edge * zoom || Number.EPSILON;
    this.canvas.setMinPanX(getBound(view.w, x + w));
    this.canvas.setMaxPanX(getBound(view.w, x));
    this.canvas.setMinPanY(getBound(view.h, y + h));
    this.canvas.setMaxPanY(getBound(view.h, y));
  }
}

function unite(boxes: HyvRectangle[]): HyvRectangle | null {
  const drawn = boxes.filter(({ w, h }) => w && h);
  return drawn.length ? drawn.reduce((union, box) => union.getUnion(box)) : null;
}
