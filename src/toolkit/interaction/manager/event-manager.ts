import { HyvAgent } from '../../agent/agent';
import { HyvTimer } from '../../animation/timer';
import type { HyvContext } from '../../context/context';
import type { HyvContainer } from '../../display/container';
import type { HyvDisplayable } from '../../display/displayable';
import type { HyvKeyboardEvent } from '../../events/keyboard-event';
import { HyvTouch } from '../../events/touch';
import type { HyvMagnifyLens } from '../../extras';
import type { HyvDragSource } from '../../extras/drag';
import type { HyvMarqueeHandler } from '../../extras/marquee';
import { HyvPoint, type HyvRectangle, readRectangle } from '../../geometry/values';
import type { HyvKeyboardHandler } from '../../maps';
import { HyvObj } from '../../object-model';
import type { HyvFill } from '../../paint/fill';
import type { HyvFont } from '../../paint/font';
import type { HyvSvgEventFactory } from '../../svg/classes';
import { addContextInfo } from '../context-info';
import type { HostCallback, HyvBaseComponentEvent } from '../events/component-event';
import { HyvActionEvent, HyvSelectionEvent } from '../events/host';
import { type HyvActionTooltipEvent, HyvComponentTouchEvent } from '../events/internal';
import { getPagePoint, type MouseInput, type TouchInput } from '../input';
import type { LogicalObject } from '../logical-object';
import { HyvClientBehaviorHandler, HyvPopupBehaviorHandler } from '../popups/behaviour-handlers';
import { isTriggeredByClick } from '../popups/behaviours';
import { HyvContextMenuHandler } from '../popups/context-menu';
import { type ChosenItem, HyvCustomTooltipItem } from '../popups/popup-items';
import type { HyvCustomTooltipManager } from '../popups/popup-manager';
import { HyvSelectionHandler } from '../selection';
import type { HyvTouchManager } from '../touch/touch-manager';
import { HeldClick } from './held-click';
import { type ComponentKeyboardHandler, KeyFocus } from './key-focus';
import { listen, POPUP_EVENTS, stopListening } from './listen';
import { CLEAR_SELECTION, clearByTouch, offerMenu, offerToClear, openMenu, openPopup } from './open-menu';
import { PointerFollower } from './pointer-follower';
import { getItems, type Propagation, propagate, rollOver, showOnce, type TargetedEvent } from './propagate';
import { hideLens, hideTip, magnify, showTip, showTouchedTip } from './show-tip';

type Item = LogicalObject | null;
type Target = HyvDisplayable | null;
/** All that it is told of before a drag. */
type DragWatcher = Pick<HyvDragSource, 'setDragCandidate'>;
type ItemClass = abstract new (...args: never[]) => LogicalObject;

const CLICK_AFTER_DRAG_DELAY = 500;

/**
 * Through it a component answers its user. Components and applications replace its hooks:
 *
 * - A finger comes to `OnTouchStartBubble`, `OnTouchMoveBubble` and `OnTouchEndBubble`. The touch manager makes taps and
 *   holds of it, which come to `PreOnTouchClick` and `PreOnTouchHoverStart` to `PreOnTouchHoverEnd`.
 * - The mouse comes to `PreOnClick` and its like, a key to `OnKeyDown`.
 * - Each `PreOn…` finds the items that the event passes and has its `On…` serve them. There it becomes a selection, a tip,
 *   a popup or an action.
 */
export class HyvEventManager extends HyvObj {
  static readonly CLEAR_SELECTION_ACTION_TYPE = CLEAR_SELECTION;
  static readonly _addContextInfo = addContextInfo;

