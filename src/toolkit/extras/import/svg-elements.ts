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
  definitions: Record<string, HyvClipPath | HyvXmlNode>;
  elements: Record<string, HyvXmlNode>;
  /** An element that refers to one around itself would never end. */
  open: Set<HyvXmlNode>;
  objectCount: number;
  /** Takes the objects that outside code wants to find again. */
  registry?: Record<string, HyvContainer>;
}

type Create = (drawing: Drawing, node: HyvXmlNode) => HyvContainer | null;

function createPath({ context }: Drawing, node: HyvXmlNode): HyvPath {
  return new HyvPath(context, node.getAttribute('d'), getId(node));
}

function createRect({ context }: Drawing, node: HyvXmlNode): HyvRect {
  return new HyvRect(context, ...getNumbers(node, 'x', 'y', 'width', 'height'), getId(node));
}

function createCircle({ context }: Drawing, node: HyvXmlNode): HyvCircle {
  return new HyvCircle(context, ...getNumbers(node, 'cx', 'cy', 'r'), getId(node));
}

function createText({ context }: Drawing, node: HyvXmlNode): HyvText {
  return new HyvText(context, node.getTextContent(), ...getNumbers(node, 'x', 'y'), getId(node));
}

function createImage({ context }: Drawing, node: HyvXmlNode): HyvImage {
  const box = getNumbers(node, 'x', 'y', 'width', 'height');
  return new HyvImage(context, node.getAttribute('xlink:href'), ...box, getId(node));
}

function createGroup({ context }: Drawing, node: HyvXmlNode): HyvContainer {
  return new HyvContainer(context, getId(node));
}

const creators = new Map<string, Create>([
  ['path', createPath],
  ['rect', createRect],
  ['circle', createCircle],
  ['text', createText],
  ['image', createImage],
  ['g', createGroup],
  ['use', createUse],
  // Clips what refers to it, and is nothing to see by itself.
  ['clipPath', () => null],
]);

/** What converts one element by itself, with the definitions and the elements that it may refer to. */
function converter(create: Create) {
  return (
    context: HyvContext,
    definitions: Drawing['definitions'],
    elements: Drawing['elements'],
    prefix: string,
    node: HyvXmlNode,
    registry?: Drawing['registry'],
  ) => {
    const open = new Set([node]);
    return convertAs(
      { context, prefix, definitions, elements, open, objectCount: 0, registry },
      node,
      create,
    );
  };
}

export const convertSvgPath = converter(createPath);
export const convertSvgRect = converter(createRect);
export const convertSvgCircle = converter(createCircle);
export const convertSvgText = converter(createText);
export const convertSvgImage = converter(createImage);
export const convertSvgG = converter(createGroup);
export const convertSvgUse = converter(createUse);
export const convertSvgArc = convertNothing;
export const convertSvgEllipse = convertNothing;
export const convertSvgLine = convertNothing;
export const convertSvgPolygon = convertNothing;
export const convertSvgPolyline = convertNothing;

function convertNothing(): null {
  return null;
}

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
    definitions: Object.create(null),
    elements: Object.create(null),
    open: new Set(),
    objectCount: 0,
    registry,
  };
  for (const node of root.getChildNodes()) {
    if (node.getName() === 'defs') {
      for (const definition of node.getChildNodes()) {
        const isClipPath = definition.getName() === 'clipPath';
        drawing.definitions[prefix + getId(definition)] = isClipPath
          ? convertSvgClipPath(drawing.context, drawing.definitions, drawing.elements, prefix, definition)
          : definition;
      }
    } else {
      container.addChild(convertElement(drawing, node));
    }
  }
}

function convertElement(drawing: Drawing, node: HyvXmlNode): HyvContainer | null {
  const id = getId(node);
  const create = creators.get(node.getName());
  drawing.elements[drawing.prefix + id] = node;
  if (!create) {
    console.log(`SVG element of type ${node.getName()} is not currently handled`);
  }
  if (!create || drawing.open.has(node) || drawing.objectCount === MOST_OBJECTS) {
    return null;
  }
  drawing.objectCount++;
  if (drawing.objectCount === MOST_OBJECTS) {
    console.warn(`The SVG drawing ends here: it has more than ${MOST_OBJECTS} objects.`);
  }
  drawing.open.add(node);
  const object = convertAs(drawing, node, create);
  if (object && drawing.registry && id?.includes('HYV_')) {
    drawing.registry[id] = object;
  }
  drawing.open.delete(node);
  return object;
}

function convertAs(drawing: Drawing, node: HyvXmlNode, create: Create): HyvContainer | null {
  const object = create(drawing, node);
  if (object) {
    applyAttributes(object, node);
    for (const child of node.getChildNodes()) {
      object.addChild(convertElement(drawing, child));
    }
  }
  return object;
}

function createUse(drawing: Drawing, node: HyvXmlNode): HyvContainer | null {
  const { context, prefix, definitions, elements } = drawing;
  const key = prefix + (node.getAttribute('xlink:href') ?? '').replace(/^#/, '');
  const target = definitions[key] ?? elements[key];
  if (!target || target instanceof HyvClipPath) {
    return null;
  }
  const object = convertElement(drawing, target);
  const clipId = /^url\(#(.*)\)$/.exec(node.getAttribute('clip-path') ?? '')?.[1];
  const clipPath = definitions[prefix + clipId];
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

export function convertSvgClipPath(
  _context: HyvContext,
  _definitions: Drawing['definitions'],
  _elements: Drawing['elements'],
  prefix: string,
  node: HyvXmlNode,
): HyvClipPath {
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
