import { afterEach, describe, expect, it, vi } from 'vitest';
import { Framework, format, formatDate, getStringifedIfNeeded, Logger, level } from '..';

afterEach(() => vi.restoreAllMocks());

describe('format', () => {
  it.each([
    ['a {1} b {0}', ['x', 'y'], 'a y b x'],
    ['{0} {2}', ['x'], 'x undefined'],
    ["it''s {0}", [5], "it''s 5"],
    ['{0}', ['{0} $& {1}'], '{0} $& {1}'],
    ['{01}', ['a', 'b'], 'undefined'],
    ['{0}|{1}|{2}|{3}', [null, [1, 'a'], { x: 1 }, new Error('bad')], 'null|1,a|[object Object]|Error: bad'],
    ['{a} {} {0', ['x'], '{a} {} {0'],
  ])('fills %j', (template, values, text) => {
    expect(format(template, ...values)).toBe(text);
  });
});

describe('a logger', () => {
  it('writes what passes its threshold, in its pattern, to where the console files it', () => {
    const lines: string[] = [];
    for (const method of ['log', 'warn', 'error'] as const) {
      vi.spyOn(console, method).mockImplementation((line) => lines.push(`${method} ${line}`));
    }
    const logger = new Logger('some.logger');
    logger.logp(level.WARNING, 'module', 'run', 'unseen');
    logger.logp(level.SEVERE, 'module', 'run', 'seen {0}');
    logger.init(level.ALL);
    logger.logp(level.WARNING, 'module', 'run', 'wrong');
    logger.logp(level.FINEST, 'module', 'run', 'fine');
    logger.init(level.FINE, '%MESSAGE% %MESSAGE% %LOGGER%');
    logger.logp(level.FINE, 'module', 'run', 'own');
    expect(lines).toEqual([
      'error [SEVERE - some.logger - module - run] seen {0}',
      'warn [WARNING - some.logger - module - run] wrong',
      'log [FINEST - some.logger - module - run] fine',
      'log own %MESSAGE% some.logger',
    ]);
  });

  it('lets nothing but a logger at ALL pass ALL', () => {
    const logger = new Logger('some.logger');
    logger.init(level.FINEST);
    expect(logger.isLoggable(level.ALL)).toBe(false);
    logger.init(level.ALL);
    expect(logger.isLoggable(level.ALL)).toBe(true);
  });
});

it('writes local time with leading zeros', () => {
  expect(formatDate(new Date(2013, 0, 5, 9, 7, 3, 4))).toBe('2013-01-05 09:07:03.004');
});

it('dumps objects only, and only once the dump is there', () => {
  expect(getStringifedIfNeeded([1])).toEqual([1]);
  const before = qiv.vq.util.stringify;
  qiv.vq.util.stringify = () => 'dump';
  expect([null, [1], 5, 'a'].map(getStringifedIfNeeded)).toEqual(['dump', 'dump', 5, 'a']);
  qiv.vq.util.stringify = before;
});

describe('messages of a bundle', () => {
  it('are looked up only for a line that will be written', () => {
    const write = vi.spyOn(console, 'error').mockImplementation(() => {});
    const readKey = vi.fn(() => 'Hello {0}');
    Object.assign(qiv.vq.resource, { SomeBundle: Object.defineProperty({}, 'GREETING', { get: readKey }) });
    qiv.vq.log.logInfoResource('SomeBundle', level.FINE, 'greet', 'GREETING', 'Ann');
    expect(readKey).not.toHaveBeenCalled();
    qiv.vq.log.logInfoResource('SomeBundle', level.SEVERE, 'greet', 'GREETING', 'Ann');
    expect(write).toHaveBeenCalledExactlyOnceWith(`[SEVERE - ${Framework} - qiv - greet] Hello Ann`);
  });

  it('are logged and thrown with their id', () => {
    const write = vi.spyOn(console, 'error').mockImplementation(() => {});
    Object.assign(qiv.vq.resource, { SomeBundle: { BAD: 'bad {0}', BAD__ID: 'QIV-VQ-15502' } });
    expect(() => qiv.vq.log.logAndThrowErrorResource('SomeBundle', 'run', 'BAD', 1)).toThrow(
      'QIV-VQ-15502: bad 1',
    );
    expect(write).toHaveBeenCalledExactlyOnceWith(`[SEVERE - ${Framework} - qiv - run] bad 1`);
  });
});
