import { HyvMatrix, HyvPolygonUtils, type HyvRectangle } from '../../toolkit';
import type { HyvDisplayable } from '../display/displayable';
import { createElement, getPeer, matrixText, setAttributes } from './elements';

/** The room around the picture of what is dragged. */
const MARGIN = 2;

/** The root of a drawing, which fills the element that it is put into. */
export function createSvgDocument(id?: string | null): SVGSVGElement {
  return setAttributes(createElement('svg', id), { width: '100%', height: '100%' });
}

/** A picture of what is dragged, as it stands on the stage or in the space of another display object. */
export function getDragFeedback(
  dragged: HyvDisplayable | HyvDisplayable[],
  space?: HyvDisplayable | null,
): { width: number; height: number; svg: SVGSVGElement } | null {
  const objects = Array.isArray(dragged) ? dragged : [dragged];
  const boxes = objects.map((object) => object.getDimensions(space ?? object.getContext().getStage()));
  const bounds = getBounds(boxes.filter((box) => !!box));
  return (
    bounds && {
      width: bounds.w + 2 * MARGIN,
      height: bounds.h + 2 * MARGIN,
      svg: _getDragFeedbackSVG(objects, bounds),
    }
  );
}

function getBounds(boxes: HyvRectangle[]): HyvRectangle | null {
  const corners = boxes.flatMap(({ x, y, w, h }) => [x, y, x + w, y + h]);
  return corners.length ? HyvPolygonUtils.getDimensions(corners) : null;
}

export function _getDragFeedbackSVG(objects: HyvDisplayable[], bounds: HyvRectangle): SVGSVGElement {
  const picture = createElement('g');
  picture.setAttribute('transform', `translate(${MARGIN - bounds.x},${MARGIN - bounds.y})`);
  picture.append(...objects.map(copyInPlace));
  const root = createSvgDocument('dnd');
  root.append(picture);
  return root;
}

/** The copy brings its own matrix along, but not those above it. */
function copyInPlace(object: HyvDisplayable): SVGElement {
  const copy = getPeer(object).getElem().cloneNode(true) as SVGElement;
  copy.removeAttribute('filter');
  const place = createElement('g');
  const ancestors = object.getPathToStage().slice(1);
  if (ancestors.length) {
    const matrix = new HyvMatrix();
    for (const ancestor of ancestors) {
      matrix.concat(ancestor.getMatrix());
    }
    place.setAttribute('transform', matrixText(matrix));
  }
  place.append(copy);
  return place;
}
