/*
 * Checks in a real page how native events become toolkit events and how window positions lead back
 * to display objects. The tests share one scene, a bar inside a group, and send native events at
 * its rect, at the component around the drawing or through the bar's peer. Listeners collect what
 * they hear in arrays, so the expectations cover order and number of calls as well as content. The
 * last tests shift and scale the page to check the conversion between window, page and stage.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { HyvContainer, HyvRect, HyvSolidFill } from '../../../toolkit';
import type { HyvTouchManager } from '../../interaction/touch/touch-manager';
import type { HyvSvgContext } from '../context';
import { elementFromTouch } from '../document-utils';
import { createDrawing } from '../drawing.fixture';
import type { HyvSvgKeyboardEvent } from './keyboard-event';
import type { HyvSvgMouseEvent } from './mouse-event';
import type { HyvSvgTouchEvent } from './touch-event';

// The tests share one document: a drawing or a body style left behind would move the next drawing
// and upset the position checks.
afterEach(() => {
  document.body.replaceChildren();
  document.body.removeAttribute('style');
});

/** A bar in a group, with a place on the stage. */
function drawBar(context: HyvSvgContext): { group: HyvContainer; bar: HyvRect } {
  const group = new HyvContainer(context, 'group');
  const bar = new HyvRect(context, 50, 60, 20, 30, 'bar');
  bar.setFill(new HyvSolidFill('red'));
  group.addChild(bar);
  context.getStage().addChild(group);
  return { group, bar };
}

function touch(context: HyvSvgContext, type: string, ...identifiers: number[]): void {
  const target = context.__getRoot().querySelector('rect') as Element;
  const touches = identifiers.map((identifier) => new Touch({ identifier, target }));
  // The last finger listed is the one that changed, so identifiers 1, 2 mean that finger 2 has
  // just come down while 1 was held.
  const changedTouches = touches.slice(-1);
  target.dispatchEvent(new TouchEvent(type, { bubbles: true, cancelable: true, touches, changedTouches }));
}

describe('native events', () => {
  it('give all that a mouse passes one event, which names the innermost object', () => {
    const context = createDrawing();
    const { group, bar } = drawBar(context);
    const heard: HyvSvgMouseEvent[] = [];
    const hear = (event: HyvSvgMouseEvent) => heard.push(event);
    group.addEventListener('click', hear as never);
    bar.addEventListener('click', hear as never);
    // Together with the two listeners above, this makes three calls for one click: group
    // capturing, bar, group bubbling.
    group.addEventListener('click', hear as never, true);
    const element = context.__getRoot().querySelector('rect');
    // No ctrlKey is set here; the expected ctrlKey of true comes from metaKey.
    element?.dispatchEvent(new MouseEvent('click', { bubbles: true, metaKey: true }));
    expect(heard).toHaveLength(3);
    // The set has one member because the context keeps the last mouse event and hands it out again
    // for the same native one.
    expect(new Set(heard).size).toBe(1);
    expect(heard[0]).toMatchObject({ type: 'click', target: bar, ctrlKey: true });

    group.removeEventListener('click', hear as never, true);
    bar.addEventListener('click', ((event: HyvSvgMouseEvent) => event.stopPropagation()) as never);
    element?.dispatchEvent(new MouseEvent('click', { bubbles: true }));
    // The bar adds the fourth entry; the group's remaining listener would have added a fifth if
    // the click had not been stopped.
    expect(heard).toHaveLength(4);
  });

  it('tell every listener of a touch the same about holds, and count a cancelled touch as ended', () => {
    const context = createDrawing();
    const { group, bar } = drawBar(context);
    const postEventBubble = vi.fn();
    context.__useTouchManager({ postEventBubble } as unknown as HyvTouchManager);
    const heard: unknown[] = [];
    // The bar hears the touch before the group, whose separate wrapper must still report the
    // block, as it is recorded against the native event.
    bar.addEventListener('touchstart', ((event: HyvSvgTouchEvent) => event.blockTouchHold()) as never);
    group.addEventListener('touchstart', ((event: HyvSvgTouchEvent) => {
      heard.push([event.isTouchHoldBlocked(), event.isInitialTouch()]);
    }) as never);
    bar.addEventListener('touchend', ((event: HyvSvgTouchEvent) => {
      heard.push([event.type, event.getNativeEvent().type]);
      event.stopPropagation();
    }) as never);
    touch(context, 'touchstart', 1);
    touch(context, 'touchstart', 1, 2);
    touch(context, 'touchcancel', 1);
    // The first touch has one finger down and one changed, hence initial; the second has two down
    // and one changed, hence not.
    expect(heard).toEqual([
      [true, true],
      [true, false],
      ['touchend', 'touchcancel'],
    ]);
    expect(postEventBubble).toHaveBeenCalledOnce();
  });

  it('bring keys to every object of a component that listens, but not to those of an earlier drawing', () => {
    const context = createDrawing();
    const { group, bar } = drawBar(context);
    const component = context.__getRoot().parentElement as Element;
    const heard: string[] = [];
    for (const object of [group, bar]) {
      object.addEventListener('keydown', ((event: HyvSvgKeyboardEvent) => {
        heard.push(`${object.getId()} ${event.keyCode} ${event.ctrlKey}`);
      }) as never);
    }
    // This event doesn't bubble and is sent to the element around the drawing, so the objects' own
    // elements never receive it.
    component.dispatchEvent(new KeyboardEvent('keydown', { keyCode: 13 }));
    bar.dispatchDisplayableEvent('keydown', '17');
    // The modifier is not passed here, yet ctrlKey is expected to be true, because key 17 went
    // down just before and was not released.
    bar.dispatchDisplayableEvent('keydown', 65);
    expect(heard).toEqual(
      ['13 false', '17 true', '65 true'].flatMap((key) => [`group ${key}`, `bar ${key}`]),
    );
    // The component stays on the page and still gets the key, but its drawing is gone, so the
    // count stays at three keys times two objects.
    context.__getRoot().remove();
    component.dispatchEvent(new KeyboardEvent('keydown', { keyCode: 13 }));
    expect(heard).toHaveLength(6);
  });
});

