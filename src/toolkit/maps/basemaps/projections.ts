// Without imports, since the build draws the basemaps with it too: places given in degrees then hit the land.

interface Point {
  /**
   * Degrees of longitude and latitude go in, and x and y come out in the unit of whichever step
   * made the point.
   */
  readonly x: number;
  readonly y: number;
}

/** x, y, width, height */
type Bounds = readonly [number, number, number, number];
/**
 * Takes longitude and latitude in degrees. The result has the projection's own unit: degrees for
 * plain, mercator and robinsonian, radii of the globe for albers, the unit of earthRadius for
 * orthographic. After fitted it is in units of the box.
 */
type Projection = (x: number, y: number) => Point;

const viewport: Bounds = [0, 0, 800, 500];
const earthRadius = 6378206.4;

const newZealand: Bounds = [163, -49, 17, 17];
/**
 * Longitudes 172 to 180, the far end of Alaska's islands, which american() shifts by a full turn
 * to join the rest.
 */
const westOfDateLine: Bounds = [172, 51, 8, 3];
const alaska: Bounds = [-180, 51, 51, 21];
const hawaii: Bounds = [-178.5, 18.9, 35, 11];
const contiguousStates: Bounds = [-124.8, 24.4, 58, 25.5];

/** For every 5 degrees of latitude: the length of the parallel, and its distance from the equator. */
const robinson = [
  [1, 0],
  [0.9986, 0.0314],
  [0.9954, 0.0629],
  [0.99, 0.0943],
  [0.9822, 0.1258],
  [0.973, 0.1572],
  [0.96, 0.1887],
  [0.9427, 0.2201],
  [0.9216, 0.2515],
  [0.8962, 0.2826],
  [0.8679, 0.3132],
  [0.835, 0.3433],
  [0.7986, 0.3726],
  [0.7597, 0.4008],
  [0.7186, 0.4278],
  [0.6732, 0.4532],
  [0.6213, 0.4765],
  [0.5722, 0.4951],
  [0.5322, 0.5072],
] as const;

/**
 * Two basemaps share this projection and frame it with different bounds.
 */
const northAmerican = albers(23, -96, 20, 60);

/**
 * Bounds are in the unit of the projection beside them, measured after any rotation, so new
 * parameters for a projection call for new bounds. The table is built while the module loads:
 * fitted reads viewport and australian reads newZealand at that moment, so those constants have to
 * stand above it.
 */
const projections = new Map<string, Projection>([
  ['africa', fitted(mercator, [-17.379205, -37.201511, 68.663914, 77.500715])],
  ['asia', fitted(rotated(albers(40, 95, 20, 60), 5), [-0.84368661, -0.762645673, 1.833630804, 1.574842721])],
  ['australia', australian()],
  [
    'europe',
    fitted(rotated(albers(35, 25, 40, 65), 10), [-0.479444761, -0.001466941, 0.736492589, 0.629397274]),
  ],
  ['northAmerica', fitted(northAmerican, [-0.615446947, -0.245897678, 1.24482368, 1.263153513])],
  ['southAmerica', fitted(rotated(plain, 5), [-80.608177, -60.796273, 46.608688, 66.965958])],
  ['apac', fitted(mercator, [68.205169, -52.898927, 111.657398, 116.554602])],
  ['emea', fitted(mercator, [-24.543831, -37.202501, 204.542831, 164.963449])],
  ['latinAmerica', fitted(plain, [-117.124512, -54.959216, 82.332233, 87.677866])],
  ['usaAndCanada', fitted(northAmerican, [-0.61546563, 0.05072098, 1.01531048, 0.966537441])],
  ['usa', american()],
  ['world', fitted(robinsonian, [-171.9, -62.6, 349.8, 150.8])],
  ['worldRegions', fitted(robinsonian, [-171.9, -62.6, 349.8, 150.8])],
]);

/** Where a place given in degrees lies on a basemap; an unknown basemap takes degrees as they are. */
export function project(x: number, y: number, basemap: string): Point {
  const projection = projections.get(basemap);
  if (!projection) {
    return { x, y };
  }
  const point = projection(x, y);
  // The viewport of 800 by 500 becomes 8000 by 5000. On the world map, 0, 0 is about 393.1, 279.3
  // before this step and 3931, 2793 after it.
  return { x: point.x * 10, y: point.y * 10 };
}

/** The map of the United States has no room for what lies elsewhere: it would stand in one of the states. */
export function hasPlaceFor(x: number, y: number, basemap: string): boolean {
  // The same four boxes that american() tests, so a change to one list belongs in the other.
  // Longitude 2 at latitude 48 lies in none of them and has no place on 'usa'.
  const parts = [westOfDateLine, alaska, hawaii, contiguousStates];
  return basemap !== 'usa' || parts.some((part) => contains(part, x, y));
}

export function toRadians(degrees: number): number {
  return (degrees * Math.PI) / 180;
}

export function toDegrees(radians: number): number {
  return (radians * 180) / Math.PI;
}

function plain(x: number, y: number): Point {
  return { x, y };
}

function mercator(x: number, y: number): Point {
  // Keeps the equator at 0 and stretches towards the poles: latitude 60 becomes about 75.5. The
  // result is turned back into degrees so that x and y share one unit.
  return { x, y: toDegrees(Math.log(Math.tan(Math.PI / 4 + toRadians(y) / 2))) };
}

