/*
 * Exercises the pan and zoom canvas, the component built round it and the background light. Most
 * canvas tests share one set-up, a view of 400 by 300 on content of 800 by 500, and compare zoom,
 * pan x and pan y with values that can be worked out by hand. Gestures go through a simulated hand
 * that touches the document, so they pass through the real listeners. The component is tested
 * through small subclasses that record what it calls.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import {
  HyvAgent,
  HyvAnimator,
  HyvPanEvent,
  HyvRect,
  HyvRectangle,
  HyvSolidFill,
  HyvZoomEvent,
} from '../../../toolkit';
import { Hand } from '../../interaction/touches.fixture';
import { createDrawing } from '../../svg/drawing.fixture';
import type { HyvXmlNode } from '../../xml/xml-node';
import { createBackgroundGradient } from './background';
import { HyvPanZoomCanvas } from './canvas';
import { HyvAbstractPanZoomComponent } from './pan-zoom-component';
import type { HyvMaximizeSizeEvent, HyvRestoreSizeEvent } from './size-events';

beforeEach(() => {
  document.body.replaceChildren();
});

afterEach(() => {
  // The gesture tests fake the clock and the touch device; both must be undone before the next
  // test.
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/** A view of 400 by 300 on content of 800 by 500. */
function createCanvas() {
  const context = createDrawing('canvas', 400, 300);
  const canvas = new HyvPanZoomCanvas(context, null, 400, 300);
  context.getStage().addChild(canvas);
  const content = new HyvRect(context, 0, 0, 800, 500);
  content.setFill(new HyvSolidFill('red'));
  canvas.getContentPane().addChild(content);
  // Collects the subtypes in the order they are fired, pan and zoom together.
  const heard: string[] = [];
  for (const type of [HyvPanEvent.TYPE, HyvZoomEvent.TYPE]) {
    canvas.addEventListener(type, (event: HyvPanEvent) => heard.push(event.getSubType()));
  }
  const getPlace = () => [canvas.getZoom(), canvas.getPanX(), canvas.getPanY()];
  return { context, canvas, heard, getPlace };
}

test('fits its content even where the user may not move it, and stays whole without any room', () => {
  const { canvas, heard, getPlace } = createCanvas();
  canvas.setPanningEnabled(false);
  canvas.setZoomingEnabled(false);
  canvas.zoomToFit();
  // 800 * 0.45 = 360 leaves 20 on either side, and 500 * 0.45 = 225 leaves 37.5 above and below.
  expect(getPlace()).toEqual([0.45, 20, 37.5]);
  expect(heard).toEqual(['zoomToFit', 'zooming', 'zoomed', 'panning', 'panned', 'zoomToFitEnd']);
  canvas.panBy(10, 10);
  canvas.zoomBy(0.5);
  expect(getPlace()).toEqual([0.45, 20, 37.5]);
  canvas.zoomToFit(null, new HyvRectangle(100, 100, 0, 0));
  // An empty rectangle gives no scale, so the zoom stays and the point 100, 100 goes to the
  // middle: 200 - 45 = 155 and 150 - 45 = 105.
  expect(getPlace()).toEqual([0.45, 155, 105]);
  // Scripts also write plain records, and null for what is absent.
  canvas.zoomToFit(null, { x: 400, y: 0, w: 800, h: 100 } as HyvRectangle);
  // The middle of these bounds is 800, 50, so the pan is 200 - 360 = -160 and 150 - 22.5 = 127.5.
  expect(getPlace()).toEqual([0.45, -160, 127.5]);
  canvas.zoomToFit(null, null);
  expect([...getPlace(), canvas.calcZoomToFitScale(null)]).toEqual([0.45, 20, 37.5, 0.45]);
  canvas.setMinZoom(null);
  canvas.setSize(30, 30);
  canvas.zoomToFit();
  // A view of 30 has no room left inside the padding. The content is then shown one unit wide
  // rather than with a zoom of 0 or less.
  expect(canvas.getZoom()).toBeCloseTo(1 / 800);
});

