import {
  HyvAgent,
  HyvAnimFadeIn,
  HyvCategoryRolloverEvent,
  HyvCategoryRolloverHandler,
  HyvContainer,
  type HyvContext,
  type HyvDataAnimationHandler,
  type HyvEventManager,
  HyvHideShowCategoryEvent,
  HyvHideShowCategoryHandler,
  HyvPoint,
  HyvRectangle,
  HyvShadow,
} from '../../../toolkit';
import type { HyvBaseComponentEvent } from '../../interaction/events/component-event';
import type { HyvChartDataItem } from '../interaction/data-item';
import { animateExplode, EXPLODE, type ExplodeMode, UNITE } from './explode';
import { fitToLabels, placeLabels } from './fit-labels';
import * as codes from './label-codes';
import { animatePie } from './pie-animation';
import { HyvPieInfo } from './pie-info';
import { HyvPieSlice } from './pie-slice';
import type { HyvSliceInfo } from './slice-info';
import { layoutSlices, orderSlicesForRendering } from './slice-order';

/** Draws a circle that its slices share. */
export class HyvPieChart extends HyvContainer {
  static readonly LABEL_POS_UNSPEC = codes.LABEL_POS_UNSPEC;
  static readonly LABEL_POS_NONE = codes.LABEL_POS_NONE;
  static readonly LABEL_POS_INSIDE = codes.LABEL_POS_INSIDE;
  static readonly LABEL_POS_OUTSIDE = codes.LABEL_POS_OUTSIDE;
  static readonly LABEL_POS_OUTSIDE_FEELERS = codes.LABEL_POS_OUTSIDE_FEELERS;
  static readonly LABEL_TYPE_UNSPEC = codes.LABEL_TYPE_UNSPEC;
  static readonly LABEL_TYPE_PERCENT = codes.LABEL_TYPE_PERCENT;
  static readonly LABEL_TYPE_VALUE = codes.LABEL_TYPE_VALUE;
  static readonly LABEL_TYPE_TEXT = codes.LABEL_TYPE_TEXT;
  static readonly LABEL_TYPE_TEXT_PERCENT = codes.LABEL_TYPE_TEXT_PERCENT;
  static readonly LABEL_TYPE_TEXT_VALUE = codes.LABEL_TYPE_TEXT_VALUE;
  static readonly LABEL_TYPE_CUSTOM = codes.LABEL_TYPE_CUSTOM;
  static readonly EXPLODE = EXPLODE;
  static readonly UNITE = UNITE;

  private __pieInfo = new HyvPieInfo();
  private __anchorOffset = 90;
  private __depth = 0;
  private __tilted = false;
  private __radiusX = 0;
  private __radiusY = 0;
  private __center = new HyvPoint(0, 0);
  private __frame = new HyvRectangle(0, 0, 0, 0);
  private __slices: HyvPieSlice[] = [];
  private __shapes: HyvContainer;
  private __numFrontObjs = 0;
  private __maxExplodePixels = 0;
  private __maxSliceIndex = -1;
  private __animationDuration = 1;
  private __hasFadedIn = false;
  private __isFitted = false;

  constructor(
    context: HyvContext,
    private readonly __eventManager: HyvEventManager,
  ) {
    super(context);
    this.__shapes = new HyvContainer(context);
  }

  setPosition(center: HyvPoint, radiusX: number, radiusY: number, { x, y, w, h }: HyvRectangle): void {
    this.__center = center;
    this.__radiusX = radiusX;
    this.__radiusY = radiusY;
    this.__frame = new HyvRectangle(x, y, w, h);
  }

  isSelectionSupported(): boolean {
    return this.__eventManager.getSelectionHandler() !== null;
  }

  getCenter(): HyvPoint {
    return this.__center;
  }

  getRadiusX(): number {
    return this.__radiusX;
  }

  getRadiusY(): number {
    return this.__radiusY;
  }

  __getFrame(): HyvRectangle {
    return this.__frame;
  }

  is3D(): boolean {
    return this.__tilted;
  }

  set3D(tilted: boolean): void {
    this.__tilted = tilted;
  }

  getDepth(): number {
    return this.__depth;
  }

  setDepth(depth: number): void {
    this.__depth = depth;
  }

  getPieInfo(): HyvPieInfo {
    return this.__pieInfo;
  }

  setPieInfo(info: HyvPieInfo): void {
    this.__pieInfo = info;
  }

  setAnchorOffset(degrees: number): void {
    this.__anchorOffset = degrees;
  }

  __getSlices(): HyvPieSlice[] {
    return this.__slices;
  }

  __getShapesContainer(): HyvContainer {
    return this.__shapes;
  }

  __getEventManager(): HyvEventManager {
    return this.__eventManager;
  }

  __getMaxExplodePixels(): number {
    return this.__maxExplodePixels;
  }

  getMaxSliceIndex(): number {
    return this.__maxSliceIndex;
  }

  getAnimationDuration(): number {
    return this.__animationDuration;
  }

  addSliceInfo(info: HyvSliceInfo): HyvPieSlice {
    this.__maxExplodePixels = Math.max(this.__maxExplodePixels, info.getExplode());
    this.__maxSliceIndex = Math.max(this.__maxSliceIndex, info.getIndex() ?? -1);
    const slice = this.CreateSlice(this, info);
    this.__slices.push(slice);
    return slice;
  }

  protected CreateSlice(pie: HyvPieChart, info: HyvSliceInfo): HyvPieSlice {
    return new HyvPieSlice(pie, info);
  }

