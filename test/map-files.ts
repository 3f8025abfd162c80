import { readdirSync, readFileSync } from 'node:fs';
import { runInNewContext } from 'node:vm';

/** What the built files in a folder of the maps, those with this ending, leave in one of the toolkit's three queues. */
export function readMapFiles<Entry>(folder: string, ending: string, queue: 0 | 1 | 2): Entry[] {
  const path = `dist/www/js/thematicMap/${folder}`;
  const globals: { HyvBaseMapManager?: { _UNPROCESSED_MAPS: Entry[][] } } = {};
  for (const file of readdirSync(path).filter((name) => name.endsWith(ending))) {
    // The runtime runs a file as the body of a function, whatever character set it takes it for.
    runInNewContext(`(function () {${readFileSync(`${path}/${file}`, 'latin1')}})()`, globals);
  }
  return globals.HyvBaseMapManager?._UNPROCESSED_MAPS[queue] ?? [];
}
