import {
  type HyvDataAnimationHandler,
  type HyvDisplayable,
  HyvLine,
  HyvObj,
  type HyvPoint,
  HyvSelectableArc,
  HyvSelectablePath,
  HyvSelectablePolygon,
  HyvSelectionEffectUtils,
  type HyvShape,
  HyvSolidFill,
  HyvSolidStroke,
  type HyvTextArea,
} from '../../../toolkit';
import type { LogicalObject } from '../../interaction/logical-object';
import type { HyvChartDataItem } from '../interaction/data-item';
import { animateSliceDelete, animateSliceInsert, animateSliceUpdate } from './pie-animation';
import type { HyvPieChart } from './pie-chart';
import { getLetterColor, reflectAngleOverYAxis } from './slice-colors';
import type { HyvSliceInfo } from './slice-info';
import { createSurfaces, type SliceSurfaces, sortPieSurfaces } from './slice-surfaces';

type Selectable = HyvSelectableArc | HyvSelectablePath | HyvSelectablePolygon;

interface Feeler {
  start: HyvPoint;
  bend: HyvPoint;
  end: HyvPoint;
  lines?: [radial: HyvLine, level: HyvLine];
}

/** A slice of a pie, and what stands behind its shapes when the user touches them. */
export class HyvPieSlice extends HyvObj implements LogicalObject {
  /** They differ from those of the pie while the slice comes or goes. */
  _radiusX: number;
  _radiusY: number;
  private angleStart = 0;
  private angleExtent = 0;
  private explodeOffsetX = 0;
  private explodeOffsetY = 0;
  private surfaces: SliceSurfaces = { top: [] };
  private label: HyvTextArea | null = null;
  private isLabelInside = false;
  private labelX = 0;
  private labelY = 0;
  private labelString: string | null = null;
  private feeler: Feeler | null = null;
  private selected = false;
  private selecting = false;

  constructor(
    private readonly pie: HyvPieChart,
    private info: HyvSliceInfo,
  ) {
    super();
    this._radiusX = pie.getRadiusX();
    this._radiusY = pie.getRadiusY();
  }

  getPieChart(): HyvPieChart {
    return this.pie;
  }

  getSliceInfo(): HyvSliceInfo {
    return this.info;
  }

  setSliceInfo(info: HyvSliceInfo): void {
    this.info = info;
  }

  getAngleStart(): number {
    return this.angleStart;
  }

  setAngleStart(degrees: number): void {
    this.angleStart = degrees;
  }

  getAngleExtent(): number {
    return this.angleExtent;
  }

  setAngleExtent(degrees: number): void {
    this.angleExtent = degrees;
  }

  getMiddleAngle(): number {
    return this.angleStart + this.angleExtent / 2;
  }

  getTopSurface(): HyvShape[] {
    return this.surfaces.top;
  }

  getSliceLabel(): HyvTextArea | null {
    return this.label;
  }

  setSliceLabel(label: HyvTextArea | null, isInside = false): void {
    this.label = label;
    this.isLabelInside = isInside;
    this.colorLabel();
    this.labelX = label?.getTranslateX() ?? 0;
    this.labelY = label?.getTranslateY() ?? 0;
  }

  getSliceLabelString(): string | null {
    return this.labelString;
  }

  /** The whole text, also where the label shows less of it. */
  setSliceLabelString(text: string | null): void {
    this.labelString = text;
  }

  isCut(label: HyvTextArea): boolean {
    return label.isTruncated() || label.getText() !== this.labelString;
  }

  setOutsideFeelerPoints(start: HyvPoint, bend: HyvPoint, end: HyvPoint): void {
    this.feeler = { start, bend, end };
  }

  setNoOutsideFeeler(): void {
    this.feeler = null;
  }

  preRender(): void {
    this.surfaces = createSurfaces(this);
    this.explodeSlice(this.getExplode());
    for (const shape of this.getSurfaceShapes()) {
      this.pie.__getEventManager().associate(shape, this);
    }
  }

  render(): void {
    for (const shape of this.getSurfaceShapes()) {
      this.pie.__getShapesContainer().addChild(shape);
    }
  }

  private getSurfaceShapes(): HyvShape[] {
    return sortPieSurfaces(this.surfaces, this.angleStart, this.angleExtent).flat();
  }

  renderLabelAndFeeler(): void {
    if (!this.label) {
      return;
    }
    this.pie.addChild(this.label);
    this.pie.__getEventManager().associate(this.label, this);
    if (this.feeler) {
      const shapes = this.pie.__getShapesContainer();
      const createLine = () => {
        const line = new HyvLine(this.pie.getContext());
        line.setStroke(new HyvSolidStroke(this.pie.getPieInfo().getFeelerColor()));
        shapes.addChildAt(line, shapes.getChildIndex(this.surfaces.top[0]));
        return line;
      };
      this.feeler.lines = [createLine(), createLine()];
    }
    this.explodeSlice(this.getExplode());
  }

  getExplode(): number {
    return this.info.getExplode();
  }

  __getExplodeOffsetX(): number {
    return this.explodeOffsetX;
  }

  __getExplodeOffsetY(): number {
    return this.explodeOffsetY;
  }

