import {
  HyvContainer,
  type HyvContext,
  HyvDisplayableUtils,
  type HyvFill,
  HyvLinearGradientFill,
  HyvPath,
  HyvPatternFill,
  HyvRadialGradientFill,
  type HyvShape,
  HyvSolidFill,
  HyvSolidStroke,
  type HyvXmlNode,
  markerTemplates,
} from '../../../toolkit';
import { HyvMarkerDef, HyvMarkerDefElem } from './definition';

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
  const list = markerTemplates.getListOf(context);
  const id = String(definition.getId());
  const template = list.has(id) ? null : createMultiPaths(context, definition, id);
  if (template) {
    template.setId(`custom${id}`);
    HyvDisplayableUtils._setDimForced(template, definition.getDimensions());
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
