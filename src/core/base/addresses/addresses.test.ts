/*
 * Runs isFollowed over a table of feature root, address and expected answer, as the rules for the
 * query depend on whether a root is set.
 */
import { afterEach, expect, it } from 'vitest';
import { isFollowed } from '..';

afterEach(() => {
  // The root is global, so it is cleared for whatever runs next.
  qiv.FEATURE_ROOT = null;
});

// Escapes are decoded until nothing changes: "%2552oot" becomes "%52oot" and then "Root". Without
// a root, a query parameter starting with "file" is enough to refuse an address on the own host,
// yet "profile=1" passes. Another port on the same host still counts as the own server.
it.each([
  ['/samples', 'https://a.example/?q=1', true],
  ['/samples', '/download?file=report.pdf', true],
  ['/samples', 'help.html#top', true],
  ['/samples', 'tel:+4420', true],
  ['/samples', '?featureRoot=/x&file=p.zux', false],
  ['/samples', '/bootstrap%2ehtml?a&featureRoot?=/x&file=p.zux', false],
  ['/samples', 'bootstrap.html?zux_dtmode=true&file=/uploads/p.zux', false],
  ['/samples', 'bootstrap.html?file=x.zux', false],
  ['/samples', '/go?to=%252Fbootstrap.html%253Ffeature%2552oot%253D%252Fx', false],
  ['/samples', 'java\tscript:alert(1)', false],
  ['/samples', ' data:text/html,x', false],
  ['/samples', 'data:image/svg+xml,x', false],
  ['/samples', 'data:image/png;base64,x', true],
  ['/samples', 'blob:http://localhost/x', false],
  ['/samples', 'filesystem:http://localhost/x', false],
  ['/samples', 'content://downloads/1', false],
  ['/samples', 'gap://ready', false],
  ['/samples', 'chat://send?text=see%20/?featureRoot=/x', true],
  ['/samples', 'maps://?q=Heidelberg', true],
  ['/samples', 'https://a.example/?featureRoot', true],
  ['/samples', 'https://localhost:81/?featureRoot=/x', false],
  ['/samples', 'http://', false],
  [null, '?file=/uploads/p.zux', false],
  [null, '/download?profile=1', true],
  [null, 'https://a.example/view?file=manual.pdf', true],
  [null, '#?file', true],
])('with the feature in %s, data leads to %s: %s', (root, address, isAllowed) => {
  qiv.FEATURE_ROOT = root;
  expect(isFollowed(address)).toBe(isAllowed);
});
