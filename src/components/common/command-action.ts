import { COMMAND_ECHO } from '../../core/base/times.data';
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
  noteCommandEnd,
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
    // It may unlock the command while the finger is still down.
    endsText = !isActive() && (getField()?.isDraft ?? false);
  });
  onTap(element, (event) => {
    event.preventDefault();
    event.stopPropagation();
    if (endsText) {
      endsText = false;
      run(runUnlocked(command));
    } else if (isActive()) {
      runCommand(command)?.always(keepPressed(element));
    }
  });
}

/**
 * What was typed until the tap may unlock the command; else that would take a second tap. Who sees nothing happen at first taps
 * again all the same: until shortly after the page has reacted he means no other one.
 */
function* runUnlocked(command: ZuxNode): Work<void> {
  const id = command.getId();
  const pressed = underWay;
  const forget = () => pressed.delete(id);
  const tap = {};
  pressed.add(id);
  noteCommand(tap);
  try {
    yield* replyTo(runWhenFree);
    yield* outcomeOf(readPresent(listBound(command, ['disabled', 'readOnly'])));
    // What the model has just told may have to wait for its turn.
    yield* replyTo(runWhenFree);
  } finally {
    forget();
    noteCommandEnd(tap);
  }
  // What he types by now is for later.
  press(command, pressed)?.always(() => {
    // The next page may have one of the same id.
    if (findOnPage(command)) {
      pressed.add(id);
      setTimeout(forget, COMMAND_ECHO);
    }
  });
}

/**
 * Does all that a tap on a component stands for; settled when the page has reacted. Null when the tap doesn't count: the
 * component has left the page under the finger, or the page still reacts to the tap before.
 */
export function runCommand(command: ZuxNode, mayLeave = true): Result | null {
  if (findOnPage(command)) {
    writeDraft();
  }
  return press(command, underWay, mayLeave);
}

function press(command: ZuxNode, pressed: Set<string>, mayLeave = true): Result | null {
  const node = findOnPage(command);
  if (!node) {
    return null;
  }
  const id = node.getId();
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
