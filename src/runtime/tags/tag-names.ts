/** The namespace of the page language's core tags. */
export const CORE_NAMESPACE = 'http://qiv.example/qiv/vq/zux';

/** Tags that serve the tag around them and have no node of their own. */
export const nonUITags: Record<string, true> = Object.assign(Object.create(null), {
  'zux:facet': true,
  'zux:setPropertyListener': true,
  'zux:actionListener': true,
  'zux:loadBundle': true,
  'zux:convertNumber': true,
  'zux:convertDateTime': true,
  'zux:validationBehavior': true,
  'zux:showPopupBehavior': true,
  'zux:closePopupBehavior': true,
});

export function isUITag(prefixedName: string): boolean {
  return !zux.nonUITags[prefixedName] && !prefixedName.includes('Listener');
}

/** Attributes whose expressions name something to write or to call; events read them from the tag. */
const UNEVALUATED = [
  'valueChangeListener',
  'from',
  'to',
  'selectionChangeListener',
  'actionListener',
  'action',
  'binding',
];

export const noProcessAttributes: Record<string, true> = Object.assign(
  Object.create(null),
  Object.fromEntries(UNEVALUATED.map((name) => [name, true])),
);
