import { ROW_SCROLL_EVERY } from '../../core/base/times.data';
import { type EventOf, getData, listen, make, type Result, resultOf, timeToMove } from '../../platform/dom';
import {
  findComponent,
  findOnPage,
  findStampKey,
  getElementTop,
  getMaxRows,
  listBound,
  MoveEvent,
  processZuxEvent,
  RecordPlace,
  readPresent,
  requestUpdate,
  rowsOf,
  type StampKey,
  type ZuxNode,
} from '../../runtime';
import { claimDrag } from '../common';
import { findScrollAreas } from './scroll-areas';

const ROW = '.zux-listItem:not(.zux-listItem-drop-spacer, .move, .zux-listItem-moreRows)';
const OTHERS = `:scope > ${ROW}`;
/** How near to an edge a row must come for the others to scroll, and how far they scroll at a time. */
const EDGE = 5;
/** How long a row takes from the finger to its place. */
const GLIDE_TIME = 200;

/** A row that follows the finger. The model may change the list meanwhile. */
export class RowMove {
  private row!: HTMLElement;
  private list!: HTMLElement;
  private areas!: Element[];
  private readonly height: number;
  /** Whose rows these are. */
  private readonly holder: RecordPlace;
  /** Keeps the place where the row will go. */
  private readonly spacer: HTMLElement;
  /** The height of all rows, before this one hangs out of the list. */
  private contentHeight = 0;
  private pageY = 0;
  private readonly drag = new AbortController();
  private readonly observer = new MutationObserver(() => this.findRow() || this.end(false));

  constructor(handle: HTMLElement) {
    window.androidHackForListViewReorder = true;
    // What is being typed is kept before the rows may be drawn anew.
    (document.activeElement as HTMLElement | null)?.blur();
    const row = rowOf(handle);
    this.height = row.offsetHeight;
    this.spacer = make('div', {
      class: 'zux-listItem zux-listItem-drop-spacer',
      style: `min-height: ${this.height}px`,
    });
    this.hold(row);
    this.holder = new RecordPlace(findComponent(this.list) as ZuxNode);
    // The handle goes on telling where the finger is when its row has been drawn anew.
    const { signal } = this.drag;
    listen(handle, 'drag', (event) => this.follow(event), signal);
    listen(handle, 'dragend', (event) => this.drop(event), signal);
    listen(handle, 'dragcancel', () => this.end(false), signal);
  }

  /** Only the elements change places: the model hears of it and decides. */
  end(isLetGo: boolean): void {
    if (this.drag.signal.aborted) {
      return;
    }
    const isDropped = isLetGo && !this.holder.hasAnother();
    const isThere = this.findRow();
    this.drag.abort();
    this.observer.disconnect();
    const { list, row, spacer } = this;
    window.androidHackForListViewReorder = null;
    list.classList.remove('notSelect');
    list.setAttribute('data-stop', 'true');
    if (!isThere) {
      spacer.remove();
      return;
    }
    const top = row.offsetTop;
    row.classList.remove('move');
    row.style.top = '';
    if (isDropped) {
      spacer.replaceWith(row);
    } else {
      spacer.remove();
    }
    const transform = [`translateY(${top - row.offsetTop}px)`, 'none'];
    row.animate({ transform, zIndex: [1, 1] }, { duration: timeToMove(GLIDE_TIME), easing: 'ease-out' });
    if (isDropped) {
      raiseMove(list, row);
    }
  }

  private hold(row: HTMLElement): void {
    this.row = row;
    this.list = row.parentElement as HTMLElement;
    this.areas = findScrollAreas(this.list);
    this.observer.observe(this.list, { childList: true });
    this.contentHeight = this.list.scrollHeight;
    row.classList.add('move');
    row.after(this.spacer);
  }

  /** Whether the row is still there. When it has been drawn anew, the finger takes the new one. */
  private findRow(): boolean {
    if (this.row.isConnected) {
      return true;
    }
    const node = getData(this.row, 'zuxNode');
    const row = node && findOnPage(node)?.getElement();
    if (row) {
      this.hold(row);
      this.place();
    }
    return Boolean(row);
  }

  private follow(event: EventOf<'drag'>): void {
    claimDrag(event, event.detail);
    this.pageY = event.detail.pageY;
    if (!this.findRow()) {
      this.end(false);
      return;
    }
    this.place();
    const direction = this.findDirection();
    this.list.classList.add('notSelect');
    this.list.setAttribute('data-stop', String(direction === 0));
    if (direction !== 0) {
      this.autoScrollList(direction);
    }
  }

  private drop(event: EventOf<'dragend'>): void {
    event.stopPropagation();
    this.end(event.detail.eventSource.type !== 'touchcancel');
  }

