import { mergeArcs } from 'topojson-client';
import { topology } from 'topojson-server';
import { presimplify } from 'topojson-simplify';
import { project } from '../../src/toolkit/maps/basemaps/projections';
import { type Piece, type Point, type Ring, signedArea } from './rings';

/** Polygons in whole units: of each the outer ring, then its holes. No ring repeats its first point. */
export type Outline = Point[][][];

/** A polygon whose rings name the arcs that they share with their neighbours; ~n is arc n backwards. */
type Arcs = number[][];

/** Largest first. */
type Choose = (id: string, pieces: { area: number; ring: Ring }[]) => boolean[];

/** Smaller water is left out. */
const smallestHole = 40;

/** The areas of one map, in its units. They share their borders, so simplified they still fit together. */
export class Land {
  private readonly topology: TopoJSON.Topology;
  /** Of each point: x, y, and the size of the triangle that goes with it. */
  private readonly arcs: [number, number, number][][];
  private readonly areas = new Map<string, Arcs[]>();
  /** Of each arc: the area of the smallest ring that it belongs to. */
  private readonly ringAreas: number[];

  /** @param spacing the longest edge in degrees; straight borders are curves on most maps */
  constructor(pieces: Piece[], basemap: string, spacing: number, choose: Choose) {
    const polygons = pieces.map(({ rings }): GeoJSON.Polygon => {
      return { type: 'Polygon', coordinates: rings.map((ring) => projectRing(ring, basemap, spacing)) };
    });
    this.topology = presimplify(
      topology(Object.fromEntries(polygons.entries())) as TopoJSON.Topology<TopoJSON.Objects>,
    );
    this.arcs = this.topology.arcs as [number, number, number][][];
    this.ringAreas = this.arcs.map(() => Infinity);
    const all = Object.values(this.topology.objects) as TopoJSON.Polygon[];
    for (const id of new Set(pieces.map((piece) => piece.id))) {
      const own = mergeArcs(
        this.topology,
        all.filter((_, i) => pieces[i].id === id),
      )
        .arcs.map((arcs) => ({ arcs, ring: this.toRing(arcs[0]) }))
        .map(({ arcs, ring }) => ({ arcs, ring, area: Math.abs(signedArea(ring)) }))
        .sort((a, b) => b.area - a.area);
      const chosen = choose(id, own);
      this.areas.set(
        id,
        own.filter((_, i) => chosen[i]).map(({ arcs }) => arcs),
      );
    }
    this.leaveOutHoles(all);
    for (const ring of [...this.areas.values()].flat(2)) {
      const area = Math.abs(signedArea(this.toRing(ring)));
      for (const arc of ring) {
        const index = indexOf(arc);
        this.ringAreas[index] = Math.min(this.ringAreas[index], area);
      }
    }
  }

  get ids(): string[] {
    return [...this.areas.keys()];
  }

  /**
   * The outline around some areas.
   * @param weight points with smaller triangles are left out
   * @param part of its own area that counts instead in a small ring, so that islands keep their shape
   */
  outline(ids: readonly string[], weight: number, part: number): Outline {
    const polygons = ids.flatMap((id) => this.areas.get(id) ?? []);
    const merged =
      ids.length > 1
        ? mergeArcs(
            this.topology,
            polygons.map((arcs): TopoJSON.Polygon => ({ type: 'Polygon', arcs })),
          ).arcs.map(([outer, ...holes]) => [
            outer,
            ...holes.filter((hole) => Math.abs(signedArea(this.toRing(hole))) >= smallestHole),
          ])
        : polygons;
    const outline = merged
      .map((rings) =>
        rings
          .map((ring, i) => turn(clean(this.toRing(ring, weight, part)), i > 0))
          .filter((ring, i) => ring.length > 2 || i === 0),
      )
      .filter(([outer]) => outer.length > 2);
    return outline.length ? outline : [[this.speck(merged[0][0])]];
  }

