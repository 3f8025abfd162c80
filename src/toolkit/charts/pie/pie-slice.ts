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
import {
  createCrust,
  createLeftSide,
  createRightSide,
  createSurfaces,
  createTopSurface,
  type SliceSurfaces,
  sortPieSurfaces,
} from './slice-surfaces';
import { generateSliceLabelString } from './slice-text';

type Selectable = HyvSelectableArc | HyvSelectablePath | HyvSelectablePolygon;

interface Feeler {
  start: HyvPoint;
  bend: HyvPoint;
  end: HyvPoint;
  lines?: [radial: HyvLine, level: HyvLine];
}

/** A slice of a pie, and what stands behind its shapes when the user touches them. */
export class HyvPieSlice extends HyvObj implements LogicalObject {
  static readonly SURFACE_CRUST = 0;
  static readonly SURFACE_LEFT = 1;
  static readonly SURFACE_RIGHT = 2;
  static readonly SURFACE_TOP = 3;
  static readonly createTopSurface = createTopSurface;
  static readonly createLeftSide = createLeftSide;
  static readonly createRightSide = createRightSide;
  static readonly createCrust = createCrust;
  static readonly generateSliceLabelString = generateSliceLabelString;
  static readonly oppositeDirection = oppositeDirection;

  /** They differ from those of the pie while the slice comes or goes. */
  _radiusX: number;
  _radiusY: number;
  private __angleStart = 0;
  private __angleExtent = 0;
  private __explodeOffsetX = 0;
  private __explodeOffsetY = 0;
  private __surfaces: SliceSurfaces = { top: [] };
  private __label: HyvTextArea | null = null;
  private __isLabelInside = false;
  private __labelX = 0;
  private __labelY = 0;
  private __labelString: string | null = null;
  private __feeler: Feeler | null = null;
  private __selected = false;
  private __selecting = false;

  constructor(
    private readonly __pie: HyvPieChart,
    private __info: HyvSliceInfo,
  ) {
    super();
    this._radiusX = __pie.getRadiusX();
    this._radiusY = __pie.getRadiusY();
  }

  getPieChart(): HyvPieChart {
    return this.__pie;
  }

  getSliceInfo(): HyvSliceInfo {
    return this.__info;
  }

  setSliceInfo(info: HyvSliceInfo): void {
    this.__info = info;
  }

  getAngleStart(): number {
    return this.__angleStart;
  }

  setAngleStart(degrees: number): void {
    this.__angleStart = degrees;
  }

  getAngleExtent(): number {
    return this.__angleExtent;
  }

  setAngleExtent(degrees: number): void {
    this.__angleExtent = degrees;
  }

  __getMiddleAngle(): number {
    return this.__angleStart + this.__angleExtent / 2;
  }

  getTopSurface(): HyvShape[] {
    return this.__surfaces.top;
  }

  getSliceLabel(): HyvTextArea | null {
    return this.__label;
  }

  setSliceLabel(label: HyvTextArea | null, isInside = false): void {
    this.__label = label;
    this.__isLabelInside = isInside;
    this.__colorLabel();
    this.__labelX = label?.getTranslateX() ?? 0;
    this.__labelY = label?.getTranslateY() ?? 0;
  }

  getSliceLabelString(): string | null {
    return this.__labelString;
  }

  /** The whole text, also where the label shows less of it. */
  setSliceLabelString(text: string | null): void {
    this.__labelString = text;
  }

  __isCut(label: HyvTextArea): boolean {
    return label.isTruncated() || label.getText() !== this.__labelString;
  }

  setOutsideFeelerPoints(start: HyvPoint, bend: HyvPoint, end: HyvPoint): void {
    this.__feeler = { start, bend, end };
  }

  setNoOutsideFeeler(): void {
    this.__feeler = null;
  }

  preRender(): void {
    this.explodeSlice(this.getExplode());
    this.__surfaces = createSurfaces(this);
  }

  render(): void {
    for (const shape of this.__getSurfaceShapes()) {
      this.__pie.__getShapesContainer().addChild(shape);
    }
  }

  private __getSurfaceShapes(): HyvShape[] {
    return sortPieSurfaces(this.__surfaces, this.__angleStart, this.__angleExtent).flat();
  }

  renderLabelAndFeeler(): void {
    if (!this.__label) {
      return;
    }
    this.__pie.addChild(this.__label);
    this.__pie.__getEventManager().associate(this.__label, this);
    if (this.__feeler) {
      const shapes = this.__pie.__getShapesContainer();
      const createLine = () => {
        const line = new HyvLine(this.__pie.getContext());
        line.setStroke(new HyvSolidStroke(this.__pie.getPieInfo().getFeelerColor()));
        shapes.addChildAt(line, shapes.getChildIndex(this.__surfaces.top[0]));
        return line;
      };
      this.__feeler.lines = [createLine(), createLine()];
    }
  }

  getExplode(): number {
    return this.__info.getExplode();
  }

  __getExplodeOffsetX(): number {
    return this.__explodeOffsetX;
  }

  __getExplodeOffsetY(): number {
    return this.__explodeOffsetY;
  }

