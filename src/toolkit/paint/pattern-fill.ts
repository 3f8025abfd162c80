import { HyvMatrix } from '../geometry/matrix';
import { HyvFill } from './fill';

/** A small pattern that repeats; the codes beginning with "l" are drawn twice as large. */
export class HyvPatternFill extends HyvFill {
  static readonly SM_DIAG_UP_LT = 'sDUL';
  static readonly LG_DIAG_UP_LT = 'lDUL';
  static readonly SM_DIAG_UP_RT = 'sDUR';
  static readonly LG_DIAG_UP_RT = 'lDUR';
  static readonly SM_CROSSHATCH = 'sC';
  static readonly LG_CROSSHATCH = 'lC';
  static readonly SM_CHECK = 'sCh';
  static readonly LG_CHECK = 'lCh';
  static readonly SM_TRIANGLE_CHECK = 'sTCh';
  static readonly LG_TRIANGLE_CHECK = 'lTCh';
  static readonly SM_DIAMOND_CHECK = 'sDCh';
  static readonly LG_DIAMOND_CHECK = 'lDCh';

  private __pattern: string;
  private __color: string;
  private __backgroundColor: string;
  private __matrix?: HyvMatrix | null;

  constructor(pattern?: string | null, color?: string | null, backgroundColor?: string | null) {
    super();
    this.__pattern = pattern || HyvPatternFill.SM_DIAG_UP_LT;
    this.__color = color || '#000000';
    this.__backgroundColor = backgroundColor || '#ffffff';
  }

  getPattern(): string {
    return this.__pattern;
  }

  getColor(): string {
    return this.__color;
  }

  getBackgroundColor(): string {
    return this.__backgroundColor;
  }

  getMatrix(): HyvMatrix {
    return this.__matrix ?? new HyvMatrix();
  }

  /** A matrix that another object holds is refused. */
  setMatrix(matrix?: HyvMatrix | null): void {
    if (!matrix?.isLocked()) {
      this.__matrix?.__unlock();
      this.__matrix = matrix;
      matrix?.__lock();
    }
  }

  override clone(): this {
    const copy = super.clone();
    copy.setMatrix(this.__matrix?.clone());
    return copy;
  }

  /** The matrix stays: it belongs to one fill. */
  override mergeProps(target: HyvPatternFill): void {
    const matrix = target.__matrix;
    super.mergeProps(target);
    target.__matrix = matrix;
  }
}