  readonly PopupHandler: HyvPopupBehaviorHandler;
  readonly ClientBehaviorHandler: HyvClientBehaviorHandler;
  readonly CustomTooltipManager: HyvCustomTooltipManager;
  TouchManager: HyvTouchManager | null = null;
  // An application's own handlers take part only in what they have an operation for.
  ContextMenuHandler: Partial<HyvContextMenuHandler> | null = null;
  KeyboardHandler: Partial<HyvKeyboardHandler> | null = null;
  protected MarqueeHandler: Partial<HyvMarqueeHandler> | null = null;
  protected DragSource: DragWatcher | null = null;
  protected _selectionHandler: Partial<HyvSelectionHandler> | null = null;
  TooltipsEnabled = true;
  _isMagnifyShown = false;
  /** Where the user is by keys. */
  _focusedObj: Item = null;
  /** He moves by keys at the moment and needs to see where. */
  _shouldDisplayKeyboardFocus = false;
  /** A subclass whose items can be dragged turns it on. */
  protected _bIgnoreClickAfterDrag = false;

  readonly __follower = new PointerFollower(this);
  private readonly __heldClick = new HeldClick((event) => propagate(this, event, this.OnClick));
  private readonly __focus = new KeyFocus(this);
  private readonly __items = new WeakMap<HyvDisplayable, LogicalObject>();
  private __button: 'up' | 'down' | 'dragging' = 'up';
  private __ignoreTimer?: HyvTimer;
  private __inActionPopup = false;
  private readonly __forgetRelease: () => void;

  // What the functions beside this file keep:
  __root: Target = null;
  __propagation?: Propagation;
  readonly __rolloverTypes = new Set<ItemClass>();

  constructor(
    protected readonly _context: HyvContext,
    protected readonly _callback?: HostCallback | null,
    protected readonly _callbackObj?: unknown,
  ) {
    super();
    this.PopupHandler = new HyvPopupBehaviorHandler(_context, _callback, _callbackObj);
    this.CustomTooltipManager = _context.getCustomTooltipManager();
    this.ClientBehaviorHandler = this.CreateClientBehaviorHandler(_context, _callback, _callbackObj);
    for (const [type, listener] of POPUP_EVENTS) {
      this.CustomTooltipManager.addTooltipEventListener(type, listener, this);
    }
    this.__forgetRelease = _context.__onRelease(() => this.removeListeners(this.__root));
  }

  /** One call on a component's root brings the events of all that it holds. */
  addListeners(root?: Target): void {
    if (root) {
      listen(this, root);
    }
  }

  removeListeners(root?: Target): void {
    if (root) {
      this.__stopInput();
      stopListening(this, root);
    }
  }

  /** Nothing that fingers or the mouse have begun goes on. */
  private __stopInput(): void {
    this.__follower.stop();
    this.__heldClick.drop();
    this.SetIgnoreNextClick(false);
    this.PopupHandler.__stop();
  }

  /** For a component that is drawn anew with another manager, or goes. */
  destroy(): void {
    this.removeListeners(this.__root);
    this.__forgetRelease();
    for (const [type, listener] of POPUP_EVENTS) {
      this.CustomTooltipManager.removeTooltipEventListener(type, listener, this);
    }
  }

  // Fingers

  OnTouchStartBubble(event: TouchInput): void {
    this.PreEventBubble(event);
    this.DragSource?.setDragCandidate(this.GetLogicalObject(event.target));
    if (this.isInActionPopup()) {
      this.CustomTooltipManager.closeActionTooltip();
      this.TouchManager?.resetTouchHold();
    }
    this.HandleImmediateTouchStartInternal(event);
    this.__follower.recognizeGestures(event);
  }

  OnTouchMoveBubble(event: TouchInput): void {
    this.PreEventBubble(event);
    this.HandleImmediateTouchMoveInternal(event);
    this.__follower.recognizeGestures(event);
  }

  OnTouchEndBubble(event: TouchInput): void {
    this.PreEventBubble(event);
    this.__follower.awaitEnd(event);
  }

  /** Every raw touch event passes here first. */
  PreEventBubble(event: TouchInput): void {
    this.TouchManager?.preEventBubble(event);
  }

