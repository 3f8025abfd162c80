import { readFileSync } from 'node:fs';
import { expect, it } from 'vitest';

const read = (file: string) => readFileSync(`dist/www/${file}`, 'utf8');

it('keeps a finger on an iPhone from marking texts, by the only name that it knows for this', () => {
  const declared = read('css/zux.css').match(/[\w-]*user-select: \w+/g) ?? [];
  const named = (prefix: string) => declared.filter((text) => text.startsWith(`${prefix}user-select`));
  expect(named('').length).toBeGreaterThan(0);
  expect(named('-webkit-')).toEqual(named('').map((text) => `-webkit-${text}`));
});

it('asks an iPhone for the whole screen, without which it names no safe areas', () => {
  expect(read('bootstrap.html')).toMatch(/name="viewport" content="[^"]*viewport-fit=cover/);
});
