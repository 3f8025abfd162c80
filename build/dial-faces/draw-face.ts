/*
 * Draws the parts of a dial as SVG text: the face with its scale, and the needle as a picture of
 * its own. A face's shape, pivot, radius and angles come from `Face`, its colours and font from
 * the `Look` of its style. The scale always runs from 0 to 100, and its marks are placed by
 * turning around the pivot.
 */
import { type Face, type Look, looks, type Style } from './faces';

const WIDTH = 200;
const STEPS = 20;
const STEPS_PER_NUMBER = 4;
/** From the circle that the needle reaches up to. */
interface Distances {
  /**
   * Positive distances lie outside the circle. Long and short ticks share their outer end and
   * differ in where they begin.
   */
  tick: number;
  minorTick: number;
  tickEnd: number;
  number: number;
}
/** The needle leaves the numbers of the picture free. */
const WITH_NUMBERS: Distances = { tick: 0, minorTick: 3, tickEnd: 6, number: 18 };
/** The dial writes numbers of its own onto the circle. */
const WITHOUT_NUMBERS: Distances = { tick: 11, minorTick: 14, tickEnd: 17, number: 0 };

export type Labels = 'ltr' | 'rtl' | 'none';

/** A plain face with thin ticks. One without numbers serves both directions, so that its pivot is in the middle. */
export function drawFace(face: Face, labels: Labels): string {
  const look = looks[face.style];
  const [anchorX, y] = face.pivot;
  // Right to left mirrors the pivot: one at 60 moves to 140. Only the horizontal place depends on
  // the labels; `y` stays that of the face.
  const x = { ltr: anchorX, rtl: WIDTH - anchorX, none: WIDTH / 2 }[labels];
  const distances = labels === 'none' ? WITHOUT_NUMBERS : WITH_NUMBERS;
  const marks = Array.from({ length: STEPS + 1 }, (_, step) => {
    // Start angles count counterclockwise from three o'clock, turns clockwise from the top. With a
    // start of 225 and an extent of 270, step 0 turns by -135 to the lower left, step 10 by 0 to
    // the top and step 20 by 135 to the lower right.
    const turn = 90 - face.startAngle + (step / STEPS) * face.angleExtent;
    const angle = ((labels === 'rtl' ? -turn : turn) * Math.PI) / 180;
    const at = (distance: number) => {
      const radius = face.radius + distance;
      return [x + radius * Math.sin(angle), y - radius * Math.cos(angle)].map((place) => place.toFixed(2));
    };
    // Steps 0, 4, 8 and so on to 20 get the long ticks and the numbers 0, 20, 40 up to 100. Both
    // constants have to change together, or the scale may end without a number.
    const isMajor = step % STEPS_PER_NUMBER === 0;
    const [x1, y1] = at(isMajor ? distances.tick : distances.minorTick);
    const [x2, y2] = at(distances.tickEnd);
    const width = isMajor ? 1.5 : 0.75;
    const tick = `<path d="M${x1},${y1}L${x2},${y2}" stroke="${look.ink}" stroke-width="${width}"/>`;
    return isMajor && labels !== 'none'
      ? tick + drawNumber((100 * step) / STEPS, at(distances.number), look)
      : tick;
  });
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${WIDTH} ${face.height}">
    <path d="${getOutline(face)}" fill="${look.face}" stroke="${look.border}" stroke-width="1.5"/>${marks.join('')}</svg>`;
}

function drawNumber(number: number, [x, y]: string[], look: Look): string {
  const attributes = `font-size="10" text-anchor="middle" fill="${look.ink}" font-family="${look.font}"`;
  // The shift of 0.35em centres the digits vertically on the point, as `text-anchor` does
  // horizontally.
  return `<text x="${x}" y="${y}" dy="0.35em" ${attributes}>${number}</text>`;
}

function getOutline({ shape, height }: Face): string {
  const [left, right, top, bottom] = [1, WIDTH - 1, 1, height - 1];
  const corner = 14;
  // The lower part that dome and rectangle share. It expects the path to stand on the right edge
  // and leaves it on the left one, where `Z` draws the remaining side. With a height of 120 the
  // sides of a dome go down from 100 to 105 before the corners begin.
  const base = `V${bottom - corner}A${corner},${corner},0,0,1,${right - corner},${bottom}H${left + corner}A${corner},${corner},0,0,1,${left},${bottom - corner}`;
  switch (shape) {
    case 'circle':
      // Two half circles, since an arc that ends where it starts draws nothing.
      return `M${left},100A99,99,0,1,1,${right},100A99,99,0,1,1,${left},100Z`;
    case 'dome':
      return `M${left},100A99,99,0,0,1,${right},100${base}Z`;
    case 'rectangle':
      return `M${left},${top + corner}A${corner},${corner},0,0,1,${left + corner},${top}H${right - corner}A${corner},${corner},0,0,1,${right},${top + corner}${base}Z`;
  }
}

/**
 * These are also the view boxes of the needles, whose paths have fixed coordinates: a new size
 * here crops or pads the drawing and doesn't scale it.
 */
export const needleSizes: Record<Style, { width: number; height: number }> = {
  antique: { width: 81, height: 734 },
  light: { width: 454, height: 652 },
  dark: { width: 454, height: 652 },
};

/** The needle points up. That of the modern styles has a disc on which the value is written. */
export function drawNeedle(style: Style): string {
  const { width, height } = needleSizes[style];
  const { accent, hub, border } = looks[style];
  const parts =
    style === 'antique'
      ? `<path d="M42,4L54,510L50,730H34L30,510Z" fill="${accent}"/><circle cx="42" cy="510" r="37" fill="${hub}"/>`
      : `<path d="M227,4L262,250H192Z" fill="${accent}"/>
         <circle cx="227" cy="425" r="219" fill="${hub}" stroke="${border}" stroke-width="10"/>`;
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}">${parts}</svg>`;
}
