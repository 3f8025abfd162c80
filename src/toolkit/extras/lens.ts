import { HyvCircle, HyvClipPath, HyvContainer, HyvRect, HyvRectangle, HyvSolidFill } from '../../toolkit';
import type { HyvContext } from '../context/context';

const BORDER = 2;

/** A round view, above the finger, of what the finger covers. */
export class HyvMagnifyLens extends HyvContainer {
  static readonly DEFAULT_BACKGROUND_COLOR = '#ffffff';

  private __zoomFactor = 3;
  private __zoomSize = 91;
  private __rimColor = 'black';
  private __dirty = true;
  private __view?: HyvContainer;
  private __content?: HyvContainer;

  constructor(context: HyvContext) {
    super(context, 'maglens');
    this.setMouseEnabled(false);
    this.setTranslateX(BORDER);
    this.setTranslateY(BORDER);
  }

  getRootDisplayable(): HyvContainer {
    return this;
  }

  /** Whether the content must be copied anew. */
  isDirty(): boolean {
    return this.__dirty;
  }

  setDirty(dirty: boolean): void {
    this.__dirty = dirty;
  }

  setZoomFactor(factor: number): void {
    this.__zoomFactor = factor;
  }

  setRimFillColor(color: string): void {
    this.__rimColor = color;
  }

  setSize(size: number): void {
    this.__zoomSize = size;
  }

  getSize(): number {
    return this.__zoomSize + 2 * BORDER;
  }

  getDisplayWidth(): number {
    return this.getSize();
  }

  getDisplayHeight(): number {
    return this.getSize();
  }

  initialize(): void {
    this.__getView();
  }

  private __getView(): HyvContainer {
    if (!this.__view) {
      const context = this.getContext();
      const radius = this.__zoomSize / 2;
      const clip = new HyvClipPath('thisclippath');
      clip.addEllipse(radius, radius, radius, radius);
      this.__view = new HyvContainer(context, 'clipContainer');
      this.__view.setClipPath(clip);
      const rim = new HyvCircle(context, radius, radius, radius + BORDER);
      rim.setFill(new HyvSolidFill(this.__rimColor, 1));
      this.addChild(rim);
      this.addChild(this.__view);
    }
    return this.__view;
  }

  updateMagnifyContent(original: HyvContainer): void {
    const { x, y, w, h } = original.getDimensions() ?? new HyvRectangle();
    const background = new HyvRect(this.getContext(), x, y, w, h);
    background.setFill(new HyvSolidFill('white', 1));
    const content = new HyvContainer(this.getContext());
    content.addChild(background);
    content.addChild(this.GetMagnifyContent(original));
    content.setScaleX(this.__zoomFactor);
    content.setScaleY(this.__zoomFactor);
    this.clearContent();
    this.__getView().addChildAt(content, 0);
    this.__content = content;
  }

  GetMagnifyContent(original: HyvContainer): HyvContainer {
    return original.createCopy();
  }

  clearContent(): void {
    this.__view?.removeChild(this.__content);
    this.__content = undefined;
  }

  /** Brings the magnified point to the middle of the view. */
  UpdatePosition(x: number, y: number): void {
    this.__content?.setTranslateX(this.__zoomSize / 2 - x * this.__zoomFactor);
    this.__content?.setTranslateY(this.__zoomSize / 2 - y * this.__zoomFactor);
  }
}
