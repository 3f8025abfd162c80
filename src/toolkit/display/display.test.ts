/*
 * Checks the display classes against a drawing made anew in each test. The first group builds
 * small trees from a text notation, moves children about and compares the ids that an iterator
 * meets. The second group looks at what a single object keeps: its transform, its locked matrix,
 * effects and paint, its listeners and its ARIA properties. Where the order or the arguments of
 * peer calls matter, the peer's method is spied on.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import {
  HyvBaseEvent,
  HyvContainer,
  HyvDisplayableUtils,
  HyvMatrix,
  HyvRect,
  HyvShadow,
  HyvSolidFill,
} from '..';
import type { HyvContext } from '../context/context';
import { createDrawing } from '../svg/drawing.fixture';

// Whatever a test left in the document is gone before the next one starts.
afterEach(() => document.body.replaceChildren());

/** Groups that hold each other as the text says: "a(b c)". */
function build(context: HyvContext, text: string): Record<string, HyvContainer> {
  const made: Record<string, HyvContainer> = {};
  const open = [context.getStage() as HyvContainer];
  // Splits "a(b c) d" into a, (, b, c, ) and d; spaces only separate names.
  for (const token of text.match(/\w+|[()]/g) ?? []) {
    if (token === ')') {
      open.pop();
    } else if (token === '(') {
      // The group that opens is the last child added so far, so a bracket has to follow a name.
      open.push(open[open.length - 1].getChildAt(open[open.length - 1].getNumChildren() - 1) as HyvContainer);
    } else {
      made[token] = new HyvContainer(context, token);
      open[open.length - 1].addChild(made[token]);
    }
  }
  return made;
}

function list(container: HyvContainer, deep?: boolean): string {
  const ids = [];
  const iterator = container.getIterator(deep);
  for (let next = iterator.getNext(); next; next = iterator.getNext()) {
    ids.push(next.getId());
  }
  return ids.join(' ');
}

describe('the display list', () => {
  it('holds each object in one place, in painting order', () => {
    const context = createDrawing();
    const { a, b, c, d } = build(context, 'a(b c) d');
    expect([list(context.getStage()), list(context.getStage(), true)]).toEqual(['a d', 'a b c d']);
    expect([context.getStage().contains(b), context.getStage().contains(b, true)]).toEqual([false, true]);

    // Adding b again to its own parent takes it out and puts it last, so b c becomes c b.
    a.addChild(b);
    expect(list(a)).toBe('c b');
    d.addChild(b);
    expect([list(a), list(d), b.getParent()]).toEqual(['c', 'b', d]);
    // d holds one child, so index 2 lies past the end and the call changes nothing: c stays in a.
    // Index 1 is the end and is accepted.
    d.addChildAt(c, 2);
    expect(list(d)).toBe('b');
    d.addChildAt(c, 1);
    expect([list(d), d.getChildAfter(b), d.getChildAfter(c), d.getChildBefore(b)]).toEqual([
      'b c',
      c,
      null,
      null,
    ]);
    d.removeChildren();
    expect([d.getNumChildren(), d.getChildAt(0), d.removeChildAt(0), list(d, true)]).toEqual([
      0,
      null,
      null,
      '',
    ]);
  });

  it('hands the back-end an index within its children when one moves to the end', () => {
    const context = createDrawing();
    const { a, b } = build(context, 'a(b c)');
    const insert = vi.spyOn(a.getImpl(), 'addChildAt');
    // Index 2 is accepted while a has two children. Once b has left, only c remains, so the peer
    // must be given 1.
    a.addChildAt(b, 2);
    expect([list(a), insert.mock.calls[0][1]]).toEqual(['c b', 1]);
  });

  it('puts what is measured back to its place', () => {
    const context = createDrawing();
    const parent = new HyvContainer(context);
    const shapes = [1, 2, 3].map((size) => new HyvRect(context, 0, 0, size, size, `r${size}`));
    for (const shape of shapes) {
      parent.addChild(shape);
    }
    // The middle shape is measured on the stage, so it has to return to index 1 and leave the
    // stage empty.
    expect(HyvDisplayableUtils.getDimensionsForced(context, shapes[1])).toMatchObject({ w: 2, h: 2 });
    expect([list(parent), list(context.getStage())]).toEqual(['r1 r2 r3', '']);
  });
});

