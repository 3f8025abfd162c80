export type Point = [x: number, y: number];
/** The last point is the first one again. */
export type Ring = Point[];

/** A piece of land that belongs to one area: its outer ring, then its holes. */
export interface Piece {
  id: string;
  rings: Ring[];
}

/** The rings of each polygon. */
export function polygonsOf(geometry: GeoJSON.Geometry): Ring[][] {
  if (geometry.type === 'Polygon') {
    return [geometry.coordinates as Ring[]];
  }
  return geometry.type === 'MultiPolygon' ? (geometry.coordinates as Ring[][]) : [];
}

/** Positive when the ring runs counter-clockwise with y growing upwards. */
export function signedArea(ring: readonly Point[]): number {
  let sum = 0;
  let [x0, y0] = ring[ring.length - 1];
  const [originX, originY] = ring[0];
  for (const [x, y] of ring) {
    sum += (x0 - originX) * (y - originY) - (x - originX) * (y0 - originY);
    [x0, y0] = [x, y];
  }
  return sum / 2;
}

export function isInside([x, y]: Point, rings: readonly (readonly Point[])[]): boolean {
  let inside = false;
  for (const ring of rings) {
    for (let i = 0, j = ring.length - 1; i < ring.length; j = i++) {
      const [x1, y1] = ring[i];
      const [x2, y2] = ring[j];
      if (y1 > y !== y2 > y && x < ((x2 - x1) * (y - y1)) / (y2 - y1) + x1) {
        inside = !inside;
      }
    }
  }
  return inside;
}

/** West, south, east, north. */
export function boundsOf(ring: readonly Point[]): [number, number, number, number] {
  const bounds: [number, number, number, number] = [Infinity, Infinity, -Infinity, -Infinity];
  for (const [x, y] of ring) {
    bounds[0] = Math.min(bounds[0], x);
    bounds[1] = Math.min(bounds[1], y);
    bounds[2] = Math.max(bounds[2], x);
    bounds[3] = Math.max(bounds[3], y);
  }
  return bounds;
}

export function middleOf(ring: readonly Point[]): Point {
  const [west, south, east, north] = boundsOf(ring);
  return [(west + east) / 2, (south + north) / 2];
}

export function nearestIndex(ring: readonly Point[], place: Point): number {
  let nearest = 0;
  ring.forEach((point, i) => {
    if (distance(point, place) < distance(ring[nearest], place)) {
      nearest = i;
    }
  });
  return nearest;
}

export function distance(a: Point, b: Point): number {
  return Math.hypot(a[0] - b[0], a[1] - b[1]);
}

/** Borders count as shared only when their numbers are equal and neighbours wind alike. */
export function tidy(piece: Piece): Piece {
  const rings = piece.rings.map((ring, i) => {
    const rounded = ring.map(([x, y]): Point => [Math.round(x * 1e6) / 1e6, Math.round(y * 1e6) / 1e6]);
    return signedArea(rounded) > 0 === i > 0 ? rounded : rounded.reverse();
  });
  return { id: piece.id, rings };
}
