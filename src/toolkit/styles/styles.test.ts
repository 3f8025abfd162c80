/*
 * Checks how style text becomes property values, numbers, gradients and text again. Most cases
 * build a HyvCSSStyle from declarations and compare what its getters answer; gradients are also
 * parsed directly. Two things reach beyond a single style: the static name tables, which an
 * application may extend, and the direction of the document. Tests that change either one register
 * the undoing before they go on to their checks.
 */
import { expect, onTestFinished, test } from 'vitest';
import { HyvCSSStyle, type HyvLinearGradient } from '..';
import { HyvStyleUtils } from '../extras';
import { parseCSSGradient } from './gradient-text';

test('declarations are read by the rules of their property', () => {
  // A null expects the property to be unset. Where a shorthand has several values, they land on
  // the sides, and an earlier single value of the shorthand stays: after "4px" and then "1px 2px",
  // padding is still "4px" while padding-top is "1px". Words such as "constructor" and "toString"
  // stand for names that every object inherits; they must not be found as values.
  const cases: [text: string, properties: Record<string, string | null>][] = [
    ['color: RED', { color: '#FF0000' }],
    ['color: red; color: inherit; Color: blue', { color: '#FF0000', Color: 'blue' }],
    ['color: red !important; nothing; : x; color:', { color: null }],
    ['background-color: transparent', { 'background-color': '#00FFFFFF' }],
    ['border: 1px solid #95B6D4', { 'border-width': '1px', 'border-color': '#95B6D4', border: null }],
    ['border: none', { 'border-width': '0' }],
    ['border-top: thick solid rgb(1, 2, 3)', { 'border-top-width': '6', 'border-top-color': 'rgb(1,2,3)' }],
    ['border-top: none red', { 'border-top-width': null, 'border-top-color': '#FF0000' }],
    ['border-color: steelblue', { 'border-color': 'steelblue' }],
    ['border-color: #80FF0000', { 'border-color': '#FF0000' }],
    [
      'border-color: rgb(1, 2, 3) #00FF00',
      { 'border-top-color': 'rgb(1, 2, 3)', 'border-left-color': '#00FF00' },
    ],
    [
      'color: constructor; border-width: toString; font-size: valueOf',
      { color: null, 'border-width': '0px', 'font-size': '11px' },
    ],
    ['border-width: 1 2 3 4 5', { 'border-width': null, 'border-top-width': null }],
    ['border-radius: 3px / 5px', { 'border-radius': '3px 5px' }],
    ['border-radius: 3px 4px', { 'border-radius': '3px' }],
    ['border-radius: abc', { 'border-radius': '0px' }],
    ['padding: 4px; padding: 1px 2px', { padding: '4px', 'padding-top': '1px', 'padding-right': '2px' }],
    ['margin-top: 2px; margin: auto', { margin: '8', 'margin-top': null }],
    ['font-size: large', { 'font-size': '18px' }],
    ['font-size: big', { 'font-size': '11px' }],
    ['background-repeat: Repeat No-Repeat', { 'background-repeat': 'repeat-x' }],
  ];
  for (const [text, properties] of cases) {
    const style = new HyvCSSStyle(text);
    const read = Object.keys(properties).map((name) => [name, style.getStyle(name)]);
    // The text is passed as the message, so that a failure names its declaration.
    expect(Object.fromEntries(read), text).toEqual(properties);
  }
});

test('numbers come from the side before the shorthand', () => {
  const style = new HyvCSSStyle(
    'padding: 1px 1px 0px 2px; padding-left: 6px; margin: auto; border-left: 3px',
  );
  // The left padding is 6 from its own declaration, not 2 from the shorthand; the other sides fall
  // back to the shorthand. "auto" counts as a margin of 8, and getBorderWidth answers 3 though
  // only the left border was given.
  expect([
    style.getPaddingTop(),
    style.getPaddingRight(),
    style.getPaddingBottom(),
    style.getPaddingLeft(),
    style.getMarginLeft(),
    style.getBorderWidth(),
  ]).toEqual([1, 1, 0, 6, 8, 3]);
  expect(new HyvCSSStyle("background-image: url('img/x.png')").getBackgroundImage()).toBe('img/x.png');
});

test('lengths in em are told in pixels once there is a font size', () => {
  const style = new HyvCSSStyle('font-size: 10px; margin: 2em');
  // The array is filled from left to right, so resolveEM has run before the margin is read: 2em *
  // 10px = 20px.
  expect([style.resolveEM(), style.getStyle('margin')]).toEqual([true, '20px']);
  const relative = new HyvCSSStyle('font-size: 1.2em; width: 2em');
  // A font size that is itself in em gives no base, so nothing is resolved and the width stays as
  // written.
  expect([relative.resolveEM(), relative.getStyle('width')]).toEqual([false, '2em']);
  // With a base from outside, 1.2em * 10px = 12px.
  expect([relative.resolveEM('10px'), relative.getFontSize()]).toEqual([true, '12px']);
});

test('styles are merged, copied and written', () => {
  const style = new HyvCSSStyle('font-size: 12px; color: red; white-space: nowrap');
  const copy = style.clone();
  // merge replaces red by blue, while mergeUnder only fills gaps: tan is ignored, but the width is
  // taken.
  copy.merge(new HyvCSSStyle('color: blue')).mergeUnder(new HyvCSSStyle('color: tan; width: 5px'));
  // The order is that of copiedProperties, not of the declarations, and white-space is left out
  // because it isn't in that list. The red colour also shows that merging into the copy left its
  // source alone.
  expect(style.toString()).toBe('color:#FF0000; font-size:12px; ');
  expect(copy.toString()).toBe('color:#0000FF; font-size:12px; width:5px; ');
  expect(copy.getStyle('white-space')).toBeNull();
  expect(new HyvCSSStyle('background-color: transparent').toString()).toBe(
    'background-color:rgba(255,255,255,0); ',
  );
});

