import type { ElementLike, Result } from '../../platform/dom';
import { type Entered, keepEntered, listUntaken, releaseEntered } from '../drafts/entered-values';
import { placeOf, takeAround, writeDraft } from '../drafts/field';
import { endOverdue, type WaitKind } from '../indicator/wait';
import { getPageRootNode } from '../tree/page-root';
import type { ZuxNode } from '../tree/zux-node';
import { runWhenFree } from '../update/critical-section';
import { isDesignTime } from '../util/design-time';
import { forgetFault } from '../validation/faults';
import { type ComponentEvent, StayingActionEvent, ValueChangeEvent } from './event-objects';
import { getReactingTags } from './listeners';
import { Offer } from './offers';
import { isNode, type LateEvent, Turn } from './take-turn';

/** Whether the user may act on the page now. If so, he no longer waits for what is overdue. */
export function acceptEvent(): boolean {
  if (zux.transitioning || isDesignTime()) {
    return false;
  }
  endOverdue();
  return true;
}

/**
 * Writes what the user has changed to the model and runs the listeners and behaviours of the component. One event
 * waits for another. The result is what the model has refused, if anything. When it fails with a reason, the event didn't
 * count; without one, only its listeners have failed. What he was offered is given when it was checked before.
 */
export function processZuxEvent(
  node: ZuxNode | ElementLike,
  type: string,
  name?: string | null,
  value?: unknown,
  event?: ComponentEvent | LateEvent | null,
  offered?: Offer,
): Result<unknown> {
  if (type !== 'valueChange' && !offered) {
    // What the user does may hang on what he has typed. By the time that a command has been checked he may have gone on.
    writeDraft();
  }
  const { useBatchProcessing, mockData } = qiv.vq.environment.profile;
  const { zux: runtime } = qiv.vq.internal;
  const process =
    useBatchProcessing && !mockData ? runtime.processZuxEventImplBatch : runtime.processZuxEventImplSerial;
  if (!getPageRootNode()) {
    return new Turn().reject();
  }
  const former = event instanceof ValueChangeEvent ? event.oldValue : value;
  const entered =
    name && isNode(node)
      ? { node, name, value, former, place: placeOf(node, name), around: takeAround(node) }
      : null;
  const offer = offered ?? (isNode(node) ? new Offer(node, type, entered) : undefined);
  const done = new Turn(offer, typeof event === 'function' ? event : undefined);
  if (type !== 'valueChange') {
    done.beginWait(kindOfWait(node, type, event));
  }
  if (entered) {
    forgetFault(entered.node, [value, former]);
    keepEntered(entered);
  }
  const start = () => {
    if (done.state() === 'pending') {
      process(node, type, name, value, typeof event === 'function' ? event() : event, done);
    } else if (entered) {
      releaseEntered(entered.node, entered.name);
    }
  };
  runWhenFree(() => {
    // A command needs what was entered before it, which may have been lost while it waited.
    if (type === 'action' && done.state() === 'pending') {
      sendLost();
    }
    runWhenFree(start);
  });
  return done;
}

/** Sends again what the user has entered and the model never got. */
export function sendLost(): void {
  sendAgain(listUntaken().filter(({ refusal }) => refusal?.isLost));
}

export function sendAgain(refused: Entered[]): void {
  for (const { node, name, value, former, refusal } of refused) {
    const event = new ValueChangeEvent(former ?? refusal?.modelValue, value);
    processZuxEvent(node, 'valueChange', name, value, event);
  }
}

/** What may put another page or a popup under the next tap covers the page from the start. */
function kindOfWait(target: ZuxNode | ElementLike, type: string, event: unknown): WaitKind {
  if (event instanceof StayingActionEvent) {
    return 'command';
  }
  const leadsOn =
    !isNode(target) ||
    (type === 'action' && target.tag.getAttribute('action') !== undefined) ||
    getReactingTags({ node: target, type }).some(({ name }) => name.endsWith('PopupBehavior'));
  return leadsOn ? 'covered' : 'command';
}
