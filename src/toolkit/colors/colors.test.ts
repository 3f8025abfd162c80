import { expect, test, vi } from 'vitest';
import { HyvColorUtils as colors } from '..';
import { pageColor } from './page-color';

test('channels are read from every form of a colour text', () => {
  const cases: [text: string, red: number, green: number, blue: number, alpha: number][] = [
    ['#FF8000', 255, 128, 0, 1],
    ['#80FF8000', 255, 128, 0, 128 / 255],
    ['#abc', 170, 187, 204, 1],
    ['#FF80', 255, 128, 0, 1],
    ['rgba(10, 20, 30, 0.4)', 10, 20, 30, 0.4],
    ['transparent', 255, 255, 255, 0],
    ['steelblue', 70, 130, 180, 1],
    ['hsl(120 100% 25%)', 0, 128, 0, 1],
    ['url(http://elsewhere/)', Number.NaN, Number.NaN, Number.NaN, 0],
    ['none', Number.NaN, Number.NaN, Number.NaN, 0],
    ['var(--own-color)', 255, 128, 0, 1],
  ];
  document.documentElement.style.setProperty('--own-color', '#FF8000');
  for (const [text, ...channels] of cases) {
    const { getRed, getGreen, getBlue, getAlpha } = colors;
    expect(
      [getRed, getGreen, getBlue, getAlpha].map((read) => read(text)),
      text,
    ).toEqual(channels);
  }
});

test('a colour of the skin is asked for once while a drawing is made, and followed when the skin changes', async () => {
  const ask = vi.spyOn(globalThis, 'getComputedStyle');
  const read = () => [1, 2, 3].map(() => pageColor('var(--skin-color)'));
  const { style } = document.documentElement;
  style.setProperty('--skin-color', 'red');
  expect(read()).toEqual(['red', 'red', 'red']);
  expect(ask).toHaveBeenCalledOnce();
  style.setProperty('--skin-color', 'blue');
  expect(read()).toEqual(['blue', 'blue', 'blue']);
  const sheet = document.createElement('style');
  sheet.textContent = ':root { --skin-color: green !important }';
  document.head.append(sheet);
  await Promise.resolve();
  expect(read()).toEqual(['green', 'green', 'green']);
  sheet.remove();
  ask.mockRestore();
});

test('colour texts keep their form and their alpha when something in them changes', () => {
  const cases: [result: string, expected: string][] = [
    [colors.setAlpha('#05283f', 0.7), 'rgba(5,40,63,0.7)'],
    [colors.setAlpha('red', 0.5), 'rgba(255,0,0,0.5)'],
    [colors.setAlpha('rgb(1,2,3)', 1), 'rgba(1,2,3,1)'],
    [colors.setAlpha('#05283f', null), '#05283f'],
    [colors.setRed('rgb(1, 2, 3)', 9), 'rgb(9, 2, 3)'],
    [colors.setRed('#00ff00', 255.4), '#ffff00'],
    [colors.setRed('#8000ff00', 255), `rgba(255,255,0,${128 / 255})`],
    [colors.setRGB('rgba(1,2,3,0.5)', null, 5, 6), 'rgba(0,5,6,0.5)'],
    [colors.getRGB('rgba(1,2,3,0.5)'), 'rgb(1,2,3)'],
    [colors.getRGB('none'), 'none'],
    [colors.getRGBA('#FF8000'), 'rgba(255,128,0,1)'],
    [colors.getRGBA('rgb(1,2,3)'), 'rgba(1,2,3,1)'],
    [colors.getPound('#80FF8000'), '#FF8000'],
    [colors.getPound('rgb(255,128,0)'), '#ff8000'],
    [colors.getGrey('#ff0000'), '#4d4d4d'],
    [colors.getGrey('transparent'), 'rgba(255,255,255,0)'],
    [colors.invert('#ff8000'), '#007fff'],
    [colors.invert('rgba(255,128,0,0.5)'), 'rgba(0,127,255,0.5)'],
  ];
  expect(cases.map(([result]) => result)).toEqual(cases.map(([, expected]) => expected));
});

test('related colours are derived', () => {
  const cases: [result: string, expected: string][] = [
    [colors.getDarker('#ffffff', 0.8), 'rgba(204,204,204,1)'],
    [colors.getDarker('#ffffff'), 'rgba(38,38,38,1)'],
    [colors.getDarker('steelblue', 0.8), 'rgba(56,104,144,1)'],
    [colors.getBrighter('#000000'), 'rgba(38,38,38,1)'],
    [colors.getBrighter('rgb(100,0,50)', 0.5), 'rgba(200,0,100,1)'],
    [colors.getBrighter('rgb(1,0,0)', 0.5), 'rgba(4,0,0,1)'],
    [colors.getPastel('#000000', 0.5), 'rgba(127,127,127,1)'],
    [colors.interpolateColor('#000000', '#ffffff', 0.5), 'rgba(128,128,128,1)'],
    [colors.interpolateColor('none', 'red', 0.5), 'rgba(255,0,0,0.5)'],
    [colors.inferColor('rgb(10,20,30)', 'rgb(20,40,60)', 'rgb(100,110,150)'), '#c8dcff'],
    [colors.inferColor('#123456', '#123456', 'tan'), 'tan'],
  ];
  expect(cases.map(([result]) => result)).toEqual(cases.map(([, expected]) => expected));
  expect(colors.rgb2hsv(0, 0, 255)).toEqual({ h: 240, s: 100, v: 100 });
  expect(colors.rgb2hsv(200, 200, 200)).toMatchObject({ s: 0 });
  expect(colors.hsv2rgb(30, 50, 80)).toEqual({ r: 204, g: 153, b: 102 });
});

test('the strict test for colours reads the whole text', () => {
  const valid = ['  #A0b1C2', 'rgba(1,2,3,0.5)', 'rgb(1,2,3)'];
  const invalid = ['#abc', 'red', 'rgba(1,2,3,2)', 'rgb(1,2,300)', 'rgb(1,2,3,4)', 'rgb(1,2,3'];
  expect(valid.filter((text) => !colors.isColor(text, true))).toEqual([]);
  expect(invalid.filter((text) => colors.isColor(text, true))).toEqual([]);
  expect(['#whatever', 'red', ' #000000', null].map((text) => colors.isColor(text))).toEqual([
    true,
    false,
    false,
    false,
  ]);
});

test('the page gets an alpha where it reads it', () => {
  const element = document.createElement('div');
  element.style.color = pageColor('#00FFFFFF');
  expect(element.style.color).toBe('rgba(255, 255, 255, 0)');
  expect(['red', 'steelblue', '#FF8000', 'url(#a)', 'inherit', true as never].map(pageColor)).toEqual([
    'red',
    'rgba(70,130,180,1)',
    '#FF8000',
    'none',
    'none',
    'none',
  ]);
});
