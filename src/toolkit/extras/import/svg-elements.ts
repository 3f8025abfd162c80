import {
  HyvCircle,
  HyvClipPath,
  HyvContainer,
  HyvCSSStyle,
  HyvImage,
  HyvLayoutUtils,
  HyvPath,
  HyvRect,
  HyvShape,
  HyvSolidFill,
  HyvSolidStroke,
  HyvText,
} from '../../../toolkit';
import type { HyvContext } from '../../context/context';
import type { HyvXmlNode } from '../../xml/xml-node';
import { readTransform } from './transform-text';

/** No page could draw more. A few nested references make millions. */
const MOST_OBJECTS = 50_000;

/** What drawings write as attributes or in the style, which counts for more. */
const LOOK = [
  'fill',
  'opacity',
  'stroke',
  'stroke-width',
  'font-family',
  'font-size',
  'font-style',
  'font-weight',
  'text-anchor',
  'text-decoration',
];

/** One drawing on its way into the display list. */
interface Drawing {
  context: HyvContext;
  /** Keeps the ids of several drawings apart. */
  prefix: string;
  definitions: Map<string, HyvClipPath | HyvXmlNode>;
  elements: Map<string, HyvXmlNode>;
  /** An element that refers to one around itself would never end. */
  open: Set<HyvXmlNode>;
  objectCount: number;
  /** Takes the objects that outside code wants to find again. */
  registry?: Record<string, HyvContainer>;
}

type Convert = (drawing: Drawing, node: HyvXmlNode) => HyvContainer | null;

const converters = new Map<string, Convert>([
  ['path', ({ context }, node) => new HyvPath(context, node.getAttribute('d'), getId(node))],
  [
    'rect',
    ({ context }, node) =>
      new HyvRect(context, ...getNumbers(node, 'x', 'y', 'width', 'height'), getId(node)),
  ],
  [
    'circle',
    ({ context }, node) => new HyvCircle(context, ...getNumbers(node, 'cx', 'cy', 'r'), getId(node)),
  ],
  [
    'text',
    ({ context }, node) =>
      new HyvText(context, node.getTextContent(), ...getNumbers(node, 'x', 'y'), getId(node)),
  ],
  [
    'image',
    ({ context }, node) =>
      new HyvImage(
        context,
        node.getAttribute('xlink:href'),
        ...getNumbers(node, 'x', 'y', 'width', 'height'),
        getId(node),
      ),
  ],
  ['g', ({ context }, node) => new HyvContainer(context, getId(node))],
  ['use', convertUse],
  // Clips what refers to it, and is nothing to see by itself.
  ['clipPath', () => null],
]);

export function convertSvg(container: HyvContainer, prefix: string, root: HyvXmlNode): void {
  convertBasemapSvg(container, prefix, root);
}

/** Adds display objects for what the SVG element holds. */
export function convertBasemapSvg(
  container: HyvContainer,
  prefix: string,
  root: HyvXmlNode,
  registry?: Record<string, HyvContainer>,
): void {
  const drawing: Drawing = {
    context: container.getContext(),
    prefix,
    definitions: new Map(),
    elements: new Map(),
    open: new Set(),
    objectCount: 0,
    registry,
  };
  for (const node of root.getChildNodes()) {
    if (node.getName() === 'defs') {
      for (const definition of node.getChildNodes()) {
        const isClipPath = definition.getName() === 'clipPath';
        const value = isClipPath ? readClipPath(drawing, definition) : definition;
        drawing.definitions.set(prefix + getId(definition), value);
      }
    } else {
      container.addChild(convertElement(drawing, node));
    }
  }
}

function convertElement(drawing: Drawing, node: HyvXmlNode): HyvContainer | null {
  const id = getId(node);
  const convert = converters.get(node.getName());
  drawing.elements.set(drawing.prefix + id, node);
  if (!convert) {
    console.log(`SVG element of type ${node.getName()} is not currently handled`);
  }
  if (!convert || drawing.open.has(node) || drawing.objectCount === MOST_OBJECTS) {
    return null;
  }
  drawing.objectCount++;
  if (drawing.objectCount === MOST_OBJECTS) {
    console.warn(`The SVG drawing ends here: it has more than ${MOST_OBJECTS} objects.`);
  }
  drawing.open.add(node);
  const object = convert(drawing, node);
  if (object) {
    applyAttributes(object, node);
    for (const child of node.getChildNodes()) {
      object.addChild(convertElement(drawing, child));
    }
    if (drawing.registry && id?.includes('HYV_')) {
      drawing.registry[id] = object;
    }
  }
  drawing.open.delete(node);
  return object;
}

