import { HyvContainer, type HyvContext, HyvEventManager, HyvJSONUtils, HyvRectangle } from '../../toolkit';
import { render } from './axis-renderer';
import { calcOptions } from './defaults';
import type { HyvAxisInfo } from './info/axis-info';
import type { AxisData, AxisOptions } from './records';

/** Writes the title and the labels of an axis. Its lines belong to the plot, which asks the info for them. */
export class HyvAxis extends HyvContainer {
  Options: AxisOptions = calcOptions();
  Data: AxisData | null = null;
  Info: HyvAxisInfo | null = null;
  Width = 0;
  Height = 0;
  /** What its whole texts take away from the plot, also where they had no room. */
  __depth = 0;
  private __eventManager?: HyvEventManager;

  /** An axis has nothing to report to its host. */
  constructor(context: HyvContext, _callback?: unknown, _callbackObj?: unknown, options?: object | null) {
    super(context);
    this.setOptions(options);
  }

  static newInstance(
    context: HyvContext,
    callback?: unknown,
    callbackObj?: unknown,
    options?: object | null,
  ): HyvAxis {
    return new HyvAxis(context, callback, callbackObj, options);
  }

  setOptions(options?: object | null): void {
    this.Options = calcOptions(options);
  }

  /** The room that the axis takes at its side of the plot; along the plot it takes all. */
  getPreferredSize(
    data: AxisData | null,
    maxWidth: number,
    maxHeight: number,
  ): { width: number; height: number } {
    this.Options.isLayout = true;
    this.__draw(data, maxWidth, maxHeight);
    this.Options.isLayout = false;
    this.removeChildren();
    return this.Info?.__isHorizontal()
      ? { width: maxWidth, height: Math.min(this.__depth, maxHeight) }
      : { width: this.__getPreferredWidth(maxWidth), height: maxHeight };
  }

  /** Of an upright axis as it was drawn last. */
  __getPreferredWidth(maxWidth: number): number {
    return Math.min(this.__depth + Math.max(1, this.__depth / 10), maxWidth);
  }

  render(data: AxisData | null, width: number, height: number, x?: number, y?: number): void {
    this.__draw(data, width, height, x, y);
    this.getContext().queueRender();
  }

  private __draw(data: AxisData | null, width: number, height: number, x?: number, y?: number): void {
    this.Width = width;
    this.Height = height;
    this.Data = data && HyvJSONUtils.copyData(data);
    this.removeChildren();
    this.__depth = render(this, new HyvRectangle(x, y, width, height));
  }

  __getData(): AxisData {
    return this.Data ?? {};
  }

  __getOptions(): AxisOptions {
    return this.Options;
  }

  /** It only shows the tips of shortened texts: most axes need none. */
  __getEventManager(): HyvEventManager {
    if (!this.__eventManager) {
      this.__eventManager = new HyvEventManager(this.getContext());
      this.__eventManager.addListeners(this);
    }
    return this.__eventManager;
  }

  /** For an axis that leaves the drawing. */
  __release(): void {
    this.__eventManager?.destroy();
  }

  __getInfo(): HyvAxisInfo | null {
    return this.Info;
  }

  __setInfo(info: HyvAxisInfo | null): void {
    this.Info = info;
  }
}
