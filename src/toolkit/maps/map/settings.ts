import { HyvCSSStyle } from '../../../toolkit';
import { HyvAbstractPanZoomComponent } from '../canvas/pan-zoom-component';
import type { InitialView } from './view';

/** What a description says of a map as a whole. What a later one leaves out stays as it was. */
export abstract class MapSettings extends HyvAbstractPanZoomComponent {
  private mapName: string | null = null;
  protected isMapChanged = false;
  protected animationOnDisplay: string | null = null;
  protected animationOnMapChange: string | null = null;
  protected animationDuration?: number;
  private displayTooltips: string | null = null;
  protected readonly initialView: InitialView = { zoom: null, centerX: 0, centerY: 0, toData: false };
  protected animationOnDrill: string | null = null;
  protected drillZoomToFit = false;
  protected zooming = true;
  protected panning = true;

  setMapName(name: string | null): void {
    this.isMapChanged = this.mapName !== null && this.mapName !== name;
    this.mapName = name;
  }

  getMapName(): string | null {
    return this.mapName;
  }

  setAnimationOnDisplay(name: string | null): void {
    this.animationOnDisplay = name;
  }

  setAnimationOnMapChange(name: string | null): void {
    this.animationOnMapChange = name;
  }

  setAnimationDuration(seconds: number): void {
    this.animationDuration = seconds;
  }

  setDisplayTooltips(mode: string | null): void {
    this.displayTooltips = mode;
  }

  getDisplayTooltips(): string | null {
    return this.displayTooltips;
  }

  setBackgroundStyle(text: string): void {
    this.setComponentStyle(new HyvCSSStyle(text));
  }

  setInitialZoom(zoom: number): void {
    this.initialView.zoom = zoom;
  }

  setInitialCenterX(x: number): void {
    this.initialView.centerX = x;
  }

  setInitialCenterY(y: number): void {
    this.initialView.centerY = y;
  }

  setInitialZooming(toData: boolean): void {
    this.initialView.toData = toData;
  }

  setZooming(allowed: boolean): void {
    this.zooming = allowed;
  }

  setPanning(allowed: boolean): void {
    this.panning = allowed;
  }

  /** Only fading is known here. */
  setAnimationOnDrill(name: string): void {
    if (name === 'alphaFade') {
      this.animationOnDrill = name;
    }
  }

  setDrillZoomToFit(fits: boolean): void {
    this.drillZoomToFit = fits;
  }
}
