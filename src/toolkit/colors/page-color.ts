import { getRGBA } from './channels';

/** The colour as the web view understands it: with eight digits, it would take the first pair for red. */
export function pageColor(color: string): string {
  return color.length === 9 && color.startsWith('#') ? getRGBA(color) : color;
}
