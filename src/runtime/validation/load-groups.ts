import { getLocalValue } from '../../core';
import { getData, outcomeOf, replyTo, type Work } from '../../platform/dom';
import { type Entered, listUntaken } from '../drafts/entered-values';
import { sendAgain } from '../events/process-event';
import { CORE_NAMESPACE } from '../tags/tag-names';
import type { ZuxTag } from '../tags/zux-tag';
import { listReadBy } from '../tree/data-change-index';
import { listBound, readPresent } from '../tree/present-attributes';
import { findOnPage } from '../tree/successor';
import { VisitContext } from '../tree/visit-context';
import type { ZuxNode } from '../tree/zux-node';
import { VisitResult, ZuxNodeStates } from '../types';
import { runWhenFree } from '../update/critical-section';
import { readValues } from '../util/el-values';
import { isValueTrue } from '../util/values';
import { CONDITIONS } from './judgements';

/**
 * The groups that the command has checked, as they are once the model has all that the user has entered, and once they show
 * all their fields: those of a popup may still wait for their values. None once nobody waits any more.
 */
export function* loadGroups(command: ZuxNode, signal: AbortSignal): Work<HTMLElement[]> {
  const behaviors = command.tag
    .getChildren(CORE_NAMESPACE, 'validationBehavior')
    .filter((tag) => tag.isAttributeElBound('disabled') || !isValueTrue(tag.getAttribute('disabled')));
  let refused = listUntaken();
  const asked = new Set<string>();
  while (behaviors.length > 0) {
    yield* replyTo(runWhenFree);
    const ids = yield* findGroupIds(command, behaviors);
    // What the model has just told may have to wait for its turn.
    yield* replyTo(runWhenFree);
    if (signal.aborted) {
      break;
    }
    const groups = findGroups(command, ids);
    const again = refused.filter((kept) => isWithin(groups, kept) && listUntaken().includes(kept));
    refused = [];
    const missing = new Set(groups.flatMap(findMissingValues).filter((text) => !asked.has(text)));
    if (again.length === 0 && missing.size === 0) {
      return groups;
    }
    // What was wrong may be right by now, with what has been entered since.
    sendAgain(again);
    for (const text of missing) {
      asked.add(text);
    }
    yield* readValues([...missing], true);
  }
  return [];
}

/** Those that the behaviours name, less those of behaviours that are switched off. With that the page knows the conditions. */
function* findGroupIds(command: ZuxNode, behaviors: ZuxTag[]): Work<string[]> {
  const switches = behaviors.map((tag) => listBound(command, ['disabled'], tag)[0]);
  const bound = switches.filter(Boolean);
  const conditions = listReadBy(CONDITIONS).map((expression) => ({ expression }));
  const values = yield* outcomeOf(readPresent([...bound, ...conditions]));
  const off = new Set(bound.filter((_switch, i) => isValueTrue(values[i])));
  const ids = behaviors
    .filter((_tag, i) => !off.has(switches[i]))
    .map((tag) => tag.getAttribute('group') ?? '');
  return [...new Set(ids)];
}

/** A popup has its own. */
function findGroups(command: ZuxNode, ids: string[]): HTMLElement[] {
  const element = findOnPage(command)?.getElement();
  const area = element?.closest('.zux-popup') ?? element?.ownerDocument;
  const groups = [...(area?.querySelectorAll<HTMLElement>('.zux-validationGroup') ?? [])];
  return ids.flatMap((id) => findBeside(groups, element?.id ?? '', id) ?? []);
}

/** Each row has its own, too: the ids in it begin with the row's. */
function findBeside(groups: HTMLElement[], commandId: string, id: string): HTMLElement | undefined {
  const row = commandId.slice(0, commandId.lastIndexOf(':') + 1);
  const group = groups.find((each) => each.id === row + id);
  return group || !row ? group : findBeside(groups, row.slice(0, -1), id);
}

function isWithin(groups: HTMLElement[], { node }: Entered): boolean {
  const element = findOnPage(node)?.getElement() ?? null;
  return groups.some((group) => group.contains(element));
}

function findMissingValues(group: HTMLElement): string[] {
  const missing: string[] = [];
  getData(group, 'zuxNode')?.visit(new VisitContext(), (_context, { state, tag }) => {
    if (state === ZuxNodeStates.INITIAL || state === ZuxNodeStates.WAITING_ON_EL_EVALUATION) {
      const texts = tag.getEvaluatedAttributes().map((name) => tag.getAttribute(name) as string);
      missing.push(...texts.filter((text) => getLocalValue(text) === undefined));
    }
    return VisitResult.ACCEPT;
  });
  return missing;
}
