import type { HyvContainer } from '../display/container';
import type { HyvDisplayable } from '../display/displayable';
import type { HyvKeyboardEvent } from '../events/keyboard-event';
import type { HyvPoint, HyvRectangle } from '../geometry/values';
import { HyvObj } from '../object-model';
import type { HyvDataAnimationHandler } from './animation/data-change';
import type { HyvBaseComponentEvent } from './events/component-event';
import type { MouseInput } from './input';
import type { HyvClientBehavior, HyvShowPopupBehavior } from './popups/behaviours';

/**
 * What stands behind drawn shapes: a data item, an entry of the legend, a shortened title. It offers the operations of
 * the features that it takes part in, and no others; whoever asks allows for that.
 */
export interface LogicalObject {
  getId?(): unknown;
  getDisplayables?(): HyvDisplayable[] | null;
  getCategories?(): unknown[] | null;

  /** The place is one of the stage; below a held finger there is no target. */
  getTooltip?(target: HyvDisplayable | null, x: number, y: number): string | null | undefined;
  getDatatip?(target: HyvDisplayable | null, x: number, y: number): string | null | undefined;
  getDatatipColor?(): string | null | undefined;

  isSelectable?(): boolean;
  isSelected?(): boolean;
  setSelected?(selected: boolean): void;
  showHoverEffect?(): void;
  hideHoverEffect?(): void;
  /** Clicks on it leave the selection as it is. */
  isUnrelatedToSelection?(): boolean;

  getNextNavigable?(event: HyvKeyboardEvent | MouseInput): LogicalObject | null;
  getKeyboardBoundingBox?(): HyvRectangle;
  showKeyboardFocusEffect?(): void;
  hideKeyboardFocusEffect?(): void;
  isShowingKeyboardFocusEffect?(): boolean;

  getContextMenuId?(): string | number | null | undefined;
  getContextMenuLocation?(): HyvPoint;
  getShowPopupBehaviors?(): HyvShowPopupBehavior[] | null | undefined;
  getPopupBounds?(behavior: HyvShowPopupBehavior): HyvRectangle | null | undefined;
  getClientBehaviors?(): HyvClientBehavior[] | null | undefined;
  isCommandComponent?(): boolean;
  isDoubleClickable?(): boolean;
  isClickEventPropagationStopped?(): boolean;
  /** Adds to the component events that concern the item. */
  getContextCallback?(): ((event: HyvBaseComponentEvent) => void) | null | undefined;
  getContextCallbackObj?(): unknown;

  isDragAvailable?(clientIds: unknown): unknown;
  getDragTransferable?(x: number, y: number): unknown;
  getDragFeedback?(x: number, y: number): HyvDisplayable | HyvDisplayable[] | null | undefined;
  getDragContext?(x: number, y: number): unknown;
  afterDragOverFeedback?(feedback: HyvDisplayable | HyvDisplayable[]): void;

  animateUpdate?(handler: HyvDataAnimationHandler, old: LogicalObject): void;
  animateDelete?(handler: HyvDataAnimationHandler, container: HyvContainer): void;
  animateInsert?(handler: HyvDataAnimationHandler): void;
}

/** An item that only has a tip. */
export class HyvSimpleObjPeer extends HyvObj implements LogicalObject {
  constructor(
    private __tooltip?: string | null,
    private __datatip?: string | null,
    private __datatipColor?: string | null,
  ) {
    super();
  }

  getTooltip(): string | null | undefined {
    return this.__tooltip;
  }

  setTooltip(text?: string | null): void {
    this.__tooltip = text;
  }

  getDatatip(): string | null | undefined {
    return this.__datatip;
  }

  setDatatip(text?: string | null): void {
    this.__datatip = text;
  }

  getDatatipColor(): string | null | undefined {
    return this.__datatipColor;
  }

  setDatatipColor(color?: string | null): void {
    this.__datatipColor = color;
  }
}
