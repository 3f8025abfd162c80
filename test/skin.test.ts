import { expect, it } from 'vitest';
import { buildStyles } from '../build/skin';

it.each([
  ['.a > :is(.b, .c):has(+ :is(.d, .e))', '.a > .b:has(+ :is(.d, .e)), .a > .c:has(+ :is(.d, .e))'],
  [':where(.b, .c):hover', ':where(.b):hover, :where(.c):hover'],
  ['.a:has(> :is(.b, .c))', '.a:has(> :is(.b, .c))'],
  // Apart, the class would count for less than the id.
  [':is(.b, #c)', ':is(.b, #c)'],
])('writes %s as %s', (selector, expected) => {
  const styles = buildStyles(`.z, ${selector} { color: red }`);
  expect(styles.replace(/\s+/g, ' ')).toBe(`.z, ${expected} { color: red; } `);
});
