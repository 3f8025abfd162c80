import { HyvCircle, HyvClipPath, HyvContainer, HyvRect, HyvRectangle, HyvSolidFill } from '../../toolkit';
import type { HyvContext } from '../context/context';

const BORDER = 2;

/** A round view, above the finger, of what the finger covers. */
export class HyvMagnifyLens extends HyvContainer {
  static readonly DEFAULT_BACKGROUND_COLOR = '#ffffff';

  private zoomFactor = 3;
  private zoomSize = 91;
  private rimColor = 'black';
  private dirty = true;
  private view?: HyvContainer;
  private content?: HyvContainer;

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
    return this.dirty;
  }

  setDirty(dirty: boolean): void {
    this.dirty = dirty;
  }

  setZoomFactor(factor: number): void {
    this.zoomFactor = factor;
  }

  setRimFillColor(color: string): void {
    this.rimColor = color;
  }

  setSize(size: number): void {
    this.zoomSize = size;
  }

  getSize(): number {
    return this.zoomSize + 2 * BORDER;
  }

  getDisplayWidth(): number {
    return this.getSize();
  }

  getDisplayHeight(): number {
    return this.getSize();
  }

  initialize(): void {
    this.getView();
  }

  private getView(): HyvContainer {
    if (!this.view) {
      const context = this.getContext();
      const radius = this.zoomSize / 2;
      const clip = new HyvClipPath('thisclippath');
      clip.addEllipse(radius, radius, radius, radius);
      this.view = new HyvContainer(context, 'clipContainer');
      this.view.setClipPath(clip);
      const rim = new HyvCircle(context, radius, radius, radius + BORDER);
      rim.setFill(new HyvSolidFill(this.rimColor, 1));
      this.addChild(rim);
      this.addChild(this.view);
    }
    return this.view;
  }

  updateMagnifyContent(original: HyvContainer): void {
    const { x, y, w, h } = original.getDimensions() ?? new HyvRectangle();
    const background = new HyvRect(this.getContext(), x, y, w, h);
    background.setFill(new HyvSolidFill('white', 1));
    const content = new HyvContainer(this.getContext());
    content.addChild(background);
    content.addChild(this.GetMagnifyContent(original));
    content.setScaleX(this.zoomFactor);
    content.setScaleY(this.zoomFactor);
    this.clearContent();
    this.getView().addChildAt(content, 0);
    this.content = content;
  }

  GetMagnifyContent(original: HyvContainer): HyvContainer {
    return original.createCopy();
  }

  clearContent(): void {
    this.view?.removeChild(this.content);
    this.content = undefined;
  }

  /** Brings the magnified point to the middle of the view. */
  UpdatePosition(x: number, y: number): void {
    this.content?.setTranslateX(this.zoomSize / 2 - x * this.zoomFactor);
    this.content?.setTranslateY(this.zoomSize / 2 - y * this.zoomFactor);
  }
}