  /** Water stays when it is large enough, other holes when an area that is drawn fills them. */
  private leaveOutHoles(all: TopoJSON.Polygon[]): void {
    const polygons = [...this.areas.values()].flat();
    const drawn = new Set(polygons.flatMap(([ring]) => ring.map(indexOf)));
    const land = new Set(all.flatMap(({ arcs }) => arcs[0].map(indexOf)));
    for (const polygon of polygons) {
      const holes = polygon.splice(1);
      polygon.push(
        ...holes.filter((hole) => {
          const arcs = hole.map(indexOf);
          return arcs.some((arc) => land.has(arc))
            ? arcs.some((arc) => drawn.has(arc))
            : Math.abs(signedArea(this.toRing(hole))) >= smallestHole;
        }),
      );
    }
  }

  private toRing(ring: number[], weight = 0, part = 1): Ring {
    return ring.flatMap((arc) => {
      const index = indexOf(arc);
      const limit = Math.min(weight, part * this.ringAreas[index]);
      const points = this.arcs[index].filter((point) => point[2] >= limit).map(([x, y]): Point => [x, y]);
      return arc < 0 ? points.reverse() : points;
    });
  }

  /** What stands for an area that is smaller than a unit. */
  private speck(ring: number[]): Point[] {
    const [x, y] = this.toRing(ring)[0].map(Math.round);
    return [
      [x, y],
      [x, y + 2],
      [x + 2, y],
    ];
  }
}

function indexOf(arc: number): number {
  return arc < 0 ? ~arc : arc;
}

function projectRing(ring: Ring, basemap: string, spacing: number): Ring {
  return withPoints(ring, spacing).map(([longitude, latitude]) => {
    const { x, y } = project(longitude, latitude, basemap);
    return [x, y];
  });
}

/** Counts from the same end whichever way the ring runs, so that neighbours get the same points. */
function withPoints(ring: Ring, spacing: number): Ring {
  return ring.flatMap((end, i) => {
    const start = ring[Math.max(i - 1, 0)];
    const count = Math.ceil(Math.max(Math.abs(end[0] - start[0]), Math.abs(end[1] - start[1])) / spacing);
    const isForward = start[0] < end[0] || (start[0] === end[0] && start[1] < end[1]);
    const [a, b] = isForward ? [start, end] : [end, start];
    const between = Array.from({ length: Math.max(count - 1, 0) }, (_, k): Point => {
      const share = (k + 1) / count;
      return [a[0] + (b[0] - a[0]) * share, a[1] + (b[1] - a[1]) * share];
    });
    return [...(isForward ? between : between.reverse()), end];
  });
}

/** In whole units, without repeated points and spikes. */
function clean(ring: Ring): Point[] {
  const points: Point[] = [];
  const equal = (a: Point | undefined, b: Point | undefined) => a && b && a[0] === b[0] && a[1] === b[1];
  for (const [x, y] of ring) {
    const point: Point = [Math.round(x), Math.round(y)];
    if (equal(point, points[points.length - 2])) {
      points.pop();
    } else if (!equal(point, points[points.length - 1])) {
      points.push(point);
    }
  }
  // The ring may also end in its first point, or in a spike around it.
  for (let before = 0; before !== points.length && points.length > 2; ) {
    before = points.length;
    if (equal(points[0], points[points.length - 1])) {
      points.pop();
    } else if (equal(points[0], points[points.length - 2])) {
      points.splice(-2);
    } else if (equal(points[1], points[points.length - 1])) {
      points.shift();
      points.shift();
    }
  }
  return signedArea(points) ? points : [];
}

/** Land runs counter-clockwise as seen, with y growing downwards; holes run the other way. */
function turn(ring: Point[], isHole: boolean): Point[] {
  return ring.length && signedArea(ring) > 0 !== isHole ? ring.reverse() : ring;
}
