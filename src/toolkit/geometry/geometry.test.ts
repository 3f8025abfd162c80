import { describe, expect, it } from 'vitest';
import { HyvGeomUtils, HyvMatrix, HyvPathUtils, HyvPoint, HyvPolygonUtils, HyvRectangle } from '..';
import { HyvLineUtils } from '../extras';

const box = (...numbers: number[]) => HyvRectangle.create(numbers);

describe('rectangles', () => {
  it('take numbers from data, and nothing else', () => {
    const [x, y, w, h] = [null, 'wide', undefined, '5'] as never[];
    const rectangle = new HyvRectangle(x, y, w, h);
    expect(rectangle).toEqual(box(0, 0, 0, 5));
    expect(rectangle.h + 1).toBe(6);
    expect(HyvGeomUtils.getPaddedRectangle(rectangle, '1' as never)).toEqual(box(-1, -1, 2, 7));
  });

  it('leave out empty ones where they join and meet', () => {
    const large = box(0, 0, 10, 10);
    expect(large.getUnion(box(20, -5, 5, 5))).toEqual(box(0, -5, 25, 15));
    expect(large.getUnion(box(5, 5, 0, 90))).toEqual(large);
    expect(box().getUnion(box(3, 4, 5, 6))).toEqual(box(3, 4, 5, 6));
    expect([large.intersects(box(10, 10, 5, 5)), large.intersects(box(2, 2, 0, 3))]).toEqual([true, false]);
    expect(HyvGeomUtils.intersects(large, box(2, 2, 0, 3))).toBe(true);
  });

  it('move back into an area', () => {
    const area = box(0, 0, 100, 100);
    expect(HyvGeomUtils.GetOffsetValues(box(-3, 2, 10, 10), area, 5)).toEqual({ offsetX: 8, offsetY: 3 });
    expect(HyvGeomUtils.GetOffsetValues(box(95, 50, 10, 10), area, 5)).toEqual({ offsetX: -10, offsetY: 0 });
  });
});

describe('lines', () => {
  it('meet in one point unless they are parallel', () => {
    const [a, b, c, d] = [new HyvPoint(0, 0), new HyvPoint(5, 0), new HyvPoint(3, 7), new HyvPoint(3, 9)];
    const out = new HyvPoint();
    expect(HyvLineUtils.intersect2Lines(a, b, c, d, out)).toBe(out);
    expect(out).toMatchObject({ x: 3, y: 0 });
    expect(HyvLineUtils.intersect2Lines(c, d, new HyvPoint(8, 0), new HyvPoint(8, 1))).toBeNull();
  });
});

describe('a matrix', () => {
  it('applies each change after those before it, unless it is locked', () => {
    const matrix = new HyvMatrix();
    matrix.translate(10, 0);
    matrix.scale(2, 2);
    matrix.__lock();
    matrix.rotate(1);
    matrix.invert();
    expect(matrix.transformPoint(new HyvPoint(1, 1))).toMatchObject({ x: 22, y: 2 });
    const inverse = matrix.clone();
    inverse.invert();
    expect(inverse.transformPoint(new HyvPoint(22, 2))).toMatchObject({ x: 1, y: 1 });
  });

  it('is what its parts make it, also when it mirrors', () => {
    for (let angle = -3; angle <= 3; angle += 0.1) {
      const parts = [4, 5, angle, 0.2, 2, -3] as const;
      const matrix = new HyvMatrix();
      matrix._recompose([...parts]);
      matrix._decompose()?.forEach((part, i) => {
        expect(part).toBeCloseTo(parts[i]);
      });
    }
    expect(new HyvMatrix(null, 0)._decompose()).toBeNull();
  });
});

describe('outlines', () => {
  it('are written without exponents', () => {
    const { moveTo, lineTo, arcTo, closePath } = HyvPathUtils;
    const text = moveTo(0, -1.5e-7) + lineTo(1e21, 0.1) + arcTo(5, 4, 1, 10, 0) + closePath();
    expect(text).toBe('M0,-0.00000015L1000000000000000000000,0.1A5,5,0,1,1,10,0Z');
    expect(HyvPathUtils.getPathString(['M', 0, 2e-7, 'L', 10, 0, 'Z'])).toBe('M 0 0.0000002 L 10 0 Z');
  });

  it.each([
    ['M0,0 L10 20z', ['M', 0, 0, 'L', 10, 20, 'z']],
    ['M0,0A5,5,0,0,1,10,10', ['M', 0, '0A5', 5, 0, 0, 1, 10, 10]],
    ['', null],
  ])('come apart: %s', (text, list) => {
    expect(HyvPathUtils.createPathArray(text)).toEqual(list);
  });

  it.each([
    ['M10,10l5,0v-20', box(10, -10, 5, 20)],
    ['M-10,-10L-2,-4', box(-10, -10, 8, 6)],
    ['m3,4', box(3, 4, 0, 0)],
    ['M0,0C90,90,90,90,6,7q50,50,1,1', box(0, 0, 7, 8)],
    // After its end, an outline goes on from where it began.
    ['M10,10 20,20l5,5zl-5,0', box(5, 10, 20, 15)],
    ['M10-5l.5.5-5 9.5z', box(5.5, -5, 5, 10)],
    ['z', box()],
  ])('have a size: %s', (text, size) => {
    expect(HyvPathUtils.getDimensions(HyvPathUtils.createPathArray(text))).toEqual(size);
  });

  it.each([
    ['M0,0L10,5Z', 'M 1 2 L 21 17 Z '],
    ['m1,1l2,2h3V4', 'm 2 3 l 4 6 h 6 V 14 '],
    ['A5,5,0,0,1,10,10', 'A 10 15 0 0 1 21 32 '],
  ])('move and grow: %s', (text, changed) => {
    expect(HyvPathUtils.transformPath(text, 1, 2, 2, 3)).toBe(changed);
  });

  it('of polygons have a size as well', () => {
    expect(HyvPolygonUtils.getDimensions([-10, -10, -5, -5])).toEqual(box(-10, -10, 5, 5));
    expect(HyvPolygonUtils.getDimensions([])).toEqual(box());
  });
});
