import { createRequire } from 'node:module';
import { feature } from 'topojson-client';
import { toId } from './names';
import { boundsOf, type Piece, polygonsOf, type Ring, tidy } from './rings';

const readJson = createRequire(import.meta.url);

/** In drawing order. */
export const drawnStates = (
  'WY SD WA MA TX GA ME NM AK WI MN DE UT CT NV WV AZ NJ IN ND ID IL AL DC NY CA OK CO MI VA KS FL RI NC HI VT NH ' +
  'MT MD OR PA NE SC AR IA MS OH KY TN MO LA'
).split(' ');

/** As the country lists them. */
export const listedStates = (
  'RI VT HI ME VA MI DE ID IA MD MA AR UT IL IN MN AZ MO MT MS NH NJ NM AK TX AL NC ND NE NY GA NV TN CA OK OH WY ' +
  'FL SD SC CT WV DC WI KY KS OR LA WA CO PA'
).split(' ');

/** By the first two digits of a county's number. */
const states: Record<string, string> = Object.fromEntries(
  (
    '01AL 02AK 04AZ 05AR 06CA 08CO 09CT 10DE 11DC 12FL 13GA 15HI 16ID 17IL 18IN 19IA 20KS 21KY 22LA 23ME 24MD ' +
    '25MA 26MI 27MN 28MS 29MO 30MT 31NE 32NV 33NH 34NJ 35NM 36NY 37NC 38ND 39OH 40OK 41OR 42PA 44RI 45SC 46SD ' +
    '47TN 48TX 49UT 50VT 51VA 53WA 54WV 55WI 56WY'
  )
    .split(' ')
    .map((state) => [state.slice(0, 2), state.slice(2)]),
);

/** Counties whose names the source writes otherwise, or that have changed their names since. */
const renamed: Record<string, string> = {
  '02016': 'AK_ALEUTIANS_EAST',
  '02158': 'AK_WADE_HAMPTON',
  '02198': 'AK_PRINCE_OF_WALES_OUTER_KETCHIKAN',
  '11001': 'DC_WASHINGTON',
  '17099': 'IL_LA_SALLE',
  '18033': 'IN_DE_KALB',
  '22059': 'LA_LA_SALLE',
  '24033': 'MD_PRINCE_GEORGE_S',
  '28033': 'MS_DE_SOTO',
  '46102': 'SD_SHANNON',
  '47041': 'TN_DE_KALB',
  '48123': 'TX_DE_WITT',
};

/** The city of Bedford, which has become part of its county. */
const bedford: Ring = [
  [-79.548, 37.343],
  [-79.546, 37.323],
  [-79.532, 37.313],
  [-79.513, 37.313],
  [-79.498, 37.324],
  [-79.498, 37.344],
  [-79.512, 37.355],
  [-79.535, 37.355],
  [-79.548, 37.343],
];

/** The land of all counties, in degrees. */
export function readCounties(): Piece[] {
  const atlas: TopoJSON.Topology<{ counties: TopoJSON.GeometryCollection<{ name: string }> }> = readJson(
    'us-atlas/counties-10m.json',
  );
  const pieces = feature(atlas, atlas.objects.counties).features.flatMap(({ id, properties, geometry }) => {
    const county = idOf(String(id), properties.name);
    return county
      ? polygonsOf(geometry)
          .map((rings): Piece => ({ id: county, rings }))
          .filter(isOnMap)
      : [];
  });
  pieces.find(({ id }) => id === 'VA_BEDFORD')?.rings.push(bedford);
  pieces.push({ id: 'VA_BEDFORD__CITY_', rings: [bedford] });
  return pieces.map(tidy);
}

function idOf(number: string, name: string): string | undefined {
  const state = states[number.slice(0, 2)];
  if (!state) {
    return undefined;
  }
  const plain = name.normalize('NFD').replace(/[\u0300-\u036f.']/g, '');
  const city = Number(number.slice(2)) >= 510 ? '__CITY_' : '';
  return renamed[number] ?? `${state}_${toId(plain)}${city}`;
}

/** The boxes of Alaska and Hawaii end before the last islands in the west. */
function isOnMap({ id, rings }: Piece): boolean {
  const [west, , east] = boundsOf(rings[0]);
  return id.startsWith('AK_') ? west > -172 && east < 0 : !id.startsWith('HI_') || west > -160.3;
}
