import {
  HyvGradientFill,
  HyvGradientStroke,
  HyvImageFill,
  HyvLinearGradientFill,
  HyvLinearGradientStroke,
  HyvPatternFill,
  HyvRadialGradientFill,
} from '../../../toolkit';
import type { HyvFill } from '../../paint/fill';
import type { HyvStroke } from '../../paint/stroke';
import type { HyvSvgContext } from '../context';
import { getUniqueId, matrixText } from '../elements';
import * as gradient from './gradient';
import * as imageFill from './image-fill';
import * as patternFill from './pattern-fill';

/** Paint that shapes can only refer to. */
type PaintServer = HyvGradientFill | HyvGradientStroke | HyvImageFill | HyvPatternFill;

export interface Definition {
  readonly key: string;
  readonly element: SVGElement;
  users: number;
}

/**
 * The paint servers of one drawing. Paints that look the same share one, for a chart makes a new gradient for each bar;
 * two drawings never do, since either may leave the page or be hidden, and the other would lose its colours.
 */
export class PaintDefinitions {
  private readonly __context: HyvSvgContext;
  private readonly __definitions = new Map<string, Definition>();

  constructor(context: HyvSvgContext) {
    this.__context = context;
  }

  use(paint: PaintServer): Definition {
    const key = getKey(paint);
    let definition = this.__definitions.get(key);
    if (!definition) {
      definition = { key, element: createElem(paint, chooseId(paint)), users: 0 };
      this.__definitions.set(key, definition);
      this.__context.appendDefs(definition.element);
    }
    if (!paint.getId()) {
      paint.setId(definition.element.id);
    }
    definition.users += 1;
    return definition;
  }

  release(definition?: Definition): void {
    if (definition) {
      definition.users -= 1;
      if (!definition.users) {
        this.__definitions.delete(definition.key);
        this.__context.removeDefs(definition.element);
      }
    }
  }
}

/** Not for a paint that an attribute can hold. */
export function isServer(paint?: HyvFill | HyvStroke | null): paint is PaintServer {
  return (
    paint instanceof HyvGradientFill ||
    paint instanceof HyvGradientStroke ||
    paint instanceof HyvPatternFill ||
    paint instanceof HyvImageFill
  );
}

/** The paint's own id, unless another drawing on the page has it. */
function chooseId(paint: PaintServer): string {
  const id = paint.getId();
  return id && !document.getElementById(id)
    ? id
    : getUniqueId(paint instanceof HyvPatternFill ? 'pat' : 'Gr');
}

function createElem(paint: PaintServer, id: string): SVGElement {
  if (paint instanceof HyvPatternFill) {
    return patternFill.createElem(paint, id);
  }
  return paint instanceof HyvImageFill ? imageFill.createElem(paint, id) : gradient.createElem(paint, id);
}

/** All that the look depends on. */
function getKey(paint: PaintServer): string {
  if (paint instanceof HyvPatternFill) {
    const colors = [paint.getColor(), paint.getBackgroundColor()];
    return ['pattern', paint.getPattern(), ...colors, matrixText(paint.getMatrix())].join('|');
  }
  if (paint instanceof HyvImageFill) {
    const bound = paint.getBound();
    return ['image', ...(bound ? [bound.x, bound.y, bound.w, bound.h] : []), paint.getSrc()].join('|');
  }
  const lists = [paint.getColors(), paint.getAlphas(), paint.getStops(), paint.getBounds()];
  return [...getDirection(paint), ...lists].join('|');
}

function getDirection(paint: HyvGradientFill | HyvGradientStroke): unknown[] {
  if (paint instanceof HyvLinearGradientFill || paint instanceof HyvLinearGradientStroke) {
    return ['linear', paint.getAngle()];
  }
  return paint instanceof HyvRadialGradientFill
    ? ['radial', paint.getCx(), paint.getCy(), paint.getRadius()]
    : ['radial'];
}
