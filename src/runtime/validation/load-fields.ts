import { getLocalValue } from '../../core';
import { Deferred, getData, type Result } from '../../platform/dom';
import { VisitContext } from '../tree/visit-context';
import { VisitResult, ZuxNodeStates } from '../types';
import { runWhenFree } from '../update/critical-section';
import { getElValue } from '../util/el-values';

/** Settles once the groups show all their fields: a popup may still be waiting for their values. */
export function loadFields(groups: HTMLElement[]): Result {
  const loaded = new Deferred();
  const asked = new Set<string>();
  const load = () => {
    const missing = groups.flatMap(findMissingValues).filter((text) => !asked.has(text));
    if (missing.length === 0) {
      loaded.resolve();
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
