/*
 * Checks the element tree that display objects produce and the geometry they report. Drawings are
 * built through a fixture, changed through the public objects, and compared as short outlines of
 * their elements. The cases cover clips and filters, shapes that gain and lose children, links,
 * coordinates and copies. Several look elements up by id in the whole document, so what a test
 * leaves on the page matters to the next.
 */
import { afterEach, describe, expect, it } from 'vitest';
import {
  HyvClipPath,
  HyvContainer,
  HyvMatrix,
  HyvPoint,
  HyvRect,
  HyvShadow,
  HyvSolidFill,
} from '../../toolkit';
import { createDrawing } from './drawing.fixture';
import { getPeer } from './elements';

afterEach(() => document.body.replaceChildren());

/**
 * Height stays at 10, so the width alone tells one clip from another.
 */
function clip(id: string, width: number): HyvClipPath {
  const clipPath = new HyvClipPath(id);
  clipPath.addRect(0, 0, width, 10);
  return clipPath;
}

/** The drawing's elements as names with what matters here. */
function outline(element: Element): string {
  // Only the id is shown with its value; for the other attributes it counts that they are there,
  // in this fixed order.
  const marks = ['id', 'transform', 'clip-path', 'filter', 'cursor', 'aria-label', 'opacity']
    .filter((name) => element.hasAttribute(name))
    .map((name) => (name === 'id' ? `#${element.id}` : ` ${name}`));
  const children = [...element.children].map(outline).join(', ');
  return element.localName + marks.join('') + (children && `(${children})`);
}

describe('a drawing', () => {
  it('takes its id from its root, and holds definitions below the stage', () => {
    const context = createDrawing('sales');
    // The definitions come first among the children, which is why other tests find the stage at
    // children[1].
    expect(outline(context.__getRoot())).toBe('svg#sales_svg(defs, g#sales_svg_stage)');
  });

  it('keeps clips and filters outside the transform, in whatever order they come', () => {
    const steps = {
      transform: (rect: HyvRect) => rect.setTranslateX(5),
      clip: (rect: HyvRect) => rect.setClipPath(clip('c', 10)),
      filter: (rect: HyvRect) => rect.addDrawEffect(new HyvShadow()),
    };
    const orders = [
      ['transform', 'clip', 'filter'],
      ['clip', 'filter', 'transform'],
      ['filter', 'transform', 'clip'],
    ] as const;
    // Each order gets a drawing of its own and must end in the same outline: clip and filter on an
    // outer group, the transform on the shape. If they shared an element, the transform would
    // apply to the clip as well.
    for (const order of orders) {
      const context = createDrawing();
      const rect = new HyvRect(context, 0, 0, 20, 20, 'r');
      context.getStage().addChild(rect);
      for (const step of order) {
        steps[step](rect);
      }
      const stage = context.__getRoot().children[1];
      expect(outline(stage.children[0]), order.join()).toBe('g#r_outer clip-path filter(rect#r transform)');
      rect.removeAllDrawEffects();
      rect.setClipPath(null);
      // The outer group stays although nothing is left on it, while the filter's definition must
      // go.
      expect(outline(stage.children[0])).toBe('g#r_outer(rect#r transform)');
      expect(context.getDefs().querySelector('filter')).toBeNull();
    }
  });

  it('clips by what an id meant last', () => {
    const context = createDrawing();
    // Two objects share the id "same"; the second takes the place of the first, so one clipPath of
    // width 20 remains.
    for (const width of [10, 20]) {
      new HyvRect(context, 0, 0, 50, 50).setClipPath(clip('same', width));
    }
    const clips = context.getDefs().querySelectorAll('clipPath');
    expect(clips).toHaveLength(1);
    expect(clips[0].firstElementChild?.getAttribute('width')).toBe('20');
  });

  it('clips by what the id means in its own drawing', () => {
    const widths = [10, 20].map((width) => {
      const context = createDrawing();
      const rect = new HyvRect(context, 0, 0, 50, 50);
      context.getStage().addChild(rect);
      rect.setClipPath(clip('both', width));
      // The name is taken from the url(#...) reference, since the second drawing can't use the id
      // "both" again on the same page.
      const name = /#(.*)\)/.exec(getPeer(rect).getElem().getAttribute('clip-path') ?? '')?.[1];
      return document.getElementById(name ?? '')?.firstElementChild?.getAttribute('width');
    });
    expect(widths).toEqual(['10', '20']);
  });
});

