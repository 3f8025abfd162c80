import { beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { expectError } from '../../../test/errors';
import { getLocalValue } from '..';
import { parse } from './parser';

const { context } = qiv.vq.internal;
const evaluate = (text: string) => parse(text).evaluate(context);

beforeAll(() => {
  const variables = {
    ten: 10,
    yes: 'true',
    no: 'false',
    list: ['a', 'b'],
    nothing: null,
    javaNull: { '.null': true },
    rec: { a: { b: 1, gone: null }, 'x.y': 2, bindings: null },
    text: 'abc',
    join: (...values: unknown[]) => values.map((value) => (value === context ? 'context' : value)).join('|'),
  };
  for (const [name, value] of Object.entries(variables)) {
    context.setVariable(name, value);
  }
});

describe('an expression gives', () => {
  it.each([
    ['#{1/0}', Number.POSITIVE_INFINITY],
    ['#{0/0}', Number.NaN],
    ['#{7 % -3} #{-7 mod 3}', '1 -1'],
    [`#{'10' < 9} #{'10' < '9'} #{'abc' < 1}`, 'false true false'],
    [`#{'1' == 1} #{'true' == true} #{null == 0}`, 'true true false'],
    ['#{1}#{2}', 3],
    ['#{1} #{2}', '1 2'],
    ['x#{nothing}', 'xnull'],
    ['#{1 # 2}', '12'],
    [`#{yes and 'x'}`, 'x'],
    ['#{no or 0}', 0],
    ['#{no ? 1 : 2}', 2],
    ['#{ten > 5 ? ten < 8 ? 1 : 2 : 3}', 2],
    ['#{not no}', true],
    [`#{empty ''} #{empty nothing} #{empty 0} #{empty javaNull}`, 'true true false false'],
    [`#{javaNull == ''} #{javaNull == null} #{!javaNull}`, 'true false false'],
    [`#{list[1]}#{list['1']}#{list.1}#{list.length}#{list['length']}#{text[1]}`, 'bbb22b'],
    [`#{rec['a'].b}`, 1],
    [`#{rec['x.y']}`, 2],
    [`#{rec['a'].gone.deeper}`, null],
    ['#{text.inputValue}', 'abc'],
    ['#{rec.bindings.bindings.a.b}', 1],
    ['#{join()}', 'context'],
    ['#{join(list)}', 'a|b|context'],
    ['#{join(ten + 1, join(list), list[0])}', '11|a|b|context|a|context'],
  ])('%s', (text, expected) => {
    expect(evaluate(text)).toBe(expected);
  });
});

describe('an expression fails', () => {
  it.each([
    ['#{missing}', 'missing'],
    ['#{rec.missing}', 'rec.missing'],
    ['#{rec.missing.x}', 'missing'],
    ['#{rec.constructor}', 'rec.constructor'],
    ['#{nothing.x}', 'nothing.x'],
    ['#{true ? 1 : missing}', 'missing'],
    ['#{text(1)}', 'abc is not a function'],
    ['#{rec.a.gone[5]}', 'rec.a.gone is null and has no [5]'],
    ['#{ten:join(ten)}', 'invalid ELExpression (mis-match tokens and operations)'],
    ['#{ten ? text}', 'invalid ELExpression (mis-match tokens and operations)'],
  ])('%s', (text, message) => {
    expect(() => evaluate(text)).toThrow(expect.objectContaining({ message }));
  });
});

it('an error that tells of no missing value is seen in the console, and the page goes on', () => {
  context.setVariable('half', () => {
    throw new TypeError('a slip');
  });
  expectError('a slip');
  expect(['#{half(ten)}', '#{missing}'].map(getLocalValue)).toEqual([undefined, undefined]);
});

it('a text may have thousands of nulls', () => {
  expect(evaluate(`#{rec['a'].gone} `.repeat(10_000))).toBe(' '.repeat(10_000));
});

it('finds no inherited member behind an index', () => {
  expect(evaluate(`#{rec['a'].constructor}`)).toBeUndefined();
});

describe('a path is written', () => {
  const { setLocalValue } = qiv.vq.el;
  const failure = vi.fn();
  const write = (name: string, value: unknown) => setLocalValue({ name, value }, () => {}, failure);
  beforeEach(() => void failure.mockClear());

  it.each([
    ['#{made.a.b}', '#{made}', { a: { b: 1 } }],
    ['#{t.rows[1].cells[0]}', '#{t}', { rows: { 1: { cells: { 0: 1 } } } }],
    [`#{p['a.b']["c'd]"].x}`, '#{p}', { 'a.b': { "c'd]": { x: 1 } } }],
    ['#{grid[list[ten - 9]]}', '#{grid}', { b: 1 }],
  ])('%s', (name, root, expected) => {
    write(name, 1);
    expect(evaluate(root)).toEqual(expected);
    expect(evaluate(name)).toBe(1);
  });

  it('in place of a null, but not into a plain value', () => {
    context.setVariable('holder', { a: null });
    write('#{holder.a.b.c}', 1);
    write('#{ten.x}', 1);
    expect(evaluate('#{holder}')).toEqual({ a: { b: { c: 1 } } });
    expect(evaluate('#{ten}')).toBe(10);
    expect(failure).not.toHaveBeenCalled();
  });

  it('only when it is a path', () => {
    vi.spyOn(console, 'error').mockImplementationOnce(() => {});
    write('#{ten + 1}', 5);
    expect(failure).toHaveBeenCalledExactlyOnceWith(
      [{ name: '#{ten + 1}', value: 5 }],
      expect.objectContaining({ name: 'PropertyNotWritableException' }),
    );
  });
});