test('an application gives names to its own colours, widths and sizes', () => {
  const tables = [HyvCSSStyle.SpColorMap, HyvCSSStyle.SpWidthMap, HyvCSSStyle.SpFontSizeMap];
  expect([tables[0].gray, tables[1].thick, tables[2]['xx-small']]).toEqual(['#848284', '6', 9]);
  // The method is fetched through the table itself, as application code would call it, and must
  // report only the table's own names.
  const knows = (table: object, name: string) => Reflect.get(table, 'hasOwnProperty').call(table, name);
  expect(tables.map((table) => [knows(table, 'thick'), knows(table, 'toString')])).toEqual([
    [false, false],
    [true, false],
    [false, false],
  ]);
  Object.assign(tables[0], { brand: '#123456' });
  // The table is static, so the added colour would otherwise stay for later tests, even if this
  // one fails.
  onTestFinished(() => {
    delete tables[0].brand;
  });
  // Names are looked up in lower case, so "Brand" finds the key "brand".
  expect(new HyvCSSStyle('color: Brand').getStyle('color')).toBe('#123456');
});

test('names and values stand as constants', () => {
  // The constants aren't part of the declared type, hence the cast.
  const constants = HyvCSSStyle as unknown as Record<string, unknown>;
  expect(['BORDER_TOP_LEFT_RADIUS', 'FONT_STYLE', 'REPEAT_X'].map((name) => constants[name])).toEqual([
    'border-top-left-radius',
    'font-style',
    'repeat-x',
  ]);
});

test('gradients are read from their texts', () => {
  const cases: [text: string, direction: number | null, colors: string[], ratios: (number | null)[]][] = [
    ['-moz-linear-gradient(top, #CCE2F6 0%, #B1D2F2 100%)', 270, ['#CCE2F6', '#B1D2F2'], [0, 1]],
    ['-webkit-linear-gradient(left, #fff, #000)', 180, ['#fff', '#000'], [0, 1]],
    ['linear-gradient(to bottom, red, blue 80%)', 270, ['#FF0000', '#0000FF'], [null, 0.8]],
    ['linear-gradient(100grad, red, rgba(0, 0, 255, 0.5))', 90, ['#FF0000', 'rgba(0, 0, 255, 0.5)'], [0, 1]],
    ['linear-gradient(red, blue, green)', 270, ['#FF0000', '#0000FF', '#008200'], [0, 0.5, 1]],
    [
      "progid:DXImageTransform.Microsoft.gradient(startColorstr='#80FFFFFF', endColorstr='#FF000000', GradientType=1)",
      180,
      ['#FFFFFF', '#000000'],
      [0, 1],
    ],
  ];
  for (const [text, angle, colors, ratios] of cases) {
    const gradient = parseCSSGradient(text) as HyvLinearGradient;
    expect([gradient.getAngle(), gradient.getColors(), gradient.getRatios()], text).toEqual([
      angle,
      colors,
      ratios,
    ]);
  }
  expect(parseCSSGradient('linear-gradient(left top, red, transparent)')?.getDirection()).toBe(1);
  expect(parseCSSGradient('linear-gradient(left top, red, transparent)')?.getAlphas()).toEqual([1, 0]);
  // Without stops the colours are never set, which reads as null and not as an empty list.
  expect(parseCSSGradient('linear-gradient()')?.getColors()).toBeNull();
  // In turn: no gradient, no closing bracket, another kind of gradient, and a name in the wrong
  // case.
  const others = ['none', 'linear-gradient(top, red', 'radial-gradient(red, blue)', 'Linear-Gradient(red)'];
  expect(others.map(parseCSSGradient)).toEqual([null, null, null, null]);
  const filter = `filter: "progid:DXImageTransform.Microsoft.gradient(startColorstr='#FFFFFF')"`;
  expect(new HyvCSSStyle(filter).getBackgroundImage()).toMatchObject({ __colors: ['#FFFFFF'] });
});

test('skins and texts follow the reading direction', () => {
  const [button] = HyvStyleUtils.getDefaultCSSStyle('cb');
  expect([button.getPaddingTop(), button.getPaddingLeft(), button.getStyle('border-bottom-color')]).toEqual([
    1,
    6,
    '#92B3D1',
  ]);
  expect(HyvStyleUtils.getDefaultCSSStyle('m')).toHaveLength(8);
  // An inherited name must not be found among the skins.
  expect(HyvStyleUtils.getDefaultCSSStyle('constructor')).toEqual([]);

  const left = new HyvCSSStyle('text-align: left');
  expect([left.isTextAlignEnd(), HyvStyleUtils.getBackgroundPositionAttr()]).toEqual([
    false,
    'background-position:left bottom',
  ]);
  expect(HyvStyleUtils._getTextAlignAttr()).toBe('text-align:left');
  document.documentElement.dir = 'rtl';
  onTestFinished(() => document.documentElement.removeAttribute('dir'));
  // The same style object now answers differently, so the direction is asked at each call and not
  // kept from the parsing. The end of a line lies on the left here.
  expect([left.isTextAlignEnd(), HyvStyleUtils._getTextAlignAttr(true)]).toEqual([true, 'text-align:left']);
});
