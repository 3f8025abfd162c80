import { keepMinusInFront } from './styles/reading-direction';

/** A number with two decimals, or with those that it takes to tell a small one. */
export function writeNumber(value: number): string {
  const rounded = Math.round(value * 100) / 100;
  const isOff = Math.abs(rounded - value) > Math.abs(value) / 100;
  return keepMinusInFront(String(isOff ? Number(value.toPrecision(3)) : rounded));
}
