/** Data may bring a number as text; what is no number takes the default. */
export function numberOr(value: number | null | undefined, otherwise: number): number {
  const number = Number(value ?? Number.NaN);
  return Number.isNaN(number) ? otherwise : number;
}
