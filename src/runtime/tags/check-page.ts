/*
 * Logs a warning for each tag, attribute, facet or reference in a page that matches nothing known.
 * `checkPage` walks the tree from the root, and `findProblems` returns the messages for one tag.
 * It looks first in the page language of the tag's namespace, and for tags without rules there in
 * the table of tag code and among the renderers.
 */
import { Framework, level } from '../../core/base';
import { findRenderer } from '../render/registry';
import { hasTagCode } from './includes';
import { COMMON, getPageLanguage } from './page-language';
import { CORE_NAMESPACE } from './tag-names';
import type { ZuxTag } from './zux-tag';

const checked = new Set<string>();

/** Tells the page's author of what he has written without any effect, mostly by a slip of the keyboard. */
export function checkPage(path: string, root: ZuxTag): void {
  if (!Framework.isLoggable(level.WARNING) || checked.has(path)) {
    return;
  }
  // Noted only after the level test, so a page shown while warnings were off is still checked once
  // they are on.
  checked.add(path);
  const visit = (tag: ZuxTag) => {
    for (const problem of findProblems(tag, root)) {
      Framework.logp(level.WARNING, 'zux', path, `<${tag.prefixedName}>: ${problem}`);
    }
    // What stands in there is no component.
    if (tag.name !== 'verbatim') {
      tag.children.forEach(visit);
    }
  };
  visit(root);
}

function findProblems(tag: ZuxTag, root: ZuxTag): string[] {
  const { namespace, name, parent, prefixedName } = tag;
  const language = getPageLanguage(namespace);
  const rules = language?.get(name);
  if (!rules) {
    const isCore = namespace === CORE_NAMESPACE;
    const isKnown = hasTagCode(tag) || findRenderer(prefixedName) || (!isCore && isPart(tag));
    return isKnown
      ? []
      : [`There is no tag of this name${isCore ? '' : ` in the namespace "${namespace}"`}.`];
  }
  // Names that start with xmlns or contain a colon are left out, as they are no attributes of the
  // tag's own. The id that `ZuxTag` makes up passes because `COMMON` contains it.
  const problems = tag
    .getAttributeNames()
    .filter((attribute) => !/^xmlns|:/.test(attribute))
    .filter((attribute) => !rules.attributes.has(attribute) && !COMMON.has(attribute))
    .map((attribute) => `There is no attribute "${attribute}".`);

  // Undefined or null when the tag has no parent or the parent has no rules; facets are then not
  // judged.
  const around = parent && getPageLanguage(parent.namespace)?.get(parent.name);
  const facet = tag.getAttribute('name') ?? '';
  if (name === 'facet' && around && !around.facets.has(facet)) {
    problems.push(`<${parent?.prefixedName}> has no facet "${facet}".`);
  }
  // Only literal values can be compared with the page, so `popupId="#{a.b}"` is passed over. The
  // search starts at the root, so the target may stand before or after the tag.
  const isMissing = (attribute: string, kind: string) =>
    namespace === CORE_NAMESPACE &&
    tag.attr.has(attribute) &&
    !tag.isAttributeElBound(attribute) &&
    !root.findTags(CORE_NAMESPACE, kind).some(({ attr }) => attr.get('id') === tag.getAttribute(attribute));
  if (isMissing('popupId', 'popup')) {
    problems.push(`There is no popup "${tag.getAttribute('popupId')}" on the page.`);
  }
  if (isMissing('group', 'validationGroup')) {
    problems.push(`There is no group "${tag.getAttribute('group')}" on the page, so nothing is checked.`);
  }
  return problems;
}

/** Whether the tag serves the component around it. That one may take whatever stands in its facets, by any name. */
function isPart({ namespace, parent }: ZuxTag): boolean {
  // Inside a facet the component is one level further up: a tag `m:row` in a `zux:facet` of
  // `m:table` passes, since both are in the namespace of m.
  return parent?.getFacet()
    ? parent.parent?.namespace === namespace
    : parent?.namespace === namespace && !getPageLanguage(namespace);
}
