import { AT_ONCE, COMMAND_ECHO } from '../../core/base/times.data';
import {
  isDone,
  listen,
  outcomeOf,
  type Result,
  replyTo,
  resultOf,
  run,
  type Work,
} from '../../platform/dom';
import {
  ActionEvent,
  acceptEvent,
  findOnPage,
  getField,
  inputEvents,
  isUsable,
  listBound,
  navigateTo,
  noteCommand,
  Offer,
  onTap,
  processZuxEvent,
  readPresent,
  runWhenFree,
  StayingActionEvent,
  validate,
  writeDraft,
  type ZuxNode,
} from '../../runtime';
import { keepPressed } from './pressed-look';

/** The components that the page still reacts to, by id, less those from before the user has entered something. */
let underWay = new Set<string>();

/** What he presses again after that isn't the same any more. */
export function forgetPresses(): void {
  underWay = new Set();
}

/** Makes a tap on the element validate, raise the node's action event and go where its action leads. */
export function actOnTap(element: HTMLElement, command: ZuxNode, isActive: () => boolean): void {
  let endsText = false;
  listen(element, inputEvents().start, () => {
    endsText = getField()?.isDraft ?? false;
  });
  onTap(element, (event) => {
    event.preventDefault();
    event.stopPropagation();
    if (isActive()) {
      runCommand(command)?.always(keepPressed(element));
    } else if (endsText) {
      run(runUnlocked(command));
    }
  });
}

/**
 * What was typed until the tap may unlock the command; else that would take a second tap. Who doesn't see it act at once taps
 * again all the same, and until shortly after it has acted he means no other one.
 */
function* runUnlocked(command: ZuxNode): Work<void> {
  const start = performance.now();
  const id = command.getId();
  const pressed = underWay;
  pressed.add(id);
  const endCommand = noteCommand();
  yield* replyTo(runWhenFree);
  yield* outcomeOf(readPresent(listBound(command, ['disabled', 'readOnly'])));
  // What the model has just told may have to wait for its turn.
  yield* replyTo(runWhenFree);
  endCommand();
  const node = findOnPage(command);
  // What he types by now is for later.
  if (node && acceptEvent() && isUsable(node, 'action')) {
    yield* isDone(run(act(node, true)));
    // The next page may have one of the same id.
    if (performance.now() - start > AT_ONCE && findOnPage(node)) {
      yield* replyTo((goOn) => setTimeout(goOn, COMMAND_ECHO));
    }
  }
  pressed.delete(id);
}

/**
 * Does all that a tap on a component stands for; settled when the page has reacted. Null when the tap doesn't count: the
 * component has left the page under the finger, or the page still reacts to the tap before.
 */
export function runCommand(command: ZuxNode, mayLeave = true): Result | null {
  const node = findOnPage(command);
  if (!node) {
    return null;
  }
  writeDraft();
  const id = node.getId();
  const pressed = underWay;
  // Before an overdue command is given up, or this tap would run it again.
  const isRepeated = pressed.has(id);
  if (!acceptEvent() || isRepeated || !isUsable(node, 'action')) {
    return null;
  }
  pressed.add(id);
  return run(act(node, mayLeave)).always(() => pressed.delete(id));
}

function* act(node: ZuxNode, mayLeave: boolean): Work<void> {
  // The check may wait for what was entered before, by which the page may lock the command.
  const offer = new Offer(node, 'action');
  if (yield* isDone(validate(node.getElement() as HTMLElement))) {
    yield* react(node, mayLeave, offer);
  }
}

/** Raises the node's action event and goes where its action leads. Settled when the page has reacted. */
export function raiseAction(node: ZuxNode): Result {
  return acceptEvent() ? run(react(node, true)) : resultOf(undefined);
}

function* react(node: ZuxNode, mayLeave: boolean, offer?: Offer): Work<void> {
  const event = mayLeave ? new ActionEvent() : new StayingActionEvent();
  const processed = processZuxEvent(node, 'action', undefined, undefined, event, offer);
  try {
    yield* outcomeOf(processed);
  } catch (reason) {
    // With a reason it doesn't count any more; a failure of its listeners doesn't keep the user here.
    if (reason) {
      return;
    }
  }
  const action = mayLeave && node.getTag().getAttribute('action');
  if (action) {
    yield* outcomeOf(navigateTo(action));
  }
}
