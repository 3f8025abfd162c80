import type { Decomposition, HyvMatrix } from '../geometry/matrix';

/**
 * A display object's matrix with the parts that it is made of. These are kept, because a mirror or a scale of 0
 * can't be read back from the matrix.
 */
export class Transform {
  readonly matrix: HyvMatrix;
  private __parts?: Decomposition;

  constructor(matrix: HyvMatrix, parts?: Decomposition) {
    this.matrix = matrix;
    this.__parts = parts;
  }

  get(part: number): number {
    return this.__getParts()[part];
  }

  with(part: number, value: number): Transform {
    const parts: Decomposition = [...this.__getParts()];
    parts[part] = value;
    const matrix = this.matrix.clone();
    matrix._recompose(parts);
    return new Transform(matrix, parts);
  }

  private __getParts(): Decomposition {
    this.__parts ??= this.matrix._decompose() ?? readFlattened(this.matrix);
    return this.__parts;
  }
}

/** The parts of a matrix with a scale of 0; a skew is lost with it. */
function readFlattened({ _a: a, _b: b, _c: c, _d: d, _tx: tx, _ty: ty }: HyvMatrix): Decomposition {
  return [tx, ty, Math.atan2(c - b, a + d), 0, Math.hypot(a, c), Math.hypot(b, d)];
}
