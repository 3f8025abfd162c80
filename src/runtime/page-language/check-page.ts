import { Framework, level } from '../../core/base';
import { CORE_NAMESPACE, hasTagCode, type ZuxTag } from '../../runtime';
import { getPageLanguage } from './languages';
import { COMMON, UNDRAWN } from './tags';
import { commonValues, EVENT, WIDTH } from './values';

const checked = new Set<string>();
/** As in `vet..name`, which reads as nothing without a word. */
const NAMELESS_STEP = /[a-z_]\w*\.(?![\w\u0080-\uffff])/i;

/** Tells the page's author of what he has written without any effect, mostly by a slip of the keyboard. */
export function checkPage(path: string, root: ZuxTag): void {
  if (checked.has(path)) {
    return;
  }
  checked.add(path);
  const visit = (tag: ZuxTag) => {
    const warn = (problem: string) =>
      Framework.logp(level.WARNING, 'zux', path, `<${tag.prefixedName}>: ${problem}`);
    const prefix = getPageLanguage(tag.namespace)?.prefix;
    if (prefix && !tag.prefixedName.startsWith(`${prefix}:`)) {
      // Nothing in there is drawn.
      warn(`Tags of "${tag.namespace}" need the prefix "${prefix}".`);
      return;
    }
    findProblems(tag, root).forEach(warn);
    // What stands in there is no component.
    if (tag.name !== 'verbatim') {
      tag.children.forEach(visit);
    }
  };
  visit(root);
}

function findProblems(tag: ZuxTag, root: ZuxTag): string[] {
  const { namespace, name } = tag;
  const rules = getPageLanguage(namespace)?.tags.get(name);
  if (!rules) {
    const isCore = namespace === CORE_NAMESPACE;
    const isKnown = hasTagCode(tag) || tag.getTypeHandler() || (!isCore && isPart(tag));
    return isKnown
      ? []
      : [`There is no tag of this name${isCore ? '' : ` in the namespace "${namespace}"`}.`];
  }
  const attributes = tag.getAttributeNames().filter((attribute) => !/^xmlns|:/.test(attribute));
  const problems = attributes.map((attribute) =>
    rules.attributes.has(attribute) ||
    (COMMON.has(attribute) && !(attribute === 'rendered' && UNDRAWN.has(name))) ||
    (attribute === 'visible' && isChecked(tag))
      ? findWrongValue(tag, attribute)
      : `There is no attribute "${attribute}".`,
  );
  return [
    ...problems,
    findWrongPlace(tag, rules.home),
    findWrongEvent(tag),
    ...findMissing(tag, root),
  ].filter((problem) => problem !== undefined);
}

/** Only the check of a validation group minds whether something is visible. */
function isChecked({ parent }: ZuxTag): boolean {
  return !!parent && (parent.prefixedName === 'zux:validationGroup' || isChecked(parent));
}

function findWrongValue(tag: ZuxTag, attribute: string): string | undefined {
  const text = tag.getAttribute(attribute) ?? '';
  if (tag.isAttributeElBound(attribute)) {
    const expressions = text.replace(/(["']).*?\1/g, '').match(/#\{[^}]*\}/g) ?? [];
    const [gap] = expressions.filter((expression) => NAMELESS_STEP.test(expression));
    return gap ? `A name is missing behind a dot in ${gap}.` : findRowMethod(tag, attribute, text);
  }
  const values = getPageLanguage(tag.namespace)?.values;
  const known = values?.[`${tag.name}.${attribute}`] ?? values?.[attribute] ?? commonValues[attribute];
  if (known === EVENT && !getPageLanguage(tag.parent?.namespace ?? '')) {
    // An application's own component may raise events of its own.
    return undefined;
  }
  const better = text && known && findBetter(text, known);
  return better ? `"${attribute}" doesn't know "${text}", but ${better}.` : undefined;
}

/** The model calls the methods, and doesn't know the page's row variables. */
function findRowMethod(tag: ZuxTag, attribute: string, text: string): string | undefined {
  const isMethod =
    /^action$|Listener$/.test(attribute) || `${tag.name}.${attribute}` === 'actionListener.binding';
  const [, variable] = /^#\{\s*([\w\u0080-\uffff]+)[.[]/.exec(text) ?? [];
  return isMethod && variable && isRowVariable(tag, variable)
    ? `${text} can't be called, since it is a row's own. Copy the row's id with a <zux:setPropertyListener>, and call a method of the model.`
    : undefined;
}

function isRowVariable({ parent }: ZuxTag, name: string): boolean {
  return (
    !!parent && ((parent.attr.has('value') && parent.attr.get('var') === name) || isRowVariable(parent, name))
  );
}

/** What the attribute knows, when it doesn't know the text. */
function findBetter(text: string, known: string): string | undefined {
  if (known === WIDTH) {
    return CSS.supports('width', text) ? undefined : WIDTH;
  }
  const words = known.split(' ');
  // Some attributes take several.
  return text.split(' ').every((word) => words.includes(word)) ? undefined : words.join(', ');
}

function findWrongPlace({ name, parent, attr }: ZuxTag, home: string | undefined): string | undefined {
  if (home && parent && !parent.getFacet()) {
    return `It does nothing outside the facet "${home}".`;
  }
  const around = parent && getPageLanguage(parent.namespace)?.tags.get(parent.name);
  const facet = attr.get('name') ?? '';
  return name === 'facet' && around && !around.facets.has(facet)
    ? `<${parent.prefixedName}> has no facet "${facet}".`
    : undefined;
}

/** Fields raise no "action", which is what a listener waits for when it names nothing else. */
function findWrongEvent(tag: ZuxTag): string | undefined {
  const { namespace, name, parent } = tag;
  const around = parent && getPageLanguage(parent.namespace)?.tags.get(parent.name);
  if (!around || getPageLanguage(namespace)?.values[`${name}.type`] !== EVENT) {
    return undefined;
  }
  const hasGestures = ['commandLink', 'listItem'].includes(parent.name);
  const events = EVENT.split(' ');
  const raised = events.filter(
    (event) => around.attributes.has(`${event}Listener`) || (hasGestures && /^(tap|swipe)/.test(event)),
  );
  const type = tag.getAttribute('type') ?? 'action';
  return raised.includes(type) || !events.includes(type)
    ? undefined
    : `<${parent.prefixedName}> has no event "${type}"${raised.length > 0 ? `, but ${raised.join(', ')}` : ''}.`;
}

function findMissing(tag: ZuxTag, root: ZuxTag): string[] {
  const isMissing = (attribute: string, kind: string) =>
    tag.namespace === CORE_NAMESPACE &&
    tag.attr.has(attribute) &&
    !tag.isAttributeElBound(attribute) &&
    !root.findTags(CORE_NAMESPACE, kind).some(({ attr }) => attr.get('id') === tag.getAttribute(attribute));
  const problems: string[] = [];
  if (
    tag.name === 'listView' &&
    tag.attr.has('value') &&
    tag.getChildren(CORE_NAMESPACE, 'listItem').length === 0
  ) {
    problems.push('It shows no rows without a <zux:listItem>.');
  }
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
  return parent?.getFacet()
    ? parent.parent?.namespace === namespace
    : parent?.namespace === namespace && !getPageLanguage(namespace);
}
