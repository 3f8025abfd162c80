/**
 * Draws the pictures of the dial gauges into the host pages' folder, where they are kept:
 * npx tsx build/dial-faces/draw.ts
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { chromium, type Page } from 'playwright';
import { chromiumOptions } from '../chromium.mjs';
import { drawFace, drawNeedle, type Labels, needleSizes } from './draw-face';
import { faces, type Style } from './faces';
import { encodePng } from './png';

const FOLDER = 'src/pages/css/images/chart/gauge';
/** Pictures hold more pixels than they say, for phones. */
const DENSITY = 2;
/**
 * The suffix ends the file name, after the size: a light dome of size 200 with "rtl" becomes
 * `light/bg-dome-200x200-bidi.png`.
 */
const suffixes: Record<Labels, string> = { ltr: '', rtl: '-bidi', none: '-noLabels' };

/**
 * The browser paints the SVG and hands back its raw pixels, which `encodePng` packs into a file.
 * Width and height count real pixels, so callers apply `DENSITY` beforehand.
 */
async function draw(page: Page, svg: string, width: number, height: number, file: string): Promise<void> {
  const pixels = await page.evaluate(
    async ({ svg, width, height }) => {
      const image = new Image(width, height);
      image.src = `data:image/svg+xml,${encodeURIComponent(svg)}`;
      // Drawing before the image is decoded would leave the canvas empty.
      await image.decode();
      const canvas = new OffscreenCanvas(width, height).getContext('2d') as OffscreenCanvasRenderingContext2D;
      canvas.drawImage(image, 0, 0, width, height);
      // As text, since a list of numbers takes the driver many seconds.
      const reader = new FileReader();
      // Four bytes a pixel, red first and row by row, which is the order that `encodePng` reads.
      reader.readAsDataURL(new Blob([canvas.getImageData(0, 0, width, height).data]));
      await new Promise((resolve) => reader.addEventListener('load', resolve));
      // Cuts the data URL's head up to its comma; base64 itself contains none.
      return String(reader.result).replace(/.*,/, '');
    },
    { svg, width, height },
  );
  const path = `${FOLDER}/${file}`;
  mkdirSync(dirname(path), { recursive: true });
  writeFileSync(path, encodePng(Buffer.from(pixels, 'base64'), width, height));
}

const browser = await chromium.launch(chromiumOptions());
const page = await browser.newPage();
for (const face of faces) {
  for (const [labels, suffix] of Object.entries(suffixes) as [Labels, string][]) {
    for (const size of [200, 400]) {
      // Faces are laid out 200 wide, so the height grows with the size: a face 100 high at size
      // 400 gives 100 * 2 * 400 / 200 = 400 pixels, beside a width of 800. Rounded, since a
      // picture has whole pixels.
      const height = Math.round((face.height * DENSITY * size) / 200);
      const file = `${face.style}/bg-${face.shape}-${size}x${size}${suffix}.png`;
      await draw(page, drawFace(face, labels), DENSITY * size, height, file);
    }
  }
}
// Needles carry no labels and come in one size for each style, which is used as it stands, without
// `DENSITY`.
for (const [style, { width, height }] of Object.entries(needleSizes) as [
  Style,
  { width: number; height: number },
][]) {
  await draw(page, drawNeedle(style), width, height, `${style}/needle-1600x1600.png`);
}
await browser.close();
