import { getLocalValue } from '../../core';
import { Deferred, getData, type Result } from '../../platform/dom';
import { VisitContext } from '../tree/visit-context';
import { VisitResult, ZuxNodeStates } from '../types';
import { runWhenFree } from '../update/critical-section';
import { getElValue } from '../util/el-values';

/**
 * Resolves with the groups once they show all their fields: those of a popup may still wait for their values, with
 * which a group may be drawn anew.
 */
export function loadFields(groups: HTMLElement[]): Result<HTMLElement[]> {
  const loaded = new Deferred<HTMLElement[]>();
  const asked = new Set<string>();
  const load = () => {
    const missing = groups.flatMap(findMissingValues).filter((text) => !asked.has(text));
    if (missing.length === 0) {
      loaded.resolve(groups.map((group) => getData(group, 'zuxNode')?.getElement() ?? group));
      return;
    }
    for (const text of missing) {
      asked.add(text);
    }
    getElValue([...new Set(missing)], true).always(() => runWhenFree(load));
  };
  runWhenFree(load);
  return loaded;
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
