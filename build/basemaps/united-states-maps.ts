/*
 * Builds the area layers of the basemap `usa` (the country, its states, its counties) and a layer
 * of its cities. All outlines are cut from one `Land` made of the counties: a state is the outline
 * of its member counties, the country that of all of them. Names are read apart and joined to the
 * shapes by id.
 */
import { listStateCities } from './cities';
import { labelAreas, makeCities, nameAreas, nameWhole } from './layers';
import { readNames } from './names';
import { Land, type Outline } from './outlines';
import { stateLabels } from './state-labels';
import { drawnStates, listedStates, readCounties } from './united-states';
import type { AreaLayer, CityLayer } from './write-layer';

const weight = 24;
const part = 0.01;
const smallestPiece = 15;

/** Country, states and counties share their borders, so that one can be drawn in the place of the other. */
export function makeUnitedStates(): (AreaLayer | CityLayer)[] {
  const basemap = 'usa';
  // The first piece passes whatever its area, so that a county with nothing but small pieces keeps
  // a shape; the others have to be larger than `smallestPiece`.
  const land = new Land(readCounties(), basemap, 0.25, (_, pieces) =>
    pieces.map(({ area }, i) => i === 0 || area > smallestPiece),
  );
  // Used twice: to draw the states and as the `children` of the counties layer, so both agree on
  // which counties a state has.
  const counties = drawnStates.map((state): [string, string[]] => [
    state,
    land.ids.filter((id) => id.startsWith(`${state}_`)),
  ]);
  const draw = (id: string, members: string[]): [string, Outline] => [
    id,
    land.outline(members, weight, part),
  ];
  const country = [draw('USA', land.ids)];
  const states = counties.map(([state, members]) => draw(state, members));
  const countyNames = new Map(readNames('us-counties'));
  const cityNames = new Map(readNames('us-cities'));
  return [
    {
      basemap,
      layer: 'country',
      index: 0,
      names: [nameWhole('USA', 'country')],
      outlines: country,
      children: [],
      labels: [['USA', [[1220, 1100, 4600, 2500]]]],
    },
    {
      basemap,
      layer: 'states',
      index: 1,
      names: nameAreas('us-states', drawnStates),
      outlines: states,
      children: [['USA', listedStates]],
      labels: labelAreas(states, stateLabels),
    },
    {
      basemap,
      layer: 'counties',
      index: 2,
      names: land.ids.map((id) => [
        id,
        [null, id === 'DC_WASHINGTON' ? 'Washington, DC' : nameOf(id, countyNames)],
      ]),
      outlines: land.ids.map((id) => draw(id, [id])),
      children: counties,
      labels: null,
    },
    makeCities(
      basemap,
      listStateCities().map((id) => [id, nameOf(id, cityNames)]),
      { AK_ANCHORAGE: [754, 4380], AK_JUNEAU: [1277, 4574], HI_HONOLULU: [2087, 4365] },
    ),
  ];
}

function nameOf(id: string, names: Map<string, string>): string {
  // Names are looked up without the state, so `TX_DE_WITT` finds `DE_WITT`, and counties of the
  // same name in several states share one entry. A missing or empty name stops the build.
  const name = names.get(id.slice(3));
  if (!name) {
    throw new Error(`No name for ${id}`);
  }
  return name;
}
