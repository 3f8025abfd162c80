import { expect, test } from 'vitest';
import {
  HyvFont,
  HyvLinearGradientFill,
  HyvLinearGradientStroke,
  HyvMatrix,
  HyvPatternFill,
  HyvSolidFill,
  HyvSolidStroke,
  HyvStroke,
} from '..';

test('a solid fill takes its alpha from the colour unless one is given', () => {
  const cases: [fill: HyvSolidFill, color: string, alpha: number][] = [
    [new HyvSolidFill(), 'none', 0],
    [new HyvSolidFill('transparent'), 'rgb(255,255,255)', 0],
    [new HyvSolidFill('#80FF0000'), 'rgb(255,0,0)', 128 / 255],
    [new HyvSolidFill('red', 0.5), 'red', 0.5],
  ];
  for (const [fill, color, alpha] of cases) {
    expect([fill.getColor(), fill.getAlpha()]).toEqual([color, alpha]);
  }
});

test('paint in use stays as it is, and its clone can change', () => {
  const stroke = new HyvSolidStroke('red', null, 2);
  stroke.setType(HyvStroke.DOTTED, '2,2');
  stroke.setId('paint1');
  stroke.__lock();
  stroke.setColor('blue');
  stroke.setWidth(5);
  stroke.setType(HyvStroke.SOLID);
  const copy = stroke.clone();
  copy.setWidth(3);
  expect([stroke.getColor(), stroke.getWidth(), stroke.getDash()]).toEqual(['red', 2, '2,2']);
  expect([copy.getColor(), copy.getAlpha(), copy.getWidth(), copy.getDash(), copy.getId()]).toEqual([
    'red',
    1,
    3,
    '2,2',
    undefined,
  ]);
});

test('dashes follow the type of a stroke', () => {
  const stroke = new HyvSolidStroke('red');
  stroke.setLineJoin(HyvStroke.BEVEL);
  stroke.setStyle(HyvStroke.DASHED_DOTTED);
  expect([stroke.getDash(), stroke.getLineJoin()]).toEqual(['6,4,3,4', 'bevel']);
  stroke.setStyle(HyvStroke.SOLID, '1,1');
  expect(stroke.getDash()).toBe('1,1');
  stroke.setType(HyvStroke.SOLID, '1,1');
  expect(stroke.getDash()).toBeNull();
});

test('gradients spread their colours evenly and copy their angle', () => {
  const four = new HyvLinearGradientFill(0, ['red', 'green', 'blue', 'tan']);
  expect(four.getStops()).toEqual([0, 0.3333333333333333, 0.6666666666666666, 1]);
  expect(four.getAlphas()).toEqual([1, 1, 1, 1]);
  expect(new HyvLinearGradientFill(0, ['red']).getStops()).toEqual([0, 1]);

  const stroke = new HyvLinearGradientStroke(30, ['red', 'blue'], null, null, [0, 0, 5, 5], 4);
  const angles = [450, 0, -400, 360].map((angle) => {
    stroke.setAngle(angle);
    return stroke.getAngle();
  });
  expect(angles).toEqual([90, 90, -40, 360]);
  const copy = stroke.clone();
  expect([copy.getAngle(), copy.getWidth(), copy.getBounds(), copy.getColors()]).toEqual([
    360,
    4,
    [0, 0, 5, 5],
    ['red', 'blue'],
  ]);
});

test('a pattern keeps to a matrix of its own', () => {
  const fill = new HyvPatternFill();
  const matrix = new HyvMatrix(null, 2);
  fill.setMatrix(matrix);
  const other = new HyvPatternFill('lC', 'red');
  other.setMatrix(matrix);
  expect([fill.getMatrix(), other.getMatrix().isIdentity()]).toEqual([matrix, true]);
  const copy = fill.clone();
  expect([copy.getPattern(), copy.getMatrix().equals(matrix), copy.getMatrix() === matrix]).toEqual([
    'sDUL',
    true,
    false,
  ]);
});

test('a font becomes a style', () => {
  expect(new HyvFont().getCSSStyle().toString()).toBe('color:#000000; font-size:12; ');
  expect(new HyvFont(9, 'red', 1, 'Arial', true, true, true).getCSSStyle().toString()).toBe(
    'color:red; font-family:Arial; font-size:9; font-style:italic; font-weight:bold; text-decoration:underline; ',
  );
});
