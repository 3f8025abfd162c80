import { afterEach, expect, it, vi } from 'vitest';
import { HyvAgent, HyvEventManager, HyvObj, HyvRectangle } from '../..';
import { HyvKeyboardHandler } from '../../maps';
import { HyvSvgEventFactory } from '../../svg';
import type { HyvSelectionEvent } from '../events/host';
import { createBars, getVisibleTip, Item, useFakeTime } from '../touches.fixture';

useFakeTime();

afterEach(() => {
  HyvObj.owner = undefined;
});

/** The bars on a device with a mouse and keys. */
function createBarsForMouse() {
  const bars = createBars();
  bars.manager.destroy();
  vi.mocked(HyvAgent.getAgent().isTouchDevice).mockReturnValue(false);
  const manager = new HyvEventManager(bars.context, (event) => bars.heard.push(event));
  manager.setSelectionHandler(bars.manager.getSelectionHandler());
  manager.addListeners(bars.root);
  /** The items are other ones at each drawing. */
  const draw = async (names = ['a', 'b']) => {
    bars.draw();
    const items = names.map((name) => new Item(name));
    items.forEach((item, i) => {
      manager.associate(bars.root.getChildAt(i + 1), item);
    });
    await Promise.resolve();
    return items;
  };
  for (const [i, item] of Object.values(bars.items).entries()) {
    manager.associate(bars.root.getChildAt(i + 1), item);
  }
  return { ...bars, manager, draw };
}

function mouse(type: string, x: number, y: number, more: MouseEventInit = {}): void {
  const target = document.elementFromPoint(x, y);
  target?.dispatchEvent(new MouseEvent(type, { bubbles: true, clientX: x, clientY: y, ...more }));
}

const selections = (heard: unknown[]) =>
  heard.map((event) => (event as HyvSelectionEvent).getSelection().join());

it('shows the value under the mouse until it leaves', () => {
  const { items } = createBarsForMouse();
  mouse('mouseover', 50, 50);
  mouse('mousemove', 50, 50);
  expect([getVisibleTip(), items.a.hovered]).toEqual(['Value of a', true]);
  mouse('mouseout', 50, 50, { relatedTarget: document.elementFromPoint(350, 50) });
  expect([getVisibleTip(), items.a.hovered]).toEqual([null, false]);
});

it('leaves what has come below the mouse, also where the browser sees it beside that', async () => {
  const { draw } = createBarsForMouse();
  mouse('mousemove', 50, 50);
  const [a] = await draw();
  expect(a.hovered).toBe(true);
  mouse('mouseout', 350, 50, { relatedTarget: document.body });
  expect([getVisibleTip(), a.hovered]).toEqual([null, false]);
});

it('stays on what comes to the front below the mouse, until that comes to something else', () => {
  const { items, root } = createBarsForMouse();
  mouse('mouseover', 50, 50);
  // All that the browser tells when the bar's element has been moved meanwhile.
  const group = root.getImpl().getElem?.();
  group?.dispatchEvent(new MouseEvent('mousemove', { bubbles: true, clientX: 50, clientY: 50 }));
  expect([getVisibleTip(), items.a.hovered]).toEqual(['Value of a', true]);
  document.body.dispatchEvent(new MouseEvent('mouseover', { bubbles: true }));
  expect([getVisibleTip(), items.a.hovered]).toEqual([null, false]);
});

it('follows the mouse on what is drawn anew below it, and hears a click there', async () => {
  const { draw, heard, items, manager, root } = createBarsForMouse();
  mouse('mouseover', 50, 50);
  mouse('mousemove', 50, 50);
  const [a] = await draw();
  expect([getVisibleTip(), items.a.hovered, a.hovered]).toEqual(['Value of a', false, true]);
  const press = async (names: string[]) => {
    mouse('mousedown', 50, 50);
    await draw(names);
    mouse('mouseup', 50, 50);
    vi.runAllTimers();
    return getVisibleTip();
  };
  expect([await press(['a', 'b']), await press(['c', 'b'])]).toEqual(['Value of a', 'Value of c']);
  expect(selections(heard)).toEqual(['a']);
  root.removeChild(root.getChildAt(1));
  mouse('mousemove', 350, 50);
  expect(getVisibleTip()).toBe(null);
  manager.destroy();
});

it('selects one item by a click, more with the control key, and none beside them', () => {
  const { heard } = createBarsForMouse();
  mouse('click', 50, 50);
  mouse('click', 150, 50, { ctrlKey: true });
  mouse('click', 350, 50, { ctrlKey: true });
  mouse('click', 150, 50);
  mouse('click', 350, 50);
  mouse('click', 350, 50);
  expect(selections(heard)).toEqual(['a', 'a,b', '']);
});