describe('a display object', () => {
  it('keeps the parts of its transform, whatever the matrix tells of them', () => {
    const object = new HyvContainer(createDrawing());
    expect([object.getScaleX(), object.getTranslateX(), object.getRotation()]).toEqual([1, 0, 0]);
    object.setScaleX(-1);
    // Setting a part replaces it. If the scales were multiplied, the second call would give 1.
    object.setScaleX(-1);
    object.setTranslateX(5);
    expect(object.getMatrix()).toMatchObject({ _a: -1, _d: 1, _tx: 5 });
    // A scale of 0 wipes out a column of the matrix, yet the mirrored x scale and the rotation of
    // 0 must still be there when the y scale becomes 2.
    object.setScaleY(0);
    object.setScaleY(2);
    expect([object.getScaleX(), object.getScaleY(), object.getRotation()]).toEqual([-1, 2, 0]);

    // This matrix comes without parts, so they are read from it: x scale 0, y scale 3, rotation 0.
    // Setting the x scale to 2 then leaves the 3 alone.
    object.setMatrix(new HyvMatrix(null, 0, 0, 0, 3));
    object.setScaleX(2);
    expect(object.getMatrix()).toMatchObject({ _a: 2, _d: 3 });
  });

  it('shares neither matrix nor effects with others', () => {
    const context = createDrawing();
    const [first, second] = [new HyvContainer(context), new HyvContainer(context)];
    const matrix = new HyvMatrix(context, 2);
    const shadow = new HyvShadow();
    for (const object of [first, second]) {
      object.setMatrix(matrix);
      object.addDrawEffect(shadow);
    }
    // The first object has locked both, so the second was refused and still has the defaults.
    expect([second.getScaleX(), second.getNumDrawEffects()]).toEqual([1, 0]);
    // Clearing the matrix unlocks it, and destroy unlocks the shadow, so the second object can now
    // take both. Index 9 in an empty effect list ends up as 0.
    first.setMatrix(null);
    first.destroy();
    second.setMatrix(matrix);
    second.addDrawEffectAt(shadow, 9);
    expect([second.getScaleX(), second.getDrawEffectAt(0), second.getDrawEffectAt(-1)]).toEqual([
      2,
      shadow,
      null,
    ]);
  });

  it('calls each listener on its owner, as often as it was added', () => {
    const object = new HyvContainer(createDrawing());
    const heard: unknown[] = [];
    const owner = { name: 'owner' };
    function listen(this: unknown) {
      heard.push(this);
    }
    const unlisten = vi.spyOn(object.getImpl(), 'removeListener');
    object.addEventListener('drag', listen, false, owner);
    object.addEventListener('drag', listen, false, owner);
    object.addEventListener('drag', listen, true);
    object.FireListener(new HyvBaseEvent('drag'));
    // Two calls for the two equal entries; the third listener waits for the capture phase, which
    // isn't fired here.
    expect(heard).toEqual([owner, owner]);
    // One removal takes away one entry, so the peer must go on listening until the second removal.
    object.removeEventListener('drag', listen, false, owner);
    expect(unlisten).not.toHaveBeenCalled();
    object.removeEventListener('drag', listen, false, owner);
    object.FireListener(new HyvBaseEvent('drag'));
    expect([heard.length, unlisten.mock.calls]).toEqual([2, [['drag', false]]]);
  });

  it('is hidden from screen readers until something describes it', () => {
    const shape = new HyvRect(createDrawing());
    expect(shape.getAriaProperty('hidden')).toBe('true');
    shape.setAriaProperty('label', 'Sales\n2026');
    expect([shape.getAriaProperty('label'), shape.getAriaProperty('hidden')]).toEqual(['Sales; 2026', null]);
  });

  it('locks its paint once the back-end has it', () => {
    const context = createDrawing();
    const fill = new HyvSolidFill('red');
    // The peer looks at the lock at the moment it is given the fill: still open for the first
    // shape, already locked by that shape for the second.
    const locked = [0, 1].map(() => {
      const shape = new HyvRect(context);
      const seen: boolean[] = [];
      vi.spyOn(shape.getImpl(), 'setFill').mockImplementation((paint) => {
        seen.push(!!paint?.isLocked());
      });
      shape.setFill(fill);
      return seen[0];
    });
    expect(locked).toEqual([false, true]);
  });
});