test('keeps to its limits, and the chosen point in its place', () => {
  const { canvas, heard, getPlace } = createCanvas();
  canvas.zoomBy(2);
  // The zoom is already at its upper limit of 1, and a zoom that changes nothing fires no event.
  expect(heard).toEqual([]);
  canvas.zoomBy(0.5);
  // Half the size about the middle: 200 - 200 * 0.5 = 100 and 150 - 150 * 0.5 = 75.
  expect(getPlace()).toEqual([0.5, 100, 75]);
  canvas.zoomTo(1, 0, 0);
  // Twice the size about 0, 0 doubles the pan as well.
  expect(getPlace()).toEqual([1, 200, 150]);
  canvas.setMinPanX(0);
  canvas.setMaxPanX(205);
  canvas.panBy(10, 10);
  // 200 + 10 is held at 205, while y has no such limit and reaches 160.
  expect(getPlace()).toEqual([1, 205, 160]);
  canvas.panTo(-50, 0);
  expect(getPlace()).toEqual([1, -50, 0]);
  canvas.setMaxZoom(-3);
  expect([canvas.getNextZoomLevel(0.98), canvas.getPrevZoomLevel(0.12)]).toEqual([1, 0.1]);
});

test('moves on one animator build on each other', () => {
  const { context, canvas, getPlace } = createCanvas();
  const animator = new HyvAnimator(context, 0.3);
  canvas.zoomTo(0.5, 0, 0, animator);
  canvas.panTo(30, 40, animator);
  canvas.zoomTo(1, 30, 40, animator);
  canvas.panBy(5, 5, animator);
  // Nothing moves before the animator plays, though each call has already counted on the one
  // before.
  expect(getPlace()).toEqual([1, 0, 0]);
  animator.play();
  animator.stop(true);
  // The zoom to 1 is about 30, 40, exactly where the pan led, so that point stays; 5 more each way
  // makes 35, 45.
  expect(getPlace()).toEqual([1, 35, 45]);
});

test.each<[string, (hand: Hand) => void]>([
  [
    'two fingers that part',
    (hand) => {
      hand.down(150, 150);
      hand.down(250, 150, 1);
      hand.move(100, 150);
    },
  ],
  [
    'one beside a finger that rests',
    (hand) => {
      hand.down(150, 150);
      // Long enough for the first finger to count as resting before the second comes down.
      vi.advanceTimersByTime(500);
      hand.down(250, 150, 1);
    },
  ],
  [
    'one beside a finger that has moved the map',
    (hand) => {
      hand.down(200, 150);
      hand.move(150, 150);
      hand.down(250, 150, 1);
      vi.advanceTimersByTime(500);
    },
  ],
])('%s zoom', (_, begin) => {
  vi.useFakeTimers();
  vi.spyOn(HyvAgent.getAgent(), 'isTouchDevice').mockReturnValue(true);
  const { canvas } = createCanvas();
  // Starts well below the limit of 1, so the gesture has room to enlarge.
  canvas.zoomTo(0.3);
  const hand = new Hand();
  begin(hand);
  // Taken after the opening moves, since the first case may already have zoomed by then.
  const before = canvas.getZoom();
  for (const x of [270, 290, 310, 330]) {
    hand.move(x, 150, 1);
  }
  // The fingers end 180 apart from 100, or 230 from 150 in the first case. That is a ratio of at
  // least 1.5, so 1.3 leaves some play at the start.
  expect(canvas.getZoom() / before).toBeGreaterThan(1.3);
});

test("an application's own component gets a new canvas for each description, and keeps it for a new size", () => {
  const context = createDrawing('own', 400, 300);
  const loaded: unknown[] = [];
  class Plan extends HyvAbstractPanZoomComponent {
    protected override LoadXmlInitial(mode: string | undefined, element: HyvXmlNode, ...further: unknown[]) {
      loaded.push([mode, element.getName(), ...further]);
    }
  }
  const plan = new Plan(context);
  context.getStage().addChild(plan);
  plan.render('<r><plan/></r>', 400, 300);
  const first = plan.getPanZoomCanvas();
  // Without a description the canvas stays and takes the new size; nothing is loaded, so the list
  // below has three entries, not four.
  plan.render(null, 200, 100);
  expect([plan.getPanZoomCanvas() === first, first?.getSize().w]).toEqual([true, 200]);
  plan.render('<plan/>', 200, 100);
  plan.loadXml('<part/>', 'later', 5);
  expect(loaded).toEqual([
    [undefined, 'plan'],
    [undefined, 'plan'],
    ['later', 'part', 5],
  ]);
  expect(plan.getPanZoomCanvas()).not.toBe(first);
  // The replaced canvas must be gone from the children, with the background still beneath the new
  // one.
  expect(plan.__getChildren()).toEqual([plan.getBackgroundPane(), plan.getPanZoomCanvas()]);
  const states = ['initCollapsed', 'initExpanded', 'hidden', null].map((behavior) =>
    plan.ConvertControlPanelBehaviorStringToInt(behavior),
  );
  expect(states).toEqual([0, 1, 2, 2]);
});

