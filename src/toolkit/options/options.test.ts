/*
 * Pins down how options and data are merged, read, copied and filled into texts. The merge cases
 * give a source, a base and the expected result; `readOptions` builds on the same merge and then
 * fits values to the kinds of the standard ones. The last group covers `HyvPropMap`, which reads
 * typed values out of texts and replaces placeholders in them.
 */
import { describe, expect, it } from 'vitest';
import { HyvJSONUtils, readOptions } from '..';
import { HyvPropMap } from '../extras';

const { merge, clone, copyData } = HyvJSONUtils;

describe('options', () => {
  // Functions are passed on by reference, so the case that uses this one needs the same function
  // on both sides.
  const run = () => 1;
  // Lists inside a tree are replaced whole, but two lists at the top are merged by index: [1, 2]
  // over [3, 4, 5] keeps the 5. A record doesn't replace a plain value such as 'red', whereas null
  // replaces a record.
  it.each([
    [
      { a: 1, b: { x: 1 } },
      { a: 2, b: { x: 2, y: 3 }, c: 4 },
      { a: 1, b: { x: 1, y: 3 }, c: 4 },
    ],
    [{ list: [9] }, { list: [1, 2, 3] }, { list: [9] }],
    [{ a: null }, { a: { x: 1 } }, { a: null }],
    [{ inColor: true, textColor: { id: 1 } }, { textColor: 'red' }, { inColor: true, textColor: 'red' }],
    [{ a: { x: 1 } }, { a: null }, { a: { x: 1 } }],
    [{ a: { x: 1 } }, { a: 'text' }, { a: 'text' }],
    [{ a: { x: 1 } }, { a: [1] }, { a: { x: 1 } }],
    [{ run }, {}, { run }],
    [
      [1, 2],
      [3, 4, 5],
      [1, 2, 5],
    ],
    [null, { a: [1] }, { a: [1] }],
    [{ a: 1 }, undefined, { a: 1 }],
  ])('%j over %j', (source, base, result) => {
    // Taken before the merge, to show that neither argument is changed by it.
    const before = JSON.stringify([source, base]);
    const merged = merge(source, base);
    expect(merged).toEqual(result);
    expect(JSON.stringify([source, base])).toBe(before);
    expect(merged).not.toBe(base);
  });

  it('of a component are what its standard ones are', () => {
    // Each value sets the kind for its name. `limit` is null and so sets none, which is why '7'
    // stays a text below while '12' for `size` becomes 12.
    const standard = {
      size: 10,
      isShown: true,
      color: 'red',
      title: { style: 'a' },
      colors: ['red'],
      limit: null,
      layout: { gap: 2 },
    };
    for (const [given, read] of [
      [undefined, {}],
      [
        { size: '12', isShown: 'false', color: 'steelblue', layout: { gap: ' 1.5 ' } },
        { size: 12, isShown: false, color: 'steelblue', layout: { gap: 1.5 } },
      ],
      [
        { size: null, color: 'no colour', limit: '7' },
        { size: null, limit: '7' },
      ],
      [{ title: null, colors: null, layout: 'text', more: null }, { more: null }],
      [{ size: 'large', isShown: undefined, color: undefined, title: undefined }, {}],
    ]) {
      // `read` lists just what differs from the standard. Null is kept for the number `size`, but
      // gives way to the standard record or list for `title` and `colors`.
      expect(readOptions(given, standard)).toEqual({ ...standard, ...read });
    }
    // The fallback is a copy, so changing one component's title can't alter the standard.
    expect(readOptions({ title: null }, standard).title).not.toBe(standard.title);
  });

  it('take objects of a class as they are, unless these stand for options', () => {
    class Money {
      #unit = '€';
      getAsString = (value: number) => value + this.#unit;
    }
    const money = new Money();
    // `title` inherits from a record, which makes it look like an object of a class; it still
    // merges, as the base has a record in its place.
    const given = {
      converter: money,
      list: [money],
      title: Object.assign(Object.create({ text: 'a' }), { size: 1 }),
    };
    const merged = merge<object>(given, {
      converter: null,
      title: { size: 2, color: 'red' },
    }) as typeof given;
    expect([merged.converter, merged.list[0]]).toEqual([money, money]);
    // Equality would also accept a copy, so identity is checked separately.
    expect(merged.converter).toBe(money);
    expect(merged.title).toEqual({ text: 'a', size: 1, color: 'red' });
  });

  it('change no other object on the page', () => {
    // `JSON.parse` makes "__proto__" an ordinary own member, which an object literal would not.
    const hostile = JSON.parse(
      '{"__proto__": {"bad": 1}, "constructor": {"prototype": {"bad": 1}, "bad": 1}, "toString": {"bad": 1}}',
    );
    const merged = merge(hostile, { a: 1 });
    // "__proto__" is dropped, while the other two become own members of the result instead of
    // being merged into what it inherits.
    expect(Object.keys(merged)).toEqual(['a', 'constructor', 'toString']);
    for (const object of [{}, Object, Object.prototype.toString, Object.getPrototypeOf(merged)]) {
      expect(object).not.toHaveProperty('bad');
    }
  });

  it('are copied in depth, as plain objects', () => {
    const data = { list: [1, [2]], point: Object.create({ inherited: 3 }), date: new Date() };
    const copy = clone(data);
    // Inherited members become own ones, and a date has no enumerable members to copy.
    expect(copy).toEqual({ list: [1, [2]], point: { inherited: 3 }, date: {} });
    expect(copy.list[1]).not.toBe(data.list[1]);
    expect([clone('text'), clone(5), clone(null)]).toEqual([null, null, null]);
  });

  it('become data in which texts are texts, and null is no record', () => {
    const data = {
      shortDesc: 0,
      text: [1, 'b'],
      title: null,
      items: [{ id: 0, y: 1, name: 2026, categories: [7, 'a'] }, null],
      values: [0, null],
    };
    // Null goes from `items`, a list of records, but stays in `values`, where removing it would
    // shift later entries. `id` and `y` are no texts by default and remain numbers.
    const copy = {
      shortDesc: '0',
      text: '1,b',
      title: null,
      items: [{ id: 0, y: 1, name: '2026', categories: ['7', 'a'] }],
      values: [0, null],
    };
    expect(copyData(data)).toEqual(copy);
    // Further names count as texts at every depth, here inside `items`.
    expect(copyData(data, 'id').items[0]?.id).toBe('0');
  });
});

