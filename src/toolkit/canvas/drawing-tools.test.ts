import { afterEach, expect, test } from 'vitest';
import {
  HyvArc,
  HyvContainer,
  HyvCSSStyle,
  HyvImage,
  HyvLine,
  HyvMarker,
  HyvMatrix,
  HyvOval,
  HyvPatternFill,
  HyvRect,
  type HyvShape,
  HyvSolidFill,
  HyvSolidStroke,
  HyvText,
} from '..';
import {
  HyvCanvasDrawUtils,
  type HyvCanvasImage,
  type HyvCanvasMarker,
  type HyvCanvasText,
  HyvObjDimUtils,
} from '.';
import type { HyvCanvasContainer } from './container';
import type { HyvCanvasContext } from './context';
import { createCanvasDrawing, readPixel } from './drawing.fixture';

afterEach(() => document.body.replaceChildren());

function peerOf<Peer = HyvCanvasContainer>(object: HyvContainer): Peer {
  object.getContext().getStage().addChild(object);
  return object.getImpl() as Peer;
}

function createPen(): CanvasRenderingContext2D {
  const pen = peerOf(new HyvContainer(createCanvasDrawing())).getCtx();
  pen.strokeStyle = 'red';
  return pen;
}

test.each<[string, (context: HyvCanvasContext) => HyvContainer, number[] | null, number[]]>([
  ['a line', (c) => new HyvLine(c, 10, 20, 0, 5), [0, 5, 10, 15], [0, 5, 10, 15]],
  ['an oval', (c) => new HyvOval(c, 50, 50, 20, 10), [30, 40, 40, 20], [30, 40, 40, 20]],
  ['a part of an ellipse', (c) => new HyvArc(c, 9, 9, 9, 5, 0, 90), [0, 4, 18, 10], [0, 4, 18, 10]],
  [
    'a stroked box',
    (c) => {
      const rect = new HyvRect(c, 0, 0, 10, 10);
      rect.setStroke(new HyvSolidStroke('red', 1, 2));
      return rect;
    },
    [0, 0, 10, 10],
    [-1, -1, 12, 12],
  ],
  [
    'a turned child',
    (c) => {
      const rect = new HyvRect(c, 0, 0, 10, 10);
      rect.setMatrix(new HyvMatrix(c, 0, -1, 1, 0));
      return hold(c, rect);
    },
    null,
    [-10, 0, 10, 10],
  ],
  [
    'children of which the last is empty',
    (c) => hold(c, new HyvRect(c, 10, 10, 5, 5), new HyvContainer(c)),
    null,
    [0, 0, 15, 15],
  ],
  ['nothing', hold, null, [0, 0, 0, 0]],
])('it measures %s', (_name, make, own, whole) => {
  const peer = peerOf(make(createCanvasDrawing()));
  const { getDimensions, getDimensionsSelf, getDimensionsSelfWithStroke, getDimensionsWithStroke } =
    HyvObjDimUtils;
  const toList = (box = getDimensionsSelf(peer)) => box && [box.x, box.y, box.w, box.h];
  expect([toList(), toList(getDimensionsWithStroke(peer))]).toEqual([own, whole]);
  expect(toList(getDimensions(peer))).toEqual(own ?? whole);
  expect(toList(getDimensionsSelfWithStroke(peer))).toEqual(own && whole);
});

function hold(context: HyvCanvasContext, ...children: HyvContainer[]): HyvContainer {
  const container = new HyvContainer(context);
  for (const child of children) {
    container.addChild(child);
  }
  return container;
}

test('paint answers what is to be done with an outline', () => {
  const context = createCanvasDrawing();
  const { FILL, NOACTION, STROKE } = HyvCanvasDrawUtils;
  const fills = [null, new HyvSolidFill('#ff0000', 0.5), new HyvSolidFill('none'), new HyvPatternFill()];
  const answers = fills.map((fill) => {
    const rect = new HyvRect(context, 0, 0, 10, 10);
    const peer = peerOf(rect);
    rect.setFill(fill);
    peer.getCtx().fillStyle = 'blue';
    const without = peer.applyDrawAttrs();
    rect.setStroke(new HyvSolidStroke('red'));
    return [without, peer.applyDrawAttrs(), peer.getCtx().fillStyle];
  });
  expect(answers).toEqual([
    [NOACTION, STROKE, 'rgba(0, 0, 0, 0)'],
    [FILL, FILL + STROKE, 'rgba(255, 0, 0, 0.5)'],
    [NOACTION, STROKE, 'rgba(0, 0, 0, 0)'],
    [FILL, FILL + STROKE, 'rgba(0, 0, 0, 0)'],
  ]);
  const pen = createPen();
  pen.fillStyle = '#0000ff';
  HyvCanvasDrawUtils.applyDrawAttrs(pen, peerOf(new HyvRect(context, 0, 0, 1, 1)));
  expect(pen.fillStyle).toBe('#0000ff');
});

