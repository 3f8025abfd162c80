import { warnOnce } from '../../core/base';
import { getData } from '../../platform/dom';
import {
  contentOf,
  getObjectValue,
  getTextValue,
  isDesignTime,
  VisitContext,
  VisitResult,
  type ZuxNode,
} from '../../runtime';

export interface SelectItem {
  label: string;
  /** What it stands for, in the model's own type. */
  value: unknown;
}

declare module '../../platform/dom/element-data' {
  interface ElementData {
    labelValue: SelectItem;
  }
}

/** The items that a select was drawn with, in a form to compare. */
const drawn = new WeakMap<ZuxNode, string | undefined>();

/** What there is to choose from, by the tags inside the select. */
export function collectSelectItems(select: ZuxNode): SelectItem[] {
  const items = readSelectItems(select);
  drawn.set(select, contentOf(items));
  return items;
}

/** A row that changes brings all its lists again, also those that are as they were. */
export function haveItemsChanged(select: ZuxNode): boolean {
  return drawn.get(select) !== contentOf(readSelectItems(select));
}

function readSelectItems(select: ZuxNode): SelectItem[] {
  const items: SelectItem[] = [];
  const add = (label: unknown, value: unknown) => {
    const text = getTextValue(label);
    // Names that begin with a dot are notes on the model's values.
    if (text && !text.startsWith('.')) {
      items.push({ label: text, value: getObjectValue(value) });
    }
  };
  select.visitChildren(new VisitContext(), (_context, node) => {
    if (!node.isRendered() || node.getAttribute('rendered') === false) {
      return VisitResult.REJECT;
    }
    const name = node.getTag().getPrefixedName();
    if (name === 'zux:selectItem') {
      add(node.getAttribute('label'), node.getAttribute('value'));
    } else if (name === 'zux:selectItems') {
      for (const [label, value] of readItems(node)) {
        add(label, value);
      }
    }
    return VisitResult.ACCEPT;
  });
  return items;
}

function readItems(node: ZuxNode): [label: unknown, value: unknown][] {
  if (isDesignTime()) {
    // No texts are loaded then.
    return [1, 2, 3].map((number) => [`Item ${number}`, number]);
  }
  const value = node.getAttribute('value');
  if (Array.isArray(value)) {
    if (value.some((item) => item && item.label === undefined)) {
      const list = node.getTag().getAttribute('value');
      warnOnce('zux', 'selectItems', `${list}: Items without a "label" aren't shown.`);
    }
    return (value as (Partial<SelectItem> | null)[]).map((item) => [item?.label, item?.value]);
  }
  return typeof value === 'object' && value ? Object.entries(value) : [];
}

/** The value behind an element that stands for an item. */
export function itemValueOf(element: HTMLElement): unknown {
  return getData(element, 'labelValue')?.value;
}