  OnTouchClick(event: HyvComponentTouchEvent): void {
    const item = this.__getCurrentItem(event);
    const point = getPagePoint(event.touch);
    this.__serveBehaviors(item, point);
    if (this.HandleTouchClickInternal(event)) {
      return;
    }
    // An inner component that has used the tap says so by preventing what the browser does with it.
    const isUsed = event.touchEvent?.getNativeEvent()?.defaultPrevented;
    if (item?.isSelectable?.()) {
      this.ProcessSelectionEventHelper(item, true);
    } else if (!this.__follower.hasClosedPopup && !isUsed) {
      clearByTouch(this, item);
    }
    if (this.CustomTooltipManager.displayActionPopup()) {
      const target = this.GetCurrentTargetForEvent(event);
      this.UpdateActionTooltipLaunchedFeedback(target, point);
      this.CustomTooltipManager.startActionPopupAtPosition(point.x, point.y, target);
    }
  }

  OnTouchHoverStart(event: HyvComponentTouchEvent): void {
    this.UpdateTouchHoverFeedback(this.GetCurrentTargetForEvent(event));
    this.ProcessMagnifyStart(getPagePoint(event.touch), this.__getCurrentItem(event));
    this.HandleTouchHoverStartInternal(event);
    showTouchedTip(this);
  }

  OnTouchHoverMove(event: HyvComponentTouchEvent): void {
    this.UpdateTouchHoverFeedback(this.GetCurrentTargetForEvent(event));
    this.ProcessMagnify(getPagePoint(event.touch), this.__getCurrentItem(event));
    this.HandleTouchHoverMoveInternal(event);
    this.PopupHandler.processMouseMove(getPagePoint(event.touch));
  }

  OnTouchHoverOver(event: HyvComponentTouchEvent): void {
    this.HandleTouchHoverOverInternal(event);
    const item = this.__getCurrentItem(event);
    this.getSelectionHandler(item)?.processMouseOver?.(item);
    this.PopupHandler.processMouseOver(item, item?.getShowPopupBehaviors?.(), getPagePoint(event.touch));
  }

  OnTouchHoverOut(event: HyvComponentTouchEvent): void {
    this.HandleTouchHoverOutInternal(event);
    const item = this.__getCurrentItem(event);
    this.getSelectionHandler(item)?.processMouseOut?.(item);
    this.PopupHandler.processMouseOut(item);
  }

  OnTouchHoverEnd(event: HyvComponentTouchEvent): void {
    hideLens(this);
    this.HandleTouchHoverEndInternal(event);
    if (!event._isCancelEvent) {
      const item = this.__getCurrentItem(event);
      if (item?.isSelectable?.() && !item.isSelected?.()) {
        this.ProcessSelectionEventHelper(item, true);
      }
      this.ProcessTouchContextMenu(event, item);
      openPopup(this, this.GetCurrentTargetForEvent(event), getPagePoint(event.touch));
    }
  }

  // The mouse

  PreOnClick(event: MouseInput): void {
    if (event.endsMove || (this._bIgnoreClickAfterDrag && this.IsIgnoreNextClick())) {
      this.SetIgnoreNextClick(false);
    } else if (this.IsDoubleClickable(this.GetTargetFromEvent(event))) {
      this.__heldClick.hold(event);
    } else {
      propagate(this, event, this.OnClick);
    }
  }

  OnClick(event: MouseInput): void {
    const item = this.__getCurrentItem(event);
    this.OnClickInternal(event);
    const navigates = !!(this.KeyboardHandler && item?.getNextNavigable);
    if (!navigates || item?.getNextNavigable?.(event)) {
      this.ProcessSelectionEventHelper(item, event.ctrlKey);
    }
    this._shouldDisplayKeyboardFocus = false;
    if (navigates) {
      // The selection may have changed what comes next.
      this.setFocusObj(item?.getNextNavigable?.(event) ?? null);
    }
    if (!this.__serveBehaviors(item, getPagePoint(event)) && item?.isCommandComponent?.()) {
      const action = new HyvActionEvent(HyvActionEvent.SUBTYPE_ACTION, item.getId?.());
      addContextInfo(item, action);
      this.FireEvent(action);
    }
  }

  /** Opens the popups that an item has for clicks, or else has the host do what it asks for. */
  private __serveBehaviors(item: Item, point: HyvPoint): boolean {
    const opensPopup = showOnce(this, 'popupDisplayed', () =>
      this.PopupHandler.processClick(item, item?.getShowPopupBehaviors?.(), point),
    );
    return opensPopup || this.ClientBehaviorHandler.processClick(item, item?.getClientBehaviors?.());
  }

