import { expect, it } from 'vitest';
import { getQueryStringParamValue } from '..';

it.each([
  ['?lang=fr&dir=rtl', 'lang', 'fr'],
  ['?lang=fr&dir=rtl', 'dir', 'rtl'],
  ['?xlang=fr', 'lang', 'default'],
  ['lang=fr', 'lang', 'default'],
  ['?lang=&dir=rtl', 'lang', 'default'],
  ['?q=a%20b%u00e9+c%zz=d', 'q', 'a bé+c%zz=d'],
  ['?a=1&b=2?a=3', 'a', '1'],
  ['', 'a', 'default'],
  [null, 'a', 'default'],
])('reads %j for %s', (query, key, value) => {
  expect(getQueryStringParamValue(query, key, 'default')).toBe(value);
  expect(getQueryStringParamValue(query, key)).toBe(value === 'default' ? null : value);
});
