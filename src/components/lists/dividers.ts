import { warnOnce } from '../../core/base';
import { getData, make } from '../../platform/dom';
import { findComponent, getObjectValue, getTextValue, isValueTrue, type ZuxNode } from '../../runtime';
import { findScrollAreas } from './scroll-areas';
import { readClientState, writeClientState } from './view-state';

/** How the rows of a list are grouped. */
export interface Grouping {
  /** The way from a row to the value that groups it. */
  path: string[];
  byFirstLetter: boolean;
  isCollapsible: boolean;
  collapsed: unknown;
  /** What the user has made of that, by the texts of the dividers. */
  closed?: Map<string, boolean>;
  isCounted: boolean;
}

/** Null when the list has no dividers, as while its rows are put in order. */
export function getGrouping(node: ZuxNode): Grouping | null {
  const path = String(node.getAttribute('dividerAttribute') ?? '').match(/[^.[\]'"]+/g);
  if (!path || isValueTrue(node.getAttribute('editMode'))) {
    return null;
  }
  return {
    path,
    byFirstLetter: node.getAttribute('dividerMode') === 'firstLetter',
    isCollapsible: isValueTrue(node.getAttribute('collapsibleDividers')),
    collapsed: node.getAttribute('collapsedDividers'),
    closed: readClientState(node).closed,
    isCounted: isValueTrue(node.getAttribute('showDividerCount')),
  };
}

/** The text of the row's divider; null when the row has no value for it. */
export function getDividerText({ path, byFirstLetter }: Grouping, row: unknown): string | null {
  const value = readProperty(row, path);
  if (value === null) {
    return null;
  }
  const text = getTextValue(value);
  return byFirstLetter ? ([...text.slice(0, 2)][0] ?? '') : text;
}

/** Steps from name to name: the path may come from data, so it is never read as an expression. */
function readProperty(row: unknown, path: string[]): unknown {
  const { context } = qiv.vq.internal;
  const resolver = context.getELResolver();
  try {
    // Without a holder the resolvers would look for a variable.
    return path.reduce(
      (holder, name) => (holder === null ? null : getObjectValue(resolver.getValue(context, holder, name))),
      getObjectValue(row),
    );
  } catch {
    warnOnce('zux', 'listView', `dividerAttribute: The rows have no "${path.join('.')}".`);
    return null;
  }
}

export function createDivider(grouping: Grouping, text: string): HTMLElement {
  const { isCollapsible, isCounted, collapsed, closed } = grouping;
  const isClosed = isCollapsible && (closed?.get(text) ?? startsClosed(collapsed, text));
  const kind = isCollapsible ? '' : 'zux-listView-nonCollapsibleDivider ';
  const icon = isClosed ? 'zux-listView-undisclosedIcon' : 'zux-listView-disclosedIcon';
  const counter = () => make('div', { class: 'zux-listView-dividerCounterText' });
  const state = isCollapsible ? { role: 'button', 'aria-expanded': String(!isClosed) } : null;
  return make(
    'div',
    { class: `zux-listView-divider ${kind}`.trim(), tabindex: 0, ...state },
    isCollapsible ? make('div', { class: icon }) : null,
    make('div', { class: `${kind}zux-listView-dividerText`, role: 'heading', 'aria-level': '2' }, text),
    isCounted ? make('div', { class: 'zux-listView-dividerCounter' }, counter()) : null,
  );
}

/** A list closes the dividers that it names, a text all those whose text it holds. */
function startsClosed(collapsed: unknown, text: string): boolean {
  return Array.isArray(collapsed)
    ? collapsed.some((name) => String(name) === text)
    : text !== '' && String(collapsed ?? '').includes(text);
}

export function isClosed(divider: HTMLElement): boolean {
  return divider.firstElementChild?.classList.contains('zux-listView-undisclosedIcon') ?? false;
}

/** Opens or closes a divider. The icon answers at once, the rows follow when the touch is over. */
export function toggleDivider(divider: HTMLElement): void {
  const icon = divider.firstElementChild as HTMLElement;
  const opens = isClosed(divider);
  icon.className = opens ? 'zux-listView-disclosedIcon' : 'zux-listView-undisclosedIcon';
  divider.setAttribute('aria-expanded', String(opens));
  keepClosed(divider, !opens);
  setTimeout(() => {
    const { top } = divider.getBoundingClientRect();
    for (const row of rowsBelow(divider)) {
      // The model may have brought rows since, which were drawn as the divider says.
      hideRow(row, isClosed(divider));
    }
    scrollBackTo(divider, top);
  });
}

export function readDivider(divider: HTMLElement): string {
  return divider.querySelector('.zux-listView-dividerText')?.textContent ?? '';
}

/** Whenever the list is drawn anew, also when the user comes back. */
function keepClosed(divider: HTMLElement, isClosed: boolean): void {
  const list = findComponent(divider);
  const text = readDivider(divider);
  if (list) {
    const { closed } = readClientState(list);
    writeClientState(list, { closed: new Map(closed).set(text, isClosed) });
  }
}

/** Where the reader has tapped the divider, he finds it again, as far as there is enough to scroll. */
function scrollBackTo(divider: HTMLElement, top: number): void {
  // At the list's edge it may only stick.
  divider.style.position = 'relative';
  let distance = divider.getBoundingClientRect().top - top;
  divider.style.position = '';
  for (const area of findScrollAreas(divider)) {
    const before = area.scrollTop;
    area.scrollTop += distance;
    distance -= area.scrollTop - before;
  }
}

export function hideRow(row: HTMLElement, isHidden: boolean): void {
  row.style.display = isHidden ? 'none' : '';
  const node = getData(row, 'zuxNode');
  if (node && isHidden !== (readClientState(node).isHidden ?? false)) {
    writeClientState(node, { isHidden });
  }
}

/** Counts the rows of each divider, hidden ones too. */
export function countRows(list: HTMLElement): void {
  for (const divider of list.querySelectorAll<HTMLElement>(':scope > .zux-listView-divider')) {
    const counter = divider.querySelector('.zux-listView-dividerCounterText');
    const count = String(rowsBelow(divider).length);
    if (counter && counter.textContent !== count) {
      counter.textContent = count;
    }
  }
}

function rowsBelow(divider: HTMLElement): HTMLElement[] {
  const rows: HTMLElement[] = [];
  let next = divider.nextElementSibling;
  while (next?.matches('.zux-listItem:not(.zux-listItem-moreRows)')) {
    rows.push(next as HTMLElement);
    next = next.nextElementSibling;
  }
  return rows;
}
