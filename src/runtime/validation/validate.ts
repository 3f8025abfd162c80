import { perf } from '../../core';
import {
  all,
  Deferred,
  type ElementLike,
  elementOf,
  getData,
  type Result,
  resultOf,
} from '../../platform/dom';
import { sendLost } from '../events/process-event';
import { Wait } from '../indicator/wait';
import { addMessage, shownTexts } from '../messages/message-box';
import { CORE_NAMESPACE } from '../tags/tag-names';
import type { ZuxTag } from '../tags/zux-tag';
import { getElValue, setElValue } from '../util/el-values';
import { getObjectValue, isValueTrue } from '../util/values';
import { evaluate, type ValidationResult } from './evaluate';
import { addFault, clearFaults } from './faults';
import { loadFields } from './load-fields';
import { isValidating, setValidating } from './validating';
import { type Control, gatherValidationData, type ValidationData } from './validation-data';

export const validationsUnsetListEl = '#{validationScope.unsetList}';
export const validationsValidListEl = '#{validationScope.validList}';

/**
 * Checks the groups that a command names. Rejects, and tells the user why, when it must not go ahead. What hasn't
 * reached the model before is sent again first.
 */
export function validate(command: ElementLike): Result {
  const outcome = new Deferred();
  const element = elementOf(command) as HTMLElement;
  sendLost();
  clearFaults();
  perf.start('zux.validate');
  setValidating(true);
  const wait = new Wait(() => finish(false));
  const finish = (isValid: boolean, result?: ValidationResult, data?: ValidationData) =>
    wait.end(() => {
      setValidating(false);
      perf.stop('zux.validate', isValid ? 'done' : 'failed');
      if (isValid) {
        outcome.resolve();
      } else {
        showMessages([...(result?.keys() ?? [])], data?.controls);
        outcome.reject();
      }
    });
  findGroupIds(element).done((ids) => {
    const groups = findGroups(element.closest('.zux-popup') ?? document, ids);
    if (groups.length === 0) {
      finish(true);
      return;
    }
    // What the user has just entered may still be on its way to the model, which judges it.
    loadFields(groups).done((complete) => {
      if (wait.signal.aborted) {
        return;
      }
      let data: ValidationData;
      try {
        data = gatherValidationData(complete, true);
      } catch (error) {
        finish(false);
        qiv.vq.internal.zux.errorHandlerImpl(null, error);
        return;
      }
      sendUnsetValues(data).always(() => {
        evaluate(() => data)
          .done(() => finish(true))
          .fail((result) => finish(false, result as ValidationResult, data));
      });
    });
  });
  return outcome;
}

/** The groups that the command's behaviours name, less those of behaviours that are switched off. */
function findGroupIds(command: HTMLElement): Result<string[]> {
  const tags = getData(command, 'zuxNode')?.tag.getChildren(CORE_NAMESPACE, 'validationBehavior') ?? [];
  const named = new Deferred<string[]>();
  all(tags.map(isDisabled)).done((disabled) => {
    const ids = tags.filter((_tag, i) => !disabled[i]).map((tag) => tag.getAttribute('group') ?? '');
    named.resolve([...new Set(ids)]);
  });
  return named;
}

function isDisabled(behavior: ZuxTag): Result<boolean> {
  const text = behavior.getAttribute('disabled');
  if (!behavior.isAttributeElBound('disabled')) {
    return resultOf(isValueTrue(text));
  }
  const read = new Deferred<boolean>();
  getElValue(text as string).done((_request, [{ value }]) => read.resolve(isValueTrue(value)));
  return read;
}

function findGroups(area: ParentNode, ids: string[]): HTMLElement[] {
  const groups = [...area.querySelectorAll<HTMLElement>('.zux-validationGroup')];
  return ids.flatMap((id) => groups.find((group) => group.id === id) ?? []);
}

/** The model only judges values that it has been sent: those still at their first value are sent now. */
function sendUnsetValues({ el }: ValidationData): Result {
  const sent = new Deferred();
  getElValue(validationsUnsetListEl, true).done((_request, [{ value }]) => {
    const unset = getObjectValue(value);
    const names = Array.isArray(unset) ? unset.filter((name) => el.has(name)) : [];
    if (names.length === 0) {
      sent.resolve();
      return;
    }
    getElValue(names).done((_names, pairs) => {
      const values = pairs.map((pair) => ({ name: pair.name, value: getObjectValue(pair.value) }));
      setElValue(values).always(() => sent.resolve());
    });
  });
  return sent;
}

/** Looks at groups as they are; only those that the user has been at complain of empty controls. */
export function buildValidationData(groups: ElementLike[]): Result<ValidationResult | undefined> {
  return groups.length === 0
    ? resultOf(undefined)
    : evaluate(() => gatherValidationData(groups.map(elementOf) as HTMLElement[], false));
}

function showMessages(groupIds: string[], controls: Control[] = []): void {
  if (isValidating()) {
    return;
  }
  const show = (result: ValidationResult | undefined) => {
    for (const group of groupIds.flatMap((id) => result?.get(id) ?? [])) {
      for (const { name, value } of group.invalid.flat()) {
        addMessage(name.toLowerCase(), value);
      }
      // The user may have just been told what can't be read.
      for (const text of group.required.filter((each) => !shownTexts().includes(each))) {
        addMessage('error', text);
      }
    }
    for (const { node, fault } of controls) {
      if (fault) {
        addFault(node, fault);
      }
    }
  };
  buildValidationData([...document.querySelectorAll<HTMLElement>('.zux-validationGroup')])
    .done(show)
    .fail((result) => show(result as ValidationResult));
}