  /** Draws all anew; while the data changes, many times. */
  render(): void {
    this.removeChildren();
    this.__shapes.destroy();
    this.__shapes = new HyvContainer(this.getContext());
    this.addChild(this.__shapes);
    layoutSlices(this.__slices, this.__anchorOffset);
    if (this.__slices.length) {
      const place = this.__isFitted ? placeLabels : fitToLabels;
      place(this);
    }
    this.__isFitted = true;
    // Their surfaces follow the size that the labels leave to the pie.
    for (const slice of this.__slices) {
      slice.preRender();
    }
    // Those of a flat pie cover nothing, and are read and reached in the order of the data.
    const ordered = this.__tilted ? orderSlicesForRendering(this.__slices) : this.__slices;
    for (const slice of ordered) {
      slice.render();
    }
    for (const slice of ordered) {
      slice.renderLabelAndFeeler();
    }
    this.__addShadow();
    this.__fadeInLabels();
    for (const slice of ordered) {
      if (slice.isSelected()) {
        slice.setSelected(true);
      }
      slice.explodeSlice(slice.getExplode());
    }
  }

  /** WebKit is too slow with shadows of this size. */
  private __addShadow(): void {
    const isSlow = HyvAgent.getAgent().isWebkit() && this.getContext().__backend === 'svg';
    if (!this.__tilted && this.__pieInfo.hasVisualEffects() && !isSlow) {
      this.__shapes.addDrawEffect(new HyvShadow('rgba(78, 87, 101, 0.45)', 4, 7, 7, 54, 2, 3));
    }
  }

  private __fadeInLabels(): void {
    if (this.__pieInfo.isInitFx() && !this.__hasFadedIn) {
      this.__hasFadedIn = true;
      const labels = this.__slices.map((slice) => slice.getSliceLabel());
      new HyvAnimFadeIn(this.getContext(), labels, this.__pieInfo.getAnimationDuration()).play();
    }
  }

  processEvent(event: HyvBaseComponentEvent): void {
    if (event instanceof HyvHideShowCategoryEvent) {
      HyvHideShowCategoryHandler.processEvent(event, this.__slices);
    } else if (event instanceof HyvCategoryRolloverEvent) {
      HyvCategoryRolloverHandler.processEvent(event, this.__slices);
    }
  }

  __calcMaxExplodeDistance(): number {
    return Math.max(0.047 * Math.min(this.__frame.w, this.__frame.h), 0);
  }

  explodeAll(): void {
    this.animateExplode(EXPLODE, -1);
  }

  uniteAll(): void {
    this.animateExplode(UNITE, -1);
  }

  animateSingleSliceExplode(mode: ExplodeMode, id: HyvChartDataItem): void {
    const index = this.__slices.findIndex((slice) => id.equals(slice.getId()));
    if (index >= 0) {
      this.animateExplode(mode, index);
    }
  }

  /** @param index -1 for all slices; a single one moves only where the pie lets its slices be moved */
  animateExplode(mode: ExplodeMode, index: number): void {
    const single = this.__pieInfo.isSliceInteractive() ? this.__slices[index] : null;
    const slices = index === -1 ? this.__slices : single ? [single] : [];
    if (slices.length) {
      this.__animationDuration = animateExplode(this, slices, mode);
      this.__maxExplodePixels = Math.max(
        this.__maxExplodePixels,
        mode === EXPLODE ? this.__calcMaxExplodeDistance() : 0,
      );
    }
  }

  isPieAllExploded(): boolean {
    return this.__slices.every((slice) => slice.getExplode() !== 0);
  }

  isPieAllUnited(): boolean {
    return this.__slices.every((slice) => slice.getExplode() <= 0);
  }

  setNumFrontObjs(count: number): void {
    this.__numFrontObjs = count;
  }

  bringToFrontOfSelection(slice: HyvPieSlice): void {
    this.__moveTop(slice, this.__shapes.getNumChildren() - this.__numFrontObjs - 1);
  }

  /** Below the slices that are selected. */
  pushToBackOfSelection(slice: HyvPieSlice): void {
    const selected = this.__slices.filter((other) => other.isSelected()).length;
    this.__moveTop(slice, this.__shapes.getNumChildren() - this.__numFrontObjs - 1 - selected);
  }

  private __moveTop(slice: HyvPieSlice, index: number): void {
    const top = slice.getTopSurface()[0];
    // Each move brings a new event of the mouse, and one between press and release costs the click.
    if (top && index >= 0 && this.__shapes.getChildIndex(top) !== index) {
      this.__shapes.addChildAt(top, index);
    }
  }

  /** A pie has no fill of its own. */
  setFill(): void {}

  getSliceColor(index: number): string | null {
    return this.__slices[index]?.getSliceInfo().getFillColor() ?? null;
  }

  getSliceText(index: number): string | null {
    return this.__slices[index]?.getSliceLabel()?.getText() ?? null;
  }

  getSliceTooltip(index: number): string | null {
    return this.__slices[index]?.getSliceInfo().getTooltip() ?? null;
  }

  __dispatchTestEvent(type: string, index: number): void {
    this.__slices[index]?.getTopSurface()[0]?.dispatchDisplayableEvent(type);
  }

  animateUpdate(handler: HyvDataAnimationHandler, old: HyvPieChart): void {
    animatePie(this, handler, old);
  }

  animateInsert(): void {}

  animateDelete(): void {}
}
