import { mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { runInNewContext } from 'node:vm';
import { expect, test } from 'vitest';
import { writeChartTexts } from '../build/chart-texts';

type Texts = Record<string, string>;

/** All texts by language, as the scripts leave them to the toolkit. */
function readTexts(name: string): Map<string, Texts> {
  const folder = mkdtempSync(join(tmpdir(), 'chart-texts-'));
  try {
    writeChartTexts(folder);
    const files = readdirSync(folder).filter((file) => file.startsWith(name));
    return new Map(
      files.map((file) => {
        const window: Record<string, Texts> = {};
        // The runtime runs a file as the body of a function.
        runInNewContext(`(function () {${readFileSync(join(folder, file), 'latin1')}})()`, { window });
        return [file.slice(name.length, -3), window[`${name}_RB`]];
      }),
    );
  } finally {
    rmSync(folder, { recursive: true });
  }
}

test.each([
  ['HyvChartBundle', 26],
  ['HyvUtilBundle', 27],
])('%s has the same texts in all languages, with their values', (name, count) => {
  const languages = readTexts(name);
  const english = Object.entries(languages.get('') ?? {}).sort();
  expect(languages.size).toBe(count);
  for (const [language, texts] of languages) {
    expect(Object.keys(texts).sort(), language).toEqual(english.map(([key]) => key));
    for (const [key, text] of english) {
      expect(texts[key].includes('{0}'), `${key} ${language}`).toBe(text.includes('{0}'));
    }
  }
});

test('the letters of all languages arrive', () => {
  const texts = readTexts('HyvChartBundle');
  expect(texts.get('_ja')?.['HyvChartBundle.DEFAULT_GROUP_NAME']).toBe('グループ{0}');
  expect(texts.get('_fr')?.['HyvChartBundle.EMPTY_TEXT']).toBe('Aucune donnée à afficher');
});
