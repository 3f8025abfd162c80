/*
 * Plays fingers, clicks and redraws on a small bar chart and checks what the host hears, which tip
 * shows and which bar is hovered. createBars gives each test its own chart, a hand to touch it
 * with and the list of selection events; x 50 lies on bar a and x 150 on bar b. Time is faked, so
 * timers wait until a test moves the clock. addLegend adds a second component for the cases in
 * which a touch concerns two of them.
 */
import { describe, expect, it, vi } from 'vitest';
import { HyvContainer, HyvEventManager, HyvRect, HyvSimpleObjPeer, HyvSolidFill } from '../..';
import type { HyvRectangle } from '../../geometry/values';
import type { HyvSelectionEvent } from '../events/host';
import type { HyvComponentTouchEvent } from '../events/internal';
import { createBars, getVisibleTip, Hand, useFakeTime } from '../touches.fixture';

useFakeTime();

/**
 * Turns each event into its selected ids, so 'b,a' is b followed by a, and an emptied selection is
 * ''.
 */
const selections = (heard: unknown[]) =>
  heard.map((event) => (event as HyvSelectionEvent).getSelection().join());

/** A legend below the bars: a component of its own on the same context, with one entry. */
function addLegend({ context, root }: ReturnType<typeof createBars>) {
  const legend = new HyvContainer(context, 'legend');
  // Lies below the bars, so that a touch at (50, 150) hits it.
  const entry = new HyvRect(context, 0, 100, 100, 100);
  entry.setFill(new HyvSolidFill('blue'));
  legend.addChild(entry);
  root.addChild(legend);
  const manager = new HyvEventManager(context);
  manager.associate(entry, new HyvSimpleObjPeer('The whole name'));
  manager.addListeners(legend);
  return { legend, manager };
}