  OnDblClick(_event: MouseInput): void {
    this.__heldClick.drop();
  }

  OnContextMenu(event: MouseInput): void {
    const item = this.__getCurrentItem(event);
    if (item?.getNextNavigable) {
      this.setFocus(item);
    }
    openMenu(this, event, item);
  }

  OnMouseOver(event: MouseInput): void {
    const item = this.__getCurrentItem(event);
    this.getSelectionHandler(item)?.processMouseOver?.(item);
    showOnce(this, 'popupDisplayed', () =>
      this.PopupHandler.processMouseOver(item, item?.getShowPopupBehaviors?.(), getPagePoint(event)),
    );
  }

  OnMouseMove(event: MouseInput): void {
    if (this.__button === 'down') {
      this.__button = 'dragging';
    }
    const item = this.__getCurrentItem(event);
    if (item) {
      const point = this.__getStagePoint(event.pageX, event.pageY);
      showOnce(this, 'tooltipDisplayed', () => {
        if (this.IsTooltipShowable(item, point)) {
          return showTip(this, this.GetCurrentTargetForEvent(event), item, getPagePoint(event));
        }
        this.hideTooltip();
        return false;
      });
      this.PopupHandler.processMouseMove(getPagePoint(event));
      if (this.MarqueeHandler?.processDragMove?.(point)) {
        event.preventDefault();
      }
      if (this.IsDragCandidate(item)) {
        this.__nameDragCandidate(event, item);
      }
    }
  }

  OnMouseOut(event: MouseInput): void {
    const item = this.__getCurrentItem(event);
    if (item && item !== this.GetLogicalObject(event.relatedTarget)) {
      this.getSelectionHandler(item)?.processMouseOut?.(item);
      // The hover effect may have covered that of the focus.
      const isFocused = item === this.getFocus() && this._shouldDisplayKeyboardFocus;
      if (isFocused && !item.isShowingKeyboardFocusEffect?.()) {
        item.showKeyboardFocusEffect?.();
      }
      this.hideTooltip();
      this.PopupHandler.processMouseOut(item);
      this.__nameDragCandidate(event, null);
    }
  }

  OnMouseDown(event: MouseInput): void {
    this.__button = 'down';
    const item = this.__getCurrentItem(event);
    if (this.isInActionPopup()) {
      this.CustomTooltipManager.closeActionTooltip();
    }
    if (this.MarqueeHandler?.processDragStart?.(this.__getStagePoint(event.pageX, event.pageY), item)) {
      event.preventDefault();
    }
    if (this.IsDragCandidate(item)) {
      this.__nameDragCandidate(event, item);
    }
  }

  OnMouseUp(event: MouseInput): void {
    if (this._bIgnoreClickAfterDrag && this.__button === 'dragging') {
      this.SetIgnoreNextClick(true);
    }
    this.__button = 'up';
    this.MarqueeHandler?.processDragEnd?.(this.__getStagePoint(event.pageX, event.pageY));
  }

  /** The innermost component says what a drag would carry. */
  private __nameDragCandidate(event: MouseInput, item: Item): void {
    if (this.DragSource && !event.dragSourceSet) {
      this.DragSource.setDragCandidate(item);
      event.dragSourceSet = true;
    }
  }

  // Keys

  OnKeyDown(event: HyvKeyboardEvent): boolean {
    return this.__focus.offerKey(event);
  }

  ProcessKeyboardEvent(event: HyvKeyboardEvent): boolean {
    return this.__focus.move(event);
  }

  // The way to the items

  PreOnDblClick(event: MouseInput): void {
    propagate(this, event, this.OnDblClick);
  }

  PreOnContextMenu(event: MouseInput): void {
    propagate(this, event, this.OnContextMenu);
  }

  PreOnMouseMove(event: MouseInput): void {
    propagate(this, event, this.OnMouseMove);
  }

