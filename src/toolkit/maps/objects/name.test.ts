/*
 * Checks when a map name shows: which of its places it takes at a zoom, that its letters reach the
 * pixels of a canvas, and how it gives way to a name placed earlier. The zooms in the first test
 * are derived from the measured width of the text, so they don't depend on a font's exact size.
 */
import { expect, test } from 'vitest';
import { HyvContainer, HyvMatrix } from '../../../toolkit';
import { createCanvasDrawing, paint } from '../../canvas/drawing.fixture';
import { createDrawing } from '../../svg/drawing.fixture';
import { type Extent, HyvMapLabel } from './name';

test('a name shows in its area where it has room, else beside it, else not at all', () => {
  const context = createDrawing();
  const lines = new HyvContainer(context);
  // The main box is 20 wide. The second, 80 wide with its centre at x 140, comes with the points
  // of its leader line.
  const info: ConstructorParameters<typeof HyvMapLabel>[2] = [
    [0, 0, 20, 20],
    [
      [100, 0, 80, 20],
      [20, 10, 100, 10],
    ],
  ];
  const name = new HyvMapLabel(context, 'Luxembourg', info, lines);
  context.getStage().addChild(name);
  const width = name.getDimensions()?.w ?? 0;
  const look = (zoom: number) => {
    name.update(new HyvMatrix(context, zoom, 0, 0, zoom));
    const box = name.getDimensions(context.getStage());
    const middle = name.getVisible() && box ? Math.round(box.getCenter().x) : null;
    return [middle, lines.getNumChildren()];
  };
  // The zooms at which each box is just as wide as the name. The second is a quarter of the first,
  // so between them only the outer box has room.
  const inside = width / 20;
  const beside = width / 80;
  expect(look(inside * 1.01)).toEqual([Math.round(10 * inside * 1.01), 0]);
  expect(look(beside * 1.01)).toEqual([Math.round(140 * beside * 1.01), 1]);
  // Just below the smaller zoom no box is wide enough, and the leader line has to go together with
  // the name.
  expect(look(beside * 0.99)).toEqual([null, 0]);
});

test('a name can be read on a canvas too', () => {
  const context = createCanvasDrawing();
  const name = new HyvMapLabel(context, 'Name', [[0, 0, 100, 20]], new HyvContainer(context));
  context.getStage().addChild(name);
  name.update(new HyvMatrix(context));
  // Untouched canvas pixels are all zeros, so one other byte proves that something was painted.
  const pixels = paint(context).getContext('2d')?.getImageData(0, 0, 100, 20).data;
  expect(pixels?.some(Boolean)).toBe(true);
});

test('a name that would lie on another gives way until there is room for both', () => {
  const context = createDrawing();
  const names = [0, 12].map((y) => {
    const name = new HyvMapLabel(context, 'Name', [[0, y, 100, 10]], new HyvContainer(context));
    context.getStage().addChild(name);
    return name;
  });
  const look = (zoom: number) => {
    const taken: Extent[] = [];
    for (const name of names) {
      // This has to come before __avoid, which relies on the place and the size found here.
      name.update(new HyvMatrix(context, zoom, 0, 0, zoom));
      const extent = name.__avoid(taken);
      taken.push(...(extent ? [extent] : []));
    }
    return names.map((name) => name.getVisible());
  };
  // The centres lie at y 5 and 17. At zoom 0.5 they are 6 apart and the letters overlap, so the
  // later name hides. At zoom 2 they are 24 apart and both show.
  expect([look(0.5), look(2)]).toEqual([
    [true, false],
    [true, true],
  ]);
});
