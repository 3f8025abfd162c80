import { HyvObj } from '../object-model';
import type { LogicalObject } from './logical-object';

type Item = LogicalObject | null | undefined;

/** Keeps the selected items of a component. The items show by themselves that they are selected. */
export class HyvSelectionHandler extends HyvObj {
  static readonly TYPE_SINGLE = 's';
  static readonly TYPE_MULTIPLE = 'm';

  private readonly __type: string;
  private __selection: LogicalObject[] = [];

  constructor(type?: string | null) {
    super();
    this.__type = type || HyvSelectionHandler.TYPE_SINGLE;
  }

  getType(): string {
    return this.__type;
  }

  getSelectedCount(): number {
    return this.__selection.length;
  }

  /** In the order in which they were selected. */
  getSelection(): LogicalObject[] {
    return [...this.__selection];
  }

  getSelectedIds(): unknown[] {
    return this.__selection.map((item) => item.getId?.());
  }

  /** Answers whether the selection has changed. */
  processClick(item: Item, add?: boolean): boolean {
    if (item?.isUnrelatedToSelection?.()) {
      return false;
    }
    const selectable = item?.isSelectable?.() ? item : null;
    if (!add || this.__type !== HyvSelectionHandler.TYPE_MULTIPLE) {
      return selectable ? this.__add(selectable, false) : this.clearSelection();
    }
    if (!selectable) {
      return false;
    }
    return this.__isSelected(selectable)
      ? this.removeFromSelection(selectable)
      : this.__add(selectable, true);
  }

  /** What a component begins with; no event tells the host, which asked for it. */
  processInitialSelections(ids?: unknown[] | null, items?: Item[] | null): void {
    this.clearSelection();
    for (const id of ids ?? []) {
      const item = items?.find((candidate) => isNamed(candidate, id) && candidate?.isSelectable?.());
      if (item) {
        this.__add(item, true);
      }
    }
  }

  /** Items needn't know it themselves. */
  private __isSelected(item: LogicalObject): boolean {
    return item.isSelected ? item.isSelected() : this.__selection.includes(item);
  }

  private __add(item: LogicalObject, keepOthers: boolean): boolean {
    if (this.__isSelected(item)) {
      return false;
    }
    if (!keepOthers) {
      this.clearSelection();
    }
    select(item, true);
    this.__selection.push(item);
    return true;
  }

  removeFromSelection(item: LogicalObject): boolean {
    if (!this.__isSelected(item)) {
      return false;
    }
    select(item, false);
    this.__selection = this.__selection.filter((selected) => selected !== item);
    return true;
  }

  clearSelection(): boolean {
    const changed = this.__selection.length > 0;
    for (const item of this.__selection.splice(0).reverse()) {
      select(item, false);
    }
    return changed;
  }

  processMouseOver(item: Item): void {
    if (item?.isSelectable?.()) {
      item.showHoverEffect?.();
    }
  }

  processMouseOut(item: Item): void {
    if (item?.isSelectable?.()) {
      item.hideHoverEffect?.();
    }
  }

  /** A number and its text name the same item; an id that is an object may know others like it. */
  static _isEquals(wanted: unknown, id: unknown): boolean {
    // biome-ignore lint/suspicious/noDoubleEquals: hosts name items by number or by text
    return wanted == id || !!(wanted as { equals?(id: unknown): boolean } | null)?.equals?.(id);
  }
}

/** What can be pressed tells screen readers too that it is selected. */
function select(item: LogicalObject, selected: boolean): void {
  item.setSelected?.(selected);
  for (const shape of item.getDisplayables?.() ?? []) {
    if (shape.getAriaRole() === 'button') {
      shape.setAriaProperty('pressed', selected ? 'true' : null);
    }
  }
}

function isNamed(item: Item, wanted: unknown): boolean {
  const id = item?.getId?.();
  return id !== undefined && id !== null && HyvSelectionHandler._isEquals(wanted, id);
}
