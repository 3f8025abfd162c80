import { getLocalValue } from '../../core';
import { getData, replyTo, type Work } from '../../platform/dom';
import { VisitContext } from '../tree/visit-context';
import { VisitResult, ZuxNodeStates } from '../types';
import { runWhenFree } from '../update/critical-section';
import { readValues } from '../util/el-values';

/**
 * The groups once they show all their fields: those of a popup may still wait for their values, with which a group may be
 * drawn anew.
 */
export function* loadFields(groups: HTMLElement[]): Work<HTMLElement[]> {
  const asked = new Set<string>();
  for (;;) {
    yield* replyTo(runWhenFree);
    const missing = new Set(groups.flatMap(findMissingValues).filter((text) => !asked.has(text)));
    if (missing.size === 0) {
      return groups.map((group) => getData(group, 'zuxNode')?.getElement() ?? group);
    }
    for (const text of missing) {
      asked.add(text);
    }
    yield* readValues([...missing], true);
  }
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
