import { afterEach, describe, expect, it } from 'vitest';
import {
  HyvAnimator,
  HyvAnimFadeIn,
  HyvArc,
  HyvClientBehavior,
  HyvColorUtils,
  HyvCSSStyle,
  HyvLayoutUtils,
  HyvMath,
  HyvMatrix,
  HyvPolygon,
  HyvRect,
  HyvRectangle,
  HyvSolidFill,
  HyvText,
  HyvTextArea,
  HyvTextUtils,
} from '.';
import { createCanvasDrawing } from './canvas/drawing.fixture';
import { HyvChart } from './charts';
import { HyvLedGauge } from './charts/gauges';
import type { HyvContext } from './context/context';
import type { HyvContainer } from './display/container';
import { HyvTextFormatted } from './extras';
import { createDrawing } from './svg/drawing.fixture';

afterEach(() => document.body.replaceChildren());

function measure(context: HyvContext, object: HyvContainer): unknown {
  context.getStage().addChild(object);
  return object.getDimensions();
}

/** What a script does with numbers, which it may have got as texts. */
const reckonings: [string, (context: HyvContext, write: (value: number) => number) => unknown][] = [
  [
    'arcs',
    (context, n) => measure(context, new HyvArc(context, n(50), n(60), n(20), n(9), n(10), n(80), 'PIE')),
  ],
  [
    'changed arcs',
    (context, n) => {
      const arc = new HyvArc(context, 0, 0, 20, 20, 0, 0, 'CHORD');
      arc.setCx(n(50));
      arc.setArc(n(10), n(80));
      return measure(context, arc);
    },
  ],
  [
    'text areas',
    (context, n) => {
      const area = new HyvTextArea(context, n(10), n(20));
      area.setMaxWidth(n(40));
      area.setText('several lines of text');
      return measure(context, area);
    },
  ],
  [
    'places',
    (context, n) => {
      const rect = new HyvRect(context);
      const space = new HyvRectangle(10, 10, 100, 100);
      HyvLayoutUtils.position(space, 'top', rect, n(20), n(10), n(5));
      rect.setTranslateX(n(7));
      return [space, rect.getTranslateX() + 1, rect.getMatrix().getTy()];
    },
  ],
  [
    'matrices',
    (context, n) => {
      const matrix = new HyvMatrix(context, n(2), n(0), n(0), n(2), n(1), n(3));
      const point = matrix.transformPoint({ x: 1, y: 1 });
      matrix.translate(n(1), n(2));
      return [point, matrix.getTx(), matrix.getTy()];
    },
  ],
  [
    'times',
    (context, n) => [
      new HyvAnimator(context, n(0.5), n(1)).GetTotalDuration(),
      new HyvAnimFadeIn(context, [], n(2), n(1)).getDuration(),
    ],
  ],
  [
    'sizes',
    (context, n) =>
      [HyvChart, HyvLedGauge].map((type) => {
        const drawing = type.newInstance(context);
        drawing.render({}, n(200), n(100));
        return measure(context, drawing);
      }),
  ],
  ['steps', (_, n) => HyvMath.interpolateNumber(n(1), n(3), n(0.5))],
];

/** Calls with what scripts and servers have, and what comes of them. */
const calls: [string, (context: HyvContext) => unknown, unknown][] = [
  ['a number as text', (context) => new HyvText(context, 42 as never).getText(), '42'],
  [
    'a number in lines',
    (context) => {
      const area = new HyvTextArea(context);
      area.setText(42 as never);
      return area.getTextString();
    },
    '42',
  ],
  ['a year as tip', () => HyvTextUtils.formatTextString(2026), '2026'],
  [
    'a year as label',
    (context) => {
      const rect = new HyvRect(context);
      rect.setAriaProperty('label', 2026);
      return rect.getAriaProperty('label');
    },
    '2026',
  ],
  [
    'a record as rectangle',
    (context) => {
      const rect = new HyvRect(context);
      rect.setRect({ x: 1, y: 2, w: 3, h: 4 });
      return measure(context, rect);
    },
    new HyvRectangle(1, 2, 3, 4),
  ],
  [
    'a record as font',
    (context) => {
      const text = new HyvText(context, 'text');
      HyvTextUtils.applyFont(text, { bold: true });
      const fill = text.getFill() as HyvSolidFill;
      return [fill.getColor(), fill.getAlpha(), text.getCSSStyle()?.getFontSize()];
    },
    ['#000000', 1, '12'],
  ],
  [
    'a style without values',
    () => {
      const style = new HyvCSSStyle('color: red');
      style.setCSSStyle('padding', 4);
      style.setCSSStyle('color', undefined);
      return style.toString();
    },
    'padding:4; ',
  ],
  [
    'no colour',
    () => [HyvColorUtils.getPound(null), HyvColorUtils.isRGBA(null), HyvColorUtils.invert(null)],
    ['#000000', false, 'rgba(0,0,0,0)'],
  ],
  [
    'a flag as text',
    (context) => {
      const polygon = new HyvPolygon(context, [0, 0, 9, 9]);
      polygon.setVisible('false' as never);
      polygon.setMouseEnabled('true' as never);
      polygon.setPoints(null);
      return [polygon.getVisible(), polygon.isMouseEnabled(), polygon.getPoints()];
    },
    [false, true, []],
  ],
  ['no object', (context) => context.getStage().contains(null, true), false],
  [
    'no vertical radius',
    (context) => (measure(context, new HyvArc(context, 50, 50, 20, null as never, 0, 90)) as HyvRectangle).y,
    30,
  ],
  ['no closure', (context) => new HyvArc(context, 50, 50, 20, 20, 0, 90, null).getClosure(), 'OPEN'],
  [
    'formatted text in a narrow place',
    (context) => {
      const text = new HyvTextFormatted(context);
      text.setText('a <b>long</b> text');
      text.setMaxWidth(20);
      return text.getText().includes('...');
    },
    false,
  ],
  [
    'paint without a display object',
    (context) => {
      const peer = context.getImplFactory().newRect(0, 0, 1, 1);
      peer.setFill(new HyvSolidFill('red'));
      return (peer.getFill() as HyvSolidFill).getColor();
    },
    'rgb(255,0,0)',
  ],
  [
    'properties of a behaviour',
    () => {
      const behavior = new HyvClientBehavior('drill');
      behavior.setProperty('row', 7);
      return behavior.getProperties();
    },
    { row: 7 },
  ],
];

describe.each([
  ['SVG', createDrawing],
  ['a canvas', createCanvasDrawing],
] as [string, () => HyvContext][])('on %s', (_, create) => {
  it.each(reckonings)('%s are reckoned from texts as from numbers', (_, reckon) => {
    const fromTexts = reckon(create(), String as never);
    expect(fromTexts).toEqual(reckon(create(), (value) => value));
  });

  it.each(calls)('%s is taken', (_, call, result) => {
    expect(call(create())).toEqual(result);
  });
});
