// Without imports, since the build draws the basemaps with it too: places given in degrees then hit the land.

interface Point {
  readonly x: number;
  readonly y: number;
}

/** x, y, width, height */
type Bounds = readonly [number, number, number, number];
type Projection = (x: number, y: number) => Point;

const viewport: Bounds = [0, 0, 800, 500];
const earthRadius = 6378206.4;

const newZealand: Bounds = [163, -49, 17, 17];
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

const northAmerican = albers(23, -96, 20, 60);

const projections = new Map<string, Projection>([
  [
    'africa',
    fitted(mercator, [-17.379205428479874, -37.201510854305546, 68.66391442808313, 77.50071544582713]),
  ],
  [
    'asia',
    fitted(
      rotated(albers(40, 95, 20, 60), 5),
      [-0.8436866097568272, -0.7626456732012923, 1.8336308036296942, 1.5748427214611724],
    ),
  ],
  ['australia', australian()],
  [
    'europe',
    fitted(
      rotated(albers(35, 25, 40, 65), 10),
      [-0.47944476148667076, -0.0014669405958800579, 0.7364925893845453, 0.6293972741802124],
    ),
  ],
  [
    'northAmerica',
    fitted(
      northAmerican,
      [-0.6154469465354344, -0.24589767758847714, 1.2448236795108683, 1.2631535127174947],
    ),
  ],
  [
    'southAmerica',
    fitted(
      rotated(plain, 5),
      [-80.60817722658722, -60.796273249672765, 46.608687602908056, 66.96595767361796],
    ),
  ],
  ['apac', fitted(mercator, [68.20516856593524, -52.89892708045518, 111.65739821771903, 116.55460214469134])],
  [
    'emea',
    fitted(mercator, [-24.543831069368586, -37.202500659225905, 204.54283106936856, 164.9634493690208]),
  ],
  [
    'latinAmerica',
    fitted(plain, [-117.12451221229134, -54.95921623126266, 82.33223251442891, 87.67786623127876]),
  ],
  [
    'usaAndCanada',
    fitted(northAmerican, [-0.6154656300926513, 0.0507209798775865, 1.0153104799231851, 0.966537441082997]),
  ],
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
  return { x: point.x * 10, y: point.y * 10 };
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
  return { x, y: toDegrees(Math.log(Math.tan(Math.PI / 4 + toRadians(y) / 2))) };
}

/** The conic projection that keeps areas, true along two parallels. */
function albers(originLatitude: number, originLongitude: number, first: number, second: number): Projection {
  const cone = (Math.sin(toRadians(first)) + Math.sin(toRadians(second))) / 2;
  const constant = Math.cos(toRadians(first)) ** 2 + 2 * cone * Math.sin(toRadians(first));
  const radius = (latitude: number) => Math.sqrt(constant - 2 * cone * Math.sin(toRadians(latitude))) / cone;
  const origin = radius(originLatitude);
  return (x, y) => {
    const angle = cone * toRadians(x - originLongitude);
    return { x: radius(y) * Math.sin(angle), y: origin - radius(y) * Math.cos(angle) };
  };
}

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
  const row = Math.min(Math.floor(Math.abs(y) / 5), robinson.length - 2);
  const part = Math.abs(y) / 5 - row;
  const [length, distance] = robinson[row].map((value, i) => value + part * (robinson[row + 1][i] - value));
  return { x: x * length, y: 180 * (y < 0 ? -distance : distance) };
}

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
  const scale = Math.min(box[2] / bounds[2], box[3] / bounds[3]);
  const left = box[0] - bounds[0] * scale + (box[2] - bounds[2] * scale) / 2;
  const bottom = box[1] + bounds[1] * scale + box[3] - (box[3] - bounds[3] * scale) / 2;
  return (x, y) => {
    const point = projection(x, y);
    return { x: point.x * scale + left, y: bottom - point.y * scale };
  };
}

function contains([left, bottom, width, height]: Bounds, x: number, y: number): boolean {
  return x >= left && x <= left + width && y >= bottom && y <= bottom + height;
}

/** New Zealand stands in a box of its own. */
function australian(): Projection {
  const mainland = fitted(
    mercator,
    [113.29667079927977, -52.89550592498755, 65.25257389065216, 42.123114617504626],
  );
  const inset = fitted(mercator, newZealand, [500, 200, 200, 200]);
  return (x, y) => (contains(newZealand, x, y) ? inset(x, y) : mainland(x, y));
}

/** Alaska and Hawaii stand in boxes at the lower left. */
function american(): Projection {
  const alaskaInset = fitted(
    mercator,
    [-187.5517578125, 59.82610321044922, 57.562225341796875, 43.83738708496094],
    [-75, 350, 240, 150],
  );
  const hawaiiInset = fitted(
    plain,
    [-160.23606872558594, 18.91549301147461, 5.4374847412109375, 3.3189010620117188],
    [165, 400, 100, 100],
  );
  const mainland = fitted(orthographic(-95, 36), [-2386803.25, -1183550.5, 4514111, 2908402]);
  return (x, y) => {
    if (contains(westOfDateLine, x, y)) {
      return alaskaInset(x - 360, y);
    }
    if (contains(alaska, x, y)) {
      return alaskaInset(x, y);
    }
    if (contains(hawaii, x, y)) {
      return hawaiiInset(x, y);
    }
    return contains(contiguousStates, x, y) ? mainland(x, y) : { x, y };
  };
}
