import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { runInNewContext } from 'node:vm';
import { type Row, readTable } from './basemaps/names';
import { toFileName, toQueue } from './basemaps/write-layer';
import { quote } from './message-bundles';

type Names = Record<string, [short: string | null, long: string]>;

const languages =
  'ar cs da de el es fi fr hu it iw ja ko nl no pl pt pt_BR ro ru sk sv th tr zh_CN zh_TW'.split(' ');
/** Too small for the map of the world, but named with it. */
const undrawnCountries: Names = { NRU: ['NRU', 'Nauru'], TKL: ['TKL', 'Tokelau'] };

/** Translates the basemaps, which are there already: a script for each layer and language. */
export function writePlaceNames(folder: string): void {
  mkdirSync(`${folder}/resource`, { recursive: true });
  const exceptions = readTable('exceptions');
  for (const [basemap, layer, english] of readLayers(`${folder}/basemaps`)) {
    const table = tableOf(basemap, layer);
    const rows = new Map(readTable(table).map((row) => [row.English, row]));
    const file = `${folder}/resource/${toFileName(basemap, layer)}Bundle`;
    for (const language of languages) {
      const names = translate(english, language, table, rows);
      for (const row of exceptions) {
        if (row.family === `${basemap} ${layer}` && row.language === language) {
          replace(names, english, row);
        }
      }
      writeFileSync(`${file}_${language}.js`, toScript(basemap, layer, names));
    }
  }
}

/** Runs the scripts of the basemaps, which leave their layers in a queue. */
function readLayers(folder: string): [basemap: string, layer: string, english: Names][] {
  const queue: [string, string, Names][] = [];
  const globals = { HyvBaseMapManager: { _UNPROCESSED_MAPS: [queue, [], []] } };
  for (const file of readdirSync(folder)) {
    runInNewContext(readFileSync(`${folder}/${file}`, 'utf8'), globals);
  }
  for (const [basemap, layer, english] of queue) {
    if (basemap.startsWith('world') && layer === 'countries') {
      Object.assign(english, undrawnCountries);
    }
  }
  return queue;
}

function tableOf(basemap: string, layer: string): string {
  if (basemap === 'usa' && layer !== 'country') {
    return `us-${layer}`;
  }
  return layer === 'countries' || layer === 'cities' ? layer : 'regions';
}

/** A place without a name in the language is left out, and so keeps its English one. */
function translate(english: Names, language: string, table: string, rows: Map<string, Row>): Names {
  const isHebrewCounty = table === 'us-counties' && language === 'iw';
  const isRussianState = table === 'us-states' && language === 'ru';
  // Counties share their names, but only some have a Hebrew one.
  const ids = isHebrewCounty
    ? readFileSync('src/place-names/hebrew-counties.txt', 'utf8').trim().split(/\s+/)
    : Object.keys(english);
  const names: Names = {};
  for (const id of ids) {
    const [short, long] = english[id];
    const name = rows.get(long)?.[language];
    if (name) {
      names[id] = [isRussianState ? name : short, name];
    }
  }
  return names;
}

function replace(names: Names, english: Names, exception: Row): void {
  const { id, 'short name': short, 'long name': long } = exception;
  if (long) {
    names[id] = [short || english[id][0], long];
  } else {
    delete names[id];
  }
}

/** It runs as the body of a function, before or after the map's own code. */
function toScript(basemap: string, layer: string, names: Names): string {
  const entries = Object.entries(names).map(
    ([id, [short, long]]) => `${id}:[${short === null ? null : quote(short)},${quote(long)}]`,
  );
  return `l={${entries.join()}};\n${toQueue(2, `["${basemap}","${layer}",l]`)}`;
}