  /** Puts the row under the finger, and the spacer between the rows there. */
  private place(): void {
    const { list, row, spacer, height, contentHeight, pageY } = this;
    const top = pageY - height / 2 - getElementTop(list) + list.scrollTop;
    row.style.top = `${Math.min(contentHeight + 1 + height / 2, top)}px`;
    const middle = row.offsetTop + height / 2;
    const others = [...list.querySelectorAll<HTMLElement>(OTHERS)];
    const under = others.find((other) => other.offsetTop + other.offsetHeight >= middle);
    if (under && middle <= under.offsetTop + under.offsetHeight / 2) {
      under.before(spacer);
    } else {
      (under ?? others.pop())?.after(spacer);
    }
  }

  /** Where the row comes to an edge of what can be seen of the list: -1 up, 1 down, 0 nowhere. */
  private findDirection(): number {
    const boxes = [this.list, ...this.areas].map((area) => area.getBoundingClientRect());
    const middle = this.pageY - window.scrollY;
    if (middle - this.height / 2 <= Math.max(0, ...boxes.map(({ top }) => top)) + EDGE) {
      return -1;
    }
    const end = Math.min(window.innerHeight, ...boxes.map(({ bottom }) => bottom));
    return middle + this.height / 2 >= end - EDGE ? 1 : 0;
  }

  /** Scrolls a little, and again and again until the list's "data-stop" says so. */
  private autoScrollList(direction: number): void {
    if (this.drag.signal.aborted) {
      return;
    }
    const { list, areas } = this;
    const isLast = list.getAttribute('data-stop') === 'true';
    const start = list.getBoundingClientRect().top - list.scrollTop;
    const area = areas.find((outer) => {
      const { top, bottom } = outer.getBoundingClientRect();
      return direction < 0 ? start < top - 1 : start + this.contentHeight > bottom + 1;
    });
    if (area) {
      area.scrollTop += direction * EDGE;
      this.place();
    }
    if (!isLast) {
      setTimeout(() => this.autoScrollList(direction), ROW_SCROLL_EVERY);
    }
  }
}

function rowOf(handle: HTMLElement): HTMLElement {
  return handle.closest(ROW) as HTMLElement;
}

/** How far the keys are yet to move the row, while the model still moves it; null when it doesn't. */
let stepsLeft: number | null = null;

/** The arrow keys move the row of the handle by one place. */
export function moveByKey(event: KeyboardEvent, handle: HTMLElement): void {
  const step = Number(event.key === 'ArrowDown') - Number(event.key === 'ArrowUp');
  if (step) {
    // Else the page would scroll.
    event.preventDefault();
    moveRow(handle, step);
  }
}

/** For who can only press the handle: one place down, and from the last one to the top. */
export function moveOn(handle: HTMLElement): void {
  const row = rowOf(handle);
  const isLast = !row.nextElementSibling?.matches(ROW);
  moveRow(handle, isLast ? -row.parentElement!.childElementCount : 1);
}

function moveRow(handle: HTMLElement, steps: number): void {
  const node = getData(rowOf(handle), 'zuxNode');
  if (!node) {
    return;
  }
  if (stepsLeft === null) {
    moveBy(steps, node);
  } else {
    stepsLeft += steps;
  }
}

function moveBy(steps: number, node: ZuxNode): void {
  const row = findOnPage(node)?.getElement();
  let target = row;
  for (let left = Math.abs(steps); left > 0; left--) {
    const next = steps < 0 ? target?.previousElementSibling : target?.nextElementSibling;
    target = next?.matches(ROW) ? (next as HTMLElement) : target;
  }
  if (!row || !target || target === row) {
    return;
  }
  target[steps < 0 ? 'before' : 'after'](row);
  row.querySelector<HTMLElement>('.zux-listItem-handle')?.focus();
  stepsLeft = 0;
  const goOn = () => {
    const steps = stepsLeft ?? 0;
    stepsLeft = null;
    moveBy(steps, node);
  };
  // The page knows first what the model has made of it.
  const list = node.getParent() as ZuxNode;
  raiseMove(row.parentElement as HTMLElement, row).always(() =>
    readPresent(listBound(list, ['value'])).done(goOn),
  );
}

function raiseMove(list: HTMLElement, row: HTMLElement): Result<unknown> {
  const node = findComponent(list);
  const [moved, ...following] = [...list.children]
    .slice([...list.children].indexOf(row))
    .map((each) => getData(each, 'zuxNode'))
    .filter((each) => each !== undefined);
  if (!node || !moved) {
    return resultOf(undefined);
  }
  const hidden = findHiddenKey(node);
  const drawAnew = () => requestUpdate(node, '_order');
  return processZuxEvent(node, 'move', undefined, undefined, () => {
    const key = findStampKey(moved);
    const next = following.find((each) => findStampKey(each) !== undefined);
    return key === undefined ? undefined : new MoveEvent(key, (next && findStampKey(next)) ?? hidden);
  })
    .done((refusal) => refusal && drawAnew())
    .fail(drawAnew);
}

/** The key of the first row that the list doesn't show yet. */
function findHiddenKey(node: ZuxNode): StampKey | undefined {
  const rows = rowsOf(node);
  const index = getMaxRows(node);
  if (index >= rows.getTotalCount()) {
    return undefined;
  }
  rows.setCurrentIndex(index);
  return rows.getRowKey();
}