  PreOnMouseOver(event: MouseInput): void {
    if (event === this.__follower.repeated) {
      return;
    }
    propagate(this, event, this.OnMouseOver);
    rollOver(this, event, this.OnRollOver);
  }

  /** Leaves all items up to the one that the mouse is still on. */
  PreOnMouseOut(event: MouseInput): void {
    rollOver(this, event, this.OnRollOut);
    propagate(this, event, this.OnMouseOut, this.GetLogicalObject(event.relatedTarget));
  }

  PreOnMouseDown(event: MouseInput): void {
    propagate(this, event, this.OnMouseDown);
  }

  PreOnMouseUp(event: MouseInput): void {
    propagate(this, event, this.OnMouseUp);
  }

  /** Fingers are wider than many bars: for one that has just missed an item the browser names what it means. */
  PreOnTouchClick(event: HyvComponentTouchEvent): void {
    const target = event.touchEvent?.target;
    if (target && !this.GetLogicalObject(event.targetObj) && this.TouchManager?.__isInRegion(event.touch)) {
      event.targetObj = target;
    }
    propagate(this, event, this.OnTouchClick);
  }

  /** A click without a finger. */
  __PreOnPressAlone(event: MouseInput): void {
    const touch = new HyvTouch(event.getNativeEvent() as MouseEvent);
    const tap = new HyvComponentTouchEvent(
      HyvComponentTouchEvent.TOUCH_CLICK_TYPE,
      event.target ?? null,
      touch,
    );
    tap.touchEvent = event;
    this.PreOnTouchClick(tap);
  }

  PreOnTouchDblClick(event: HyvComponentTouchEvent): void {
    propagate(this, event, this.OnTouchDblClick);
  }

  PreOnTouchHoverStart(event: HyvComponentTouchEvent): void {
    propagate(this, event, this.OnTouchHoverStart);
  }

  PreOnTouchHoverMove(event: HyvComponentTouchEvent): void {
    propagate(this, event, this.OnTouchHoverMove);
  }

  PreOnTouchHoverOver(event: HyvComponentTouchEvent): void {
    propagate(this, event, this.OnTouchHoverOver);
  }

  PreOnTouchHoverOut(event: HyvComponentTouchEvent): void {
    propagate(this, event, this.OnTouchHoverOut);
  }

  PreOnTouchHoverEnd(event: HyvComponentTouchEvent): void {
    propagate(this, event, this.OnTouchHoverEnd);
  }

  /** Whether the items around the innermost one hear of the event too. */
  IsPropagationEnabled(_type: string, _event: TargetedEvent | null, _shape: HyvDisplayable): boolean {
    return false;
  }

  /** The innermost item decides, unless the event passes on to those around it. */
  IsDoubleClickable(target: Target): boolean {
    const deciding = [...getItems(this, target)].find(
      ([shape, item]) => item.isDoubleClickable?.() || !this.IsPropagationEnabled('dblclick', null, shape),
    );
    return !!deciding?.[1].isDoubleClickable?.();
  }

  /** A shape keeps the item that it got first. */
  associate(shape: Target | undefined, item: LogicalObject): void {
    if (shape && !this.__items.has(shape)) {
      this.__items.set(shape, item);
    }
    this.__follower.refresh();
  }

  /** The item of a shape, or of what the shape belongs to. */
  GetLogicalObject(shape?: Target, noBubble?: boolean): Item {
    for (let object = shape; object; object = noBubble ? null : object.getParent()) {
      const item = this.__items.get(object);
      if (item) {
        return item;
      }
    }
    return null;
  }

  /** Whether the one has been drawn in place of the other. What has no id is like nothing else. */
  __IsSameItem(item: LogicalObject, former: LogicalObject): boolean {
    return HyvSelectionHandler._isEquals(item.getId?.() ?? Number.NaN, former.getId?.());
  }

  GetTargetFromEvent(event: TargetedEvent): Target {
    return event.targetObj ?? event.target ?? null;
  }

  GetCurrentTargetForEvent(event: TargetedEvent): Target {
    return this.__propagation ? this.__propagation.currentTarget : this.GetTargetFromEvent(event);
  }

