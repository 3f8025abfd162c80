import type { HyvDisplayable } from '../../display/displayable';
import type { HyvTouch } from '../../events/touch';
import type { TouchInput } from '../input';
import type { Finger } from './fingers';

export type MoveListener = (event: TouchInput, touch: HyvTouch) => void;
/** There is no event when something else than the finger ends the claim. */
export type EndListener = (event: TouchInput | null, touch: HyvTouch, claim: Claim) => void;

/** A control that follows its fingers. */
export interface TouchControl {
  immediateTouchAttempted?(event: TouchInput, touch: HyvTouch): void;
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

export interface TooltipInfo {
  touchIds: number[];
  tooltipTarget: HyvDisplayable | null;
}

/** The fingers that may show a tip, and whose tip it is. Those of different controls show none. */
export function findTip(claims: Claim[], fingers: Map<number, Finger>): TooltipInfo {
  const [grouping] = claims.map((claim) => claim.grouping).filter(Boolean);
  const last = claims[claims.length - 1];
  return {
    touchIds: claims.every((claim) => claim.grouping === grouping) ? claims.map((c) => c.touchId) : [],
    tooltipTarget: last && (last.tooltipObjOverride ?? fingers.get(last.touchId)?.currentObj ?? null),
  };
}
