import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { transformSync } from 'esbuild';

/** A selector, one a line, whose last part begins with a choice of classes. */
const CHOICE =
  /^(.* |):(is|where)\((\.[\w-]+(?:, \.[\w-]+)+)\)((?:[^ ,()]|\((?:[^()]|\([^()]*\))*\))*)(,| \{)$/gm;

/** The application skin also goes by the name that hosted pages ask for. Drawings have rules of their own. */
export function writeSkin(folder: string): void {
  const sheets = readdirSync('src/css').sort((a, b) => Number(b === 'core.css') - Number(a === 'core.css'));
  const skin = buildStyles(sheets.map((sheet) => readFileSync(`src/css/${sheet}`, 'utf8')).join('\n'));
  writeFileSync(`${folder}/zux-mobileTarselFx-1.1.css`, skin);
  writeFileSync(`${folder}/zux.css`, skin);
  writeFileSync(`${folder}/hyvm.css`, buildStyles(readFileSync(`${folder}/hyvm.css`, 'utf8')));
}

/**
 * Web views find an element's rules by the classes with which selectors end. They try a rule that ends in a choice on
 * every element of the page, so that each class of a choice gets a selector of its own.
 */
export function buildStyles(source: string): string {
  // Older iPhones know neither nested rules nor some properties' common names.
  const { code } = transformSync(source, { loader: 'css', target: 'ios15.4' });
  return code.replace(CHOICE, (_, before, kind, classes: string, after, end) => {
    const selectors = classes
      .split(', ')
      .map((name) => `${before}${kind === 'is' ? name : `:where(${name})`}${after}`);
    return selectors.join(',\n') + end;
  });
}