function convertUse(drawing: Drawing, node: HyvXmlNode): HyvContainer | null {
  const { context, prefix, definitions, elements } = drawing;
  const key = prefix + (node.getAttribute('xlink:href') ?? '').replace(/^#/, '');
  const target = definitions.get(key) ?? elements.get(key);
  if (!target || target instanceof HyvClipPath) {
    return null;
  }
  const object = convertElement(drawing, target);
  const clipId = /^url\(#(.*)\)$/.exec(node.getAttribute('clip-path') ?? '')?.[1];
  const clipPath = definitions.get(prefix + clipId);
  if (clipPath instanceof HyvClipPath) {
    object?.setClipPath(clipPath);
  }
  const container = new HyvContainer(context, getId(node));
  container.addChild(object);
  return container;
}

function readStyle(node: HyvXmlNode): HyvCSSStyle | null {
  const attributes = LOOK.filter((name) => node.getAttribute(name));
  const declarations = attributes.map((name) => `${name}:${node.getAttribute(name)};`);
  const text = declarations.join('') + (node.getAttribute('style') ?? '');
  return text ? new HyvCSSStyle(text) : null;
}

/** In an SVG drawing a text stands on its point. */
function dressText(text: HyvText, style: HyvCSSStyle | null): void {
  const anchor = style?.getStyle('text-anchor');
  text.alignBaseline();
  text.setCSSStyle(style);
  if (anchor === 'middle') {
    text.alignMiddle();
  } else if (anchor === 'end') {
    HyvLayoutUtils.alignTextEnd(text);
  }
}

function applyAttributes(object: HyvContainer, node: HyvXmlNode): void {
  const style = readStyle(node);
  if (object instanceof HyvText) {
    dressText(object, style);
  }
  if (style && object instanceof HyvShape) {
    const opacity = Number.parseFloat(style.getStyle('opacity') ?? '1');
    const fill = style.getStyle('fill');
    if (fill || !(object instanceof HyvText)) {
      object.setFill(new HyvSolidFill(fill, opacity));
    }
    const stroke = style.getStyle('stroke');
    if (stroke) {
      const width = Number.parseFloat(style.getStyle('stroke-width') ?? '');
      object.setStroke(new HyvSolidStroke(stroke, opacity, width));
    }
  }
  const transform = node.getAttribute('transform');
  if (transform) {
    object.setMatrix(readTransform(object.getContext(), transform));
  }
  if (node.getName() === 'use') {
    const [x, y] = getNumbers(node, 'x', 'y');
    object.setTranslateX(object.getTranslateX() + x);
    object.setTranslateY(object.getTranslateY() + y);
  }
}

function readClipPath({ prefix }: Drawing, node: HyvXmlNode): HyvClipPath {
  const clipPath = new HyvClipPath(prefix + getId(node));
  for (const region of node.getChildNodes()) {
    const get = (name: string) => region.getAttribute(name);
    switch (region.getName()) {
      case 'rect':
        clipPath.addRect(get('x'), get('y'), get('width'), get('height'), get('rx'), get('ry'));
        break;
      case 'path':
        clipPath.addPath(get('d'));
        break;
      case 'polygon':
        clipPath.addPolygon(get('points'));
        break;
      case 'circle':
        clipPath.addCircle(get('cx'), get('cy'), get('r'));
        break;
      case 'ellipse':
        clipPath.addEllipse(get('cx'), get('cy'), get('rx'), get('ry'));
    }
  }
  return clipPath;
}

function getId(node: HyvXmlNode): string | null {
  return node.getAttribute('id');
}

function getNumbers<Names extends string[]>(
  node: HyvXmlNode,
  ...names: Names
): { [Index in keyof Names]: number } {
  return names.map((name) => HyvCSSStyle.toNumber(node.getAttribute(name))) as {
    [Index in keyof Names]: number;
  };
}
