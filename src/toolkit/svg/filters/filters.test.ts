/*
 * Checks the filters through the public drawing classes: effects are put on real shapes and the
 * resulting filter element is read back from the page. The expected names, such as comp4, are a
 * prefix and a running number, so they change as soon as a step is added, dropped or moved, even
 * if the picture stays the same.
 */
import { afterEach, expect, it } from 'vitest';
import {
  type HyvBaseDrawEffect,
  HyvBevel,
  HyvContainer,
  HyvGlow,
  HyvLine,
  HyvRect,
  HyvShadow,
  type HyvShape,
  HyvSolidStroke,
} from '../../../toolkit';
import { createDrawing } from '../drawing.fixture';

// The helper takes the first filter on the page, so none may be left from an earlier test.
afterEach(() => document.body.replaceChildren());

function addEffects(shape: HyvContainer, ...effects: HyvBaseDrawEffect[]): Element {
  for (const effect of effects) {
    shape.addDrawEffect(effect);
  }
  return document.querySelector('filter') as Element;
}

const getLayers = (filter: Element) =>
  [...filter.querySelectorAll('feMergeNode')].map((node) => node.getAttribute('in'));
const getRegion = (filter: Element) =>
  ['filterUnits', 'x', 'y', 'width', 'height'].map((name) => filter.getAttribute(name));

it('layers the effects below and above the object', () => {
  // The numbers run on through all effects of a filter. The outer glow uses blur0; the inner one
  // then makes flood1, comp2, blur3, compTran4 and comp5, where compTran4 appears only because its
  // strength isn't 1.
  const cases: [HyvBaseDrawEffect[], string[]][] = [
    [[new HyvShadow()], ['offset1', 'SourceGraphic']],
    [
      [new HyvGlow(), new HyvGlow(null, 4, 4, 3, 1, true)],
      ['blur0', 'SourceGraphic', 'comp5'],
    ],
    [[new HyvShadow(null, 4, 4, 4, 45, 1, 1, true)], ['SourceGraphic', 'comp4']],
    [[new HyvBevel(4, 45, null, null, 4, 4, 1, 1, 'inner')], ['SourceGraphic', 'comp4', 'comp8']],
    [[new HyvBevel(4, 45, null, null, 4, 4, 1, 1, 'outer')], ['SourceGraphic']],
  ];
  for (const [effects, layers] of cases) {
    const context = createDrawing();
    expect(getLayers(addEffects(new HyvRect(context, 0, 0, 100, 50), ...effects))).toEqual(layers);
    document.body.replaceChildren();
  }
});

it('has room for the shadow, also around what is level, empty or not yet on the page', () => {
  const wide = (line: HyvShape) => {
    line.setStroke(new HyvSolidStroke('red', 1, 2));
    return line;
  };
  const context = createDrawing();
  // For the rectangle the shadow needs 8% above and 24% below, hence 132%; the other sides fit
  // into the usual region and stay unwritten. An empty container has no box to reckon percents
  // from.
  const cases: [HyvContainer, (string | null)[]][] = [
    [new HyvRect(context, 0, 0, 100, 50), [null, null, null, null, '132%']],
    [wide(new HyvLine(context, 10, 20, 30, 20)), ['userSpaceOnUse', '10', '18', '20', '4']],
    [new HyvContainer(context), [null, null, null, null, null]],
  ];
  for (const [object, region] of cases) {
    expect(getRegion(addEffects(object, new HyvShadow()))).toEqual(region);
    object.removeAllDrawEffects();
  }
});

// A region in user space is measured in the coordinates of the element that bears the filter, so
// the shift must stand on that same element.
it('moves the room of a level line with the line', () => {
  const context = createDrawing();
  const line = new HyvLine(context, 0, 0, 30, 0);
  line.setTranslateY(50);
  addEffects(line, new HyvShadow());
  context.getStage().addChild(line);
  expect(document.querySelector('[filter]')?.getAttribute('transform')).toBe('matrix(1,0,0,1,0,50)');
});
