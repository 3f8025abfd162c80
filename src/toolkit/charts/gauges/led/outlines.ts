import {
  HyvCircle,
  HyvGeomUtils,
  HyvPath,
  HyvPolygon,
  HyvRect,
  type HyvRectangle,
} from '../../../../toolkit';
import type { HyvContext } from '../../../context/context';
import type { HyvShape } from '../../../shapes/shape';

/** A drawing of lines and curves, with the edges of what is drawn. */
interface Outline {
  commands: string;
  left: number;
  top: number;
  right: number;
  bottom: number;
}

type OutlineName = 'triangle' | 'star' | 'arrow';

/** With softened corners; triangle and arrow point up, the star has a point on its left. */
export const outlines: Record<OutlineName, Outline> = {
  triangle: {
    commands: 'M8,86.6Q0,86.6,3.46,78.6L46,6.93Q50,0,54,6.93L96.54,78.6Q100,86.6,92,86.6Z',
    left: 2.415,
    top: 3.465,
    right: 97.585,
    bottom: 86.6,
  },
  star: {
    commands:
      'M26.72,48.82L28.094,20.746L45.594,42.738L72.714,35.382L57.2,58.812L72.59,82.328L45.504,74.816L27.894,96.722L26.666,68.652L0.398,58.688Z',
    left: 0.398,
    top: 20.746,
    right: 72.714,
    bottom: 96.722,
  },
  arrow: {
    commands:
      'M50,95L71,95Q74.414,94.414,75,91L75,60L92,60Q98.5,59.1,95,54L52,12Q50,11,48,12L5,54Q1.5,59.1,8,60L25,60L25,91Q25.586,94.414,29,95Z',
    left: 3.775,
    top: 11.5,
    right: 96.225,
    bottom: 95,
  },
};

/** What the gloss covers. */
export const innerOutlines: Record<OutlineName, Outline> = {
  triangle: { commands: 'M0,86.6L50,0L100,86.6Z', left: 0, top: 0, right: 100, bottom: 86.6 },
  star: outlines.star,
  arrow: {
    commands: 'M75,98L75,58L97.5,58L50,11L2.5,58L25,58L25,98Z',
    left: 2.5,
    top: 11,
    right: 97.5,
    bottom: 98,
  },
};

/** The shape of this name in the middle of the bounds; what isn't known is a circle. */
export function createShape(
  context: HyvContext,
  name: string | null | undefined,
  paths: typeof outlines,
  bounds: HyvRectangle,
  turns: number,
): HyvShape {
  const { x: cx, y: cy } = HyvGeomUtils.getCenterPoint(bounds);
  const radius = Math.max(Math.min(bounds.w, bounds.h) / 2, 0);
  switch (name) {
    case 'rectangle':
      return new HyvRect(context, bounds.x, bounds.y, Math.max(bounds.w, 0), Math.max(bounds.h, 0));
    case 'diamond':
      return new HyvPolygon(context, [cx - radius, cy, cx, cy - radius, cx + radius, cy, cx, cy + radius]);
    case 'triangle':
    case 'star':
    case 'arrow':
      return new HyvPath(context, fitOutline(paths[name satisfies OutlineName], turns, bounds));
    default:
      return new HyvCircle(context, cx, cy, radius);
  }
}

/** The outline in the middle of the bounds, as large as it fits after some quarter turns clockwise. */
function fitOutline(outline: Outline, turns: number, { x, y, w, h }: HyvRectangle): string {
  const { commands, left, top, right, bottom } = outline;
  const [width, height] = [right - left, bottom - top];
  const scale = turns % 2 ? Math.min(w / height, h / width) : Math.min(w / width, h / height);
  const cos = scale * [1, 0, -1, 0][turns];
  const sin = scale * [0, 1, 0, -1][turns];
  return commands.replace(/([\d.]+),([\d.]+)/g, (_, pointX: string, pointY: string) => {
    const dx = Number(pointX) - (left + right) / 2;
    const dy = Number(pointY) - (top + bottom) / 2;
    return [x + w / 2 + dx * cos - dy * sin, y + h / 2 + dx * sin + dy * cos].map(toText).join();
  });
}

/** Never with an exponent, which would read as a command. */
function toText(value: number): string {
  return String(Number(value.toFixed(3)));
}
