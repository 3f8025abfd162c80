import { afterEach, expect, test, vi } from 'vitest';
import {
  HyvArc,
  HyvCircle,
  HyvContainer,
  HyvCSSStyle,
  HyvImage,
  HyvLine,
  HyvLinearGradientFill,
  HyvMarker,
  HyvMatrix,
  HyvOval,
  HyvPoint,
  HyvRadialGradientFill,
  HyvRect,
  type HyvShape,
  HyvSolidFill,
  HyvSolidStroke,
  HyvStroke,
  HyvText,
  HyvTextArea,
} from '..';
import type { HyvCanvasContext } from './context';
import { createCanvasDrawing, paint, readPixel } from './drawing.fixture';
import { HyvCanvasStage } from './stage';

const RED = [255, 0, 0, 255];
const NOTHING = [0, 0, 0, 0];
const redDot = `data:image/svg+xml,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" width="10" height="10"><path fill="red" d="M0 0h10v10H0z"/></svg>',
)}`;

afterEach(() => {
  vi.restoreAllMocks();
  document.body.replaceChildren();
});

function add<Shape extends HyvShape>(context: HyvCanvasContext, shape: Shape, color?: string): Shape {
  if (color) {
    shape.setFill(new HyvSolidFill(color));
  }
  context.getStage().addChild(shape);
  return shape;
}

test('all changes together cost one painting, and one that is asked for meanwhile comes after it', async () => {
  const context = createCanvasDrawing();
  const render = vi.spyOn(HyvCanvasStage.prototype, 'render');
  render.mockImplementationOnce(() => context.queueRender());
  for (let i = 0; i < 3; i += 1) {
    context.queueRender();
  }
  await vi.waitFor(() => expect(render).toHaveBeenCalledTimes(2));
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(render).toHaveBeenCalledTimes(2);
});

test('what the canvas refuses is left out, and the rest is painted', () => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {});
  const context = createCanvasDrawing();
  add(context, new HyvCircle(context, 50, 50, -5), 'blue');
  const beyond = new HyvRadialGradientFill(['red', 'blue'], null, [0, 1.5]);
  add(context, new HyvRect(context, 0, 0, 20, 20)).setFill(beyond);
  add(context, new HyvRect(context, 30, 0, 20, 20), 'red');
  const canvas = paint(context);
  expect([readPixel(canvas, 10, 10), readPixel(canvas, 40, 10)]).toEqual([NOTHING, RED]);
  expect(log).toHaveBeenCalledTimes(2);
});

test('places that come as texts are those of the numbers', () => {
  const draw = (...[left, top, right, size]: number[]) => {
    const context = createCanvasDrawing();
    add(context, new HyvRect(context, left, top, size, size), 'red').setCornerRadius(5, 5);
    add(context, new HyvLine(context, left, top, right, top)).setStroke(new HyvSolidStroke('blue'));
    add(context, new HyvText(context, 'here', right, top), 'red');
    return paint(context).toDataURL();
  };
  const places = [10, 20, 90, 30];
  expect(draw(...(places.map(String) as never[]))).toBe(draw(...places));
});

test('images appear beside one that is missing, which is asked for once', async () => {
  const context = createCanvasDrawing();
  const render = vi.spyOn(HyvCanvasStage.prototype, 'render');
  add(context, new HyvImage(context, 'data:image/png,broken', 0, 0, 20, 20));
  add(context, new HyvImage(context, redDot, 30, 0, 20, 20));
  add(context, new HyvMarker(context, [redDot], 60, 0, 20, 20));
  context.queueRender();
  const canvas = context.getStage().getImpl() as HyvCanvasStage;
  const readAll = () => [10, 40, 70].map((x) => readPixel(canvas.getCanvasRoot(), x, 10));
  await vi.waitFor(() => expect(readAll()).toEqual([NOTHING, RED, RED]));
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(render).toHaveBeenCalledTimes(2);
});

test.each<[string, (context: HyvCanvasContext) => HyvShape, number[]]>([
  [
    'a translucent square marker once',
    (c) => new HyvMarker(c, HyvMarker.SQUARE, 0, 0, 20, 20),
    [255, 0, 0, 128],
  ],
  ['nothing of a flat oval', (c) => new HyvOval(c, 10, 10, 10, 0), NOTHING],
  [
    'an open arc whose fill is set last',
    (c) => new HyvArc(c, 10, 10, 10, 10, 0, 360, 'OPEN'),
    [255, 0, 0, 128],
  ],
])('it paints %s', (_name, make, color) => {
  const context = createCanvasDrawing();
  add(context, make(context)).setFill(new HyvSolidFill('red', 0.5));
  expect(readPixel(paint(context), 9, 12)).toEqual(color);
});

