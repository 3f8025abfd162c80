import { cpSync, existsSync, readdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { pathToFileURL } from 'node:url';
import { bundleScript } from './bundle';
import { checkLoadOrder } from './load-order';
import { writeLocaleData } from './locale-data';
import { writeMessageBundles } from './message-bundles';
import { listScripts } from './scripts';

const target = 'dist/www';

/** Writes the deployable folder; it is replaced only once everything has been built. */
export async function build(): Promise<void> {
  const folder = `dist/www-${process.pid}`;
  try {
    cpSync('src/pages', folder, { recursive: true });
    if (existsSync('src/runtime/zux-resources.json')) {
      cpSync('src/runtime/zux-resources.json', `${folder}/js/zux-resources.json`);
    }
    writeSkin(`${folder}/css`);
    await Promise.all([
      buildScripts(folder),
      writeMessageBundles(`${folder}/js/resource`),
      writeLocaleData(`${folder}/js/resource`),
    ]);
    rmSync(target, { recursive: true, force: true });
    renameSync(folder, target);
  } finally {
    rmSync(folder, { recursive: true, force: true });
  }
}

async function buildScripts(folder: string): Promise<void> {
  const scripts = listScripts();
  const needs = await Promise.all(scripts.map((script) => bundleScript(script, scripts, folder)));
  checkLoadOrder(
    folder,
    new Map(scripts.map((script, i) => [script.file, needs[i].map(({ file }) => file)])),
  );
}

/** The application skin also goes by the name that hosted pages ask for. */
function writeSkin(folder: string): void {
  const sheets = readdirSync('src/css').sort((a, b) => Number(b === 'core.css') - Number(a === 'core.css'));
  const skin = sheets.map((sheet) => readFileSync(`src/css/${sheet}`, 'utf8')).join('\n');
  writeFileSync(`${folder}/zux-mobileTarselFx-1.1.css`, skin);
  writeFileSync(`${folder}/zux.css`, skin);
}

if (import.meta.url === pathToFileURL(process.argv[1]).href) {
  build().catch((error: Error) => {
    console.error(error.message);
    process.exitCode = 1;
  });
}