test('a component of an application reads its look, asks for room and shows other content', () => {
  const context = createDrawing('own', 400, 300);
  const heard: string[] = [];
  class Plan extends HyvAbstractPanZoomComponent {
    protected override LoadXmlInitial(_mode: string | undefined, element: HyvXmlNode) {
      this.parseComponentAttrs(element);
    }
    protected override HandleMaximizeEvent(event: HyvMaximizeSizeEvent) {
      heard.push(event.getType());
    }
    protected override HandleRestoreEvent(event: HyvRestoreSizeEvent) {
      heard.push(event.getType());
    }
  }
  const plan = new Plan(context);
  context.getStage().addChild(plan);
  plan.render(
    '<plan skin="dark" skinStyle="fill-type: solid; background-color: red" inlineStyle="background-color: blue"/>',
    400,
    300,
  );
  const fill = plan.getBackgroundPane().getFill() as HyvSolidFill;
  // The inline style wins over the skin's colour, and the fill stays solid as the skin's style
  // asked.
  expect([plan.getSkinName(), fill.getColor()]).toEqual(['dark', 'rgb(0,0,255)']);
  const canvas = plan.getPanZoomCanvas() as HyvPanZoomCanvas;
  canvas.MaximizeSize();
  canvas.RestoreSize();
  expect(heard).toEqual(['hyvMaximizeSize', 'hyvRestoreSize']);
  const content = new HyvRect(context, 0, 0, 720, 100);
  canvas.setContentPane(content);
  // Setting the pane that is already there must neither lose it nor add it twice.
  canvas.setContentPane(canvas.getContentPane());
  canvas.zoomToFit();
  // 360 of the 400 units are free for a width of 720, hence 0.5. The zoom is read from the new
  // pane's matrix.
  expect([canvas.getZoom(), content.getMatrix().getA(), canvas.getNumChildren()]).toEqual([0.5, 0.5, 2]);
});

test('the light behind a component falls on its middle, in its colour', () => {
  const light = createBackgroundGradient(null, 400, 300);
  expect(light.getColors()).toEqual(['#FFFFFF', '#FFFFFF', '#AECDEA', '#7396C8']);
  // The light is 1.7 * 300 = 510 high and starts at -35, so its middle is at 220; the radius is
  // 1.5 * 510 / 2.
  expect([light.getCx(), light.getCy(), light.getRadius()]).toEqual([200, 220, 382.5]);
  const red = createBackgroundGradient('#FF0000', 400, 300);
  // Red is already full and stays at 255. Green rises by the default's share, (205 - 150) / (255 -
  // 150) of 255, which gives 134.
  expect(red.getColors().slice(2)).toEqual(['rgb(255,134,158)', 'rgb(255,0,0)']);
});

test.each([
  ['moved', true, [true, true]],
  ['only zoomed', false, [false, true]],
])('a canvas that can be %s leaves to the page what it has no use for', (_, isPanned, expected) => {
  vi.spyOn(HyvAgent.getAgent(), 'isTouchDevice').mockReturnValue(true);
  const { canvas } = createCanvas();
  canvas.setPanningEnabled(isPanned);
  const prevented: boolean[] = [];
  // Listens on the body, which the event reaches after the canvas has had its say.
  document.body.addEventListener('touchmove', (event) => prevented.push(event.defaultPrevented));
  const hand = new Hand();
  hand.down(150, 150);
  hand.move(150, 130);
  hand.down(250, 150, 1);
  hand.move(250, 190, 1);
  // One finger is used for moving alone, so it is left to the page where panning is off; two
  // fingers zoom in both cases.
  expect(prevented).toEqual(expected);
  const wheel = new WheelEvent('mousewheel', { bubbles: true, cancelable: true });
  canvas.setZoomingEnabled(false);
  document.elementFromPoint(150, 150)?.dispatchEvent(wheel);
  expect(wheel.defaultPrevented).toBe(false);
});
