import { describe, expect, it } from 'vitest';
import { parseDate, parseIsoDate } from './date-parser';
import { ELException, NoChannelAvailableException } from './exceptions';
import { obfuscate } from './obfuscate';
import { removeDuplicates } from './remove-duplicates';
import { stringify } from './stringify';
import { isException, isType } from './type-tests';

describe('exceptions', () => {
  it('are errors whose fields all travel to the Java side', () => {
    const exception = new ELException('no such term');
    expect(exception).toBeInstanceOf(Error);
    expect(String(exception)).toBe('ELException: no such term');
    expect(JSON.parse(JSON.stringify(exception))).toEqual({
      '.type': 'vantrel.qivvq.framework.exception.ELException',
      '.exception': true,
      name: 'ELException',
      message: 'no such term',
    });
    expect(new ELException().message).toBe('');
    expect(new NoChannelAvailableException().message).toBe(
      'Operation not supported in the current environment',
    );
  });

  it.each([
    [new ELException(), true],
    [{ '.exception': true }, true],
    [{ '.type': 'java.io.IOException' }, true],
    [{ '.exception': 'true', '.type': 'java.lang.String' }, false],
    ['Exception', false],
    [null, false],
  ])('%o is an exception: %s', (value, expected) => {
    expect(isException(value)).toBe(expected);
  });

  it('tells a type by the end of its name', () => {
    expect(isType(new ELException(), 'ELException')).toBe(true);
    expect(isType({ '.type': 'Exception' }, 'java.lang.Exception')).toBe(false);
    expect(isType({ '.type': '' }, 'unknown')).toBe(true);
  });
});

describe('dump', () => {
  const loop: Record<string, unknown> = { name: 'a' };
  loop.self = [loop];
  const shared = { x: 1 };

  it.each([
    [[1, 'a'], ' [0: 1][1: a]'],
    [{ x: 1, y: [true], f: () => 1 }, ' {x: 1; y: [0: true]; }'],
    [null, ' {}'],
    [[], ' '],
    [[shared, shared], ' [0: {x: 1; }][1: {x: 1; }]'],
    [loop, ' {name: a; self: [0: ...]; }'],
  ])('of %o', (value, expected) => {
    expect(stringify(value)).toBe(expected);
  });
});

it('sorts by text and removes repeated elements in place', () => {
  const keys = [3, 10, '3', 2, 3];
  expect(removeDuplicates(keys)).toBe(keys);
  expect(keys).toEqual([10, 2, 3]);
  expect(removeDuplicates('aa')).toBe('aa');
});

it('rotates ASCII letters only, and back again', () => {
  expect(obfuscate('abc XYZ 123 !é')).toBe('nop KLM 123 !é');
  expect(obfuscate(obfuscate('Mixed Case z'))).toBe('Mixed Case z');
});

describe('ISO 8601 dates', () => {
  it.each([
    ['2013', '2013-01-01T00:00:00.000Z'],
    ['2013-02', '2013-02-01T00:00:00.000Z'],
    ['20130205T1030', '2013-02-05T10:30:00.000Z'],
    ['20130205T103015', '2013-02-05T10:30:15.000Z'],
    ['2013-02-05T10:30:15,5Z', '2013-02-05T10:30:15.500Z'],
    ['2013-02-05T10:30.5', '2013-02-05T10:30:30.000Z'],
    ['2013-02-05T10.5', '2013-02-05T10:30:00.000Z'],
    ['2013-02-05T10:00+02:00', '2013-02-05T08:00:00.000Z'],
    ['2013-02-05T10:00+0200', '2013-02-05T08:00:00.000Z'],
    ['2013-02-05T10:00-05', '2013-02-05T15:00:00.000Z'],
    ['2013-13-01', '2014-01-01T00:00:00.000Z'],
    ['0050-01-01', '1950-01-01T00:00:00.000Z'],
  ])('%s', (text, expected) => {
    expect(new Date(parseIsoDate(text)).toISOString()).toBe(expected);
  });

  it.each(['201302', '2013-02-05Z', '2013-2-5', '2013-02-05 10:00', ''])('refuses "%s"', (text) => {
    expect(parseIsoDate(text)).toBeNaN();
  });

  it('come after what the web view can read', () => {
    expect(parseDate('Tue, 05 Feb 2013 10:30:00 GMT')).toBe(Date.UTC(2013, 1, 5, 10, 30));
    expect(parseDate('20130205T1030Z')).toBe(Date.UTC(2013, 1, 5, 10, 30));
    expect(parseDate('soon')).toBeNaN();
  });
});
