import { raise } from '../../platform/dom';
import { setClientState, type ZuxNode } from '../../runtime';
import { keepState } from '../common';
import { layOut, showPosition } from './controls';
import type { Parts } from './elements';
import type { ClientState, Settings } from './settings';
import { Strip } from './strip';

/** One carousel on the screen: its current item, and what it does from its first drawing to its last. */
export class Controller {
  readonly items: HTMLElement[];
  readonly strip: Strip;
  /** The index of the current item. */
  current = 0;
  /** While the user drags the thumb, it isn't placed by what he chooses. */
  isThumbDragged = false;
  /** Ends what the finger is doing. */
  readonly releases: (() => void)[] = [];
  private readonly observer = new ResizeObserver(() => this.layOut());
  private size = '';
  private notice = 0;

  constructor(
    readonly node: ZuxNode,
    readonly settings: Settings,
    readonly parts: Parts,
  ) {
    this.items = [...parts.rows.children].filter((row) => row.hasAttribute('data-zuxRk')) as HTMLElement[];
    this.strip = new Strip(this.items, () => this.notifyItems());
  }

  /** Whether the user can turn it. */
  get isActive(): boolean {
    return !this.settings.isDisabled && this.items.length > 0;
  }

  start(): void {
    if (this.items.length === 0) {
      return;
    }
    const { currentKey } = this.settings;
    const index = this.items.findIndex((item) => item.getAttribute('data-zuxRk') === currentKey);
    if (index >= 0) {
      this.showCurrent(index);
    } else {
      this.choose(0);
    }
    this.layOut();
    this.observer.observe(this.parts.root);
  }

  /** Makes an item the current one; the strip doesn't move yet. */
  choose(index: number): void {
    const state: ClientState = { currentItemKey: this.items[index].getAttribute('data-zuxRk') };
    keepState(setClientState, this.node.getId(), state);
    this.showCurrent(index);
    if (!this.isThumbDragged) {
      this.showPosition(index);
    }
  }

  /** After some have come, gone or moved: the current one stays in front, or what has come to its place. */
  renewItems(items: readonly HTMLElement[]): void {
    const current = this.items[this.current];
    this.release();
    this.mark(this.current, false);
    this.items.splice(0, this.items.length, ...items);
    const index = items.indexOf(current);
    this.current = index < 0 ? Math.min(this.current, items.length - 1) : index;
    this.choose(this.current);
    this.strip.show(this.current);
    this.notifyItems();
  }

  spinTo(index: number): void {
    if (this.isActive && index !== this.current && this.items[index]) {
      this.choose(index);
      this.strip.spin(index);
    }
  }

  /** The index at this part of the way from the first item to the last. */
  indexAt(fraction: number): number {
    const last = this.items.length - 1;
    return Math.min(last, Math.max(0, Math.round(fraction * last)));
  }

  showPosition(index: number): void {
    showPosition(this.parts, this.settings, index, this.items.length);
  }

  /** The text of the current item; it may have been drawn anew. */
  showText(): void {
    const item = this.items[this.current]?.querySelector('[data-zuxText]');
    const text = item?.getAttribute('data-zuxText') ?? '';
    this.parts.text.title = text;
    // A line that keeps its height.
    this.parts.text.textContent = text || '\u00a0';
  }

  /** Lets what is shown in the items fit itself to its new size, once after all that changes now. */
  notifyItems(): void {
    clearTimeout(this.notice);
    this.notice = window.setTimeout(() => {
      for (const { style, firstElementChild: item } of this.items) {
        if (style.display === 'block' && item?.id && item.childNodes.length === 1) {
          raise(item.firstChild!, 'resize');
        }
      }
    });
  }

  /** Leaves the strip at rest around its current item. */
  release(): void {
    for (const end of this.releases) {
      end();
    }
    this.strip.rest();
  }

  destroy(): void {
    this.release();
    this.observer.disconnect();
    clearTimeout(this.notice);
  }

  private showCurrent(index: number): void {
    this.mark(this.current, false);
    this.current = index;
    this.mark(index, true);
    this.showText();
  }

  private mark(index: number, isCurrent: boolean): void {
    this.items[index].classList.toggle('p_ZUXSelected', isCurrent);
    this.items[index].setAttribute('aria-hidden', String(!isCurrent));
  }

  private layOut(): void {
    const { clientWidth, clientHeight } = this.parts.root;
    const size = `${clientWidth} ${clientHeight}`;
    if (size === this.size || !clientWidth || !clientHeight) {
      return;
    }
    this.size = size;
    this.strip.place(this.current, layOut(this.parts, this.settings));
    this.showPosition(this.current);
    this.notifyItems();
  }
}
