/*
 * Paints small rectangles in fresh drawings and looks at what ends up in the drawing's definitions
 * and on the elements. The first group follows the life of shared definitions: when one is reused,
 * when it goes, and which id it gets. The others check the markup of gradients, patterns and
 * strokes, partly through computed styles, so that the browser's own reading of a colour counts.
 */
import { afterEach, describe, expect, it } from 'vitest';
import {
  type HyvFill,
  HyvImageFill,
  HyvLinearGradientFill,
  HyvLinearGradientStroke,
  HyvPatternFill,
  HyvRadialGradientFill,
  HyvRect,
  HyvRectangle,
  HyvSolidFill,
  HyvSolidStroke,
  HyvStroke,
} from '../../../toolkit';
import type { HyvSvgContext } from '../context';
import { createDrawing } from '../drawing.fixture';
import { getPeer } from '../elements';

afterEach(() => document.body.replaceChildren());

/**
 * The fill is set before the rectangle joins the stage. The rectangle is returned so that a test
 * can change its fill or destroy it later.
 */
function paint(context: HyvSvgContext, fill: HyvFill): HyvRect {
  const rect = new HyvRect(context, 0, 0, 10, 10);
  rect.setFill(fill);
  context.getStage().addChild(rect);
  return rect;
}

const gradient = (color = 'red') => new HyvLinearGradientFill(90, [color, 'blue']);
const getElement = (rect: HyvRect) => getPeer(rect).getElem();
const getFill = (rect: HyvRect) => getElement(rect).getAttribute('fill') ?? '';
const getDefinitions = (context: HyvSvgContext) => [...context.getDefs().children];

describe('definitions', () => {
  it('are shared by all paints that look the same, for as long as a shape uses one', () => {
    const context = createDrawing();
    const bars = [gradient(), gradient(), gradient('green')].map((fill) => paint(context, fill));
    const [first, second, other] = bars.map(getFill);
    expect(first).toBe(second);
    expect(other).not.toBe(first);
    // Three bars need two definitions, since the two red gradients are different objects with the
    // same look.
    expect(getDefinitions(context)).toHaveLength(2);
    // Cutting four characters from the start and one from the end turns url(#id) into #id, which
    // works as a selector.
    expect(document.querySelector(first.slice(4, -1))?.localName).toBe('linearGradient');

    // The second bar still uses the red gradient, so its count falls from 2 to 1 and the
    // definition stays.
    bars[0].setFill(null);
    expect(getDefinitions(context)).toHaveLength(2);
    bars[1].setFill(new HyvSolidFill('#123456', 0.5));
    expect(getDefinitions(context)).toHaveLength(1);
    // Destroying a shape must give back its definition just as a change of fill does.
    bars[2].destroy();
    expect(getDefinitions(context)).toHaveLength(0);
  });

  it('belong to one drawing, whatever becomes of the others', () => {
    const [here, there] = [createDrawing('here'), createDrawing('there')];
    // One fill object goes into both drawings. The first gives it an id; the second finds that id
    // taken on the page and makes another for its element, while the fill keeps the first.
    const fill = gradient();
    const id = getFill(paint(here, fill));
    const other = paint(there, fill);
    expect(getFill(other)).not.toBe(id);
    expect(`url(#${fill.getId()})`).toBe(id);
    // With the first drawing off the page, the second must still find its gradient among its own
    // definitions.
    here.__getRoot().remove();
    expect(there.getDefs().querySelector(getFill(other).slice(4, -1))).not.toBeNull();
    other.setFill(null);
    expect(getDefinitions(there)).toHaveLength(0);
  });

  it('keep the name of a paint that comes back', () => {
    const context = createDrawing();
    const fill = gradient();
    const rect = paint(context, fill);
    const name = getFill(rect);
    // This removes the definition, but the fill remembers its id. No element has that id any more,
    // so the new definition can take it again.
    rect.setFill(null);
    rect.setFill(fill);
    expect(getFill(rect)).toBe(name);
  });
});

