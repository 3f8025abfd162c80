import { dirname, relative, resolve } from 'node:path';
import type { Script } from './scripts';

/** Finds the script whose folder is the deepest one around a file. */
export function scriptOf(file: string, scripts: Script[]): Script | undefined {
  const path = `${relative('.', file)}/`;
  return scripts
    .filter(({ folder }) => path.startsWith(`${folder}/`))
    .sort((a, b) => b.folder.length - a.folder.length)[0];
}

/**
 * Tells whether an import leads to another script, which is then looked up at run time.
 * Throws when it reaches past that script's index or to a script that isn't loaded by then. Each script brings its own
 * copy of constants, which have no state.
 */
export function leadsToOtherScript(imported: string, importer: string, scripts: Script[]): boolean {
  const from = scriptOf(importer, scripts);
  const path = resolve(dirname(importer), imported);
  const to = scriptOf(path, scripts);
  if (!from || from === to || path.endsWith('.data')) {
    return false;
  }
  const where = `${relative('.', importer)} imports '${imported}'`;
  if (!to) {
    throw new Error(`${where}, which belongs to no script.`);
  }
  if (to.folder === from.replaces) {
    return false;
  }
  if (relative('.', path) !== to.folder) {
    throw new Error(`${where}, the inside of another script. Import its folder: ${to.folder}`);
  }
  if (scripts.indexOf(to) > scripts.indexOf(from)) {
    throw new Error(`${where}, but the script '${to.name}' loads after '${from.name}'.`);
  }
  return true;
}