describe('places', () => {
  it('lead to an object in a shadow root, and to none beside it', () => {
    document.body.style.margin = '0';
    const context = createDrawing();
    const { bar } = drawBar(context);
    const host = document.createElement('div');
    document.body.replaceChildren(host);
    host.attachShadow({ mode: 'open' }).append(context.__getRoot());
    const find = (clientX: number, clientY: number) => elementFromTouch({ clientX, clientY });
    // With no body margin, window and stage positions agree: 56, 64 lies within the bar, which
    // spans 50 to 70 and 60 to 90.
    expect([find(56, 64), find(900, 64)]).toEqual([bar, null]);
  });

  it.each([
    ['', 1],
    ['zoom: 1.5', 1.5],
    ['transform: scale(0.5)', 0.5],
  ])(
    'lead to the object below a finger, wherever the drawing stands on a scrolled page %s',
    (look, scale) => {
      document.body.style.cssText = `height: 5000px; padding: 700px 0 0 16px; margin: 0; transform-origin: 0 0; ${look}`;
      const context = createDrawing();
      context.__getRoot().before(document.createElement('i'));
      const { bar } = drawBar(context);
      // The scroll distance grows with the scale as the padding does, which keeps the drawing
      // within the window.
      window.scrollTo(0, 600 * scale);
      const { x, y } = context.__getRoot().getBoundingClientRect();
      // Stage distances become window distances: at scale 1.5, the offset 56, 64 becomes 84, 96.
      const [clientX, clientY] = [x + 56 * scale, y + 64 * scale];
      expect(elementFromTouch({ clientX, clientY })).toBe(bar);
      // This call takes page coordinates, so the vertical scroll is added; horizontally the page
      // isn't scrolled.
      expect(context.getRelativePosition(clientX, window.scrollY + clientY)).toMatchObject({ x: 56, y: 64 });

      const clicked: number[] = [];
      bar.addEventListener('click', ((event: HyvSvgMouseEvent) => {
        const native = event.getNativeEvent();
        clicked.push(native.clientX, native.clientY);
      }) as never);
      bar.dispatchDisplayableEvent('click');
      // A dispatched click lands on the bar's top left corner, 50, 60 on the stage.
      expect(clicked).toEqual([x + 50 * scale, y + 60 * scale]);
    },
  );
});
