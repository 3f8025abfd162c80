import type { HyvContext } from '../../context/context';
import type { HyvDisplayable } from '../../display/displayable';
import type { HyvTouch } from '../../events/touch';
import { HyvObj } from '../../object-model';
import type { TouchInput } from '../input';
import type { Finger } from './fingers';

type Touch = HyvTouch;
type MoveListener = (event: TouchInput, touch: Touch) => void;
/** There is no event when something else than the finger ends the claim. */
type EndListener = (event: TouchInput | null, touch: Touch, claim: Claim) => void;

/** A control that follows its fingers. */
export interface TouchControl {
  immediateTouchAttempted?(event: TouchInput, touch: Touch): void;
  immediateTouchMoved?: MoveListener;
  immediateTouchEnded?: EndListener;
}

/** A control's hold on a finger, which drives the control until it is lifted. */
export interface Claim {
  touchId: number;
  /** The control, or a name that stands for it. */
  touchObj: unknown;
  /** Shows its tip in place of what is under the finger. */
  tooltipObjOverride?: HyvDisplayable | null;
  /** Fingers of one control have the same. */
  grouping?: unknown;
  type?: string;
  allowTooltips: boolean;
  moveListener?: MoveListener | null;
  endListener?: EndListener | null;
  listenerObj?: unknown;
}

/** Knows which control follows which finger. */
export class ClaimedFingers extends HyvObj {
  protected readonly fingers = new Map<number, Finger>();
  private claims: Claim[] = [];

  constructor(protected readonly context: HyvContext) {
    super();
  }

  static getTouchById(id: number | null | undefined, touches: Touch[]): Touch | null {
    return touches.find((touch) => touch.identifier === id) ?? null;
  }

  getTouchInfo(id: number): Finger | undefined {
    return this.fingers.get(id);
  }

  /** Claims a finger; later moves and its end go to the listeners. */
  saveProcessedTouch(
    touchId: number | null | undefined,
    touchObj: unknown,
    tooltipObjOverride?: HyvDisplayable | null,
    grouping?: unknown,
    type?: string,
    moveListener?: MoveListener | null,
    endListener?: EndListener | null,
    listenerObj?: unknown,
  ): boolean {
    if (typeof touchId !== 'number' || Number.isNaN(touchId)) {
      return false;
    }
    const claim = { touchId, touchObj, tooltipObjOverride, grouping, type, allowTooltips: true };
    this.claims.push({ ...claim, moveListener, endListener, listenerObj });
    return true;
  }

  saveProcessedTouchDefault(
    touchId: number | null | undefined,
    touchObj: unknown,
    tooltipObjOverride: HyvDisplayable | null | undefined,
    grouping: unknown,
    type: string,
    control: TouchControl,
  ): boolean {
    const { immediateTouchMoved: move, immediateTouchEnded: end } = control;
    return this.saveProcessedTouch(touchId, touchObj, tooltipObjOverride, grouping, type, move, end, control);
  }

  processAssociatedTouch(
    event: TouchInput,
    object: unknown,
    attempt?: MoveListener | null,
    receiver?: unknown,
  ): void {
    if (event.type === 'touchstart') {
      this.processAssociatedTouchAttempt(event, object, attempt, receiver);
    } else if (event.type === 'touchmove') {
      this.processAssociatedTouchMove(event, object);
    } else if (event.type === 'touchend') {
      this.processAssociatedTouchEnd(event, object);
    }
  }

  processAssociatedTouchDefault(event: TouchInput, control: TouchControl): void {
    this.processAssociatedTouch(event, control, control.immediateTouchAttempted, control);
  }

  /** The listener decides for each new finger whether to claim it. */
  processAssociatedTouchAttempt(
    event: TouchInput,
    _object: unknown,
    listener?: MoveListener | null,
    receiver?: unknown,
  ): void {
    for (const touch of event.changedTouches) {
      listener?.call(receiver, event, touch);
    }
  }

  processAssociatedTouchMove(event: TouchInput, object: unknown): void {
    for (const { touchId, moveListener, listenerObj } of this._findMatches('touchObj', object)) {
      const touch = ClaimedFingers.getTouchById(touchId, event.changedTouches);
      if (touch && this.fingers.has(touchId)) {
        moveListener?.call(listenerObj, event, touch);
      }
    }
  }

  processAssociatedTouchEnd(event: TouchInput, object: unknown): void {
    for (const { touchId } of this._findMatches('touchObj', object)) {
      const touch = ClaimedFingers.getTouchById(touchId, event.changedTouches);
      if (touch) {
        this.performAssociatedTouchEnd(touch, object, event);
      }
    }
  }

  performAssociatedTouchEnd(touch: Touch, object: unknown, event?: TouchInput | null): void {
    const claim = this.getSavedTouchInfo(touch.identifier, object);
    if (claim) {
      this.removeTooltipInfo(touch.identifier, object);
      claim.endListener?.call(claim.listenerObj, event ?? null, touch, claim);
    }
  }

  /** Whoever follows the finger hears that it has ended. */
  protected endClaims(touch: Touch, event?: TouchInput | null): void {
    for (const { touchObj } of this._findMatches('touchId', touch.identifier)) {
      this.performAssociatedTouchEnd(touch, touchObj, event);
    }
  }

  /** The last claim takes the tip along. */
  removeTooltipInfo(touchId: number, object: unknown): void {
    const rest = this.claims.filter((claim) => claim.touchId !== touchId || claim.touchObj !== object);
    if (rest.length < this.claims.length) {
      this.claims = rest;
      if (!rest.length) {
        this.context.getTooltipManager().hideTooltip();
      }
    }
  }

  getSavedTouchInfo(touchId: number, object: unknown): Claim | null {
    return this._findMatches('touchId', touchId).find((claim) => claim.touchObj === object) ?? null;
  }

  getTouchIdsForObj(object: unknown): number[] {
    return this._findMatches('touchObj', object).map((claim) => claim.touchId);
  }

  containsTouchId(touchId: number): boolean {
    return this._findMatches('touchId', touchId).length > 0;
  }

  containsGrouping(grouping: unknown): boolean {
    return this._findMatches('grouping', grouping).length > 0;
  }

  onlyContainsType(type: string): boolean {
    return this.claims.every((claim) => claim.type === type);
  }

  onlyContainsGroup(grouping: unknown): boolean {
    return this.claims.every((claim) => claim.grouping === grouping);
  }

  _findMatches<Field extends keyof Claim>(field: Field, value: Claim[Field]): Claim[] {
    return this.claims.filter((claim) => claim[field] === value);
  }

  setTooltipEnabled(touchId: number, enabled: boolean): void {
    for (const claim of this._findMatches('touchId', touchId)) {
      claim.allowTooltips = enabled;
    }
  }

  /** The fingers that may show a tip, and whose tip it is. Those of different controls show none. */
  getTooltipInfo(): { touchIds: number[]; tooltipTarget: HyvDisplayable | null } {
    const claims = this._findMatches('allowTooltips', true);
    const [grouping] = claims.map((claim) => claim.grouping).filter(Boolean);
    const last = claims[claims.length - 1];
    return {
      touchIds: claims.every((claim) => claim.grouping === grouping) ? claims.map((c) => c.touchId) : [],
      tooltipTarget: last && (last.tooltipObjOverride ?? this.fingers.get(last.touchId)?.currentObj ?? null),
    };
  }
}
