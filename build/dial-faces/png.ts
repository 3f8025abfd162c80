import { crc32, deflateSync } from 'node:zlib';

/** Plain drawings need no more, and every one makes the file longer. */
const MAX_COLORS = 64;

/** Writes pixels of four bytes each with a palette of their most frequent colours. */
export function encodePng(pixels: Buffer, width: number, height: number): Buffer {
  const counts = new Map<number, number>();
  const colors = Array.from({ length: width * height }, (_, i) => pixels.readUInt32BE(4 * i));
  for (const color of colors) {
    counts.set(color, (counts.get(color) ?? 0) + 1);
  }
  const byCount = [...counts].sort(([, a], [, b]) => b - a).map(([color]) => color);
  const palette = byCount.slice(0, MAX_COLORS);
  const indices = new Map(
    byCount.map((color, i) => [color, i < MAX_COLORS ? i : findNearest(color, palette)]),
  );
  const rows = Buffer.alloc(height * (width + 1));
  colors.forEach((color, i) => {
    // Each row begins with its filter, which is none.
    rows[i + Math.floor(i / width) + 1] = indices.get(color) as number;
  });
  return writeFile(width, height, palette, rows);
}

function findNearest(color: number, palette: number[]): number {
  const channels = toBytes(color);
  const distances = palette.map((other) =>
    toBytes(other).reduce((sum, channel, i) => sum + (channel - channels[i]) ** 2, 0),
  );
  return distances.indexOf(Math.min(...distances));
}

/** Red, green, blue and alpha. */
function toBytes(color: number): number[] {
  return [24, 16, 8, 0].map((shift) => (color >>> shift) & 255);
}

function writeFile(width: number, height: number, colors: number[], rows: Buffer): Buffer {
  const header = Buffer.alloc(13);
  header.writeUInt32BE(width, 0);
  header.writeUInt32BE(height, 4);
  // Eight bits a pixel, which name a colour of the palette.
  header.set([8, 3], 8);
  const bytes = colors.map(toBytes);
  return Buffer.concat([
    Buffer.from([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a]),
    writeChunk('IHDR', header),
    writeChunk('PLTE', Buffer.from(bytes.flatMap((color) => color.slice(0, 3)))),
    writeChunk('tRNS', Buffer.from(bytes.map(([, , , alpha]) => alpha))),
    writeChunk('IDAT', deflateSync(rows, { level: 9, memLevel: 9 })),
    writeChunk('IEND', Buffer.alloc(0)),
  ]);
}

function writeChunk(type: string, data: Buffer): Buffer {
  const body = Buffer.concat([Buffer.from(type), data]);
  const [length, sum] = [Buffer.alloc(4), Buffer.alloc(4)];
  length.writeUInt32BE(data.length);
  sum.writeUInt32BE(crc32(body));
  return Buffer.concat([length, body, sum]);
}