it('makes no click of a double click, but of two clicks at different places', () => {
  const { heard, items } = createBarsForMouse();
  Object.assign(items.a, { isDoubleClickable: () => true });
  mouse('click', 50, 50);
  mouse('click', 50, 50);
  mouse('dblclick', 50, 50);
  vi.runAllTimers();
  expect(heard).toEqual([]);
  mouse('click', 50, 50);
  mouse('click', 60, 50);
  expect(selections(heard)).toEqual(['a']);
});

it('makes no click of the end of a drag, where items can be dragged', () => {
  const { heard, manager } = createBarsForMouse();
  Object.assign(manager, { _bIgnoreClickAfterDrag: true });
  for (const type of ['mousedown', 'mousemove', 'mouseup', 'click']) {
    mouse(type, 50, 50);
  }
  expect(heard).toEqual([]);
  mouse('click', 50, 50);
  expect(selections(heard)).toEqual(['a']);
});

it('serves the items around the innermost one too where a component says so, up to the one it is still on', () => {
  const { manager, root } = createBarsForMouse();
  const whole = new Item('whole');
  manager.associate(root, whole);
  manager.addRolloverType(Item);
  const served: unknown[] = [];
  for (const hook of ['OnMouseMove', 'OnMouseOut', 'OnRollOut'] as const) {
    const serve = manager[hook];
    manager[hook] = (event) => {
      served.push([hook, manager.GetLogicalObject(manager.GetCurrentTargetForEvent(event))?.getId?.()]);
      serve.call(manager, event);
    };
  }
  mouse('mousemove', 50, 50);
  manager.IsPropagationEnabled = () => true;
  mouse('mousemove', 50, 50);
  expect(getVisibleTip()).toBe('Value of a');
  mouse('mouseout', 50, 50, { relatedTarget: document.elementFromPoint(350, 50) });
  expect(served).toEqual([
    ['OnMouseMove', 'a'],
    ['OnMouseMove', 'a'],
    ['OnMouseMove', 'whole'],
    ['OnRollOut', 'a'],
    ['OnMouseOut', 'a'],
  ]);
});

it('offers a key first to whoever has taken the last one', () => {
  const { manager } = createBarsForMouse();
  const asked: string[] = [];
  const parts = ['first', 'second'].map((name) => ({
    handleKeyboardEvent: ({ keyCode }: { keyCode: number }) => {
      asked.push(name);
      return name === 'second' && keyCode === 40;
    },
  }));
  for (const part of parts) {
    manager.addComponentKeyboardHandler(part);
  }
  const press = (keyCode: number, shiftKey = false) => manager.OnKeyDown({ keyCode, shiftKey } as never);
  expect([press(40), press(40), press(9, true)]).toEqual([true, true, false]);
  expect(asked).toEqual(['first', 'second', 'second', 'second', 'first']);
  manager.removeComponentKeyboardHandler(parts[1]);
  press(40);
  expect(asked.slice(5)).toEqual(['first']);
});

it('moves a focus by arrow keys, and opens the menu there', () => {
  const { context, manager, items } = createBarsForMouse();
  const all = Object.values(items);
  const makeNavigable = (item: Item, x: number) => {
    let isShown = false;
    Object.assign(item, {
      getKeyboardBoundingBox: () => new HyvRectangle(x, 0, 100, 100),
      getNextNavigable: (event: never) => HyvKeyboardHandler.getNextNavigable(item, event, all),
      showKeyboardFocusEffect: () => {
        isShown = true;
      },
      hideKeyboardFocusEffect: () => {
        isShown = false;
      },
      isShowingKeyboardFocusEffect: () => isShown,
    });
    return () => isShown;
  };
  const isShown = [makeNavigable(items.a, 0), makeNavigable(items.b, 100)];
  manager.setKeyboardHandler(new HyvKeyboardHandler(manager));
  manager._focusedObj = items.a;
  const press = (keyCode: number, more = {}) =>
    context.__getRoot().parentElement?.dispatchEvent(new KeyboardEvent('keydown', { keyCode, ...more }));
  press(39);
  expect([manager.getFocus(), ...isShown.map((shown) => shown())]).toEqual([items.b, false, true]);
  press(39);
  expect(manager.getFocus()).toBe(items.b);
  // The bridge registers the back-end's classes there.
  HyvObj.owner = { HyvSvgEventFactory };
  const menu = vi.spyOn(manager, 'OnContextMenuInternal');
  press(77, { ctrlKey: true, altKey: true });
  expect(menu.mock.calls[0]?.[0]).toMatchObject({ pageX: 200, pageY: 0, ctrlKey: false });
  press(9);
  expect(isShown[1]()).toBe(false);
  manager.setKeyboardHandler({ processKeyDown: () => items.a });
  press(39);
  expect(isShown[0]()).toBe(true);
});
