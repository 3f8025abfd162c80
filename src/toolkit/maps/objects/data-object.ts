/*
 * Keeps what one row of a data layer has on the map (shape, centre, label, datatip, action) and
 * answers the toolkit's input handling about selection, dragging, popups and keyboard focus.
 * Hover, selection and extents do nothing or stay empty here until a subclass overrides them. The
 * row key together with the layer's client id tells which row it is, so a drag can pass to the
 * object that replaces this one after new data. The shape has to be set before the datatip and its
 * colour, which are handed to whatever shape is there at that moment.
 */
import {
  HyvContainer,
  type HyvContext,
  type HyvDisplayable,
  HyvImage,
  HyvMarker,
  type HyvMatrix,
  type HyvPoint,
  HyvRectangle,
  type HyvText,
} from '../../../toolkit';
import type { HyvKeyboardEvent } from '../../events/keyboard-event';
import type { MouseInput } from '../../interaction/input';
import type { LogicalObject } from '../../interaction/logical-object';
import type { HyvShowPopupBehavior } from '../../interaction/popups/behaviours';
import { HyvKeyboardHandler } from '../canvas/keyboard-handler';
import type { HyvMapDataLayer } from '../layers/data-layer';
import { HyvMapArea } from './area';
import type { Extent } from './name';

export type MapDisplayable = HyvMapArea | HyvMarker | HyvImage;
export type LabelPosition = 'top' | 'center' | 'bottom';

/** A row of the page's data on the map, and what the toolkit's input deals with. */
export class HyvMapDataObject extends HyvContainer implements LogicalObject {
  protected Shape: MapDisplayable | null = null;
  protected Center: HyvPoint | null = null;
  protected Label: HyvText | null = null;
  protected LabelPos: LabelPosition | null = null;
  /**
   * Horizontal scale from the last HandleZoomEvent, and 1 until the first one.
   */
  protected Zoom = 1;
  private readonly __categories: string[] = [];
  private __datatip: string | null = null;
  private __datatipColor = '#000000';
  private __withAction = false;
  private __action: string | null = null;
  private __destination: string | null = null;
  private __popupBehaviors: HyvShowPopupBehavior[] | null = null;
  private __focusShown = false;

  constructor(
    context: HyvContext,
    protected readonly _dataLayer: HyvMapDataLayer,
    private readonly __rowKey: string,
    private readonly __clientId: string | null,
    protected readonly AreaId: string | null = null,
  ) {
    super(context, __clientId);
  }

  /**
   * The row key, although the container itself was built with the client id.
   */
  override getId(): string {
    return this.__rowKey;
  }

  getClientId(): string | null {
    return this.__clientId;
  }

  /** Whether both stand for one row. */
  __isSame(other: HyvMapDataObject): boolean {
    // Row keys may repeat between layers, so the layer counts too. Its id is compared and not the
    // object, since an update can put a new layer object in place of the old one.
    return (
      this.__rowKey === other.__rowKey && this._dataLayer.getClientId() === other._dataLayer.getClientId()
    );
  }

  getAreaId(): string | null {
    return this.AreaId;
  }

  getDataLayer(): HyvMapDataLayer {
    return this._dataLayer;
  }

  setDisplayable(shape?: MapDisplayable | null): void {
    this.Shape = shape ?? null;
    shape?.setAriaRole('img');
  }

  getDisplayable(): MapDisplayable | null {
    return this.Shape;
  }

  getDisplayables(): MapDisplayable[] {
    return this.Shape ? [this.Shape] : [];
  }

  setCenter(center: HyvPoint): void {
    this.Center = center;
  }

  getCenter(): HyvPoint | null {
    return this.Center;
  }

  setLabel(label?: HyvText | null): void {
    this.Label = label ?? null;
  }

  getLabel(): HyvText | null {
    return this.Label;
  }

  setLabelPosition(position?: LabelPosition | null): void {
    this.LabelPos = position ?? null;
  }

  setHasAction(hasAction: boolean): void {
    this.__withAction = hasAction;
  }

  hasAction(): boolean {
    return this.__withAction;
  }

  setAction(action?: string | null): void {
    this.__action = action ?? null;
  }

  getAction(): string | null {
    return this.__action;
  }

  setDestination(address?: string | null): void {
    this.__destination = address ?? null;
  }

  getDestination(): string | null {
    return this.__destination;
  }

  /**
   * The label's own visibility has to be switched along with the container's.
   */
  override setVisible(visible: boolean): void {
    super.setVisible(visible);
    this.Label?.setVisible(visible);
  }

  /**
   * Hands out the array itself, not a copy, so a caller's changes to it change this object.
   */
  getCategories(): string[] {
    return this.__categories;
  }

  addCategory(category: string): void {
    this.__categories.push(category);
  }

  getDatatip(): string | null {
    return this.__datatip;
  }

