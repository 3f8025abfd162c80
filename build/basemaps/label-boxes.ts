/*
 * Finds room for a label inside an area. A grid of 40 by 40 cells is laid over the largest
 * polygon, cells with their middle on land are marked, and rectangles made of such cells are
 * scored. The best one goes back in the outline's units, rounded.
 */
import type { Box } from './maps';
import type { Outline } from './outlines';
import { boundsOf, type Point, signedArea } from './rings';

const cells = 40;

/** Where a label stands best: a label is shown while it is no wider than its box, so the box is wide and central. */
export function findLabelBox(outline: Outline): Box {
  const polygon = outline.reduce((a, b) => (Math.abs(signedArea(b[0])) > Math.abs(signedArea(a[0])) ? b : a));
  const [left, top, right, bottom] = boundsOf(polygon[0]);
  const [width, height] = [(right - left) / cells, (bottom - top) / cells];
  const rows = Array.from({ length: cells }, (_, row) =>
    innerCells(polygon, left, width, top + (row + 0.5) * height),
  );
  const inner = rows.flatMap((row, y) =>
    row.flatMap((isInner, x): Point[] => (isInner ? [[x + 0.5, y + 0.5]] : [])),
  );
  const middleX = (inner.reduce((sum, [x]) => sum + x, 0) / inner.length) * width;
  const middleY = (inner.reduce((sum, [, y]) => sum + y, 0) / inner.length) * height;

  let best: Box = [0, 0, 0, 0];
  let bestScore = -Infinity;
  for (let first = 0; first < cells; first++) {
    // True for a column only while all rows from first to last have land there, so a further row
    // takes one pass, not a new check of the block.
    const free = rows[first].map(() => true);
    for (let last = first; last < cells; last++) {
      let start = 0;
      // The round at column 40 has no cell; it closes a run that reaches the right edge.
      for (let column = 0; column <= cells; column++) {
        if (column < cells) {
          free[column] &&= rows[last][column];
        }
        if (column < cells && free[column]) {
          continue;
        }
        if (column > start) {
          const [w, h] = [(column - start) * width, (last + 1 - first) * height];
          const away = Math.hypot(start * width + w / 2 - middleX, first * height + h / 2 - middleY);
          // Width beyond four times the height adds nothing: 10 by 2 and 8 by 2 both get 8 + 0.4
          // before the distance is taken off.
          const score = Math.min(w, 4 * h) + 0.2 * Math.min(w, h) - 0.7 * away;
          if (score > bestScore) {
            bestScore = score;
            best = [left + start * width, top + first * height, w, h];
          }
        }
        start = column + 1;
      }
    }
  }
  return best.map(Math.round) as Box;
}

/** Which cells of a row have their middle on land. */
function innerCells(polygon: Point[][], left: number, width: number, y: number): boolean[] {
  const row = Array.from({ length: cells }, () => false);
  for (const ring of polygon) {
    ring.forEach(([x2, y2], i) => {
      const [x1, y1] = ring[(i || ring.length) - 1];
      if (y1 > y !== y2 > y) {
        const crossing = ((x2 - x1) * (y - y1)) / (y2 - y1) + x1;
        // The first column whose middle is not left of the crossing: with left 0, width 10 and
        // crossing 27 it is ceil(2.2) = 3, with its middle at 35. The next crossing, of a hole
        // too, flips the rest back.
        const first = Math.max(Math.ceil((crossing - left) / width - 0.5), 0);
        for (let column = first; column < cells; column++) {
          row[column] = !row[column];
        }
      }
    });
  }
  return row;
}
