import { HyvCSSStyle, readFlag } from '../../../toolkit';
import { HyvAbstractPanZoomComponent } from '../canvas/pan-zoom-component';
import type { InitialView } from './view';

/** What a description says of a map as a whole. What a later one leaves out stays as it was. */
export abstract class MapSettings extends HyvAbstractPanZoomComponent {
  private __mapName: string | null = null;
  protected __isMapChanged = false;
  protected __animationOnDisplay: string | null = null;
  protected __animationOnMapChange: string | null = null;
  protected __animationDuration?: number;
  private __displayTooltips: string | null = null;
  /** Kept for applications. */
  private __rolloverBehavior: string | null = null;
  protected readonly __initialView: InitialView = { zoom: null, centerX: 0, centerY: 0, toData: false };
  protected __animationOnDrill: string | null = null;
  protected __drillZoomToFit = false;
  protected __zooming = true;
  protected __panning = true;

  setMapName(name: string | null): void {
    this.__isMapChanged = this.__mapName !== null && this.__mapName !== name;
    this.__mapName = name;
  }

  getMapName(): string | null {
    return this.__mapName;
  }

  setAnimationOnDisplay(name: string | null): void {
    this.__animationOnDisplay = name;
  }

  setAnimationOnMapChange(name: string | null): void {
    this.__animationOnMapChange = name;
  }

  setAnimationDuration(seconds: number): void {
    this.__animationDuration = seconds;
  }

  setDisplayTooltips(mode: string | null): void {
    this.__displayTooltips = mode;
  }

  getDisplayTooltips(): string | null {
    return this.__displayTooltips;
  }

  getRolloverBehavior(): string | null {
    return this.__rolloverBehavior;
  }

  setRolloverBehavior(behavior: string | null): void {
    this.__rolloverBehavior = behavior;
  }

  /** Descriptions tell the reading direction, but a map follows that of the page. */
  setBiDi(_isLeftToRight: string): void {}

  setBackgroundStyle(text: string): void {
    this.setComponentStyle(new HyvCSSStyle(text));
  }

  setInitialZoom(zoom: number): void {
    this.__initialView.zoom = zoom;
  }

  setInitialCenterX(x: number): void {
    this.__initialView.centerX = x;
  }

  setInitialCenterY(y: number): void {
    this.__initialView.centerY = y;
  }

  setInitialZooming(toData: boolean): void {
    this.__initialView.toData = readFlag(toData);
  }

  setZooming(allowed: boolean): void {
    this.__zooming = readFlag(allowed);
  }

  setPanning(allowed: boolean): void {
    this.__panning = readFlag(allowed);
  }

  /** Only fading is known here. */
  setAnimationOnDrill(name: string): void {
    if (name === 'alphaFade') {
      this.__animationOnDrill = name;
    }
  }

  setDrillZoomToFit(fits: boolean): void {
    this.__drillZoomToFit = readFlag(fits);
  }
}
