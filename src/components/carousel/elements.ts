import { getInfoString } from '../../core/base';
import { listen, make } from '../../platform/dom';
import { isDesignTime } from '../../runtime';
import type { Settings } from './settings';

/** The elements of a carousel. Those that its control area doesn't have are missing. */
export interface Parts {
  root: HTMLElement;
  /** The view that holds the items. */
  body: HTMLElement;
  rows: HTMLElement;
  text: HTMLElement;
  controls?: HTMLElement;
  previous?: HTMLElement;
  next?: HTMLElement;
  bar?: HTMLElement;
  thumb?: HTMLElement;
  info?: HTMLElement;
}

/** While the page is being designed no texts are loaded. */
export const say = (key: string, ...values: unknown[]) =>
  (!isDesignTime() && getInfoString('ZUXInfoBundle', `zux_carousel_${key}`, ...values)) || '';

const SPACE = '\u00a0';
const STATES = { full: 'p_ZUXFull', small: 'p_ZUXSmall', compact: 'p_ZUXCompact', none: null };
const join = (...classes: (string | false | null)[]) => classes.filter(Boolean).join(' ');

export function createParts(id: string, settings: Settings, title: string): Parts {
  const { controlArea, isVertical, isOneByOne, isDisabled } = settings;
  const isFull = controlArea === 'full';
  const size = STATES[controlArea];
  const vertical = isVertical && 'p_ZUXVertical';
  const disabled = isDisabled && 'p_ZUXDisabled';
  const display = isOneByOne ? 'p_ZUXOneByOne' : 'p_ZUXCircular';
  const side = isVertical ? 'v' : 'h';
  const part = (suffix: string, classes: string, ...children: (Node | string)[]) =>
    make('div', { id: `${id}::${suffix}`, class: classes || null }, ...children);
  const anchor = (suffix: string, icon: string, role: string, tip: string) =>
    createAnchor(`${id}::${suffix}`, settings, {
      class: join(`zux-carousel_spin-${side}-${icon}-icon-style`, icon !== 'thumb' && size, disabled),
      role,
      title: say(tip),
    });

  const rows = make('div');
  const body = part('db', join('zux-carousel_view', display), rows);
  const textSize = isFull ? null : size;
  const text = part('it', join('zux-carousel_item-text', textSize, vertical, display), SPACE);
  const root = make('div', {
    id,
    role: 'group',
    tabindex: 0,
    title,
    class: join('zux-carousel', vertical),
    'data-controls': controlArea,
  });
  // Who turns the carousel without seeing it hears which item has come.
  listen(root, 'focusin', () => text.setAttribute('aria-live', 'polite'));
  const parts: Parts = { root, body, rows, text };
  if (controlArea === 'none') {
    root.append(text, body);
    return parts;
  }
  const previous = anchor('sp', 'previous', 'button', 'TIP_SPIN_TO_PREVIOUS_ITEM');
  const next = anchor('sn', 'next', 'button', 'TIP_SPIN_TO_NEXT_ITEM');
  Object.assign(parts, { previous, next });
  if (controlArea !== 'compact') {
    parts.info = part('si', join('zux-carousel_spin-info', size, vertical), SPACE);
    parts.info.setAttribute('role', 'presentation');
    parts.info.setAttribute('aria-hidden', 'true');
    for (const button of [previous, next]) {
      button.setAttribute('aria-labelledby', parts.info.id);
    }
  }
  if (isFull) {
    const thumbAnchor = anchor('sti', 'thumb', 'presentation', 'TIP_SPIN_THUMB');
    thumbAnchor.setAttribute('aria-hidden', 'true');
    // It is for fingers: the keys turn the carousel as a whole.
    thumbAnchor.tabIndex = -1;
    parts.thumb = part('st', `zux-carousel_spin-${side}-thumb-container`, thumbAnchor);
    parts.bar = part('sb', join('zux-carousel_spin-bar', vertical, disabled), parts.thumb);
    parts.controls = part('sc', '', previous, parts.bar, next);
    root.append(parts.controls, parts.info!, text, body);
  } else {
    const classes = join('zux-carousel_control-area', vertical, size, display);
    parts.controls = part('ca', classes, previous, next, ...(parts.info ? [parts.info] : []), text);
    root.append(parts.controls, body);
  }
  return parts;
}

function createAnchor(id: string, { isDisabled }: Settings, attributes: Record<string, string>): HTMLElement {
  const state = isDisabled ? { tabindex: -1, 'aria-disabled': 'true' } : null;
  const anchor = make('a', { id, href: '#', ...attributes, ...state });
  listen(anchor, 'click', (event) => {
    // It leads nowhere, and would change the page's address.
    event.preventDefault();
    if (!isDisabled) {
      anchor.focus({ preventScroll: true });
    }
  });
  // A long press is for turning on.
  listen(anchor, 'contextmenu', (event) => event.preventDefault());
  return anchor;
}

/** The place of one row. The overlay veils it while it is a neighbour. */
export function createWrapper(item: HTMLElement, key: string, { isOneByOne }: Settings): HTMLElement {
  const overlay = make('div', { class: 'zux-carousel_item-overlay' }, SPACE);
  const classes = join('zux-carousel_item', isOneByOne ? 'p_ZUXOneByOne' : 'p_ZUXCircular');
  return make('div', { class: classes, 'aria-hidden': 'true', 'data-zuxRk': key }, item, overlay);
}
