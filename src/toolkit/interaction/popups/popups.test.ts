/*
 * Plays whole touch sequences on a bar chart under fake time and checks which popup is visible,
 * what is selected and which events the component has fired. Taps at 50 and 150 select two items,
 * and a further tap at 350 then opens the menu, so most tests begin with these three. Timers are
 * run after each tap, because a chosen entry runs its listener from a timer and a press outside
 * closes the popup from a timeout. The last group uses the same chart with popup behaviors set on
 * an item instead of a menu.
 */
import { describe, expect, it, vi } from 'vitest';
import { HyvContextMenuHandler, HyvShowPopupBehavior, HyvXmlParser } from '../..';
import type { HyvBaseComponentEvent } from '../events/component-event';
import type { HyvContextMenuSelectEvent, HyvShowPopupEvent } from '../events/host';
import { createBars, type Hand, useFakeTime } from '../touches.fixture';

useFakeTime();

const types = (heard: HyvBaseComponentEvent[]) => heard.map((event) => event.getType());

/**
 * Gives null for a popup that is in the page but hidden, so a result means that the user can see
 * it. It looks at the first match alone, so a popup left by an earlier component could hide a
 * later one from the tests.
 */
function getMenu(): HTMLElement | null {
  const popup = document.querySelector<HTMLElement>('.VntHYVContextMenuPopup');
  return popup?.style.visibility === 'visible' ? popup : null;
}

/** A finger chooses an entry of the open menu by its text. */
function choose({ hand }: ReturnType<typeof createBars>, entry: string): void {
  // An entry that isn't there makes the next line throw, so a wrong text fails the test instead of
  // tapping nowhere.
  const text = [...(getMenu()?.querySelectorAll('text') ?? [])].find((node) => node.textContent === entry);
  const box = (text as Element).getBoundingClientRect();
  hand.tap(box.x + box.width / 2, box.y + box.height / 2);
  // The popup closes at once, but the entry's listener waits for a timer, so its effects show only
  // after this.
  vi.runAllTimers();
}

