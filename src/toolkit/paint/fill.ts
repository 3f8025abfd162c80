/*
 * Gives fills a common base over `Definable` and numeric codes for their kinds.
 */
import { Definable } from '../lockable';

/** What fills a shape. */
export class HyvFill extends Definable {
  static readonly NONE = 0;
  static readonly COLOR = 1;
  static readonly GRADIENT = 2;
  static readonly PATTERN = 3;
  static readonly IMAGE = 4;
}
