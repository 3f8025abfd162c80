import { getRGBA } from './channels';
import { findColor } from './find-color';

/** The colour as the web view understands it: with eight digits, it would take the first pair for red. */
export function pageColor(color: string): string {
  const text = findColor(color) ?? 'none';
  return text.length === 9 && text.startsWith('#') ? getRGBA(text) : text;
}
