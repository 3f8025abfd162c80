import { readFileSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';

/** A phone brings its own. */
const BRIDGE = 'js/phone-bridge.js';

/** The tags that most first pages have. */
const COMPONENTS = ['common', 'panels', 'lists', 'converters', 'popup'].map(
  (name) => `js/components/${name}.js`,
);

/** What is read before the first page in every language. */
const TEXTS = [
  'LocaleElements_en_US',
  'MessageBundle',
  'QIVInfoBundle',
  'QIVErrorBundle',
  'ZUXErrorBundle',
  'ZUXInfoBundle',
].map((name) => `js/resource/${name}.js`);

/**
 * Writes the scripts and texts that lead to the first page once more, as one file, which the host page brings along:
 * the web view fetches and compiles it in the background. Each of them still runs only when it is asked for.
 */
export function writeFirstPageScript(www: string): void {
  const read = (file: string) => readFileSync(`${www}/${file}`, 'utf8');
  const { locale, jsResources } = JSON.parse(read('js/profile.json'));
  const scripts = [locale, ...jsResources, ...COMPONENTS].filter((file) => file !== BRIDGE);

  // Without the first line the web view leaves most functions for later, and then reads them again.
  const lines = ['//# allFunctionsCalledOnLoad'];
  const sections: object[] = [];
  for (const file of scripts) {
    lines.push(`qiv.modules.base.keepScript("${file}", function () {`);
    const map = { ...JSON.parse(read(`${file}.map`)), sourceRoot: sourceRootOf(file) };
    sections.push({ offset: { line: lines.length, column: 0 }, map });
    lines.push(...read(file).split('\n').filter(isCode), '});');
  }
  for (const file of TEXTS) {
    lines.push(`qiv.modules.base.keepText("${file}", ${JSON.stringify(read(file))});`);
  }
  lines.push('//# sourceMappingURL=first-page.js.map');
  writeFileSync(`${www}/js/first-page.js`, lines.join('\n'));
  writeFileSync(`${www}/js/first-page.js.map`, JSON.stringify({ version: 3, sections }));
}

const isCode = (line: string) => !line.startsWith('//# sourceMappingURL=');

/** A script's map names the sources as seen from the script's own folder. */
function sourceRootOf(file: string): string | undefined {
  return file.startsWith('js/components/') ? `${dirname(file)}/`.slice('js/'.length) : undefined;
}