  /**
   * The text is also the shape's accessible name. Without a shape it is only kept here.
   */
  setDatatip(text?: string | null): void {
    this.__datatip = text ?? null;
    this.Shape?.setAriaProperty('label', this.__datatip);
  }

  getDatatipColor(): string {
    return this.__datatipColor;
  }

  /**
   * Only a marker is told the colour. For areas and images it is just stored.
   */
  setDatatipColor(color: string): void {
    this.__datatipColor = color;
    if (this.Shape instanceof HyvMarker) {
      this.Shape.setDataColor(color);
    }
  }

  /**
   * False without a shape and for images. Areas and markers answer for themselves.
   */
  isSelectable(): boolean {
    return !!this.Shape && !(this.Shape instanceof HyvImage) && this.Shape.isSelectable();
  }

  isSelected(): boolean {
    return !!this.Shape && !(this.Shape instanceof HyvImage) && this.Shape.isSelected();
  }

  setSelected(_selected: boolean): void {}

  showHoverEffect(): void {}

  hideHoverEffect(): void {}

  setShowPopupBehaviors(behaviors: HyvShowPopupBehavior[] | null): void {
    this.__popupBehaviors = behaviors;
  }

  getShowPopupBehaviors(): HyvShowPopupBehavior[] | null {
    return this.__popupBehaviors;
  }

  getContextMenuId(): string {
    return 'popupMenu';
  }

  /** What stands for the row by now: a drag goes on when new data come below the pointer. */
  private __getPresent(): HyvMapDataObject | undefined {
    // If the layer with this id is still the same object, this object stands for its row.
    // Otherwise the row is searched in the layer that took over, and the answer is undefined when
    // the layer or the row is gone.
    const layer = this._dataLayer.getMap().__findDataLayer(this._dataLayer.getClientId());
    return layer === this._dataLayer ? this : layer?.getAllObjects().find((object) => object.__isSame(this));
  }

  /** Answers who may drag it. */
  isDragAvailable(clientIds?: string[] | null): string | null {
    // The answer is the layer's client id if the list names it and the row still exists. Without a
    // list it is null.
    const clientId = this._dataLayer.getClientId();
    return this.__getPresent() && clientIds?.includes(clientId) ? clientId : null;
  }

  getDragTransferable(): unknown[] | null {
    // The layer that holds the row now is asked, with the object it holds, and not the layer the
    // drag began on.
    const present = this.__getPresent();
    return present?._dataLayer.__getDragTransferable(present) ?? null;
  }

  getDragFeedback(): HyvDisplayable[] {
    return this.__getPresent()?._dataLayer.__getDragFeedback() ?? [];
  }

  getNextNavigable(event: HyvKeyboardEvent | MouseInput): LogicalObject | null {
    // A click and Ctrl with the space bar (key code 32) act on this object, so the focus stays.
    // Other events look for a neighbour.
    const isStaying = event.type === 'click' || (event.ctrlKey && 'keyCode' in event && event.keyCode === 32);
    if (isStaying) {
      return this;
    }
    // An area moves on among the navigable areas of the whole map, anything else only among the
    // objects of its own layer.
    const others =
      this.Shape instanceof HyvMapArea
        ? this._dataLayer.getMap().getNavigableAreas()
        : this._dataLayer.getDataObjects();
    return HyvKeyboardHandler.getNextAdjacentNavigable(this, event as HyvKeyboardEvent, others);
  }

  getKeyboardBoundingBox(): HyvRectangle {
    // Measured against the stage. Without a shape or its dimensions, an empty rectangle at the
    // origin is given, so callers never get null.
    return this.Shape?.getDimensions(this.getContext().getStage()) ?? new HyvRectangle(0, 0, 0, 0);
  }

  showKeyboardFocusEffect(): void {
    this.__focusShown = true;
    this.showHoverEffect();
  }

  hideKeyboardFocusEffect(): void {
    this.__focusShown = false;
    this.hideHoverEffect();
  }

  isShowingKeyboardFocusEffect(): boolean {
    return this.__focusShown;
  }

  /** Where no name may lie. */
  __getExtents(): Extent[] {
    // Empty here, so such an object keeps no names away. Markers and images answer with their
    // boxes.
    return [];
  }

  HandlePanEvent(_matrix: HyvMatrix): void {}

  /** Puts what keeps its size on the screen at its place for this zoom. The container that holds it carries the pan. */
  HandleZoomEvent(matrix: HyvMatrix): void {
    // The shape is moved instead of scaled. Shifting it by (scale - 1) times its centre brings the
    // centre to scale times its place: at zoom 3 a centre at x 100 shifts by 200 and lands on 300,
    // while the shape stays as large as it was.
    this.Zoom = matrix.getA();
    if (this.Shape && this.Center) {
      this.Shape.setTranslateX((matrix.getA() - 1) * this.Center.x);
      this.Shape.setTranslateY((matrix.getD() - 1) * this.Center.y);
    }
  }
}
