import { afterEach, expect, it, vi } from 'vitest';
import '.';

afterEach(() => vi.restoreAllMocks());

it('keeps the older entry names working through what the current names hold', () => {
  const lookup = vi.spyOn(qiv.vq.resource, 'getInfoString').mockReturnValue('text');
  qiv.vq.api.qiv.getInfoString('QIVInfoBundle', 'MSG_EXCEPTION', 1, 'two');
  expect(lookup).toHaveBeenCalledWith('QIVInfoBundle', 'MSG_EXCEPTION', 1, 'two');

  expect(() => qiv.vq.api.qiv.logAndThrowErrorResource('QIVErrorBundle', 'test', 'KEY')).toThrow();
});

it('times the published value dump', () => {
  const print = vi.spyOn(console, 'log').mockImplementation(() => {});
  expect(qiv.vq.util.stringify({ x: 1 })).toBe(' {x: 1; }');
  expect(print).toHaveBeenCalledWith(expect.stringContaining('qiv.vq.util.stringify'));
});
