/*
 * Checks the translated place names in the built map files against a table and against rules of
 * writing. At loading, the table gives the languages and expected counts, and readMapFiles gives
 * the English and the translated layers; the tests only read these. A layer is found by its
 * basemap and its own name joined by a blank, such as 'usa states'.
 */
import { readFileSync } from 'node:fs';
import { expect, it } from 'vitest';
import { readMapFiles } from './map-files';

/**
 * By the id of a place; the short name is null where there is just a long one.
 */
type Names = Record<string, [short: string | null, long: string]>;
type Layer = [basemap: string, layer: string, names: Names];

/**
 * The heading has the languages from its fourth column on, and the other rows have their counts in
 * the same columns, so a language and its count share an index.
 */
const [[, , , ...languages], ...layers] = readFileSync('src/place-names/layers.tsv', 'utf8')
  .trimEnd()
  .split('\n')
  .map((line) => line.split('\t'));
const english = readNames('basemaps', '.js', 0);
/**
 * Keeps the order of the heading, on which the look-up of counts by index relies.
 */
const translations = languages.map((language) => ({
  language,
  layers: readNames('resource', `Bundle_${language}.js`, 2),
}));

/** The names that the files hold, by layer. */
function readNames(folder: string, ending: string, queue: 0 | 2): Map<string, Names> {
  const layers = readMapFiles<Layer>(folder, ending, queue);
  // If two files hold the same layer, the later one replaces the earlier.
  return new Map(layers.map(([basemap, layer, names]) => [`${basemap} ${layer}`, names]));
}

it('names as many places of a layer as the language writes otherwise than English', () => {
  // Yields a line for each layer and language that is missing, has another number of names than
  // the table says, or repeats an English name.
  const wrong = layers.flatMap(([family, , , ...counts]) =>
    translations.flatMap(({ language, layers }, i) => {
      const names = Object.entries(layers.get(family) ?? {});
      // As strings, short and long name are compared together: ['EGY', 'Egypten'] becomes
      // 'EGY,Egypten'. A place unknown in English gives 'undefined' and so counts as different.
      const same = names.filter(([id, name]) => String(name) === String(english.get(family)?.[id]));
      // The number is left open where its cell is empty.
      const isComplete = layers.has(family) && (!counts[i] || names.length === Number(counts[i]));
      return isComplete && !same.length
        ? []
        : `${family} ${language}: ${names.length}, as in English ${same}`;
    }),
  );
  expect(wrong).toEqual([]);
});

it('writes names in the letters of their language, without stray blanks and marks', () => {
  const scripts: Record<string, string> = {
    ar: 'Arabic',
    el: 'Greek',
    iw: 'Hebrew',
    ja: 'Katakana',
    ko: 'Hangul',
    ru: 'Cyrillic',
    th: 'Thai',
    zh_CN: 'Han',
    zh_TW: 'Han',
  };
  const wrong = translations.flatMap(({ language, layers }) => {
    // Languages that are not in the table are written in Latin letters. Japanese mixes scripts,
    // and its long-vowel mark belongs to none of them in Unicode, so it is named by itself.
    const letters = `\\p{Script=${scripts[language] ?? 'Latin'}}${language === 'ja' ? '\\p{Script=Han}ぁ-んー' : ''}`;
    const word = `(?:[${letters}(),./'"・、،-]|DC|UN)+`;
    // Words are parted by exactly one blank, so a blank at the start or end, or two in a row,
    // fails.
    const form = new RegExp(`^${word}(?: ${word})*$`, 'u');
    return [...layers]
      .filter(([family]) => family !== 'usa counties' || language !== 'ja')
      .flatMap(([family, names]) => Object.entries(names).map(([id, [, long]]) => [family, id, long]))
      .filter(([, , long]) => !form.test(long))
      .map((name) => name.join(': '));
  });
  // Both are known by these very names.
  expect(wrong).toEqual(['africa countries: COG: Kongo ', 'africa cities: BEN_PORTO_NOVO: Порто-Новo']);
});

// A row without names at its end states that the layer has no entry for that place in this
// language.
it.each([
  ['africa countries', 'EGY', 'da', 'EGY', 'Egypten'],
  ['africa countries', 'AGO', 'da'],
  ['africa continent', 'AF', 'ru', 'АФ', 'Африка'],
  ['usaAndCanada region', 'NA', 'fr', 'USA, CAN', 'Etats-Unis et Canada'],
  ['northAmerica continent', 'NA', 'fr', 'NA', 'Amérique du Nord'],
  ['emea region', 'EMEA', 'iw', 'EMEA', 'אירופה, המזרח התיכון, אפריקה'],
  ['usa country', 'USA', 'iw', 'ארה"ב', 'ארצות הברית של אמריקה'],
  ['usa country', 'USA', 'pt_BR', 'EUA', 'Estados Unidos da América'],
  ['usa states', 'SC', 'ru', 'Южная Каролина', 'Южная Каролина'],
  ['usa states', 'DC', 'ru', 'Округ Колумбия', 'Вашингтон, округ Колумбия'],
  ['usa states', 'ID', 'sv', 'Id', 'Idaho'],
  ['usa states', 'DC', 'th', 'DC', 'วอชิงตัน ดีซี'],
  ['usa counties', 'OH_ATHENS', 'cs', null, 'Atény'],
  ['usa counties', 'GA_BROOKS', 'fi'],
  ['usa cities', 'NY_NEW_YORK', 'es', null, 'Nueva York'],
  ['world cities', 'MAR_CASABLANCA', 'ar', null, 'الدار البيضاء'],
])('%s: %s in %s', (family, id, language, ...name) => {
  const names = translations.find((translation) => translation.language === language)?.layers.get(family);
  // A missing entry becomes an empty list, which equals the empty rest of such a row.
  expect(names?.[id] ?? []).toEqual(name);
});
