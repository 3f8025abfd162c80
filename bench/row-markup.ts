/** An element of a row, with a place-holder where the row's key stands in an attribute. */
export interface Markup {
  tag: string;
  attributes: Record<string, string>;
  /** The field that the element shows. */
  field?: 'name' | 'town';
  children: Markup[];
}

export const KEY = '{key}';

/** What our list makes for one row, so that the others make just that. Runs in the page. */
export function describeRow(): Markup {
  const describe = (element: Element): Markup => ({
    tag: element.localName,
    attributes: Object.fromEntries(
      [...element.attributes].map(({ name, value }) => [name, value.replace(/\bk7\b/, KEY)]),
    ),
    field: { 'name 7': 'name', 'town 7': 'town' }[element.textContent ?? ''] as Markup['field'],
    children: [...element.children].map(describe),
  });
  return describe(document.querySelector('.zux-listItem') as Element);
}
