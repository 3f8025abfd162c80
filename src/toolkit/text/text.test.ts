import evenFont from 'dejavu-fonts-ttf/ttf/DejaVuSansMono.ttf?url';
import { afterEach, expect, test, vi } from 'vitest';
import { HyvContainer, HyvCSSStyle, HyvText, HyvTextArea, HyvTextUtils } from '..';
import { createDrawing } from '../svg/drawing.fixture';

// Not every machine has a font whose letters are equally wide.
const font = new FontFace('even', `url(${evenFont})`);
document.fonts.add(await font.load());

const context = createDrawing('texts');
const style = new HyvCSSStyle('font-family:even; font-size:10px');
/** The size of each letter of the font. */
const { w: width, h: height } = addText('m').getCachedDims() ?? { w: 0, h: 0 };

afterEach(() => {
  context.getStage().removeChildren();
});

function addText(content: string): HyvText {
  const text = new HyvText(context, content, 0, 0);
  text.setCSSStyle(style);
  context.getStage().addChild(text);
  return text;
}

/** As much room as some letters need. */
function room(letters: number): number {
  return letters * width + 0.01;
}

test('a text is cut to its width, again when that shrinks, and whole again only when it is set', () => {
  const text = addText('Quarterly revenue');
  const shown = [100, 12, 8, 30, 1].map((letters) => {
    text.setMaxWidth(room(letters));
    return [text.getTextString(), text.isTruncated()];
  });
  expect(shown).toEqual([
    ['Quarterly revenue', false],
    ['Quarterly...', true],
    ['Quart...', true],
    ['Quart...', true],
    ['...', true],
  ]);
  text.setMaxWidth(-1);
  text.setText(text.getText());
  expect([text.getTextString(), text.isTruncated()]).toEqual(['Quarterly revenue', false]);
});

test('a cut can be put off: until then the text takes its place as if it were cut', () => {
  const texts = [addText('Quarterly revenue'), addText('Sum')];
  for (const text of texts) {
    text.setTruncationDeferred(true);
    text.setMaxWidth(room(8));
  }
  expect(texts.map((text) => [text.getTextString(), text.isTruncated()])).toEqual([
    ['Quarterly revenue', true],
    ['Sum', false],
  ]);
  expect(texts[0].getDimensions()?.w).toBe(room(8));
  HyvText.truncateTexts(texts);
  expect(texts.map((text) => text.getTextString())).toEqual(['Quart...', 'Sum']);
  expect([texts[0].isTruncated(), texts[0].isTruncationDeferred()]).toEqual([true, true]);
});

test.each([
  ['12345678', 5, '12...'],
  ['12345678', 2, '...'],
  ['12345', 5, '12345'],
  ['1😀345678', 5, '1...'],
])('%s has at most %d characters: %s', (content, length, shown) => {
  const text = addText(content);
  text.setTruncateAt(length);
  expect([text.getTextString(), text.isTruncated()]).toEqual([shown, shown !== content]);
});

test('a text is fitted into the place in its container, or left out', () => {
  const container = new HyvContainer(context);
  context.getStage().addChild(container);
  const fit = (content: string, letters: number, lines = 1) => {
    const text = new HyvText(context, content, 0, 0);
    text.setCSSStyle(style);
    const fitted = text.truncateToSpace(container, room(letters), lines * height);
    expect([fitted ?? text, text.getText(), container.getNumChildren()]).toEqual([text, content, 0]);
    return fitted && [text.getTextString(), text.isTruncated()];
  };
  expect(fit('Revenue', 7)).toEqual(['Revenue', false]);
  expect(fit('Revenue', 6)).toEqual(['Rev...', true]);
  expect(fit('Revenue', 3)).toBeNull();
  expect(fit('Revenue', 7, 0.5)).toBeNull();
});

const story = 'one two  three four';
test.each([
  ['words', story, 9, {}, ['one two', 'three', 'four'], false],
  ['a word that just fits', 'three four', 5, {}, ['three', 'four'], false],
  ['lines of its own', 'up\ndown below', 8, {}, ['up', 'down', 'below'], false],
  ['a limit of lines', story, 9, { lines: 2 }, ['one two', 'three...'], true],
  ['a limit that is enough', story, 9, { lines: 3 }, ['one two', 'three', 'four'], false],
  ['a limited height', story, 9, { height: 2 }, ['one two', 'three...'], true],
  ['a first word that is too wide', 'Quarterly net\nsum', 8, {}, ['Quart...', 'net', 'sum'], true],
  ['a single word that is too wide', 'Quarterly\nsum', 8, {}, ['Quart...'], true],
])(
  'an area breaks %s',
  (_name, content, letters, limits: { lines?: number; height?: number }, lines, cut) => {
    const area = new HyvTextArea(context, 0, 0, 'area');
    context.getStage().addChild(area);
    area.setCSSStyle(style);
    area.setMaxLines(limits.lines ?? -1);
    area.setMaxHeight(limits.height ? limits.height * height : -1);
    area.setMaxWidth(room(letters));
    // The width of a short text is not a limit for the next one.
    area.setText('up');
    area.setText(content);
    const drawn = [...document.querySelectorAll('#area text')].map((line) => line.textContent);
    expect([drawn, area.getNumLines(), area.isTruncated()]).toEqual([lines, lines.length, cut]);
    expect(area.getDimensions()?.h).toBeCloseTo(lines.length * height, 3);
  },
);

test('an area measures a long text seldom, also where its lines are long', () => {
  const measure = vi.spyOn(CanvasRenderingContext2D.prototype, 'measureText');
  const area = new HyvTextArea(context, 0, 0);
  area.setCSSStyle(style);
  area.setMaxLines(3);
  area.setMaxWidth(room(4000));
  area.setText('word '.repeat(3000));
  expect(area.getNumLines()).toBe(3);
  expect(measure.mock.calls.length).toBeLessThan(100);
  measure.mockRestore();
});

test('line breaks are written in two ways', () => {
  expect(HyvTextUtils.formatTextString('a<br><br>b\nc')).toBe('a\nb\nc');
  expect(HyvTextUtils.formatTextString(null)).toBe('');
});