describe('a shape with children', () => {
  it('moves into a group with all that concerns them, and out again', () => {
    const context = createDrawing();
    const shape = new HyvRect(context, 0, 0, 20, 20, 'r');
    const child = new HyvRect(context, 0, 0, 5, 5, 'child');
    const stage = context.getStage();
    stage.addChild(shape);
    // The neighbour shows that the shape returns to its old place and not to the end of the stage.
    stage.addChild(new HyvRect(context, 0, 0, 5, 5, 'next'));
    shape.setTranslateX(5);
    shape.setAlpha(0.5);
    shape.setAriaProperty('label', 'Sales');
    shape.setCursor('pointer');
    let clicks = 0;
    shape.addEventListener('click', () => clicks++);
    const group = context.__getRoot().children[1];
    const alone = 'rect#r transform cursor aria-label opacity, rect#next';
    expect([...group.children].map(outline).join(', ')).toBe(alone);

    shape.addChild(child);
    expect(outline(group.children[0])).toBe('g#r_g transform cursor aria-label opacity(rect#r, rect#child)');
    // The child has no listener itself; the click has to bubble to the group, where the shape's
    // listener must now be.
    group.querySelector('#child')?.dispatchEvent(new MouseEvent('click', { bubbles: true }));
    expect(clicks).toBe(1);

    shape.removeChild(child);
    expect([...group.children].map(outline).join(', ')).toBe(alone);
    group.children[0].dispatchEvent(new MouseEvent('click', { bubbles: true }));
    // A count of 2 means the listener came back to the shape exactly once.
    expect(clicks).toBe(2);
  });

  it('paints its children in the order of the list', () => {
    const context = createDrawing();
    const ids = (parent: HyvContainer) => {
      // For the container closest finds the element itself, for the shape the group around it.
      const element = document.getElementById(`${parent.getId()}`)?.closest('g');
      return [...(element?.children ?? [])].map(({ id }) => id).join(' ');
    };
    for (const parent of [new HyvContainer(context, 'group'), new HyvRect(context, 0, 0, 9, 9, 'shape')]) {
      // A shape's own element is the first in its group, so that children are painted over it.
      const own = parent instanceof HyvRect ? 'shape ' : '';
      const [a, b, c] = ['a', 'b', 'c'].map((id) => new HyvRect(context, 0, 0, 1, 1, id));
      context.getStage().addChild(parent);
      parent.addChild(a);
      parent.addChildAt(b, 0);
      parent.addChildAt(c, 1);
      // From "a", inserting b at 0 gives "b a", and c at 1 gives "b c a".
      expect(ids(parent)).toBe(`${own}b c a`);
      parent.swap(b, a);
      expect(ids(parent)).toBe(`${own}a c b`);
      // A child that is already there is moved, not doubled: "a c b" becomes "b a c".
      parent.addChildAt(b, 0);
      expect(ids(parent)).toBe(`${own}b a c`);
      context.getStage().removeChildren();
    }
  });

  it('leads through a link while it has one', () => {
    const context = createDrawing();
    const shape = new HyvRect(context, 0, 0, 20, 20, 'r');
    context.getStage().addChild(shape);
    shape.setHyperlink({ destination: '#there' });
    const stage = context.__getRoot().children[1];
    expect(outline(stage)).toContain('g#r_g cursor(a(rect#r))');
    shape.setHyperlink(null);
    // The group is gone, but a cursor attribute remains, because removing a link sets the cursor
    // to default.
    expect(outline(stage)).toContain('(rect#r cursor)');
  });

  // The second column counts the anchors left. A tab inside the scheme is no disguise, since URL
  // parsing drops it.
  it.each([
    ['page.html', 1],
    ['https://example.org/', 1],
    ['javascript:alert(1)', 0],
    ['java\tscript:alert(1)', 0],
    ['data:text/html,x', 0],
  ])('leads to %s: %i', (destination, links) => {
    const context = createDrawing();
    const group = new HyvContainer(context);
    context.getStage().addChild(group);
    // An accepted link comes first, so that a refused destination has to remove it and not merely
    // fail to add one.
    group.setHyperlink({ destination: 'before.html' });
    group.setHyperlink({ destination });
    expect(context.__getRoot().querySelectorAll('a')).toHaveLength(links);
  });
});

describe('coordinates', () => {
  it('lead from an object to the stage and back', () => {
    const context = createDrawing();
    const group = new HyvContainer(context);
    const rect = new HyvRect(context, 1, 2, 3, 4);
    rect.setFill(new HyvSolidFill('red'));
    context.getStage().addChild(group);
    group.addChild(rect);
    group.setMatrix(new HyvMatrix(context, 2, 0, 0, 2, 10, 20));
    rect.setTranslateX(5);
    // The point (1, 2) is moved by 5 to (6, 2), then doubled and shifted: 2 * 6 + 10 = 22 and 2 *
    // 2 + 20 = 24.
    expect(rect.localToStage(new HyvPoint(1, 2))).toMatchObject({ x: 22, y: 24 });
    expect(rect.stageToLocal(new HyvPoint(22, 24))).toMatchObject({ x: 1, y: 2 });
    // The size is doubled too, from 3 by 4 to 6 by 8.
    expect(rect.getDimensions(context.getStage())).toMatchObject({ x: 22, y: 24, w: 6, h: 8 });
    // Measured in the group's own space, so the rectangle's shift of 5 counts but the group's
    // matrix doesn't.
    expect(group.getDimensionsWithStroke()).toMatchObject({ x: 6, y: 2, w: 3, h: 4 });
  });

  it('make copies that nobody can touch or find by id', () => {
    const context = createDrawing();
    const group = new HyvContainer(context, 'group');
    group.addChild(new HyvRect(context, 0, 0, 5, 5, 'r'));
    const copy = group.createCopy();
    // The copy has to be on the stage for the document query below to find it.
    context.getStage().addChild(copy);
    const rect = document.querySelector('#clonedContainer rect');
    expect([copy.getId(), rect?.id, rect?.getAttribute('pointer-events')]).toEqual([
      'clonedContainer',
      '',
      'none',
    ]);
  });
});