  __getCurrentItem(event: TargetedEvent): Item {
    return this.GetLogicalObject(this.GetCurrentTargetForEvent(event));
  }

  __getStagePoint(pageX: number, pageY: number): HyvPoint {
    return this._context.getRelativePosition(pageX, pageY) ?? new HyvPoint(pageX, pageY);
  }

  // Selection, and what the host hears

  getSelectionHandler(_item?: Item): Partial<HyvSelectionHandler> | null {
    return this._selectionHandler;
  }

  ProcessSelectionEventHelper(item: Item, add?: boolean): void {
    if (this.getSelectionHandler(item)?.processClick?.(item, add)) {
      this.fireSelectionEvent(item);
    }
  }

  fireSelectionEvent(item?: Item): void {
    const ids = this.getSelectionHandler(item)?.getSelectedIds?.();
    if (ids) {
      this.FireEvent(new HyvSelectionEvent(ids));
    }
  }

  FireEvent(event: HyvBaseComponentEvent, component?: unknown): void {
    this._callback?.call(this._callbackObj, event, component);
  }

  // Tips

  hideTooltip(): void {
    hideTip(this);
  }

  GetTooltipColor(item: Item, _x?: number, _y?: number): string | null {
    return item?.getDatatipColor?.() ?? null;
  }

  IsTooltipShowable(item: Item, point: HyvPoint): boolean {
    const region = item && this.GetTooltipsAllowedRegion(item);
    const isInside = !region || readRectangle(region).containsPoint(point.x, point.y);
    return !item || (isInside && this.IsTooltipShowableInternal(item, point));
  }

  IsTooltipShowableInternal(_item: Item, _point: HyvPoint): boolean {
    return true;
  }

  GetTooltipsAllowedRegion(_item: Item): HyvRectangle | null {
    return null;
  }

  // The magnifier

  ProcessMagnifyStart(pagePoint: HyvPoint, item: Item): void {
    if (this.IsMagnifyLensEnabled()) {
      this.GetMagnifyLens().setDirty(true);
      this.ProcessMagnify(pagePoint, item);
    }
  }

  ProcessMagnify(pagePoint: HyvPoint, item: Item): boolean {
    if (this.IsMagnifyLensEnabled()) {
      magnify(this, pagePoint, item);
    }
    return false;
  }

  IsMagnifyLensEnabled(): boolean {
    return false;
  }

  /** Where the lens is offered; nowhere, unless a component says so. */
  GetMagnifyLensRegion(_point: HyvPoint, _item: Item): HyvRectangle | null {
    return null;
  }

  GetMagnifyContent(_pagePoint: HyvPoint): HyvContainer | null {
    return null;
  }

  GetMagnifyLens(): HyvMagnifyLens {
    return this.CustomTooltipManager.getMagnifyLens();
  }

  // The drawn popup

  isInActionPopup(): boolean {
    return this.__inActionPopup;
  }

  OnActionTooltipStarted(_event?: HyvActionTooltipEvent): void {
    this.__inActionPopup = true;
  }

  OnActionTooltipClosed(event: HyvActionTooltipEvent): void {
    this.__follower.hasClosedPopup = true;
    this.__inActionPopup = false;
    this.UpdateActionTooltipClosedFeedback(event.targetObj);
  }

  SetupTouchTooltip(target: Target): void {
    const popup = this.CustomTooltipManager.getActionTooltip();
    if (!popup.getTooltipBorderColor()) {
      popup.setTooltipBorderColor(this.GetTooltipColor(this.GetLogicalObject(target)));
    }
  }

  setCustomTooltipStyle(fill?: HyvFill | null, font?: HyvFont | null): void {
    const popup = this.CustomTooltipManager.getActionTooltip();
    if (fill) {
      popup.setTooltipFill(fill);
    }
    if (font) {
      popup.setFont(font);
      popup.setMenuFontSize(font.size);
    }
  }

