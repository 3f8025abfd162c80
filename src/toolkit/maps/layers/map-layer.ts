/*
 * Passes rendering, zoom and pan on to the data layers of one map layer, and exchanges a data
 * layer when new data arrive. The latest matrix is kept, so that a layer that comes in between two
 * events can be brought to the present view at once. During an animated exchange the old and the
 * new containers are both in the drawing; the old ones are destroyed when the animation ends, or
 * immediately if there is none.
 */
import {
  HyvBlackBoxAnimationHandler,
  type HyvContainer,
  HyvMatrix,
  HyvParallelPlayable,
  type HyvPlayable,
  HyvRectangle,
} from '../../../toolkit';
import type { HyvThematicMapEventManager } from '../map/events';
import type { HyvThematicMap } from '../map/thematic-map';
import type { HyvMapLabel } from '../objects/name';
import { AnimatedLayer } from './animated-layer';
import type { HyvMapDataLayer } from './data-layer';

/** Holds the data that is shown on one layer of the map. By itself it draws no land. */
export class HyvMapLayer extends AnimatedLayer {
  protected __PzcMatrix: HyvMatrix;
  private readonly __dataLayers = new Map<string, HyvMapDataLayer>();
  /**
   * Set only while an exchange is animated. It holds the old layer, which is no longer in the map
   * of data layers but still has containers to destroy.
   */
  private __replacement: { animation: HyvPlayable; old: HyvMapDataLayer } | null = null;

  constructor(
    protected readonly _tmap: HyvThematicMap,
    _basemapName: string | null,
    private readonly __layerName: string,
    private readonly __clientId: string | null,
    protected readonly EventHandler: HyvThematicMapEventManager,
  ) {
    super();
    this.__PzcMatrix = new HyvMatrix(_tmap.getContext());
  }

  getLayerName(): string {
    return this.__layerName;
  }

  getClientId(): string | null {
    return this.__clientId;
  }

  addDataLayer(layer: HyvMapDataLayer): void {
    // A layer with a known client id takes over the position of the former one, since a Map keeps
    // the order of first insertion.
    this.__dataLayers.set(layer.getClientId(), layer);
  }

  getDataLayers(): HyvMapDataLayer[] {
    return [...this.__dataLayers.values()];
  }

  getDataLayer(clientId: string | null | undefined): HyvMapDataLayer | null {
    return this.__dataLayers.get(clientId ?? '') ?? null;
  }

  /** The names in the drawing, those of data first. */
  __getNames(): HyvMapLabel[] {
    return this.getDataLayers().flatMap((layer) => layer.__getNames());
  }

  /** Shows new data in place of the old of the same layer. */
  updateDataLayer(layer: HyvMapDataLayer): void {
    // Has to be looked up before the new layer is added, which overwrites the entry.
    const old = this.getDataLayer(layer.getClientId());
    this.addDataLayer(layer);
    if (old) {
      layer.__takePlace(old);
      // No mouse leaves what goes.
      for (const object of old.getAllObjects()) {
        object.hideHoverEffect();
      }
    }
    // The parts of areas stay undrawn until their area opens, but the steps below still give them
    // the present matrix.
    if (this._tmap.__isShown(this)) {
      layer.render(this.__PzcMatrix);
    }
    layer.__sizePatterns(this.__PzcMatrix.getA());
    layer.HandleZoomEvent(this.__PzcMatrix);
    // The pan comes last because it also applies the selections that wait in the new layer.
    layer.HandlePanEvent(this.__PzcMatrix);
    // A running exchange is stopped before its record can be overwritten, since OnAnimationEnd
    // finds the containers to destroy there.
    this.__replacement?.animation.stop(true);
    if (old) {
      const animation = this.__createReplacement(old, layer);
      if (animation) {
        this.__replacement = { animation, old };
        animation.setOnEnd(this.OnAnimationEnd, this);
        animation.play();
      } else {
        destroyAll(old.getContainers());
      }
    }
  }

  private __createReplacement(old: HyvMapDataLayer, layer: HyvMapDataLayer): HyvPlayable | null {
    const name = layer.getAnimation();
    // Null tells the caller to drop the old layer without an animation.
    if (!HyvBlackBoxAnimationHandler.isSupported(name)) {
      return null;
    }
    const context = this._tmap.getContext();
    const [width, height, zoom] = [this._tmap.GetWidth(), this._tmap.GetHeight(), this.__PzcMatrix.getA()];
    const replace = (from: HyvContainer[], to: HyvContainer[], scale: number) => {
      // Scaled containers have coordinates of the land, so the view is converted: 800 pixels at
      // zoom 2 are 400 units. Unscaled ones pass 1 and keep the pixels.
      const bounds = new HyvRectangle(0, 0, width / scale, height / scale);
      const duration = layer.getAnimationDuration();
      return HyvBlackBoxAnimationHandler.getCombinedAnimation(context, name, from, to, bounds, duration);
    };
    const parts = [
      replace(old.getNonScaledContainers(), layer.getNonScaledContainers(), 1),
      replace(old.getScaledContainers(), layer.getScaledContainers(), zoom),
    ];
    return new HyvParallelPlayable(
      context,
      parts.filter((part) => part !== null),
    );
  }

  protected __isReplacing(): boolean {
    return this.__replacement !== null;
  }

  OnAnimationEnd(): void {
    destroyAll(this.__replacement?.old.getContainers() ?? []);
    this.__replacement = null;
  }

  render(matrix: HyvMatrix): void {
    this.__PzcMatrix = matrix;
    for (const layer of this.getDataLayers()) {
      layer.render(matrix);
    }
  }

  HandleZoomEvent(matrix: HyvMatrix): void {
    this.__PzcMatrix = matrix;
    for (const layer of this.getDataLayers()) {
      layer.HandleZoomEvent(matrix);
    }
  }

  HandlePanEvent(matrix: HyvMatrix): void {
    this.__PzcMatrix = matrix;
    for (const layer of this.getDataLayers()) {
      layer.HandlePanEvent(matrix);
    }
  }
}

export function removeAll(objects: HyvContainer[]): void {
  for (const object of objects) {
    // An object without a parent is passed over, so it may have been removed before.
    object.getParent()?.removeChild(object);
  }
}

/** The shadows of what doesn't come back would stay in the drawing. */
export function destroyAll(objects: HyvContainer[]): void {
  // Everything is detached before the first object is destroyed.
  removeAll(objects);
  for (const object of objects) {
    object.destroy();
  }
}
