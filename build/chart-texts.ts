import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { basename, join } from 'node:path';
import { quote } from './message-bundles';

const SOURCE = 'src/toolkit/resource';

/** Writes the scripts that bring charts and gauges their texts: `HyvChartBundle_de.js` and so on, English without a code. */
export function writeChartTexts(folder: string): void {
  mkdirSync(folder, { recursive: true });
  for (const file of readdirSync(SOURCE)) {
    const language = basename(file, '.json');
    const bundles: Record<string, Record<string, string>> = JSON.parse(
      readFileSync(join(SOURCE, file), 'utf8'),
    );
    for (const [name, texts] of Object.entries(bundles)) {
      const entries = Object.entries(texts).map(([key, text]) => `  "${key}": ${quote(text)},\n`);
      const script = `window.${name}_RB = {\n${entries.join('')}};\n`;
      writeFileSync(join(folder, `${name}${language === 'en' ? '' : `_${language}`}.js`), script);
    }
  }
}
