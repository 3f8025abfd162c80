import { createHash } from 'node:crypto';
import { cpSync, existsSync, mkdirSync, readdirSync, readFileSync, renameSync, rmSync } from 'node:fs';
import { readNames } from './names';
import { makeRegionalMaps } from './regional-maps';
import { makeUnitedStates } from './united-states-maps';
import { readWorld } from './world';
import { makeWorldMaps } from './world-maps';
import { writeLayer } from './write-layer';

const cache = 'node_modules/.cache/basemaps';
/** Read with the code itself: a server that builds again goes on with the code that it has begun with. */
const sources = readdirSync('build/basemaps')
  .sort()
  .map((file) => `build/basemaps/${file}`)
  .concat('src/toolkit/maps/basemaps/projections.ts', 'package-lock.json')
  .map((path) => readFileSync(path));

/** Writes the scripts of all basemaps. They are made anew only when something that they are made of has changed. */
export function writeBasemaps(folder: string): void {
  const made = `${cache}/${hashSources()}`;
  if (!existsSync(made)) {
    const unfinished = `${made}-${process.pid}`;
    mkdirSync(unfinished, { recursive: true });
    const world = readWorld();
    for (const layer of [...makeRegionalMaps(world), ...makeWorldMaps(world), ...makeUnitedStates()]) {
      writeLayer(unfinished, layer);
    }
    // Another build may have been faster.
    if (existsSync(made)) {
      rmSync(unfinished, { recursive: true });
    } else {
      renameSync(unfinished, made);
    }
  }
  cpSync(made, folder, { recursive: true });
}

function hashSources(): string {
  // Translations don't count.
  const names = (['countries', 'cities', 'regions', 'us-states', 'us-cities', 'us-counties'] as const).map(
    readNames,
  );
  const hash = createHash('sha256').update(JSON.stringify(names));
  for (const source of sources) {
    hash.update(source);
  }
  return hash.digest('hex').slice(0, 16);
}
