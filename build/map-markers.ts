/**
 * Draws the markers of geographic maps into the host pages' folder, where they are kept:
 * npx tsx build/map-markers.ts
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import { encodePng } from './dial-faces/png';

const FOLDER = 'src/pages/css/images/geomap';
/** Google's library is told how large they are shown; the maker's shows each pixel. */
const SIZES = { ball: 32, circle: 64 };
const COLORS = {
  'ball_ena.png': '#0b7a75',
  'ball_ovr.png': '#23b5ae',
  'ball_sel.png': '#e07b00',
  'red-circle.png': '#d93a2b',
  'ylw-circle.png': '#f2b01e',
  'blu-circle.png': '#1f6fd6',
};
/** Each pixel is the mean of so many points a side. */
const POINTS = 4;

/** A disc with a white rim and a thin dark line around it; the distance is a share of the picture's half. */
function getColor(distance: number, disc: number[]): number[] {
  if (distance < 0.58) {
    return [...disc, 255];
  }
  return distance < 0.78 ? [255, 255, 255, 255] : distance < 0.84 ? [64, 66, 89, 150] : [0, 0, 0, 0];
}

function drawMarker(size: number, color: string): Buffer {
  const disc = [1, 3, 5].map((start) => Number.parseInt(color.slice(start, start + 2), 16));
  const pixels = Buffer.alloc(4 * size * size);
  for (let pixel = 0; pixel < size * size; pixel++) {
    const sums = [0, 0, 0, 0];
    for (let point = 0; point < POINTS ** 2; point++) {
      const x = (pixel % size) + ((point % POINTS) + 0.5) / POINTS;
      const y = Math.floor(pixel / size) + (Math.floor(point / POINTS) + 0.5) / POINTS;
      const [red, green, blue, alpha] = getColor(Math.hypot(x / size - 0.5, y / size - 0.5) * 2, disc);
      [red * alpha, green * alpha, blue * alpha, alpha].forEach((part, i) => {
        sums[i] += part;
      });
    }
    const [red, green, blue, alpha] = sums;
    const parts = [red, green, blue].map((sum) => (alpha ? Math.round(sum / alpha) : 0));
    pixels.set([...parts, Math.round(alpha / POINTS ** 2)], 4 * pixel);
  }
  return encodePng(pixels, size, size);
}

mkdirSync(FOLDER, { recursive: true });
for (const [file, color] of Object.entries(COLORS)) {
  const size = file.startsWith('ball') ? SIZES.ball : SIZES.circle;
  writeFileSync(`${FOLDER}/${file}`, drawMarker(size, color));
}
