import { afterEach, expect, it, vi } from 'vitest';
import { check, logSevere, warnOfUnknownWebView } from './report';

const PHONE = 'Mozilla/5.0 (Linux; Android 14) AppleWebKit/537.36 Chrome/120 Mobile Safari/537.36';

afterEach(() => vi.restoreAllMocks());

it('cuts what it logs into the lines of a phone', () => {
  const lines = vi.spyOn(console, 'error').mockImplementation(() => {});
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(PHONE);
  logSevere('x'.repeat(60));
  // "[SEVERE] Carousel: " takes 19 characters.
  expect(lines.mock.calls).toEqual([
    [`[1 of 2]: [SEVERE] Carousel: ${'x'.repeat(16)}\n${'x'.repeat(35)}`],
    [`[2 of 2]: ${'x'.repeat(9)}`],
  ]);
});

it('tells what is wrong with a page, and ends what was being done', () => {
  const shown = vi.spyOn(window, 'alert').mockImplementation(() => {});
  vi.spyOn(console, 'error').mockImplementation(() => {});
  expect(() => check(null, 'no items')).toThrow('Assertion failed: no items -- See assertion log');
  expect(shown).toHaveBeenCalledWith(
    expect.stringMatching(/^Carousel Assertion:\nAssertion failed: no items\n/),
  );
});

it.each([
  [PHONE, 0],
  ['Mozilla/5.0 AppleWebKit/525.1 Safari/525.1', 1],
  ['Mozilla/5.0 Gecko/20100101 Firefox/140.0', 1],
])('knows the web view %s', (agent, alerts) => {
  const shown = vi.spyOn(window, 'alert').mockImplementation(() => {});
  warnOfUnknownWebView(agent);
  expect(shown).toHaveBeenCalledTimes(alerts);
});
