import { afterEach, expect, test, vi } from 'vitest';
import {
  HyvAnimator,
  HyvCircle,
  HyvContainer,
  type HyvContext,
  HyvDomXmlParser,
  HyvOval,
  HyvPath,
  HyvPoint,
  HyvRect,
  type HyvXmlNode,
} from '../..';
import { createDrawing } from '../../svg/drawing.fixture';
import { HyvShapeAnimationUtils, HyvShapeUtils } from '..';
import { readTransform } from './transform-text';

afterEach(() => document.body.replaceChildren());

function convert(context: HyvContext, text: string): HyvContainer {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink">${text}</svg>`;
  const container = new HyvContainer(context, 'map');
  context.getStage().addChild(container);
  HyvShapeUtils.convertSvg(container, 'a_', new HyvDomXmlParser().parse(svg) as HyvXmlNode);
  return container;
}

test('an outline has the shape and the paths inside it, without paint', () => {
  const context = createDrawing();
  const circle = new HyvCircle(context, 1, 2, 3, 'c');
  circle.addChild(new HyvPath(context, 'M0,0L1,1', 'p'));
  circle.addChild(new HyvOval(context, 1, 2, 3, 4));
  const outline = HyvShapeUtils.getShapeOutline(circle) as HyvCircle;
  expect([outline.getRadius(), outline.getId(), outline.getNumChildren()]).toEqual([3, 'c', 1]);
  expect(HyvShapeUtils.getShapeOutline(new HyvOval(context, 1, 2, 3, 4))).toBeNull();
});

test('the last item of a transform acts first', () => {
  const cases: [text: string, x: number, y: number][] = [
    ['translate(10)', 11, 1],
    ['translate(3, 4)', 4, 5],
    ['translate(10,0) scale(2)', 12, 2],
    ['translate(10 0)scale(2)', 12, 2],
    ['matrix(1,2,3,4,5,6)', 9, 12],
    ['rotate(90)', -1, 1],
    ['skewX(45)', 2, 1],
  ];
  for (const [text, x, y] of cases) {
    const point = readTransform(createDrawing(), text).transformPoint(new HyvPoint(1, 1));
    expect(
      [point.x, point.y].map((value) => Math.round(value * 1e6) / 1e6),
      text,
    ).toEqual([x, y]);
  }
});

test('an SVG drawing joins the display list', () => {
  const log = vi.spyOn(console, 'log').mockImplementation(() => {});
  const map = convert(
    createDrawing(),
    `<defs><rect id="r" x="1" y="0" width="20" height="5" style="fill:red;stroke:blue;stroke-width:2"/>
       <clipPath id="clip"><rect width="50%" height="9"/></clipPath></defs>
     <g id="g"><use id="u" xlink:href="#r" x="5" clip-path="url(#clip)"/><use xlink:href="#g"/>
       <use xlink:href="#clip"/><use xlink:href="#nothing"/></g>
     <ellipse/>`,
  );
  expect(log).toHaveBeenCalledWith('SVG element of type ellipse is not currently handled');
  const group = map.getChildAt(0) as HyvContainer;
  const use = group.getChildAt(0) as HyvContainer;
  const rect = use.getChildAt(0) as HyvRect;
  expect([map.getNumChildren(), use.getTranslateX(), rect.getX() + rect.getWidth()]).toEqual([1, 5, 21]);
  expect(rect.getStroke()?.getWidth()).toBe(2);
  // The group's reference to itself holds nothing.
  expect([group.getNumChildren(), group.getChildAt(1)?.getNumChildren()]).toEqual([2, 0]);
});

test('one element of a drawing is converted by itself', () => {
  const context = createDrawing();
  const read = (text: string) =>
    new HyvDomXmlParser().parse(
      text.replace('>', ' xmlns:xlink="http://www.w3.org/1999/xlink">'),
    ) as HyvXmlNode;
  const rect = read('<rect id="r" width="20" height="5" transform="translate(2)"></rect>');
  const use = read('<use id="u" xlink:href="#r" x="5"></use>');
  const convertUse = (elements: Record<string, HyvXmlNode>) =>
    HyvShapeUtils.convertSvgUse(context, {}, elements, 'a_', use);
  const stage = context.getStage();
  stage.addChild(convertUse({ a_r: rect }));
  expect(stage.getChildAt(0)?.getDimensions(stage)).toMatchObject({ x: 7, w: 20 });
  expect(convertUse({ r: rect })).toBeNull();

  const group = read('<g id="g"><rect id="HYV_r" width="9"/><use xlink:href="#g"/></g>');
  const registry: Record<string, HyvContainer> = {};
  const container = HyvShapeUtils.convertSvgG(context, {}, { a_g: group }, 'a_', group, registry);
  expect([container?.getNumChildren(), Object.keys(registry)]).toEqual([2, ['HYV_r']]);
  const clip = read('<clipPath id="c"><rect width="5"/><circle r="2"/><line/></clipPath>');
  const clipPath = HyvShapeUtils.convertSvgClipPath(context, {}, {}, 'a_', clip);
  expect([clipPath.getId(), clipPath.getRegions().length]).toEqual(['a_c', 2]);
});

test('texts of an SVG drawing stand where it has them, in their own font', () => {
  const map = convert(
    createDrawing(),
    `<text x="5" y="40" style="font-size:24px;font-weight:bold">Hall</text>
     <text x="50" y="60" font-size="12" fill="red" text-anchor="middle">Door</text>`,
  );
  const texts = [...document.querySelectorAll('svg text')];
  const names = ['font-size', 'font-weight', 'fill', 'text-anchor', 'dominant-baseline'];
  expect(texts.map((text) => names.map((name) => text.getAttribute(name)))).toEqual([
    ['24px', 'bold', 'rgb(0,0,0)', null, null],
    ['12', null, 'red', 'middle', null],
  ]);
  expect(map.getChildAt(0)?.getDimensions()?.y).toBeLessThan(25);
});

test('a drawing of nested references ends before it fills the memory', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const groups = Array.from({ length: 8 }, (_, level) => {
    const content = level ? `<use xlink:href="#g${level - 1}"/>`.repeat(10) : '<path d="M0,0L1,1"/>';
    return `<g id="g${level}">${content}</g>`;
  });
  const map = convert(createDrawing(), `<defs>${groups.join('')}</defs><use xlink:href="#g7"/>`);
  expect(map.getNumChildren()).toBe(1);
  expect(warn).toHaveBeenCalledOnce();
});

test('a shape ends where the other one is', () => {
  const context = createDrawing();
  const from = new HyvRect(context, 0, 0, 10, 10);
  const to = new HyvRect(context, 5, 0, 30, 10);
  const layer = new HyvContainer(context, 'layer');
  context.getStage().addChild(from);
  context.getStage().addChild(layer);
  layer.addChild(to);
  layer.setTranslateX(100);
  to.setTranslateX(7);
  const animator = new HyvAnimator(context, 1);
  HyvShapeAnimationUtils.transitionShapes(from, to, animator);
  animator.stop(true);
  expect(from.getDimensions(context.getStage())).toEqual(to.getDimensions(context.getStage()));
  expect(from.getDimensions(context.getStage())).toMatchObject({ x: 112, w: 30 });
});