test('a gradient without a real box spans that of the shape, and a shape without one goes unpainted', () => {
  const context = createCanvasDrawing();
  const fill = new HyvLinearGradientFill(
    0,
    ['red', 'red', 'blue', 'blue'],
    null,
    [0, 0.5, 0.5, 1],
    [0, 0, 0, 0],
  );
  const rect = add(context, new HyvRect(context, 100, 0, 100, 20));
  rect.setFill(fill);
  const custom = context.getImplFactory().newMarker(HyvMarker.CUSTOM);
  custom.setFill(fill);
  expect(custom.getFill()).toBe(fill);
  const canvas = paint(context);
  expect([readPixel(canvas, 110, 10), readPixel(canvas, 190, 10)]).toEqual([RED, [0, 0, 255, 255]]);
});

test('dashes leave gaps, and lengths that make no sense leave the line solid', () => {
  const context = createCanvasDrawing();
  for (const [i, dash] of ['10', '0,0', '-5'].entries()) {
    const stroke = new HyvSolidStroke('red', 1, 2);
    stroke.setStyle(HyvStroke.DASHED, dash, null, HyvStroke.BUTT);
    add(context, new HyvLine(context, 0, 10 * i + 5.5, 100, 10 * i + 5.5)).setStroke(stroke);
  }
  const canvas = paint(context);
  expect([5, 15, 25].map((y) => readPixel(canvas, 15, y))).toEqual([NOTHING, RED, RED]);
});

test('dashed lines that lead far out of sight are painted at once', () => {
  const context = createCanvasDrawing();
  const stroke = new HyvSolidStroke('red', 1, 2);
  stroke.setStyle(HyvStroke.DASHED, '10', null, HyvStroke.BUTT);
  add(context, new HyvLine(context, -3e7, 5.5, 3e7, 5.5)).setStroke(stroke);
  add(context, new HyvLine(context, -3e7, 15, 3e7, 16)).setStroke(stroke);
  const start = performance.now();
  const canvas = paint(context);
  for (const y of [5, 15]) {
    expect([5, 15].map((x) => readPixel(canvas, x, y))).toEqual([RED, NOTHING]);
  }
  expect(performance.now() - start).toBeLessThan(500);
});

test('a text area shows what it was given last, all of it aligned alike', () => {
  const context = createCanvasDrawing();
  const area = add(context, new HyvTextArea(context, 200, 0));
  area.setCSSStyle(new HyvCSSStyle('font-size: 12px'));
  area.setMaxWidth(60);
  area.setText('one two three four five six seven');
  area.setText('one two three four');
  area.alignEnd();
  const { x, w } = area.getDimensions() ?? { x: 0, w: 0 };
  expect([area.getNumLines(), x + w]).toEqual([2, 200]);
  const pen = paint(context).getContext('2d') as CanvasRenderingContext2D;
  const hasInk = (left: number, top: number) =>
    pen.getImageData(left, top, 100, 30).data.some((channel) => channel > 0);
  expect([hasInk(100, 0), hasInk(201, 0), hasInk(100, 35)]).toEqual([true, false, false]);
  expect(new HyvText(context, null, 0, 0).getTextString()).toBe('');
  // A canvas paints each blank.
  const [narrow, wide] = ['a b', 'a   b'].map((text) => new HyvText(context, text, 0, 0).getDimensions()?.w);
  expect(wide).toBeGreaterThan(Number(narrow));
});

test('boxes are reckoned from what the shapes know, in the space of their container', () => {
  const context = createCanvasDrawing();
  const group = new HyvContainer(context);
  context.getStage().addChild(group);
  expect(group.getDimensions()).toMatchObject({ x: 0, y: 0, w: 0, h: 0 });
  const rect = new HyvRect(context, 0, 0, 10, 20);
  rect.setMatrix(new HyvMatrix(context, 0, -1, 1, 0, 5, 7));
  rect.setStroke(new HyvSolidStroke('red', 1, 2));
  group.addChild(rect);
  expect(group.getDimensions()).toMatchObject({ x: -15, y: 7, w: 20, h: 10 });
  expect(group.getDimensionsWithStroke()).toMatchObject({ x: -16, y: 6, w: 22, h: 12 });
  const corner = rect.localToStage(new HyvPoint(10, 20));
  expect(corner).toMatchObject({ x: -15, y: 17 });
  expect(rect.stageToLocal(corner)).toMatchObject({ x: 10, y: 20 });
  expect(context.getRelativePosition(5, 5)).toBeNull();
});

test('a clear stop of a gradient may have no colour', () => {
  const context = createCanvasDrawing();
  const fill = new HyvLinearGradientFill(0, ['none', 'red'], [0, 1], [0, 0.5]);
  add(context, new HyvRect(context, 0, 0, 100, 20)).setFill(fill);
  const canvas = paint(context);
  expect([readPixel(canvas, 0, 10)[3], readPixel(canvas, 90, 10)]).toEqual([expect.closeTo(0, -1), RED]);
});
