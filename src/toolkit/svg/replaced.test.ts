/*
 * Checks that an SVG and a canvas drawing both use the utility objects found on the global object,
 * so that replacing an operation there takes effect. The publish imports put those objects in
 * place and must run first.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { HyvImage } from '..';
import type * as canvas from '../canvas';
import '../canvas/publish';
import { createCanvasDrawing } from '../canvas/drawing.fixture';
import type * as svg from '.';
import './publish';
import { createDrawing } from './drawing.fixture';

afterEach(() => {
  vi.restoreAllMocks();
  document.body.replaceChildren();
});

test('a drawing asks the utilities that are published, whose operations an application may replace', () => {
  const drawings = [createDrawing(), createCanvasDrawing()];
  const published = globalThis as unknown as typeof svg & typeof canvas;
  const { HyvCanvasDocumentUtils, HyvSvgDocumentUtils, HyvSvgImageLoader } = published;
  expect(drawings.map((context) => context.getDocumentUtils())).toEqual([
    HyvSvgDocumentUtils,
    HyvCanvasDocumentUtils,
  ]);
  const load = vi.spyOn(HyvSvgImageLoader, 'loadNewImage').mockReturnValue(null);
  for (const [i, context] of drawings.entries()) {
    expect(context.getImplFactory().getImageLoader()).toBe(HyvSvgImageLoader);
    new HyvImage(context, `${i}.png`).loadImage();
  }
  expect(load.mock.calls.map(([source]) => source)).toEqual(['0.png', '1.png']);
});
