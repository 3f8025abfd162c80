/*
 * Turns text tables into scripts that each set one global, such as `window.HyvChartBundle_de_RB`.
 * Translations come from the JSON files of the source folder, each of which may hold several
 * bundles; English comes from two TypeScript modules.
 */
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { basename, join } from 'node:path';
import * as english from '../src/toolkit/resource/english.data';
import * as englishUnits from '../src/toolkit/resource/english-units.data';
import { quote } from './message-bundles';

const SOURCE = 'src/toolkit/resource';

type Texts = Record<string, string>;

/** Writes the scripts that bring charts and gauges their texts: `HyvChartBundle_de.js` and so on, English without a code. */
export function writeChartTexts(folder: string): void {
  mkdirSync(folder, { recursive: true });
  const write = (name: string, code: string, texts: Texts) => {
    const entries = Object.entries(texts).map(([key, text]) => `  "${key}": ${quote(text)},\n`);
    writeFileSync(join(folder, `${name}${code}.js`), `window.${name}_RB = {\n${entries.join('')}};\n`);
  };
  for (const file of readdirSync(SOURCE).filter((name) => name.endsWith('.json'))) {
    const bundles: Record<string, Texts> = JSON.parse(readFileSync(join(SOURCE, file), 'utf8'));
    for (const [name, texts] of Object.entries(bundles)) {
      // The file's name is the language code: the bundle `HyvChartBundle` in `de.json` becomes
      // `HyvChartBundle_de.js`.
      write(name, `_${basename(file, '.json')}`, texts);
    }
  }
  // The exported names are bare and get the bundle's name in front here, while those of the units
  // are written as they stand.
  const texts = Object.entries(english).map(([key, text]) => [`HyvChartBundle.${key}`, text]);
  write('HyvChartBundle', '', Object.fromEntries(texts));
  write('HyvUtilBundle', '', englishUnits);
}