  addActionTooltipMenuItem(
    id: string,
    text: string,
    listener: (chosen: ChosenItem) => void,
    receiver: unknown,
  ): void {
    const item = new HyvCustomTooltipItem(this._context, id, text, listener, receiver);
    this.CustomTooltipManager.getActionTooltip().addMenuItem(item);
  }

  addClearAllActionItem(): void {
    offerToClear(this);
  }

  GetClearSelectionText(): string {
    return 'Clear Selection';
  }

  isClearMenuAllowed(): boolean {
    return true;
  }

  ProcessTouchContextMenu(_event: HyvComponentTouchEvent, item: Item): boolean {
    return !!this.ContextMenuHandler && offerMenu(this, this.ContextMenuHandler, item);
  }

  GetContextMenuType(item: Item): string {
    const count = this.getSelectionHandler(item)?.getSelectedCount?.() ?? 0;
    if (count > 1) {
      return HyvContextMenuHandler.TYPE_MULTI_SELECT_CONTEXT_MENU;
    }
    return count ? HyvContextMenuHandler.TYPE_CONTEXT_MENU : HyvContextMenuHandler.TYPE_BODY_CONTEXT_MENU;
  }

  ContextMenuItemListener({ menuItem }: ChosenItem): void {
    if (menuItem) {
      this.FireEvent(menuItem.getEvent());
    }
  }

  // The focus

  getFocus(): Item {
    return this.KeyboardHandler && this._focusedObj;
  }

  setFocus(item: Item): void {
    if (this.KeyboardHandler) {
      this._focusedObj = item;
    }
  }

  setFocusObj(item: Item): void {
    if (item) {
      this.__focus.take(item);
    }
  }

  /** The component has got or lost the page's focus. */
  setFocused(focused: boolean): void {
    this.__focus.setPresent(focused);
  }

  hideKeyboardFocusEffect(): void {
    const item = this.getFocus();
    if (item?.isShowingKeyboardFocusEffect?.()) {
      item.hideKeyboardFocusEffect?.();
    }
  }

  ShowKeyboardFocusByDefault(): boolean {
    return false;
  }

  handleKeyboardEvent(event: HyvKeyboardEvent): boolean {
    return this.OnKeyDown(event);
  }

  addComponentKeyboardHandler(handler?: ComponentKeyboardHandler | null): void {
    this.__focus.addHandler(handler);
  }

  addComponentKeyboardHandlerAt(handler: ComponentKeyboardHandler | null | undefined, index: number): void {
    this.__focus.addHandler(handler, index);
  }

  removeComponentKeyboardHandler(handler: ComponentKeyboardHandler): void {
    this.__focus.removeHandler(handler);
  }

  /** Only the SVG back-end takes input; its script comes later than this one. */
  GenerateMouseEventFromKeyboardEvent(
    event: HyvKeyboardEvent,
    stage: HyvDisplayable,
    x: number,
    y: number,
  ): MouseInput | null {
    const context = this._context;
    const factory = HyvObj.owner?.HyvSvgEventFactory as typeof HyvSvgEventFactory | undefined;
    const isUsed = factory && context.__backend === 'svg';
    return isUsed ? factory.generateMouseEventFromKeyboardEvent(event, context, 'click', stage, x, y) : null;
  }

  // What the component is set up with

  CreateClientBehaviorHandler(
    context: HyvContext,
    callback?: HostCallback | null,
    callbackObj?: unknown,
  ): HyvClientBehaviorHandler {
    return new HyvClientBehaviorHandler(context, callback, callbackObj);
  }

  getContext(): HyvContext {
    return this._context;
  }

  setSelectionHandler(handler?: Partial<HyvSelectionHandler> | null): void {
    this._selectionHandler = handler ?? null;
  }

  setContextMenuHandler(handler?: Partial<HyvContextMenuHandler> | null): void {
    this.ContextMenuHandler = handler ?? null;
  }

  setMarqueeHandler(handler?: Partial<HyvMarqueeHandler> | null): void {
    this.MarqueeHandler = handler ?? null;
  }

  setDragSource(source?: DragWatcher | null): void {
    this.DragSource = source ?? null;
  }