/** The conic projection that keeps areas, true along two parallels. */
function albers(originLatitude: number, originLongitude: number, first: number, second: number): Projection {
  // The mean of the two sines, about 0.604 for 20 and 60. It must not be 0, as it would be for
  // parallels equally far north and south, because radius divides by it.
  const cone = (Math.sin(toRadians(first)) + Math.sin(toRadians(second))) / 2;
  const constant = Math.cos(toRadians(first)) ** 2 + 2 * cone * Math.sin(toRadians(first));
  const radius = (latitude: number) => Math.sqrt(constant - 2 * cone * Math.sin(toRadians(latitude))) / cone;
  const origin = radius(originLatitude);
  return (x, y) => {
    const angle = cone * toRadians(x - originLongitude);
    // The origin itself lands on 0, 0. The radius shrinks towards the north, so y grows upwards,
    // as fitted expects.
    return { x: radius(y) * Math.sin(angle), y: origin - radius(y) * Math.cos(angle) };
  };
}

/**
 * The globe seen from far away, with the centre at 0, 0. The far side isn't told apart from the
 * near one; american() sends it nothing beyond the contiguous states.
 */
function orthographic(centreLongitude: number, centreLatitude: number): Projection {
  const centre = toRadians(centreLatitude);
  return (x, y) => {
    const longitude = toRadians(x - centreLongitude);
    const latitude = toRadians(y);
    return {
      x: earthRadius * Math.cos(latitude) * Math.sin(longitude),
      y:
        earthRadius *
        (Math.cos(centre) * Math.sin(latitude) - Math.sin(centre) * Math.cos(latitude) * Math.cos(longitude)),
    };
  };
}

function robinsonian(x: number, y: number): Point {
  // Stops at the last row but one, so that row + 1 exists: latitude 90 gives row 17 and part 1,
  // which is exactly the last row. Latitude 42 gives row 8 and part 0.4, hence a length of 0.9114
  // and a distance of 0.2639, or y = 47.5.
  const row = Math.min(Math.floor(Math.abs(y) / 5), robinson.length - 2);
  const part = Math.abs(y) / 5 - row;
  const [length, distance] = robinson[row].map((value, i) => value + part * (robinson[row + 1][i] - value));
  return { x: x * length, y: 180 * (y < 0 ? -distance : distance) };
}

/**
 * Turns counterclockwise while y still grows upwards, so it has to be applied inside fitted.
 */
function rotated(projection: Projection, degrees: number): Projection {
  const cos = Math.cos(toRadians(degrees));
  const sin = Math.sin(toRadians(degrees));
  return (x, y) => {
    const point = projection(x, y);
    return { x: cos * point.x - sin * point.y, y: sin * point.x + cos * point.y };
  };
}

/** Centres the bounds in a box, as large as they fit; there y grows downwards. */
function fitted(projection: Projection, bounds: Bounds, box = viewport): Projection {
  // The tighter side decides. For the world that is the width: 800 / 349.8 = 2.287 against 500 /
  // 150.8 = 3.316, and the height left over is split evenly above and below.
  const scale = Math.min(box[2] / bounds[2], box[3] / bounds[3]);
  const left = box[0] - bounds[0] * scale + (box[2] - bounds[2] * scale) / 2;
  const bottom = box[1] + bounds[1] * scale + box[3] - (box[3] - bounds[3] * scale) / 2;
  return (x, y) => {
    const point = projection(x, y);
    return { x: point.x * scale + left, y: bottom - point.y * scale };
  };
}

function contains([left, bottom, width, height]: Bounds, x: number, y: number): boolean {
  // Edges count as inside. The bounds here are degrees, compared before any projection.
  return x >= left && x <= left + width && y >= bottom && y <= bottom + height;
}

/** New Zealand stands in a box of its own. */
function australian(): Projection {
  const mainland = fitted(mercator, [113.296671, -52.895506, 65.252574, 42.123115]);
  const inset = fitted(mercator, newZealand, [500, 200, 200, 200]);
  return (x, y) => (contains(newZealand, x, y) ? inset(x, y) : mainland(x, y));
}

/** Alaska and Hawaii stand in boxes at the lower left. */
function american(): Projection {
  // The box starts left of the viewport, at -75. The bounds begin near -187.6 to take in the
  // islands beyond the date line.
  const alaskaInset = fitted(mercator, [-187.551758, 59.826103, 57.562225, 43.837387], [-75, 350, 240, 150]);
  const hawaiiInset = fitted(plain, [-160.236069, 18.915493, 5.437485, 3.318901], [165, 400, 100, 100]);
  const mainland = fitted(orthographic(-95, 36), [-2386803.25, -1183550.5, 4514111, 2908402]);
  return (x, y) => {
    if (contains(westOfDateLine, x, y)) {
      // Longitude 173 becomes -187, next to the islands at -180. Unshifted, it would land over
      // 1200 units to the right.
      return alaskaInset(x - 360, y);
    }
    if (contains(alaska, x, y)) {
      return alaskaInset(x, y);
    }
    if (contains(hawaii, x, y)) {
      return hawaiiInset(x, y);
    }
    // The four boxes don't overlap, so the order of the tests doesn't matter. A place outside them
    // keeps its degrees, and hasPlaceFor answers false for it.
    return contains(contiguousStates, x, y) ? mainland(x, y) : { x, y };
  };
}
