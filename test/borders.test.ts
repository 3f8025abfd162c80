import { expect, it } from 'vitest';
import { leadsToOtherScript } from '../build/borders';

const scripts = ['src/base', 'src/runtime', 'src/runtime/boot'].map((folder) => ({
  name: folder,
  folder,
  file: '',
}));

it.each([
  ['src/runtime/page.ts', './tags/tag', false],
  ['src/runtime/page.ts', '../base', true],
  ['src/runtime/boot/index.ts', '..', true],
  ['src/runtime/page.ts', '../base/levels.data', false],
  ['src/runtime/page.ts', '../base/logger', /the inside of another script/],
  ['src/runtime/boot/index.ts', '../page', /the inside of another script/],
  ['src/runtime/page.ts', './boot', /loads after/],
  ['src/runtime/page.ts', '../loose', /belongs to no script/],
])('an import in %s of %s', (importer, imported, expected) => {
  const answer = () => leadsToOtherScript(imported, importer, scripts);
  if (expected instanceof RegExp) {
    expect(answer).toThrow(expected);
  } else {
    expect(answer()).toBe(expected);
  }
});
