import type { HyvContext } from '../context/context';
import { HyvContainer } from '../display/container';
import { _setDimForced } from '../display/measure';
import type { HyvFill } from '../paint/fill';
import { HyvLinearGradientFill, HyvRadialGradientFill } from '../paint/gradient-fills';
import { HyvPatternFill } from '../paint/pattern-fill';
import { HyvSolidFill } from '../paint/solid-fill';
import { HyvSolidStroke } from '../paint/solid-stroke';
import { HyvPath } from '../shapes/path';
import type { HyvShape } from '../shapes/shape';
import type { HyvXmlNode } from '../xml/xml-node';
import { HUMAN_BOX, HUMAN_CMDS } from './human-figure';
import { HyvMarkerDef, HyvMarkerDefElem } from './marker-definition';

/** What markers are drawn after: never on the stage, one for each stage and name. */
const templates = new Map<string, Map<string, HyvContainer>>();

export function getMarkerList(stageId: string): Map<string, HyvContainer> {
  let list = templates.get(stageId);
  if (!list) {
    list = new Map();
    templates.set(stageId, list);
  }
  return list;
}

function getListOf(context: HyvContext): Map<string, HyvContainer> {
  return getMarkerList(context.getStage().getId() ?? '');
}

export function clearCached(context: HyvContext): void {
  templates.delete(context.getStage().getId() ?? '');
}

export function getCustomMarkerInfo(context: HyvContext, id: unknown): HyvContainer | undefined {
  return getListOf(context).get(id as string);
}

export function getBuiltinMarkerInfo(context: HyvContext, name: string): HyvContainer {
  const list = getListOf(context);
  let figure = list.get(name);
  if (!figure) {
    figure = new HyvPath(context, HUMAN_CMDS, 'hyvHuman');
    _setDimForced(figure, HUMAN_BOX);
    list.set(name, figure);
  }
  return figure;
}

/** Reads a description and keeps what markers of its id are drawn after. */
export function createMarkerDef(context: HyvContext, node: HyvXmlNode): HyvMarkerDef {
  const definition = new HyvMarkerDef();
  definition.setProperties(node.getAttributes());
  for (const child of node.getChildNodes()) {
    const described = child.getName() === 'fillDef' ? child.getChildNodes()[0] : child;
    if (described) {
      const element = new HyvMarkerDefElem();
      element.setProperties(described.getAttributes());
      element.setProperty(HyvMarkerDefElem.ATTR_SHAPE, described.getName());
      definition.addElement(element);
    }
  }
  _addMarkerDef(context, definition);
  return definition;
}

/** The first definition of an id stays. */
export function _addMarkerDef(context: HyvContext, definition: HyvMarkerDef): void {
  const list = getListOf(context);
  const id = String(definition.getId());
  const template = list.has(id) ? null : createMultiPaths(context, definition, id);
  if (template) {
    template.setId(`custom${id}`);
    _setDimForced(template, definition.getDimensions());
    list.set(id, template);
  }
}

/** One path stands alone, several stand in a container. */
export function createMultiPaths(
  context: HyvContext,
  definition: HyvMarkerDef,
  id: string,
): HyvContainer | null {
  const elements = definition.getElements() ?? [];
  if (elements.length < 2) {
    return elements.length ? createMarkerShape(context, elements[0], definition, id) : null;
  }
  const container = new HyvContainer(context, id);
  elements.forEach((element, index) => {
    container.addChild(createMarkerShape(context, element, definition, `${id}_${index}`));
  });
  return container;
}

/** Only paths are drawn. */
export function createMarkerShape(
  context: HyvContext,
  element: HyvMarkerDefElem,
  definition: HyvMarkerDef,
  id: string,
): HyvPath | null {
  if (element.getText(HyvMarkerDefElem.ATTR_SHAPE) !== HyvMarkerDef.MARKER_DEF_PATH) {
    return null;
  }
  const path = createPathMarker(context, element, id);
  setCommonAttrs(element, definition, path);
  return path;
}

export function createPathMarker(context: HyvContext, element: HyvMarkerDefElem, id: string): HyvPath {
  return new HyvPath(context, element.getText(HyvMarkerDefElem.ATTR_DATA), id);
}

export function setCommonAttrs(element: HyvMarkerDefElem, definition: HyvMarkerDef, shape: HyvShape): void {
  const fill = createFill(element, definition);
  if (fill) {
    shape.setFill(fill);
  }
  const color = element.getText(HyvMarkerDefElem.ATTR_BORDER_COLOR);
  const width = Number.parseFloat(element.getText(HyvMarkerDefElem.ATTR_LINE_WIDTH) ?? '');
  if (width || color) {
    shape.setStroke(new HyvSolidStroke(color ?? 'black', 1, width || 1));
  }
}

function createFill(element: HyvMarkerDefElem, definition: HyvMarkerDef): HyvFill | null {
  const color = element.getText(HyvMarkerDefElem.ATTR_FILL_COLOR);
  const pattern = element.getText(HyvMarkerDefElem.ATTR_FILL_PATTERN);
  const gradient = element.getText(HyvMarkerDefElem.ATTR_FILL_GRADIENT);
  if (pattern) {
    return new HyvPatternFill(pattern, color);
  }
  if (gradient) {
    const found = definition
      .getElements()
      ?.find((other) => other.getText(HyvMarkerDefElem.ATTR_SHAPE) === 'g' && other.getId() === gradient);
    return found ? createGradient(found) : new HyvLinearGradientFill(0, ['#000', '#fff']);
  }
  return color ? new HyvSolidFill(color) : null;
}

const angles = new Map([
  ['gdD45', -135],
  ['gdD135', -45],
  ['gdD', -90],
]);

function createGradient(gradient: HyvMarkerDefElem): HyvFill {
  const colors = gradient.getGradColors();
  const stops = gradient.getGradStops();
  const bounds = gradient.getGradBounds();
  const direction = gradient.getGradDir() ?? '';
  if (direction !== 'gdR') {
    return new HyvLinearGradientFill(angles.get(direction), colors, null, stops, bounds);
  }
  const radius =
    Number(gradient.getGradRadius()) ||
    Math.max(Number(gradient.getGradRadiusX()), Number(gradient.getGradRadiusY()));
  const cx = Number(gradient.getGradCx());
  const cy = Number(gradient.getGradCy());
  return new HyvRadialGradientFill(colors, null, stops, cx, cy, radius, bounds);
}
