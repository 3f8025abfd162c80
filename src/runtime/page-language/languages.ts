import { CORE_NAMESPACE } from '../../runtime';
import { pageLanguage, type Rules } from './tags';
import { coreValues, type ValueTable } from './values';

interface PageLanguage {
  /** What pages must write before the tags' names. */
  prefix: string;
  tags: ReadonlyMap<string, Rules>;
  values: ValueTable;
}

/** By namespace. What isn't in here isn't checked. */
const pageLanguages = new Map<string, PageLanguage>([
  [CORE_NAMESPACE, { prefix: 'zux', tags: pageLanguage, values: coreValues }],
]);

/** For scripts that bring tags of a namespace of their own. */
export function addPageLanguage(namespace: string, language: PageLanguage): void {
  pageLanguages.set(namespace, language);
}

export function getPageLanguage(namespace: string): PageLanguage | undefined {
  return pageLanguages.get(namespace);
}
