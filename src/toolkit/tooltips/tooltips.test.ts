import { describe, expect, it, vi } from 'vitest';
import { useFakeTime } from '../interaction/touches.fixture';
import '../../pages/css/hyvm.css';
import { HyvAgent, HyvHtmlTooltipManager } from '..';

/** The height of a line. */
const LINE = 14;
const [windowWidth, windowHeight] = [
  document.documentElement.clientWidth,
  document.documentElement.clientHeight,
];

useFakeTime();

const useTouch = () => vi.spyOn(HyvAgent.getAgent(), 'isTouchDevice').mockReturnValue(true);
const useMouse = () => vi.spyOn(HyvAgent.getAgent(), 'isTouchDevice').mockReturnValue(false);

/** The tip in sight, as its text and its box. */
function see(): { text: string | null; left: number; top: number; right: number; bottom: number } | null {
  const tip = document.querySelector<HTMLElement>('#tip');
  if (tip?.style.visibility !== 'visible') {
    return null;
  }
  const { left, top, right, bottom } = tip.getBoundingClientRect();
  return { text: tip.textContent, left, top, right, bottom };
}

describe('under a finger, a tip', () => {
  it('stands centred above it, as wide as it needs wherever it stood before', () => {
    useTouch();
    const manager = new HyvHtmlTooltipManager('tip');
    const widths = [200, windowWidth - 5, 200].map((x) => {
      manager.showDatatip(x, 200, 'Series: Sales<br>Value: <b>5</b>');
      const tip = see();
      expect(tip?.text).toBe('Series: Sales\nValue: <b>5</b>');
      expect(tip?.bottom).toBeCloseTo(170);
      expect(tip?.top).toBeLessThan(170 - 2 * LINE);
      return (tip?.right ?? 0) - (tip?.left ?? 0);
    });
    expect(new Set(widths).size).toBe(1);
    expect(manager.getTooltipBox()).toMatchObject({ x: Math.trunc(200 - widths[0] / 2) });
    manager.hideTooltip();
    expect([see(), manager.getTooltipBox().w]).toEqual([null, expect.any(Number)]);
  });

  it.each([0, windowWidth])('can be read whole at %i, however long it is', (x) => {
    useTouch();
    const manager = new HyvHtmlTooltipManager('tip');
    for (const text of ['value '.repeat(80), 'x'.repeat(400)]) {
      manager.showTooltip(x, 1, text);
      const tip = see();
      expect(tip?.left).toBeGreaterThanOrEqual(2);
      expect(tip?.right).toBeLessThanOrEqual(windowWidth - 2);
      expect(tip?.top).toBe(2);
      expect(document.querySelector('#tip')?.scrollWidth).toBeLessThanOrEqual(windowWidth);
      expect(manager.__isRightAdjusted()).toBe(x > 0);
    }
  });
});

describe('beside a mouse, a tip', () => {
  it('comes after a rest, at the last place, and then at once until it is hidden', () => {
    useMouse();
    const manager = new HyvHtmlTooltipManager('tip');
    manager.showTooltip(0, 0, '');
    expect(vi.getTimerCount()).toBe(0);
    manager.showTooltip(10, 10, 'first', null, true, 'red');
    vi.advanceTimersByTime(400);
    manager.showTooltip(30, 40, 'second', null, true, 'blue');
    expect(see()).toBeNull();
    vi.advanceTimersByTime(100);
    expect(see()).toMatchObject({ text: 'second', left: 30, top: 62 });
    expect(document.querySelector<HTMLElement>('#tip')?.style.borderColor).toBe('red');
    manager.showTooltip(50, 40, 'third', null, true);
    expect(see()).toMatchObject({ text: 'third', left: 50 });
    manager.hideTooltip();
    manager.showTooltip(50, 40, 'fourth', null, true);
    manager.hideTooltip();
    vi.runAllTimers();
    expect(see()).toBeNull();
  });

  it.each([
    'position: relative; width: 100px; margin: 40px',
    'position: relative; height: 200px; margin: 0; overflow: auto',
    'zoom: 1.25',
  ])('stands in its place also where the body has %s', (style) => {
    useMouse();
    document.documentElement.style.overflow = 'hidden';
    document.body.style.cssText = style;
    const content = document.createElement('div');
    content.style.height = '2000px';
    document.body.append(content);
    document.body.scrollTop = 700;
    const manager = new HyvHtmlTooltipManager('tip');
    for (const [left, top] of [
      [150, 100],
      [50, 60],
    ]) {
      manager.showTextAtPosition(left, top, 'value');
      expect([see()?.left, see()?.top].map((place) => Math.round(place ?? 0))).toEqual([left, top]);
    }
    content.remove();
    document.body.removeAttribute('style');
    document.documentElement.removeAttribute('style');
  });

  it('turns to the other side at an edge, and in pages that read from the right', () => {
    useMouse();
    const manager = new HyvHtmlTooltipManager('tip');
    manager.showDatatip(100, 100, 'value');
    expect(see()).toMatchObject({ left: 112, bottom: 88 });
    manager.showDatatip(windowWidth - 5, 5, 'value');
    expect(see()).toMatchObject({ right: windowWidth - 17, top: 17 });
    manager.showTextAtPosition(5, windowHeight - 5, 'value');
    expect(see()).toMatchObject({ left: 5, bottom: windowHeight - 5 });
    vi.spyOn(HyvAgent.getAgent(), 'isRightToLeft').mockReturnValue(true);
    document.documentElement.dir = 'rtl';
    manager.showDatatip(100, 100, 'value');
    expect(see()).toMatchObject({ right: 88, bottom: 88 });
    manager.hideTooltip();
    expect(document.documentElement.scrollWidth).toBe(windowWidth);
    document.documentElement.removeAttribute('dir');
  });
});