describe('taps', () => {
  it('select and deselect, also when the finger trembles or the next one follows at once', () => {
    const { hand, heard } = createBars();
    // Goes down on b at x 105 and slips to 95, on the side of a; the tap counts for b, where it
    // began.
    hand.down(105, 50);
    hand.move(95, 52);
    hand.up();
    hand.tap(50, 50);
    hand.tap(150, 50);
    vi.runAllTimers();
    // The second tap adds a, and the third takes b away again. The timers have waited until now,
    // so no pause helped to tell the taps apart.
    expect(selections(heard)).toEqual(['b', 'b,a', 'a']);
  });

  it('count for their item when that is drawn anew meanwhile, and for no other one in its place', () => {
    const { hand, heard, draw, items } = createBars();
    hand.down(50, 50);
    draw();
    hand.up();
    vi.runAllTimers();
    hand.down(50, 50);
    // Swapping the items puts b where a was under the finger. The tap then belongs to neither: a
    // is no longer there, and b wasn't what was touched.
    [items.a, items.b] = [items.b, items.a];
    draw();
    hand.up();
    vi.runAllTimers();
    expect(selections(heard)).toEqual(['a']);
  });

  it('count for an item that the finger has just missed when the browser names it', () => {
    const { hand, heard } = createBars();
    // Bound before the spy replaces it, so find still gives the real element, here that of b, for
    // the finger at x 205.
    const find = document.elementFromPoint.bind(document);
    vi.spyOn(document, 'elementFromPoint').mockReturnValueOnce(find(150, 50));
    hand.tap(205, 50);
    vi.runAllTimers();
    expect(selections(heard)).toEqual(['b']);
  });

  it('select nothing outside of the region that a component allows', () => {
    const { hand, heard, manager } = createBars();
    // The region ends at x 120, so the tap at 150 falls outside and the one at 50 inside.
    manager.setTouchRegionBounds({ x: 0, y: 0, w: 120, h: 100 } as HyvRectangle);
    hand.tap(150, 50);
    hand.tap(50, 50);
    vi.runAllTimers();
    expect(selections(heard)).toEqual(['a']);
  });

  it('reach handlers of an application that lack what they do not need', () => {
    const { hand, heard, manager, root } = createBars();
    const clicked: unknown[] = [];
    manager.setSelectionHandler({ processClick: (item) => clicked.push(item?.getId?.()) > 0 });
    manager.setContextMenuHandler({});
    manager.setMarqueeHandler({});
    hand.down(50, 50);
    vi.advanceTimersByTime(1000);
    hand.up();
    vi.runAllTimers();
    // With the empty handlers these two have to pass without throwing, and add no click to the
    // list.
    root.dispatchDisplayableEvent('mousedown');
    root.dispatchDisplayableEvent('contextmenu');
    expect([clicked, heard]).toEqual([['a'], []]);
  });

  it('are no taps when the page scrolls, the finger goes elsewhere or the system takes it away', () => {
    const { hand, heard } = createBars();
    // Three touches that must not count: one during which the page scrolls, one that goes 30 px,
    // and one that is cancelled. The 10 px of the trembling finger above still made a tap.
    hand.down(50, 50);
    hand.move(50, 58, 0, false);
    hand.up();
    hand.down(50, 50);
    hand.move(50, 80);
    hand.up();
    hand.down(50, 50);
    hand.up(0, 'touchcancel');
    vi.runAllTimers();
    expect(heard).toEqual([]);
  });

  it('may come as a click alone; the click that follows a finger is none, also where the tap has changed the drawing', () => {
    const bars = createBars();
    const { hand, heard } = bars;
    const click = (x: number, y: number, delay = 0) => {
      const event = new MouseEvent('click', { bubbles: true, clientX: x, clientY: y });
      // timeStamp can't be assigned, so an own property covers it. A click counts as a press only
      // when it comes more than 350 ms after the last touch.
      Object.defineProperty(event, 'timeStamp', { value: event.timeStamp + delay });
      document.elementFromPoint(x, y)?.dispatchEvent(event);
    };
    // The time of the last touch is kept for the whole module, so this click is set 1000 ms ahead
    // to stay clear of touches from the tests before.
    click(50, 50, 1000);
    hand.tap(150, 50);
    vi.runAllTimers();
    click(150, 50);
    expect(selections(heard)).toEqual(['a', 'a,b']);

    const press = vi.spyOn(addLegend(bars).manager, '__PreOnPressAlone');
    // The finger touched the chart and not the legend, yet the click on the legend soon after is
    // held back too, because the time of the last touch isn't kept per component.
    click(50, 150);
    expect(press).not.toHaveBeenCalled();
    click(50, 150, 1000);
    expect(press).toHaveBeenCalledOnce();
  });

  it('are served once, whatever the host does with them', () => {
    const { hand, heard, manager } = createBars();
    const failure = vi.spyOn(manager, 'fireSelectionEvent').mockImplementationOnce(() => {
      throw new Error('host');
    });
    hand.tap(50, 50);
    // The error comes out of the timer in which the end is served. The item is selected all the
    // same, which is why the next tap gives 'a,b'.
    expect(() => vi.runAllTimers()).toThrow('host');
    hand.tap(150, 50);
    vi.runAllTimers();
    expect(failure).toHaveBeenCalledTimes(2);
    expect(selections(heard)).toEqual(['a,b']);
  });

  it('that an inner component uses do not clear the selection around it', () => {
    const bars = createBars();
    const { manager } = addLegend(bars);
    bars.hand.tap(50, 50);
    vi.runAllTimers();
    // preventDefault marks the touch as used by the legend, so the chart doesn't take it for a tap
    // beside its bars.
    manager.HandleTouchClickInternal = (event: HyvComponentTouchEvent) => event.touchEvent?.preventDefault();
    bars.hand.tap(50, 150);
    vi.runAllTimers();
    expect(selections(bars.heard)).toEqual(['a']);
    bars.hand.tap(350, 250);
    vi.runAllTimers();
    expect(selections(bars.heard)).toEqual(['a', '']);
  });
});