  /** Moves the slice away from the middle of the pie, with its label or its feeler. */
  explodeSlice(explode: number): void {
    this.__info.setExplode(explode);
    const distance = Math.min(explode, this.__pie.__calcMaxExplodeDistance());
    const tilt = this.__pie.getRadiusY() / this.__pie.getRadiusX() || 0;
    const offset = reflectAngleOverYAxis(this.__getMiddleAngle(), 0, 0, distance, distance * tilt);
    this.__explodeOffsetX = offset.x;
    this.__explodeOffsetY = offset.y;
    for (const shape of this.__getSurfaceShapes()) {
      shape.setTranslateX(offset.x);
      shape.setTranslateY(offset.y);
    }
    if (this.__feeler) {
      moveFeeler(this.__feeler, offset);
    } else if (this.__label) {
      this.__label.setTranslateX(this.__labelX + offset.x);
      this.__label.setTranslateY(this.__labelY + offset.y);
    }
  }

  getId(): HyvChartDataItem | undefined {
    return this.__info.getId();
  }

  getAction(): string | null | undefined {
    return this.__info.getAction();
  }

  getContextMenuId(): string | null | undefined {
    return this.__info.getContextMenuId();
  }

  /** None: what a slice does, the chart's events tell. */
  getShowPopupBehaviors(): null {
    return null;
  }

  getCategories(): unknown[] {
    return [this.__info.getId()?.getSeries() ?? null];
  }

  getDisplayables(): HyvDisplayable[] {
    return [
      ...this.__getSurfaceShapes(),
      ...(this.__label ? [this.__label] : []),
      ...(this.__feeler?.lines ?? []),
    ];
  }

  /** A shortened label tells its whole text. */
  getDatatip(target: HyvDisplayable | null): string | null | undefined {
    return this.__label && target === this.__label && this.__isCut(this.__label)
      ? this.__labelString
      : this.__info.getTooltip();
  }

  getDatatipColor(): string | undefined {
    return this.__info.getFillColor();
  }

  isSelectable(): boolean {
    return true;
  }

  isSelected(): boolean {
    return this.__selected;
  }

  setSelected(selected: boolean): void {
    this.__selected = selected;
    this.__changeOrder(selected);
    this.__showFeedback((shape) => shape.setSelected(selected));
    this.__colorLabel();
  }

  /** Where the web view draws no filters, a selected slice is white. */
  private __colorLabel(): void {
    if (this.__isLabelInside) {
      const { DEFAULT_SEL_TYPE, SEL_TYPE_STROKE_NO_FILTERS } = HyvSelectionEffectUtils;
      const isWhite = this.__selected && DEFAULT_SEL_TYPE === SEL_TYPE_STROKE_NO_FILTERS;
      const ground = isWhite ? '#ffffff' : this.__info.getFillColor();
      this.__label?.setFill(new HyvSolidFill(getLetterColor(ground ?? '')));
    }
  }

  showHoverEffect(): void {
    this.__selecting = true;
    this.__changeOrder(true);
    this.__showFeedback((shape) => shape.showHoverEffect());
  }

  hideHoverEffect(): void {
    this.__selecting = false;
    this.__changeOrder(false);
    this.__showFeedback((shape) => shape.hideHoverEffect());
  }

  private __changeOrder(isRaised: boolean): void {
    if (isRaised) {
      this.__pie.bringToFrontOfSelection(this);
    } else if (!this.__selected && !this.__selecting) {
      this.__pie.pushToBackOfSelection(this);
    }
  }

  GetAnimationParams(): number[] {
    return [this.__info.getValue() ?? 0, this._radiusX, this._radiusY];
  }

  SetAnimationParams([value, radiusX, radiusY]: number[]): void {
    this.__info.setValue(value);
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

  private __showFeedback(show: (shape: Selectable) => void): void {
    for (const shape of this.__getSurfaceShapes()) {
      if (isSelectable(shape)) {
        shape.setDataColor(this.__info.getFillColor() ?? '');
        // The pie itself keeps the order of its slices.
        shape.setZorder(false);
        shape.setSelectedShadow(false);
        shape.setCursor(HyvSelectionEffectUtils.getSelectingCursor());
        show(shape);
      }
    }
    this.fixSVGFilter();
  }

  /** WebKit repaints the effects of the pie's shapes only when it is made to. */
  fixSVGFilter(): void {
    const documentUtils = this.__pie.getContext().getDocumentUtils();
    documentUtils?.fixWebkitFiltersForDisplayable?.(this.__surfaces.top[0]);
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
  const bendX = oppositeDirection(bend.x, start.x, x) ? x : bend.x;
  const bendY = oppositeDirection(bend.y, start.y, y) ? y : bend.y;
  setLine(lines[0], x, y, bendX, bendY);
  setLine(lines[1], bendX, bendY, end.x, end.y);
}

/** Whether the place lies between the others. */
function oppositeDirection(place: number, from: number, to: number): boolean {
  return place - from > 0 !== place - to > 0;
}

function setLine(line: HyvLine, x1: number, y1: number, x2: number, y2: number): void {
  line.setX1(x1);
  line.setY1(y1);
  line.setX2(x2);
  line.setY2(y2);
}