describe('a property map', () => {
  it('reads texts as what is asked for, or gives the default', () => {
    const map = new HyvPropMap();
    const properties = { size: '12px', ratio: '1.5em', zero: '0', on: 'true', loud: 'TRUE', empty: '' };
    map.setProperties([
      ...Object.entries(properties).map(([name, value]) => ({ name, value })),
      { name: '', value: 'nameless' },
    ]);
    // A '0' yields the default just as a missing name does, and "constructor" must not find the
    // inherited member.
    expect(['size', 'zero', 'empty', 'constructor'].map((name) => map.getIntegerProp(name, 7))).toEqual([
      12, 7, 7, 7,
    ]);
    expect(map.getFloatProp('ratio')).toBe(1.5);
    // The match is case-sensitive: 'TRUE' reads as false, not as the default.
    expect(['on', 'loud', 'empty'].map((name) => map.getBooleanProp(name, true))).toEqual([
      true,
      false,
      true,
    ]);
    expect([map.getStringProp('empty', 'none'), map.getStringProp('on')]).toEqual(['none', 'true']);
  });

  it('puts values at their places in its texts', () => {
    class Special extends HyvPropMap {}
    const map = new Special();
    const elements = [1];
    map.setProperty('x', '#{a}-#{b}-#{toString}-#{none}');
    map.setProperty('elements', elements);
    const stamped = map.stamp({ a: '$&', none: null });
    expect(stamped).toBeInstanceOf(Special);
    // '$&' would insert the matched text if used as a replacement pattern, so it must arrive
    // literally. Names not given, inherited ones included, keep their placeholders, but a given
    // null is written out.
    expect(stamped.getProperty('x')).toBe('$&-#{b}-#{toString}-null');
    // Values that aren't texts pass through as the same object.
    expect(stamped.getProperty('elements')).toBe(elements);
    expect(map.stamp().getProperty('x')).toBe(map.getProperty('x'));
  });
});
