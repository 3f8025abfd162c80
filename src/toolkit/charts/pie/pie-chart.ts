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

  private pieInfo = new HyvPieInfo();
  private anchorOffset = 90;
  private depth = 0;
  private tilted = false;
  private radiusX = 0;
  private radiusY = 0;
  private center = new HyvPoint(0, 0);
  private frame = new HyvRectangle(0, 0, 0, 0);
  private slices: HyvPieSlice[] = [];
  private shapes: HyvContainer;
  private numFrontObjs = 0;
  private maxExplodePixels = 0;
  private maxSliceIndex = -1;
  private animationDuration = 1;
  private hasFadedIn = false;
  private isFitted = false;

  constructor(
    context: HyvContext,
    private readonly eventManager: HyvEventManager,
  ) {
    super(context);
    this.shapes = new HyvContainer(context);
  }

  setPosition(center: HyvPoint, radiusX: number, radiusY: number, { x, y, w, h }: HyvRectangle): void {
    this.center = center;
    this.radiusX = radiusX;
    this.radiusY = radiusY;
    this.frame = new HyvRectangle(x, y, w, h);
  }

  isSelectionSupported(): boolean {
    return this.eventManager.getSelectionHandler() !== null;
  }

  getCenter(): HyvPoint {
    return this.center;
  }

  getRadiusX(): number {
    return this.radiusX;
  }

  getRadiusY(): number {
    return this.radiusY;
  }

  __getFrame(): HyvRectangle {
    return this.frame;
  }

  is3D(): boolean {
    return this.tilted;
  }

  set3D(tilted: boolean): void {
    this.tilted = tilted;
  }

  getDepth(): number {
    return this.depth;
  }

  setDepth(depth: number): void {
    this.depth = depth;
  }

  getPieInfo(): HyvPieInfo {
    return this.pieInfo;
  }

  setPieInfo(info: HyvPieInfo): void {
    this.pieInfo = info;
  }

  setAnchorOffset(degrees: number): void {
    this.anchorOffset = degrees;
  }

  __getSlices(): HyvPieSlice[] {
    return this.slices;
  }

  __getShapesContainer(): HyvContainer {
    return this.shapes;
  }

  __getEventManager(): HyvEventManager {
    return this.eventManager;
  }

  __getMaxExplodePixels(): number {
    return this.maxExplodePixels;
  }

  getMaxSliceIndex(): number {
    return this.maxSliceIndex;
  }

  getAnimationDuration(): number {
    return this.animationDuration;
  }

  addSliceInfo(info: HyvSliceInfo): HyvPieSlice {
    this.maxExplodePixels = Math.max(this.maxExplodePixels, info.getExplode());
    this.maxSliceIndex = Math.max(this.maxSliceIndex, info.getIndex() ?? -1);
    const slice = this.CreateSlice(this, info);
    this.slices.push(slice);
    return slice;
  }

  protected CreateSlice(pie: HyvPieChart, info: HyvSliceInfo): HyvPieSlice {
    return new HyvPieSlice(pie, info);
  }

  /** Draws all anew; while the data changes, many times. */
  render(): void {
    this.removeChildren();
    this.shapes.destroy();
    this.shapes = new HyvContainer(this.getContext());
    this.addChild(this.shapes);
    layoutSlices(this.slices, this.anchorOffset);
    if (this.slices.length) {
      const place = this.isFitted ? placeLabels : fitToLabels;
      place(this);
    }
    this.isFitted = true;
    // Their surfaces follow the size that the labels leave to the pie.
    for (const slice of this.slices) {
      slice.preRender();
    }
    // Those of a flat pie cover nothing, and are read and reached in the order of the data.
    const ordered = this.tilted ? orderSlicesForRendering(this.slices) : this.slices;
    for (const slice of ordered) {
      slice.render();
    }
    for (const slice of ordered) {
      slice.renderLabelAndFeeler();
    }
    this.addShadow();
    this.fadeInLabels();
    for (const slice of ordered) {
      if (slice.isSelected()) {
        slice.setSelected(true);
      }
    }
  }

  /** WebKit is too slow with shadows of this size. */
  private addShadow(): void {
    const isSlow = HyvAgent.getAgent().isWebkit() && this.getContext().backend === 'svg';
    if (!this.tilted && this.pieInfo.hasVisualEffects() && !isSlow) {
      this.shapes.addDrawEffect(new HyvShadow('rgba(78, 87, 101, 0.45)', 4, 7, 7, 54, 2, 3));
    }
  }

  private fadeInLabels(): void {
    if (this.pieInfo.isInitFx() && !this.hasFadedIn) {
      this.hasFadedIn = true;
      const labels = this.slices.map((slice) => slice.getSliceLabel());
      new HyvAnimFadeIn(this.getContext(), labels, this.pieInfo.getAnimationDuration()).play();
    }
  }

  processEvent(event: HyvBaseComponentEvent): void {
    if (event instanceof HyvHideShowCategoryEvent) {
      HyvHideShowCategoryHandler.processEvent(event, this.slices);
    } else if (event instanceof HyvCategoryRolloverEvent) {
      HyvCategoryRolloverHandler.processEvent(event, this.slices);
    }
  }

  __calcMaxExplodeDistance(): number {
    return Math.max(0.047 * Math.min(this.frame.w, this.frame.h), 0);
  }

  explodeAll(): void {
    this.animateExplode(EXPLODE, -1);
  }

  uniteAll(): void {
    this.animateExplode(UNITE, -1);
  }

  animateSingleSliceExplode(mode: ExplodeMode, id: HyvChartDataItem): void {
    const index = this.slices.findIndex((slice) => id.equals(slice.getId()));
    if (index >= 0) {
      this.animateExplode(mode, index);
    }
  }

  /** @param index -1 for all slices; a single one moves only where the pie lets its slices be moved */
  animateExplode(mode: ExplodeMode, index: number): void {
    const single = this.pieInfo.isSliceInteractive() ? this.slices[index] : null;
    const slices = index === -1 ? this.slices : single ? [single] : [];
    if (slices.length) {
      this.animationDuration = animateExplode(this, slices, mode);
      this.maxExplodePixels = Math.max(
        this.maxExplodePixels,
        mode === EXPLODE ? this.__calcMaxExplodeDistance() : 0,
      );
    }
  }

  isPieAllExploded(): boolean {
    return this.slices.every((slice) => slice.getExplode() !== 0);
  }

  isPieAllUnited(): boolean {
    return this.slices.every((slice) => slice.getExplode() <= 0);
  }

  setNumFrontObjs(count: number): void {
    this.numFrontObjs = count;
  }

  bringToFrontOfSelection(slice: HyvPieSlice): void {
    this.moveTop(slice, this.shapes.getNumChildren() - this.numFrontObjs - 1);
  }

  /** Below the slices that are selected. */
  pushToBackOfSelection(slice: HyvPieSlice): void {
    const selected = this.slices.filter((other) => other.isSelected()).length;
    this.moveTop(slice, this.shapes.getNumChildren() - this.numFrontObjs - 1 - selected);
  }

  private moveTop(slice: HyvPieSlice, index: number): void {
    const top = slice.getTopSurface()[0];
    // Each move brings a new event of the mouse, and one between press and release costs the click.
    if (top && index >= 0 && this.shapes.getChildIndex(top) !== index) {
      this.shapes.addChildAt(top, index);
    }
  }

  /** A pie has no fill of its own. */
  setFill(): void {}

  getSliceColor(index: number): string | null {
    return this.slices[index]?.getSliceInfo().getFillColor() ?? null;
  }

  getSliceText(index: number): string | null {
    return this.slices[index]?.getSliceLabel()?.getTextString() ?? null;
  }

  getSliceTooltip(index: number): string | null {
    return this.slices[index]?.getSliceInfo().getTooltip() ?? null;
  }

  __dispatchTestEvent(type: string, index: number): void {
    this.slices[index]?.getTopSurface()[0]?.dispatchDisplayableEvent(type);
  }

  animateUpdate(handler: HyvDataAnimationHandler, old: HyvPieChart): void {
    animatePie(this, handler, old);
  }

  animateInsert(): void {}

  animateDelete(): void {}
}
