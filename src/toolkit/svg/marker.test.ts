/*
 * Each case builds a drawing in the live document, makes a marker on it and reads the elements
 * behind the marker's peer. Outline cases check the element, one telling attribute and the known
 * box against the browser's measurement. The image case walks through selection and hover, and the
 * underlay case looks at the group that then holds two shapes.
 */
import { afterEach, describe, expect, it } from 'vitest';
import { HyvMarker, HyvSolidFill } from '../../toolkit';
import { createDrawing } from './drawing.fixture';
import { getPeer } from './elements';
import type { HyvSvgMarker } from './marker';

afterEach(() => document.body.replaceChildren());

describe('a marker', () => {
  it('fills its box with the outline of its type', () => {
    const context = createDrawing();
    // Each row holds the type, the element it becomes, the side of its square box and a piece of
    // its attributes. The plus gets a side of 9 so that its thirds, 3 and 6, are whole. The two
    // rounded rectangles show the corner radius going from 5 at side 20 to only 6 at side 40.
    const cases: [number, string, number, string][] = [
      [HyvMarker.CIRCLE, 'ellipse', 10, 'rx=5'],
      [HyvMarker.SQUARE, 'rect', 10, 'width=10'],
      [HyvMarker.DIAMOND, 'polygon', 10, 'points=5 0 10 5 5 10 0 5'],
      [HyvMarker.TRIANGLE_UP, 'polygon', 10, 'points=0 10 10 10 5 0'],
      [HyvMarker.TRIANGLE_DOWN, 'polygon', 10, 'points=0 0 10 0 5 10'],
      [HyvMarker.PLUS, 'polygon', 9, 'points=3 0 6 0 6 3 9 3 9 6 6 6 6 9 3 9 3 6 0 6 0 3 3 3 3 0'],
      [HyvMarker.ROUNDED_RECTANGLE, 'rect', 20, 'rx=5'],
      [HyvMarker.ROUNDED_RECTANGLE, 'rect', 40, 'rx=6'],
      [HyvMarker.HUMAN, 'path', 10, ''],
    ];
    for (const [type, name, size, attribute] of cases) {
      const marker = new HyvMarker(context, type, 0, 0, size, size);
      context.getStage().addChild(marker);
      const element = getPeer(marker).getElem();
      expect(element.localName).toBe(name);
      expect([...element.attributes].map((it) => `${it.name}=${it.value}`).join('\n')).toContain(attribute);
      const { x, y, width, height } = element.getBBox();
      const box = marker.getDimensions();
      for (const [known, live] of [
        [box?.x, x],
        [box?.y, y],
        [box?.w, width],
        [box?.h, height],
      ]) {
        expect(known, name).toBeCloseTo(live as number, 1);
      }
      // A second box must leave the drawn one as it was, so the dimensions stay those of the
      // first.
      (getPeer(marker) as HyvSvgMarker).setBounds(5, 5, 50, 50);
      expect(marker.getDimensions()).toEqual(box);
    }
  });

  it('shows the image of its state', () => {
    const context = createDrawing();
    const marker = new HyvMarker(context, ['up', 'selected', 'over', 'both'], 0, 0, 10, 10);
    const shown = () => getPeer(marker).getElem().getAttribute('xlink:href');
    const seen = [shown()];
    marker.setSelected(true);
    seen.push(shown());
    marker.showHoverEffect();
    seen.push(shown());
    marker.setSelected(false);
    seen.push(shown());
    // The states run from plain to selected, to selected with hover, to hover alone, so the last
    // two pictures come in the reverse of their order in the list.
    expect(seen).toEqual(['up', 'selected', 'both', 'over']);
  });

  it('has an underlay that moves with it and stays in sight without it', () => {
    const context = createDrawing();
    const marker = new HyvMarker(context, HyvMarker.SQUARE, 0, 0, 10, 10, 'm');
    marker.setFill(new HyvSolidFill('red'));
    context.getStage().addChild(marker);
    marker.setTranslateX(30);
    marker.setUnderlay(HyvMarker.CIRCLE, 'blue', 1);
    marker.setTranslateX(40);
    marker.setVisible(false);
    const group = getPeer(marker).getElem();
    const [underlay, shape] = group.children;
    // The group takes over the translation, both the 30 set before it existed and the later 40.
    expect([group.id, group.getAttribute('transform')]).toEqual(['m_g', 'matrix(1,0,0,1,40,0)']);
    expect(['cx', 'cy', 'rx'].map((name) => underlay.getAttribute(name))).toEqual(['5', '5', '8.5']);
    expect([shape, underlay].map((element) => getComputedStyle(element).visibility)).toEqual([
      'hidden',
      'visible',
    ]);
    // A matrix left on the shape would move it twice, once by itself and once with its group.
    expect(shape.hasAttribute('transform')).toBe(false);
  });
});
