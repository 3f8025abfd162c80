import { afterEach, expect, test } from 'vitest';
import {
  HyvContainer,
  HyvCSSStyle,
  HyvMatrix,
  type HyvRectangle,
  HyvSolidFill,
  HyvText,
  HyvTextArea,
} from '../../../toolkit';
import { HyvTextFormatted } from '../../extras';
import { createDrawing } from '../drawing.fixture';

const context = createDrawing('svgTexts');

afterEach(() => {
  context.getStage().removeChildren();
  document.documentElement.removeAttribute('dir');
  document.body.removeAttribute('style');
  document.body.removeAttribute('dir');
});

function add<Text extends HyvText>(text: Text): Text {
  context.getStage().addChild(text);
  return text;
}

function find(selector = '#text'): SVGGraphicsElement {
  return document.querySelector(selector) as SVGGraphicsElement;
}

const contents = ['Quarterly revenue', '$1,234.50', '季度收入', 'الإيرادات', '  two \n words '];
const styles = ['font-size:11px', 'font-size:16; font-weight:bold', 'font-size:1.5em; font-style:italic', ''];
test.each(['ltr', 'rtl'])(
  'the reckoned box of a text is that on the page, however the page writes (%s)',
  (direction) => {
    document.documentElement.dir = direction;
    document.body.dir = 'rtl';
    document.body.style.cssText = 'font-weight: bold; letter-spacing: 3px; text-transform: uppercase';
    const text = add(new HyvText(context, '', 200, 50, 'text'));
    const aligns = ['alignStart', 'alignMiddle', 'alignEnd'] as const;
    const places = ['alignTop', 'alignCenter', 'alignBottom', 'alignBaseline'] as const;
    styles.forEach((style, i) => {
      text.setCSSStyle(new HyvCSSStyle(style));
      for (const content of contents) {
        text.setText(content);
        text[aligns[i % 3]]();
        text[places[i]]();
        const { x, y, w, h } = text.getDimensions() as HyvRectangle;
        const line = find() as SVGTextElement;
        const box = line.getBBox();
        const off = [x - box.x, y - box.y, w - line.getComputedTextLength(), h - box.height];
        expect(Math.max(...off.map(Math.abs)), `${style} ${content}: ${off}`).toBeLessThan(1.1);
      }
    });
  },
);

test('a style is written on the text itself, which turns about its point', () => {
  const text = add(new HyvText(context, 'Sum', 10, 20, 'text'));
  text.setRotatePoint(0, 20);
  const transforms = [90, -90, 450, 0].map((angle) => {
    text.setAngle(angle);
    return find().getAttribute('transform');
  });
  expect(transforms).toEqual(['rotate(270 0,20)', 'rotate(-90 0,20)', 'rotate(270 0,20)', null]);
  text.addChild(new HyvContainer(context));
  text.setCSSStyle(new HyvCSSStyle('color:#ff0000; font-size:12px; text-decoration:underline'));
  const attributes = ['fill', 'font-size', 'text-decoration'].map((name) => find().getAttribute(name));
  expect(attributes).toEqual(['#ff0000', '12px', 'underline']);
});

test('the lines of an area start at its place and share what is set before or after them', () => {
  const area = add(new HyvTextArea(context, 30, 50, 'area'));
  area.setCSSStyle(new HyvCSSStyle('font-size:10px'));
  area.setMaxWidth(60);
  area.alignMiddle();
  area.setText('Quarterly revenue');
  area.alignCenter();
  area.setFontSize(20);
  area.setFill(new HyvSolidFill('#00ff00', 1));
  const lines = [...document.querySelectorAll<SVGTextElement>('#area text')];
  expect(lines.map((line) => line.textContent)).toEqual(['Quarterly', 'revenue']);
  expect(lines.map((line) => line.getAttribute('x'))).toEqual(['30', '30']);
  expect(Number(lines[1].getAttribute('y'))).toBeGreaterThan(Number(lines[0].getAttribute('y')) + 10);
  for (const line of lines) {
    const { fontSize, fill, textAnchor, dominantBaseline } = getComputedStyle(line);
    expect([fontSize, fill, textAnchor, dominantBaseline]).toEqual([
      '20px',
      'rgb(0, 255, 0)',
      'middle',
      'middle',
    ]);
  }
  area.setText('Sum');
  expect(find('#area').textContent).toBe('Sum');
});

test('a text in edit mode is an input field in its place', () => {
  const text = add(new HyvText(context, 'Sum', 10, 20, 'text'));
  const next = add(new HyvText(context, 'next', 10, 50, 'next'));
  text.setMatrix(new HyvMatrix(context, 1, 0, 0, 1, 7, 7));
  text.setEditMode(true);
  const field = document.querySelector('textarea') as HTMLTextAreaElement;
  const frame = field.parentElement as Element;
  expect([field.value, frame.getAttribute('transform'), find()]).toEqual([
    'Sum',
    'matrix(1,0,0,1,7,7)',
    null,
  ]);
  field.value = 'Total';
  text.setCSSStyle(new HyvCSSStyle('color: red'));
  expect([text.getText(), field.value]).toEqual(['Total', 'Total']);
  text.setEditMode(false);
  text.setCSSStyle(new HyvCSSStyle('color: blue'));
  expect(text.getText()).toBe('Total');
  expect([find().textContent, find().getAttribute('transform'), find().nextElementSibling]).toEqual([
    'Total',
    'matrix(1,0,0,1,7,7)',
    find('#next'),
  ]);
  expect(next.getEditMode()).toBe(false);
});

test('who edits a text that was cut sees all of it', () => {
  const text = add(new HyvText(context, 'A long name of a place', 10, 20, 'text'));
  text.setMaxWidth(60);
  expect(text.isTruncated()).toBe(true);
  text.setEditMode(true);
  const field = document.querySelector('textarea') as HTMLTextAreaElement;
  expect(field.value).toBe('A long name of a place');
  field.value = 'A longer name of a place';
  text.addEventListener('blur', () => text.setEditMode(false));
  field.focus();
  field.blur();
  expect([text.getText(), text.isTruncated()]).toEqual(['A longer name of a place', true]);
});

test('markup makes words bold and lists, and nothing else', () => {
  const text = add(new HyvTextFormatted(context, 10, 20, 'text'));
  text.setText('<b onclick="run()">x</b>y<ul><li>one</li><li>two</li></ul>');
  const spans = [...find().querySelectorAll('tspan')];
  expect(find().textContent).toBe('xy- one- two');
  expect(
    spans.map((span) => ['font-weight', 'x', 'dy', 'onclick'].map((name) => span.getAttribute(name))),
  ).toEqual([
    ['bold', null, null, null],
    [null, null, null, null],
    [null, '1em', '2em', null],
    [null, '1em', '1em', null],
  ]);
  expect(text.getDimensions()?.h).toBeGreaterThan(30);
  text.setEditMode(true);
  (document.querySelector('textarea') as HTMLTextAreaElement).value = 'x < y';
  text.setEditMode(false);
  expect([text.getText(), find().textContent]).toEqual(['x < y', 'x < y']);
});
