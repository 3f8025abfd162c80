import { readdirSync } from 'node:fs';
import { mkdir, writeFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import { dirname, join } from 'node:path';
import messages from '../src/platform/formatting/messages.json' with { type: 'json' };
import { toLocaleElements } from './locale-elements';

const readJson = createRequire(import.meta.url);

/** Where CLDR names a locale otherwise than the runtime does. */
const cldrNames: Record<string, string> = {
  en_US: 'en',
  pt: 'pt-PT',
  pt_BR: 'pt',
  zh_CN: 'zh',
  zh_TW: 'zh-Hant',
};

/** Writes the formatting library's data scripts: one of patterns and one of texts for each locale. */
export async function writeLocaleData(folder: string): Promise<void> {
  await mkdir(folder, { recursive: true });
  const write = (file: string, name: string, value: object) =>
    writeFile(join(folder, `${file}.js`), `var ${name} = ${asciiJson(value)};\n`);
  await Promise.all([
    ...listLocales().map((locale) =>
      write(`LocaleElements_${locale}`, `LocaleElements_${locale}`, readLocaleElements(locale)),
    ),
    ...Object.entries(messages).map(([locale, texts]) =>
      write(locale === 'en' ? 'MessageBundle' : `MessageBundle_${locale}`, 'MessageBundle', texts),
    ),
  ]);
}

/** Before the formats of Taiwan those of "zh" would be found; "und" is no language; Hawaiians write months as Roman numbers. */
const OTHERS = ['zh', 'und', 'haw'];

/** All languages with their regions: Latin Americans write numbers otherwise than Spaniards. */
function listLocales(): string[] {
  const locales = readdirSync(join(dirname(readJson.resolve('cldr-dates-full/package.json')), 'main'))
    .filter((name) => /^[a-z]+(-([A-Z]{2}|\d{3}))?$/.test(name) && !OTHERS.includes(name))
    .map((name) => name.replace('-', '_'));
  return [...new Set([...Object.keys(messages), ...locales, 'en_US'])];
}

function readLocaleElements(locale: string) {
  const name = cldrNames[locale] ?? locale.replace('_', '-');
  const dates = readJson(`cldr-dates-full/main/${name}/ca-gregorian.json`);
  const numbers = readJson(`cldr-numbers-full/main/${name}/numbers.json`);
  return toLocaleElements(dates.main[name].dates.calendars.gregorian, numbers.main[name].numbers);
}

/** Plain ASCII, so that no file depends on the character set in which it is fetched. */
function asciiJson(value: object): string {
  return JSON.stringify(value).replace(
    /[^ -~]/g,
    (character) => `\\u${character.charCodeAt(0).toString(16).padStart(4, '0')}`,
  );
}
