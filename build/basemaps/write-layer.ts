import { writeFileSync } from 'node:fs';
import type { Outline } from './outlines';
import type { Point } from './rings';
import type { LabelEntry } from './state-labels';

interface Layer {
  basemap: string;
  layer: string;
  /** How deep one drills to it; cities stand apart. */
  index: number;
  /** Of each place, its short and its long name. */
  names: [id: string, name: [string | null, string]][];
}

export interface AreaLayer extends Layer {
  /** In drawing order. */
  outlines: [id: string, outline: Outline][];
  /** By the id of the area that one drills from. */
  children: [id: string, children: string[]][];
  labels: [id: string, entries: LabelEntry[]][] | null;
}

export interface CityLayer extends Layer {
  cities: [id: string, place: Point][];
}

/** A script that runs as the body of a function, before or after the map's own: it leaves its tables in a queue. */
export function writeLayer(folder: string, layer: AreaLayer | CityLayer): void {
  const isArea = 'outlines' in layer;
  const tables = isArea
    ? [
        `r=${toTable(layer.outlines.map(([id, outline]) => [id, toPath(outline)]))};`,
        `p=${toTable(layer.children.map(([id, children]) => [id, children.join()]))};`,
        layer.labels ? `i=${toTable(layer.labels)};` : '',
      ]
    : [`r=${toTable(layer.cities)};`];
  const rest = isArea ? `p,${layer.labels ? 'i' : 'null'}` : 'null,null';
  const lines = [
    isArea ? '' : '/* City positions: GeoNames (geonames.org), CC BY 4.0 */',
    `l=${toTable(layer.names)};`,
    ...tables,
    toQueue(0, `["${layer.basemap}","${layer.layer}",l,r,${rest},${layer.index}]`),
  ];
  const name = toFileName(layer.basemap, layer.layer);
  writeFileSync(`${folder}/HyvBaseMap${name}.js`, lines.filter((line) => line).join('\n'));
}

/** The map's code reads the queues when it needs a map: 0 holds layers, 2 translations. */
export function toQueue(queue: 0 | 2, record: string): string {
  return `if(typeof HyvBaseMapManager==="undefined"||!HyvBaseMapManager)HyvBaseMapManager={};
if(!HyvBaseMapManager._UNPROCESSED_MAPS)HyvBaseMapManager._UNPROCESSED_MAPS=[[],[],[]];
HyvBaseMapManager._UNPROCESSED_MAPS[${queue}].push(${record});
`;
}

export function toFileName(basemap: string, layer: string): string {
  return [basemap, layer].map((part) => part[0].toUpperCase() + part.slice(1)).join('');
}

function toTable(entries: [string, unknown][]): string {
  return `{${entries.map(([id, value]) => `${id === 'null' ? '"null"' : id}:${JSON.stringify(value)}`).join()}}`;
}

/** Relative steps; each ring leads back to its start and ends with a step of no length. */
function toPath(outline: Outline): string {
  let [x, y] = [0, 0];
  let path = '';
  for (const ring of outline.flat()) {
    path += `m${ring[0][0] - x} ${ring[0][1] - y}`;
    [x, y] = ring[0];
    let command = 'm';
    for (const point of [...ring.slice(1), ring[0]]) {
      const [dx, dy] = [point[0] - x, point[1] - y];
      if (dx && dy) {
        path += `${command === 'l' ? ' ' : 'l'}${dx} ${dy}`;
        command = 'l';
      } else {
        command = dx ? 'h' : 'v';
        path += `${command}${dx || dy}`;
      }
      [x, y] = point;
    }
    path += command === 'l' ? 'v0Z' : 'l0 0Z';
  }
  return path;
}