test.each<[string, (pen: CanvasRenderingContext2D) => void, string]>([
  ['a level line on whole pixels', (pen) => HyvCanvasDrawUtils.drawLine(pen, 5, 10, 15, 10), '10 5-15'],
  [
    'a line onwards',
    (pen) => {
      pen.moveTo(3, 10.5);
      HyvCanvasDrawUtils.continueLine(pen, 5, 10, 15, 10);
    },
    '10 3-15',
  ],
  [
    'dashes backwards',
    (pen) => HyvCanvasDrawUtils.drawDashedLine(pen, 30, 10.5, 0, 10.5, '10'),
    '10 0-10 20-30',
  ],
  [
    'a last dash that is cut',
    (pen) => HyvCanvasDrawUtils.drawLine(pen, 0, 10.5, 25, 10.5, '10'),
    '10 0-10 20-25',
  ],
  [
    'an odd pattern',
    (pen) => HyvCanvasDrawUtils.drawDashedLine(pen, 0, 10.5, 20, 10.5, '5,3,2'),
    '10 0-5 8-10 15-18',
  ],
  ['a circle', (pen) => HyvCanvasDrawUtils.drawEllipse(pen, 10.5, 10.5, 5, null), '10 5-6 15-16'],
  ['an open line', (pen) => HyvCanvasDrawUtils.drawPolyline(pen, [0, 10, 9, 10, 9, 30, 30, 30]), '10 0-10'],
  ['a box that it fills at once', (pen) => HyvCanvasDrawUtils.drawRect(pen, 5, 5, 20, 9), '10 5-26'],
  [
    'a box with round corners',
    (pen) => {
      // Older web views don't have it.
      pen.roundRect = undefined as never;
      HyvCanvasDrawUtils.drawRoundRect(pen, '5.5' as never, 5.5, 20, 9, 3);
    },
    '10 5-6 25-26',
  ],
])('it traces %s', (_name, trace, ink) => {
  const pen = createPen();
  pen.fillStyle = 'red';
  pen.beginPath();
  trace(pen);
  pen.stroke();
  const row = Array.from({ length: 40 }, (_, x) => readPixel(pen.canvas, x, 10)[3] > 127);
  const edges = row.flatMap((isInk, x) => (isInk === (row[x - 1] ?? false) ? [] : [x]));
  expect(
    `10 ${edges
      .map((x, i) => (i % 2 ? `-${x}` : ` ${x}`))
      .join('')
      .trim()}`,
  ).toBe(ink);
});

test('a text and its font are asked for, and changed', () => {
  const context = createCanvasDrawing();
  const text = new HyvText(context, 'Hall', 9, 9);
  const peer = peerOf<HyvCanvasText>(text);
  const angles = [90, 450, -90, 720].map((angle) => {
    peer.setAngle(angle);
    return peer.getAngle();
  });
  expect(angles).toEqual([270, 270, -90, 0]);
  expect([peer.getAnchor(), peer.getBaseline(), peer.getRotatePoint()]).toEqual([null, 'top', null]);
  peer.alignStart();
  peer.alignBaseline();
  peer.setRotatePoint(5, 7);
  expect([peer.getAnchor(), peer.getBaseline()]).toEqual(['start', null]);
  expect(peer.getRotatePoint()).toMatchObject({ x: 5, y: 7 });
  const style = new HyvCSSStyle('font-size: 12px');
  text.setCSSStyle(style);
  expect([peer.getFontFamily(), style.getStyle('font-family')]).toEqual(Array(2).fill('tahoma, sans-serif'));
  peer.setFontFamily('serif');
  expect([peer.getFontFamily(), style.getStyle('font-family')]).toEqual(['serif', 'serif']);

  const pen = createPen();
  HyvCanvasDrawUtils.drawText(pen, 'I', 0, 0, 0, 0, 0, 'serif', '12px', 'italic', 'bold', null, 'center');
  expect([pen.font, pen.textBaseline, pen.textAlign]).toEqual([
    'italic bold 12px serif',
    'alphabetic',
    'center',
  ]);
});

test('markers and images tell their geometry', () => {
  const context = createCanvasDrawing();
  const triangle = peerOf<HyvCanvasMarker>(new HyvMarker(context, HyvMarker.TRIANGLE_UP, 0, 0, 10, 20));
  expect(triangle.getPoints()).toHaveLength(6);
  expect(triangle.getPoints()).toEqual(expect.arrayContaining([0, 10, 5]));
  expect([triangle.getBounds(), triangle.getCmds()]).toMatchObject([{ w: 10, h: 20 }, null]);
  const circle = peerOf<HyvCanvasMarker>(new HyvMarker(context, HyvMarker.CIRCLE, 10, 20, 8, 8));
  expect([circle.getCx(), circle.getCy(), circle.getRadius(), circle.getPoints()]).toEqual([
    14,
    24,
    4,
    undefined,
  ]);
  const image: HyvShape = new HyvImage(context, 'a.png', 0, 0, 5, 5);
  peerOf<HyvCanvasImage>(image).setImage('b.png', 1, 2, 3, 4);
  expect([(image as HyvImage).getSrc(), image.getDimensions()]).toMatchObject([
    'b.png',
    { x: 1, y: 2, w: 3, h: 4 },
  ]);
});
