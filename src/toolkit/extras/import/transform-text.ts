import { HyvMath, HyvMatrix } from '../../../toolkit';
import type { HyvContext } from '../../context/context';

const item = /(matrix|translate|scale|rotate|skewX|skewY)\s*\(([^)]*)\)/g;

/** Reads the transform of an SVG element. */
export function readTransform(context: HyvContext, text: string): HyvMatrix {
  const matrix = new HyvMatrix(context);
  // The last one acts on a point first.
  for (const [, name, list] of [...text.matchAll(item)].reverse()) {
    const [a, b, c, d, e, f] = (list.match(/[^\s,]+/g) ?? []).map(Number);
    switch (name) {
      case 'matrix':
        matrix.concat(new HyvMatrix(context, a, c, b, d, e, f));
        break;
      case 'translate':
        matrix.translate(a, b ?? 0);
        break;
      case 'scale':
        matrix.scale(a, b ?? a);
        break;
      case 'rotate':
        matrix.rotate(HyvMath.degreesToRads(a));
        break;
      case 'skewX':
        matrix.skew(HyvMath.degreesToRads(a), 0);
        break;
      case 'skewY':
        matrix.skew(0, HyvMath.degreesToRads(a));
    }
  }
  return matrix;
}