describe('gradients', () => {
  const colors = ['red', 'blue'];
  const attributes = (fill: HyvFill) => {
    // Each call uses a new drawing, so the first definition is the one for this fill.
    const element = getDefinitions(paint(createDrawing(), fill).getContext() as HyvSvgContext)[0];
    return Object.fromEntries(
      [...element.attributes].filter(({ name }) => name !== 'id').map(({ name, value }) => [name, value]),
    );
  };

  it('run as their angle and bounds say', () => {
    expect(attributes(new HyvLinearGradientFill(135, colors))).toEqual({
      x1: '100%',
      y1: '100%',
      x2: '0%',
      y2: '0%',
    });
    // Four zeros stand for no bounds, and 30 is not among the angles with a ready vector, so a
    // rotation is all that is written.
    expect(attributes(new HyvLinearGradientFill(30, colors, null, null, [0, 0, 0, 0]))).toEqual({
      gradientTransform: 'rotate(-30 .5 .5)',
    });
    const bounded = attributes(new HyvLinearGradientFill(45, colors, null, null, [10, 20, 100, 50]));
    expect(bounded.gradientTransform).toBe('translate(10 20) scale(100 50) rotate(-45 .5 .5)');
    // The bounds only switch the gradient to the drawing's units; the numbers written are the
    // centre 5, 6 and the radius 7.
    const radial = new HyvRadialGradientFill(colors, null, null, 5, 6, 7, [1, 1, 9, 9]);
    expect(attributes(radial)).toEqual({
      gradientUnits: 'userSpaceOnUse',
      cx: '5',
      cy: '6',
      fx: '5',
      fy: '6',
      r: '7',
    });
  });

  it('have a stop for each colour, with the alpha that stands first in eight digits', () => {
    const context = createDrawing();
    paint(context, new HyvLinearGradientFill(0, ['#80ff0000', 'blue'], [1, 0.5]));
    // The leading 80 is 128 of 255, about 0.502, which is cut to 0.5 whatever digits the browser
    // prints. The alpha from the list stays apart in the opacity attribute.
    const stops = [...context.getDefs().querySelectorAll('stop')].map((stop) => [
      stop.getAttribute('offset'),
      getComputedStyle(stop).stopColor.replace(/0\.50\d*/, '0.5'),
      stop.getAttribute('stop-opacity'),
    ]);
    expect(stops).toEqual([
      ['0%', 'rgba(255, 0, 0, 0.5)', '1'],
      ['100%', 'rgb(0, 0, 255)', '0.5'],
    ]);
  });
});

describe('patterns', () => {
  it('show a picture wherever their box begins', () => {
    const context = createDrawing();
    paint(context, new HyvImageFill('a.png', new HyvRectangle(30, 20, 10, 5)));
    const [pattern] = getDefinitions(context);
    const getPlace = (element: Element) => ['x', 'y', 'width'].map((name) => element.getAttribute(name));
    // The tile carries the offset 30, 20. The picture inside starts at 0, 0, or it would be
    // shifted out of its tile.
    expect([pattern, pattern.children[0]].map(getPlace)).toEqual([
      ['30', '20', '10'],
      ['0', '0', '10'],
    ]);
  });

  it('draw a tile of their kind and size over the background', () => {
    // The first letter of a code chooses a tile of 8 or 16, and the coordinates follow: the middle
    // is 4 in the small diamond's tile size and 8 in the large one.
    const cases = [
      ['sDUL', '8', 'M4,0L8,4M0,4L4,8'],
      ['lC', '16', 'M0,0L16,16M16,0L0,16'],
      ['sCh', '8', 'M4,0L8,0L8,4L4,4ZM0,4L4,4L4,8L0,8Z'],
      ['lDCh', '16', '0,8 8,0 16,8 8,16'],
    ];
    for (const [code, size, figure] of cases) {
      const context = createDrawing();
      paint(context, new HyvPatternFill(code, 'red'));
      const pattern = getDefinitions(context)[0];
      // The background comes first in the tile, so the figure is the second child.
      const shape = pattern.children[1];
      expect(pattern.getAttribute('width')).toBe(size);
      expect(shape.getAttribute('d') ?? shape.getAttribute('points')).toBe(figure);
    }
    const context = createDrawing();
    // A transparent background gets no rectangle, which leaves the figure alone in the tile.
    paint(context, new HyvPatternFill('sC', 'red', 'transparent'));
    expect(getDefinitions(context)[0].children).toHaveLength(1);
  });
});

describe('strokes', () => {
  it('write their colour, width, dashes and ends, and take all of it back', () => {
    const rect = paint(createDrawing(), new HyvSolidFill('red'));
    const stroke = new HyvSolidStroke('#8f808080', 1, 2);
    stroke.setType(HyvStroke.DASHED);
    stroke.setLineJoin(HyvStroke.ROUND);
    rect.setStroke(stroke);
    const element = getElement(rect);
    const names = ['stroke-width', 'stroke-dasharray', 'stroke-linejoin'];
    expect(names.map((name) => element.getAttribute(name))).toEqual(['2', '6', 'round']);
    // In eight digits the alpha stands first: 8f is 143 of 255, about 0.56, and each 80 is 128.
    expect(getComputedStyle(element).stroke).toMatch(/^rgba\(128, 128, 128, 0\.56/);
    rect.setStroke(new HyvLinearGradientStroke(0, ['red', 'blue']));
    expect(element.getAttribute('stroke')).toMatch(/^url\(#Gr/);
    rect.setStroke(null);
    // Going back to no stroke must clear the width, dashes and joins along with the colour, and
    // the reference to the gradient.
    expect(element.getAttributeNames().filter((name) => name.startsWith('stroke'))).toEqual([]);
  });
});