describe('a finger that rests', () => {
  it('shows what it is on, and selects where it is lifted', () => {
    const { hand, heard, items } = createBars();
    hand.down(50, 50);
    // The hold begins at 200 ms: nothing at 199, tip and hover one millisecond later.
    vi.advanceTimersByTime(199);
    expect(getVisibleTip()).toBeNull();
    vi.advanceTimersByTime(1);
    expect([getVisibleTip(), items.a.hovered]).toEqual(['Value of a', true]);
    hand.move(150, 50);
    expect([getVisibleTip(), items.a.hovered, items.b.hovered]).toEqual(['Value of b', false, true]);
    // Unlike a tap, a hold selects where it ends, so b and not a.
    hand.up();
    vi.runAllTimers();
    expect([getVisibleTip(), items.b.hovered]).toEqual([null, false]);
    expect(selections(heard)).toEqual(['b']);
  });

  it('keeps its hold while the chart is drawn anew, and leaves nothing behind', async () => {
    const { hand, heard, draw, items } = createBars();
    for (const x of [50, 150]) {
      items.a.getDatatip = () => 'Value of a';
      items.b.getDatatip = () => 'Value of b';
      hand.down(x, 50);
      vi.advanceTimersByTime(200);
      draw();
      // 200 - x is the other bar: from 50 to 150 in the first round, from 150 to 50 in the second.
      // So the rounds select b and then a.
      hand.move(200 - x, 50);
      expect(getVisibleTip()).toBe(x === 50 ? 'Value of b' : 'Value of a');
      items.b.getDatatip = items.a.getDatatip = () => 'new value';
      draw();
      // The refresh of a held finger waits in a microtask, and awaiting a settled promise lets it
      // run without moving the clock.
      await Promise.resolve();
      expect(getVisibleTip()).toBe('new value');
      hand.up();
      vi.runAllTimers();
      expect([getVisibleTip(), items.a.hovered, items.b.hovered]).toEqual([null, false, false]);
    }
    expect(selections(heard)).toEqual(['b', 'b,a']);
  });

  it('is forgotten when its end went unseen', () => {
    const { hand, heard, items } = createBars();
    hand.down(50, 50);
    vi.advanceTimersByTime(200);
    // The new hand knows nothing of the finger that is still down, so the old hold has to be
    // dropped when this touch starts.
    new Hand().tap(150, 50);
    vi.runAllTimers();
    expect([items.a.hovered, selections(heard)]).toEqual([false, ['b']]);
  });

  it.each([
    ['the system takes it away', ({ hand }) => hand.up(0, 'touchcancel')],
    ['a drag begins', ({ manager }) => manager.TouchManager?.cancelTouchHold()],
    ['the component lets go of its input', ({ manager, root }) => manager.removeListeners(root)],
    ['the component goes', ({ manager }) => manager.destroy()],
    ['the page drops the component', ({ context }) => context.release()],
  ] as [string, (bars: ReturnType<typeof createBars>) => void][])('selects nothing when %s', (_, end) => {
    const bars = createBars();
    bars.hand.down(50, 50);
    vi.advanceTimersByTime(200);
    end(bars);
    vi.advanceTimersByTime(1);
    // A count of 0 shows that no timer of the hold is left to fire later.
    expect([getVisibleTip(), bars.items.a.hovered, vi.getTimerCount()]).toEqual([null, false, 0]);
    expect(bars.heard).toEqual([]);
  });

  it('means nothing once the page has dropped the component', () => {
    const { hand, heard, context } = createBars();
    context.release();
    hand.tap(50, 50);
    vi.runAllTimers();
    expect(heard).toEqual([]);
  });

  it('is none while the page scrolls or a control follows the finger', () => {
    const bars = createBars();
    const { hand, manager } = bars;
    const { legend } = addLegend(bars);
    const followed: number[] = [];
    const control = {
      immediateTouchAttempted: (_event: unknown, { identifier }: { identifier: number }) => {
        bars.context
          .getTouchManager()
          .saveProcessedTouchDefault(identifier, control, null, 'rows', 'rows', control);
      },
      immediateTouchMoved: (_event: unknown, { pageY }: { pageY: number }) => followed.push(pageY),
    };
    for (const type of ['touchstart', 'touchmove', 'touchend']) {
      legend.addEventListener(type, (event) => {
        bars.context.getTouchManager().processAssociatedTouchDefault(event as never, control as never);
      });
    }
    // A component that is made later has a touch manager of its own.
    new HyvEventManager(bars.context).addListeners(new HyvContainer(bars.context));
    const start = vi.spyOn(manager, 'OnTouchHoverStart');
    hand.down(50, 50);
    hand.move(50, 55, 0, false);
    vi.advanceTimersByTime(300);
    hand.up();
    hand.down(50, 50);
    // Shifting the body by 5 px along with the finger imitates a page that scrolls under it.
    document.body.style.marginTop = '5px';
    hand.move(50, 55);
    vi.advanceTimersByTime(300);
    hand.up();
    document.body.style.marginTop = '0';
    hand.down(50, 150);
    hand.move(50, 170);
    vi.advanceTimersByTime(300);
    hand.move(50, 190);
    hand.up();
    vi.runAllTimers();
    // All three touches last 300 ms or more, past the 200 of a hold, and none may start one.
    expect(start).not.toHaveBeenCalled();
    expect(followed).toEqual([170, 190]);
  });

  it('shows the tip of an inner component', () => {
    const bars = createBars();
    addLegend(bars);
    bars.hand.down(50, 150);
    vi.advanceTimersByTime(200);
    expect(getVisibleTip()).toBe('The whole name');
    bars.hand.move(50, 50);
    expect(getVisibleTip()).toBe('Value of a');
  });
});

it.each([
  ['sideways', [50, 50, 40, 50], [60, 50, 80, 50]],
  ['straight up and down', [50, 50, 50, 40], [50, 60, 50, 80]],
])('fingers that part %s zoom by the way between them', (_, [x, y, toX, toY], [x2, y2, toX2, toY2]) => {
  const { hand, manager } = createBars();
  hand.down(x, y, 1);
  hand.down(x2, y2, 2);
  hand.move(toX, toY, 1);
  hand.move(toX2, toY2, 2);
  // The distance goes from 10 to 20 to 40 px, and 2 is the last step, 40 / 20, not the whole way,
  // 40 / 10 = 4.
  expect(manager.TouchManager?.getMultiTouchZoomDelta([1, 2])).toBeCloseTo(2);
});
