/*
 * Gives touch tests a clock they control, a hand that dispatches TouchEvents into the page, and a
 * small chart that answers them. A test gets the chart and a hand from createBars, moves the
 * fingers, then reads the flags of the items, the events in heard or the visible tooltip. The hand
 * remembers the fingers that are down, so a finger has to go down before it can move or go up.
 */
import { afterEach, beforeEach, vi } from 'vitest';
import { HyvAgent, HyvEventManager, HyvRect, HyvSelectionHandler, HyvSolidFill } from '..';
import type { HyvContainer } from '../display/container';
import { createDrawing } from '../svg/drawing.fixture';
import type { HyvBaseComponentEvent } from './events/component-event';
import type { LogicalObject } from './logical-object';

/** Each test of the file moves the time itself, and leaves the page empty. */
export function useFakeTime(): void {
  beforeEach(() => {
    vi.useFakeTimers();
  });
  // Restoring the mocks also undoes the touch device spy of createBars, so that no later test
  // inherits it.
  afterEach(() => {
    vi.useRealTimers();
    vi.restoreAllMocks();
    document.body.replaceChildren();
  });
}

/** A hand on the page: its fingers go down on whatever is there, and their events go to that to the end. */
export class Hand {
  /**
   * The latest Touch of each finger that is down, by identifier. Replacing an entry keeps its
   * place in the map, so touches stay in the order in which the fingers went down.
   */
  private readonly __fingers = new Map<number, Touch>();

  down(x: number, y: number, identifier = 0): void {
    const target = document.elementFromPoint(x, y) ?? document.body;
    this.__send('touchstart', this.__place(identifier, target, x, y));
  }

  move(x: number, y: number, identifier = 0, cancelable = true): void {
    // The target comes from the stored touch, not from the point: a finger that goes down at x =
    // 50 and slides to 150 still sends its events to the element it started on.
    this.__send('touchmove', this.__place(identifier, this.__getTarget(identifier), x, y), cancelable);
  }

  up(identifier = 0, type = 'touchend'): void {
    const finger = this.__fingers.get(identifier) as Touch;
    // Taken out before the event is sent, so a lifted finger is in changedTouches, at its last
    // place, but no longer in touches.
    this.__fingers.delete(identifier);
    this.__send(type, finger);
  }

  tap(x: number, y: number, identifier = 0): void {
    this.down(x, y, identifier);
    this.up(identifier);
  }

  private __getTarget(identifier: number): EventTarget {
    return this.__fingers.get(identifier)?.target as EventTarget;
  }

  private __place(identifier: number, target: EventTarget, x: number, y: number): Touch {
    const places = { clientX: x, clientY: y, screenX: x, screenY: y, pageX: x, pageY: y };
    const finger = new Touch({ identifier, target, ...places });
    this.__fingers.set(identifier, finger);
    return finger;
  }

  private __send(type: string, finger: Touch, cancelable = true): void {
    const touches = [...this.__fingers.values()];
    const targetTouches = touches.filter(({ target }) => target === finger.target);
    const lists = { touches, targetTouches, changedTouches: [finger] };
    finger.target.dispatchEvent(new TouchEvent(type, { bubbles: true, cancelable, ...lists }));
  }
}

/** A data item as components have them. */
export class Item implements LogicalObject {
  selected = false;
  hovered = false;

  constructor(readonly id: string) {}

  getId = () => this.id;
  getDatatip = () => `Value of ${this.id}`;
  isSelectable = () => true;
  isSelected = () => this.selected;
  setSelected(selected: boolean): void {
    this.selected = selected;
  }
  showHoverEffect(): void {
    this.hovered = true;
  }
  hideHoverEffect(): void {
    this.hovered = false;
  }
}

/** A component on a touch device with two bars: "a" from 0 to 100 and "b" from 100 to 200, each 100 high. */
export function createBars() {
  vi.spyOn(HyvAgent.getAgent(), 'isTouchDevice').mockReturnValue(true);
  document.body.style.margin = '0';
  const context = createDrawing('chart', 400, 300);
  const root = context.getStage() as HyvContainer;
  const heard: HyvBaseComponentEvent[] = [];
  const manager = new HyvEventManager(context, (event) => heard.push(event));
  const items = { a: new Item('a'), b: new Item('b') };
  // A test can call this again to redraw: the bars are new, but they stand for the same items,
  // whose flags survive.
  const draw = () => {
    root.removeChildren();
    const background = new HyvRect(context, 0, 0, 400, 300);
    background.setFill(new HyvSolidFill('white'));
    root.addChild(background);
    Object.values(items).forEach((item, i) => {
      const bar = new HyvRect(context, i * 100, 0, 100, 100, item.id);
      bar.setFill(new HyvSolidFill('red'));
      manager.associate(bar, item);
      root.addChild(bar);
    });
  };
  draw();
  manager.setSelectionHandler(new HyvSelectionHandler(HyvSelectionHandler.TYPE_MULTIPLE));
  manager.addListeners(root);
  return { context, root, manager, items, heard, draw, hand: new Hand() };
}

/**
 * Goes by the inline style alone. Null means that no tooltip is visible, while a visible one
 * without text gives an empty string.
 */
export function getVisibleTip(): string | null {
  const tips = [...document.querySelectorAll<HTMLElement>('[id^="_hyvTooltip"]')];
  return tips.find((tip) => tip.style.visibility === 'visible')?.textContent ?? null;
}