  /** Moves the slice away from the middle of the pie, with its label or its feeler. */
  explodeSlice(explode: number): void {
    this.info.setExplode(explode);
    const distance = Math.min(explode, this.pie.__calcMaxExplodeDistance());
    const tilt = this.pie.getRadiusY() / this.pie.getRadiusX() || 0;
    const offset = reflectAngleOverYAxis(this.getMiddleAngle(), 0, 0, distance, distance * tilt);
    this.explodeOffsetX = offset.x;
    this.explodeOffsetY = offset.y;
    for (const shape of this.getSurfaceShapes()) {
      shape.setTranslateX(offset.x);
      shape.setTranslateY(offset.y);
    }
    if (this.feeler) {
      moveFeeler(this.feeler, offset);
    } else if (this.label) {
      this.label.setTranslateX(this.labelX + offset.x);
      this.label.setTranslateY(this.labelY + offset.y);
    }
  }

  getId(): HyvChartDataItem | undefined {
    return this.info.getId();
  }

  getAction(): string | null | undefined {
    return this.info.getAction();
  }

  getContextMenuId(): string | null | undefined {
    return this.info.getContextMenuId();
  }

  getCategories(): (string | null)[] {
    return [this.info.getId()?.getSeries() ?? null];
  }

  getDisplayables(): HyvDisplayable[] {
    return [...this.getSurfaceShapes(), ...(this.label ? [this.label] : []), ...(this.feeler?.lines ?? [])];
  }

  /** A shortened label tells its whole text. */
  getDatatip(target: HyvDisplayable | null): string | null | undefined {
    return this.label && target === this.label && this.isCut(this.label)
      ? this.labelString
      : this.info.getTooltip();
  }

  getDatatipColor(): string | undefined {
    return this.info.getFillColor();
  }

  isSelectable(): boolean {
    return true;
  }

  isSelected(): boolean {
    return this.selected;
  }

  setSelected(selected: boolean): void {
    this.selected = selected;
    this.changeOrder(selected);
    this.showFeedback((shape) => shape.setSelected(selected));
    this.colorLabel();
  }

  /** Where the web view draws no filters, a selected slice is white. */
  private colorLabel(): void {
    if (this.isLabelInside) {
      const { DEFAULT_SEL_TYPE, SEL_TYPE_STROKE_NO_FILTERS } = HyvSelectionEffectUtils;
      const isWhite = this.selected && DEFAULT_SEL_TYPE === SEL_TYPE_STROKE_NO_FILTERS;
      const ground = isWhite ? '#ffffff' : this.info.getFillColor();
      this.label?.setFill(new HyvSolidFill(getLetterColor(ground ?? '')));
    }
  }

  showHoverEffect(): void {
    this.selecting = true;
    this.changeOrder(true);
    this.showFeedback((shape) => shape.showHoverEffect());
  }

  hideHoverEffect(): void {
    this.selecting = false;
    this.changeOrder(false);
    this.showFeedback((shape) => shape.hideHoverEffect());
  }

  private changeOrder(isRaised: boolean): void {
    if (isRaised) {
      this.pie.bringToFrontOfSelection(this);
    } else if (!this.selected && !this.selecting) {
      this.pie.pushToBackOfSelection(this);
    }
  }

  GetAnimationParams(): number[] {
    return [this.info.getValue() ?? 0, this._radiusX, this._radiusY];
  }

  SetAnimationParams([value, radiusX, radiusY]: number[]): void {
    this.info.setValue(value);
    this._radiusX = radiusX;
    this._radiusY = radiusY;
  }

  animateUpdate(handler: HyvDataAnimationHandler, old: HyvPieSlice): void {
    animateSliceUpdate(this, handler, old);
  }

  animateInsert(handler: HyvDataAnimationHandler): void {
    animateSliceInsert(this, handler);
  }

  animateDelete(handler: HyvDataAnimationHandler, pie: HyvPieChart): void {
    animateSliceDelete(this, handler, pie);
  }

  private showFeedback(show: (shape: Selectable) => void): void {
    for (const shape of this.getSurfaceShapes()) {
      if (isSelectable(shape)) {
        shape.setDataColor(this.info.getFillColor() ?? '');
        // The pie itself keeps the order of its slices.
        shape.setZorder(false);
        shape.setSelectedShadow(false);
        shape.setCursor(HyvSelectionEffectUtils.getSelectingCursor());
        show(shape);
      }
    }
  }
}

function isSelectable(shape: HyvShape): shape is Selectable {
  return (
    shape instanceof HyvSelectableArc ||
    shape instanceof HyvSelectablePath ||
    shape instanceof HyvSelectablePolygon
  );
}

/** The line from the slice begins at its new place; where that lies beyond the bend, the bend gives way. */
function moveFeeler({ start, bend, end, lines }: Feeler, offset: HyvPoint): void {
  if (!lines) {
    return;
  }
  const [x, y] = [start.x + offset.x, start.y + offset.y];
  const bendX = hasPassed(start.x, x, bend.x) ? x : bend.x;
  const bendY = hasPassed(start.y, y, bend.y) ? y : bend.y;
  setLine(lines[0], x, y, bendX, bendY);
  setLine(lines[1], bendX, bendY, end.x, end.y);
}

function hasPassed(from: number, to: number, limit: number): boolean {
  return limit - from > 0 !== limit - to > 0;
}

function setLine(line: HyvLine, x1: number, y1: number, x2: number, y2: number): void {
  line.setX1(x1);
  line.setY1(y1);
  line.setX2(x2);
  line.setY2(y2);
}
