/*
 * Assembles the website in a folder named after the process, then renames it to `dist/www`. The
 * static pages are copied first and the generated files written among them. Scripts and locale
 * data are made at the same time; the first page's script comes after both. Run as a program, the
 * module starts the build itself; imported, it only offers `build`.
 */
import { cpSync, existsSync, renameSync, rmSync } from 'node:fs';
import { pathToFileURL } from 'node:url';
import { writeBasemaps } from './basemaps/write-basemaps';
import { bundleScript } from './bundle';
import { writeChartTexts } from './chart-texts';
import { writeFirstPageScript } from './first-page';
import { checkLoadOrder } from './load-order';
import { writeLocaleData } from './locale-data';
import { writeMessageBundles } from './message-bundles';
import { writePlaceNames } from './place-names';
import { listScripts } from './scripts';
import { writeSkin } from './skin';

const target = 'dist/www';

/** Writes the deployable folder; it is replaced only once everything has been built. */
export async function build(): Promise<void> {
  // The process id keeps builds that run side by side out of each other's folders. It lies next to
  // the target, so that a rename is enough to put it in place.
  const folder = `dist/www-${process.pid}`;
  const former = `${folder}-former`;
  try {
    cpSync('src/pages', folder, { recursive: true });
    if (existsSync('src/runtime/zux-resources.json')) {
      cpSync('src/runtime/zux-resources.json', `${folder}/js/zux-resources.json`);
    }
    writeSkin(`${folder}/css`);
    writeMessageBundles(`${folder}/js/resource`);
    writeChartTexts(`${folder}/js/toolkit/resource`);
    writeBasemaps(`${folder}/js/thematicMap/basemaps`);
    writePlaceNames(`${folder}/js/thematicMap`);
    await all([buildScripts(folder), writeLocaleData(`${folder}/js/resource`)]);
    writeFirstPageScript(folder);
    // Moved away at once, since another build, or a page, may be at it.
    if (existsSync(target)) {
      renameSync(target, former);
    }
    renameSync(folder, target);
  } finally {
    // After a successful build this folder has already been renamed; `force` keeps its absence
    // from being an error. After a failure it clears away what was half written.
    rmSync(folder, { recursive: true, force: true });
    rmSync(former, { recursive: true, force: true });
  }
}

/** Waits for all of them: once the first error is reported, none still writes. */
async function all<T>(tasks: Promise<T>[]): Promise<T[]> {
  // `Promise.all` alone would reject at the first failure while other tasks go on writing into a
  // folder that `build` is about to remove.
  await Promise.allSettled(tasks);
  return Promise.all(tasks);
}

async function buildScripts(folder: string): Promise<void> {
  const scripts = listScripts();
  // Results come in the order of `scripts`, not of completion, which is why `needs[i]` belongs to
  // `scripts[i]` below.
  const needs = await all(scripts.map((script) => bundleScript(script, scripts, folder)));
  checkLoadOrder(
    folder,
    new Map(scripts.map((script, i) => [script.file, needs[i].map(({ file }) => file)])),
  );
}

if (import.meta.url === pathToFileURL(process.argv[1]).href) {
  build().catch((error: Error) => {
    console.error(error.message);
    process.exitCode = 1;
  });
}