describe('the drawn popup', () => {
  it('clears a selection of several items, in each component of a page and after it was left', () => {
    // The second round would fail if the first one had left a popup or a listener that still
    // answers.
    for (const visit of [1, 2]) {
      const bars = createBars();
      const { hand, heard, items } = bars;
      for (const x of [50, 150, 350]) {
        hand.tap(x, 50);
        vi.runAllTimers();
      }
      expect(getMenu()?.textContent, `visit ${visit}`).toBe('Clear Selection');
      choose(bars, 'Clear Selection');
      expect([items.a.selected, items.b.selected, getMenu()]).toEqual([false, false, null]);
      // One event for each of the two selected items and one for the clearing: the tap that opens
      // the menu reports no selection.
      expect(types(heard)).toEqual(['selection', 'selection', 'selection']);
      // Releasing closes the popup and removes its elements, so it comes before the chart's own
      // drawing is taken out of the page.
      bars.context.release();
      bars.context.getStage().removeChildren();
      document.querySelector('#chart_svg')?.parentElement?.remove();
    }
  });

  it.each(['ltr', 'rtl'])('shows its words inside its frame (%s)', (dir) => {
    document.documentElement.dir = dir;
    const { hand } = createBars();
    for (const x of [50, 150, 350]) {
      hand.tap(x, 50);
      vi.runAllTimers();
    }
    const find = (name: string) => getMenu()?.querySelector(name)?.getBoundingClientRect() as DOMRect;
    const [frame, words] = [find('svg'), find('text')];
    // Reset after measuring but before the check, so that a failing check doesn't leave later
    // tests in the other direction.
    document.documentElement.dir = '';
    expect([words.left > frame.left, words.right < frame.right]).toEqual([true, true]);
  });

  it.each<[string, (hand: Hand) => void]>([
    ['a touch beside the component', (hand) => hand.tap(500, 350)],
    ['scrolling', () => document.body.dispatchEvent(new Event('scroll'))],
    ['a turned phone', () => window.dispatchEvent(new Event('resize'))],
  ])('%s closes it, and the next tap offers it again', (_, leave) => {
    const { hand, items } = createBars();
    // A 0 stands for leaving the popup instead of a tap. The menu is thus closed after both
    // selections, open after 350, closed by leaving and open again after the second 350.
    const isOpen = [50, 150, 350, 0, 350].map((x) => {
      if (x) {
        hand.tap(x, 50);
      } else {
        leave(hand);
      }
      vi.runAllTimers();
      return !!getMenu();
    });
    // Item a is still selected, since leaving the popup chooses no entry.
    expect([isOpen, items.a.selected]).toEqual([[false, false, true, false, true], true]);
  });

  it('closes at the next touch, which does nothing else', () => {
    const { hand, items } = createBars();
    for (const x of [50, 150, 350, 350]) {
      hand.tap(x, 50);
      vi.runAllTimers();
    }
    // The second tap at 350 only closed the popup: the selection is as it was, and it takes a
    // third tap to open the menu again.
    expect([getMenu(), items.a.selected]).toEqual([null, true]);
    hand.tap(350, 50);
    vi.runAllTimers();
    expect(getMenu()?.textContent).toBe('Clear Selection');
  });

  it('keeps the browser from clicking what lies below', () => {
    const bars = createBars();
    for (const x of [50, 150, 350]) {
      bars.hand.tap(x, 50);
      vi.runAllTimers();
    }
    const touched: boolean[] = [];
    // The body hears the touch after the popup's own handler, so it can tell whether that one has
    // prevented the default.
    document.body.addEventListener('touchstart', (event) => touched.push(event.defaultPrevented), {
      once: true,
    });
    choose(bars, 'Clear Selection');
    expect(touched).toEqual([true]);
  });

  it('offers the menu of a held item', () => {
    const bars = createBars();
    const menus = `<m t="contextMenu" id="items"><a i="1"/><a i="1,0"/><items>
      <i t="Open" id="open" d="page" di="false"/><i t="Delete" id="delete" di="true" sb="true"/></items></m>`;
    const menu = new HyvContextMenuHandler(bars.context);
    menu.add(new HyvXmlParser(bars.context).parse(menus) as never);
    bars.manager.setContextMenuHandler(menu);
    Object.assign(bars.items.a, { getContextMenuId: () => 1 });
    bars.hand.down(50, 50);
    // The finger rests for 200 ms before it is lifted, which makes this a hold and not a tap.
    vi.advanceTimersByTime(200);
    bars.hand.up();
    vi.runAllTimers();
    expect(getMenu()?.textContent).toBe('DeleteOpen');
    choose(bars, 'Delete');
    // A disabled entry neither closes the popup nor fires, so the same menu can serve for the next
    // choice.
    expect(getMenu()).not.toBeNull();
    choose(bars, 'Open');
    expect(getMenu()).toBeNull();
    // The disabled entry has left no event; the single menu event belongs to the entry chosen
    // after it.
    expect(types(bars.heard)).toEqual(['selection', 'contextMenuSelect']);
    const chosen = bars.heard[1] as HyvContextMenuSelectEvent;
    expect([chosen.getMenuType(), chosen.getClientId(), chosen.getDestination()]).toEqual([
      'contextMenu',
      'open',
      'page',
    ]);
  });
});

describe("the host's popups", () => {
  it('open at once for a tap, and for a held finger after a while', () => {
    const { hand, heard, items } = createBars();
    const behaviors = [
      new HyvShowPopupBehavior('info', 'mouseHover'),
      new HyvShowPopupBehavior('edit', 'click'),
    ];
    // An item that can't be selected fires no selection, which leaves the popup events alone in
    // the list.
    Object.assign(items.a, { getShowPopupBehaviors: () => behaviors, isSelectable: () => false });
    hand.tap(50, 50);
    vi.runAllTimers();
    const [shown] = heard as HyvShowPopupEvent[];
    expect(shown.getShowPopupBehavior().getPopupId()).toBe('edit');
    expect(shown.getShowPopupBehavior().getAlign()).toBe('endAfter');
    // The box is one wide and ends at the finger: 45 + 5 is the 50 that was tapped.
    expect(shown.getLauncherBounds()).toMatchObject({ x: 50, y: 45, w: 1, h: 5 });
    expect(shown.getParamValue('clientRowKey')).toBe('a');

    hand.down(50, 50);
    // One millisecond short of the 700 that a hold needs, so the list still has just the event of
    // the tap before.
    vi.advanceTimersByTime(699);
    expect(types(heard)).toEqual(['showPopup']);
    vi.advanceTimersByTime(1);
    hand.up();
    vi.runAllTimers();
    // Lifting the finger hides what the hold has shown, while the popup of the tap came without a
    // hide event.
    expect(types(heard)).toEqual(['showPopup', 'showPopup', 'hidePopup']);
  });
});
