import { perf } from '../../core';
import {
  Deferred,
  type ElementLike,
  elementOf,
  getData,
  isDone,
  type Result,
  run,
  type Work,
} from '../../platform/dom';
import { sendLost } from '../events/process-event';
import { Wait } from '../indicator/wait';
import { addMessage, showGathered, shownTexts } from '../messages/message-box';
import { readValues, setElValue } from '../util/el-values';
import { getObjectValue } from '../util/values';
import { type Evaluation, evaluate, readJudgements, type ValidationResult } from './evaluate';
import { addFault, clearFaults } from './faults';
import { loadGroups } from './load-groups';
import { setValidating } from './validating';
import { type Control, gatherValidationData, type ValidationData } from './validation-data';

/**
 * Checks the groups that a command names. Rejects, and tells the user why, when it must not go ahead. What hasn't
 * reached the model before is sent again first.
 */
export function validate(command: ElementLike): Result {
  const outcome = new Deferred();
  sendLost();
  perf.start('zux.validate');
  setValidating(true);
  const wait = new Wait(() => finish(false));
  const finish = (isValid: boolean, found?: Evaluation) =>
    wait.end(() => {
      setValidating(false);
      perf.stop('zux.validate', isValid ? 'done' : 'failed');
      if (found && !isValid) {
        showMessages(found);
      }
      markFields(found?.controls ?? []);
      showGathered();
      outcome[isValid ? 'resolve' : 'reject']();
    });
  run(check(elementOf(command) as HTMLElement, wait.signal))
    .done((found) => finish(found?.isFit ?? true, found))
    .fail((error) => {
      finish(false);
      qiv.vq.internal.zux.errorHandlerImpl(null, error);
    });
  return outcome;
}

/** Nothing when there is nothing to check. */
function* check(command: HTMLElement, signal: AbortSignal): Work<Evaluation | undefined> {
  const node = getData(command, 'zuxNode');
  const groups = node ? yield* loadGroups(node, signal) : [];
  if (groups.length === 0) {
    return undefined;
  }
  const data = gatherValidationData(groups, true);
  yield* sendUnsetValues(data);
  return yield* evaluate(data);
}

/** The model only judges values that it has been sent: those still at their first value are sent now. */
function* sendUnsetValues({ el }: ValidationData): Work<void> {
  const [value] = yield* readJudgements();
  const unset = getObjectValue(value);
  const names = Array.isArray(unset) ? unset.filter((name) => el.has(name)) : [];
  if (names.length > 0) {
    const values = yield* readValues(names);
    // What the model refuses it holds against the value.
    yield* isDone(setElValue(names.map((name, i) => ({ name, value: getObjectValue(values[i]) }))));
  }
}

/** Looks at groups as they are; only those that the user has been at complain of empty controls. Rejects when they do. */
export function buildValidationData(groups: ElementLike[]): Result<ValidationResult | undefined> {
  return run(look(groups.map(elementOf) as HTMLElement[]));
}

function* look(groups: HTMLElement[]): Work<ValidationResult | undefined> {
  const found = groups.length > 0 ? yield* evaluate(gatherValidationData(groups, false)) : undefined;
  if (found?.isFit === false) {
    throw found.result;
  }
  return found?.result;
}

function showMessages({ result }: Evaluation): void {
  for (const { invalid, required } of result.values()) {
    for (const { name, value } of invalid.flat()) {
      addMessage(name.toLowerCase(), value);
    }
    // The user may have just been told what can't be read or is refused again.
    for (const text of required.flatMap((reason) => reason.split('\n'))) {
      if (!shownTexts().includes(text)) {
        addMessage('error', text);
      }
    }
  }
}

/** What is wrong elsewhere on the page still is, and what has been entered since is judged by itself. */
function markFields(controls: Control[]): void {
  for (const { node, fault } of controls.filter((control) => control.isUnchanged())) {
    if (fault) {
      addFault(node, fault);
    } else {
      clearFaults(node);
    }
  }
}
