import { HyvContainer, type HyvContext, HyvMatrix, type HyvRectangle } from '../../../toolkit';
import type { HyvPanZoomCanvas } from '../canvas/canvas';
import { destroyAll } from '../layers/map-layer';

/** All that one description draws. What keeps its size on the screen lies above what the zoom scales. */
export class MapContainers {
  readonly areaLayers: HyvContainer;
  readonly dataAreas: HyvContainer;
  readonly selectedAreas: HyvContainer;
  readonly dataPoints: HyvContainer;
  readonly labels: HyvContainer;
  readonly hover: HyvContainer;
  readonly content: HyvContainer;
  private readonly __overlay: HyvContainer;

  constructor(private readonly __context: HyvContext) {
    const create = (parent?: HyvContainer) => {
      const container = new HyvContainer(__context);
      parent?.addChild(container);
      return container;
    };
    this.content = create();
    this.areaLayers = create(this.content);
    this.dataAreas = create(this.content);
    this.__overlay = create();
    this.selectedAreas = create(this.__overlay);
    this.dataPoints = create(this.__overlay);
    this.labels = create(this.__overlay);
    this.hover = create(this.__overlay);
    // A tap on a name or a border is one on the area below.
    this.labels.setMouseEnabled(false);
    this.hover.setMouseEnabled(false);
  }

  getScaled(): HyvContainer[] {
    return [this.areaLayers, this.dataAreas];
  }

  /** Layer by layer: on a canvas, an empty container counts as a place when it is the last in another one. */
  getExtents(): HyvRectangle[] {
    const layers = this.getScaled().flatMap((container) => container.__getChildren() ?? []);
    return layers.flatMap((layer) => layer.getDimensions() ?? []);
  }

  getOverlay(): HyvContainer[] {
    return [this.selectedAreas, this.dataPoints, this.labels, this.hover];
  }

  /** What neither zoom nor pan transforms as a whole. */
  getUnscaled(): HyvContainer[] {
    return [this.selectedAreas, this.dataPoints, this.labels];
  }

  show(canvas: HyvPanZoomCanvas): void {
    canvas.getContentPane().addChild(this.content);
    canvas.addChild(this.__overlay);
  }

  remove(): void {
    destroyAll([this.content, this.__overlay]);
  }

  /** While the map moves by itself, what would have to be placed anew at each step stays away. */
  setOverlayShown(shown: boolean, canvas: HyvPanZoomCanvas): void {
    if (!shown) {
      canvas.removeChild(this.__overlay);
    } else if (!this.__overlay.getParent()) {
      canvas.addChild(this.__overlay);
    }
  }

  /** Markers and names know their places at the present zoom; their containers carry them along. */
  follow(matrix: HyvMatrix): void {
    const pan = () => new HyvMatrix(this.__context, 1, 0, 0, 1, matrix.getTx(), matrix.getTy());
    this.dataPoints.setMatrix(pan());
    this.labels.setMatrix(pan());
    this.hover.setMatrix(matrix.clone());
  }
}
