import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { basename, join } from 'node:path';

const SOURCE = 'src/resource';

/** Turns every bundle's texts into the script that the web view loads, `QIVInfoBundle_de.js` and so on. */
export function writeMessageBundles(folder: string): void {
  mkdirSync(folder, { recursive: true });
  for (const file of readdirSync(SOURCE).filter((name) => name.endsWith('.json'))) {
    const name = basename(file, '.json');
    const texts = JSON.parse(readFileSync(join(SOURCE, file), 'utf8'));
    writeFileSync(join(folder, `${name}.js`), toScript(name, texts));
  }
}

function toScript(name: string, texts: Record<string, string>): string {
  const entries = Object.entries(texts).map(([key, text]) => `  ${key}: ${quote(text)},\n`);
  // The marker that every bundle carries.
  entries.push('  "vantrel.core.ulgt.logging.MessageIdKeyResourceBundle": "",\n');
  return `qiv.vq.resource.${name} = {\n${entries.join('')}};\n`;
}

/** Only ASCII, so that the text doesn't depend on the character set that the file is served with. */
export function quote(text: string): string {
  const quoted = text.includes('"') ? `'${text.replace(/[\\']/g, '\\$&')}'` : JSON.stringify(text);
  return quoted.replace(/[^ -~]/g, (letter) => `\\u${letter.charCodeAt(0).toString(16).padStart(4, '0')}`);
}