  /** There is no focus to see under a finger. */
  setKeyboardHandler(handler?: Partial<HyvKeyboardHandler> | null): void {
    if (!HyvAgent.getAgent().isTouchDevice()) {
      this.KeyboardHandler = handler ?? null;
    }
  }

  getKeyboardHandler(): Partial<HyvKeyboardHandler> | null {
    return this.KeyboardHandler;
  }

  setTooltipsEnabled(enabled: boolean): void {
    this.TooltipsEnabled = enabled;
  }

  getTooltipsEnabled(): boolean {
    return this.TooltipsEnabled;
  }

  setTouchRegionBounds(region?: HyvRectangle | null): void {
    this.TouchManager?.setTouchRegionBounds(region, this.__root);
  }

  addRolloverType(type: ItemClass): void {
    this.__rolloverTypes.add(type);
  }

  removeRolloverType(type: ItemClass): void {
    this.__rolloverTypes.delete(type);
  }

  IsDragCandidate(_item: Item): boolean {
    return true;
  }

  ConsumesClick(item: Item): boolean {
    const behaviors = [...(item?.getShowPopupBehaviors?.() ?? []), ...(item?.getClientBehaviors?.() ?? [])];
    return !!(
      item?.isSelectable?.() ||
      item?.isClickEventPropagationStopped?.() ||
      behaviors.some(isTriggeredByClick)
    );
  }

  IsIgnoreNextClick(): boolean {
    return this.GetIgnoreNextClickOffTimer().isRunning();
  }

  /** The browser sends a click when a drag ends; one that comes later is the user's. */
  SetIgnoreNextClick(ignore: boolean): void {
    this.GetIgnoreNextClickOffTimer().reset();
    if (ignore) {
      this.GetIgnoreNextClickOffTimer().start();
    }
  }

  GetIgnoreNextClickOffTimer(): HyvTimer {
    const end = this.HandleIgnoreNextClickOffTimer;
    this.__ignoreTimer ??= new HyvTimer(this._context, CLICK_AFTER_DRAG_DELAY, end, this, 1);
    return this.__ignoreTimer;
  }

  HandleIgnoreNextClickOffTimer(): void {
    this.SetIgnoreNextClick(false);
  }

  // Hooks that only components and applications fill

  HandleImmediateTouchStartInternal(_event: TouchInput): void {}
  HandleImmediateTouchMoveInternal(_event: TouchInput): void {}
  HandleImmediateTouchEndInternal(_event: TouchInput): void {}
  HandleTouchHoverStartInternal(_event: HyvComponentTouchEvent): void {}
  HandleTouchHoverMoveInternal(_event: HyvComponentTouchEvent): void {}
  HandleTouchHoverEndInternal(_event: HyvComponentTouchEvent): void {}
  HandleTouchHoverOverInternal(_event: HyvComponentTouchEvent): void {}
  HandleTouchHoverOutInternal(_event: HyvComponentTouchEvent): void {}
  /** Answers whether the tap has been served. */
  HandleTouchClickInternal(_event: HyvComponentTouchEvent): boolean | void {}
  OnTouchDblClick(_event: HyvComponentTouchEvent): void {}
  OnClickInternal(_event: MouseInput): void {}
  OnContextMenuInternal(_event: MouseInput): void {}
  OnRollOver(_event: MouseInput): void {}
  OnRollOut(_event: MouseInput): void {}
  OnKeyUp(_event: HyvKeyboardEvent): void {}
  TooltipLaunched(_text: string, _color: string | null): void {}
  TooltipHidden(): void {}
  UpdateTouchHoverFeedback(_target: Target): void {}
  UpdateActionPopupShownFeedback(_target: Target): void {}
  UpdateActionPopupHiddenFeedback(_target: Target): void {}
  UpdateActionTooltipClosedFeedback(_target: Target): void {}
  UpdateActionTooltipLaunchedFeedback(_target: Target, _pagePoint: HyvPoint): void {}

  static consumeEvent(event?: { preventDefault(): void; stopPropagation(): void } | null): void {
    event?.preventDefault();
    event?.stopPropagation();
  }
}
