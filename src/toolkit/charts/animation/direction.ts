import { type HyvContext, HyvPath, HyvSolidFill, isLocaleR2L } from '../../../toolkit';
import { type DataOwner, getValue } from '../rules/data';

/** Where a value goes. */
export const DIR_UP = 0;
export const DIR_DOWN = 1;
export const DIR_NOCHANGE = 2;
export type Direction = typeof DIR_UP | typeof DIR_DOWN | typeof DIR_NOCHANGE;

/** What is missing counts as 0, and nothing is more or less than what is no number. */
export function getDirection(
  old: DataOwner,
  oldSeries: number,
  oldGroup: number,
  chart: DataOwner,
  series: number,
  group: number,
): Direction {
  const [from, to] = [getValue(old, oldSeries, oldGroup), getValue(chart, series, group)] as number[];
  return to > from ? DIR_UP : to < from ? DIR_DOWN : DIR_NOCHANGE;
}

/** What happens to a group of the data. */
export const UPDATE = 0;
export const DELETE = 1;
export const INSERT = 2;

type Groups = (string | number | null | undefined)[];

export function compareGroups(
  old: Groups,
  groups: Groups,
): [common: Groups, inserted: Groups, deleted: Groups] {
  const inserted = [...groups];
  const [common, deleted]: Groups[] = [[], []];
  for (const group of old) {
    const index = inserted.indexOf(group);
    if (index < 0) {
      deleted.push(group);
    } else {
      common.push(group);
      inserted.splice(index, 1);
    }
  }
  return [common, inserted.filter(Boolean), deleted];
}

/** A small triangle, 12 pixels and the offset away from its place. Bars that lie grow in the direction of reading. */
export function drawDirectionPointer(
  isDown: boolean,
  x: number,
  y: number,
  offset: number,
  color: string,
  context: HyvContext,
  isHorizontal?: boolean,
): HyvPath {
  const lying = isDown === isLocaleR2L() ? 'M-5,-5 L-5,5 L2,0 Z' : 'M2,-5 L2,5 L-5,0 Z';
  const pointer = new HyvPath(context, isHorizontal ? lying : `M-5,0 L5,0 L0,${isDown ? 7 : -7} Z`);
  pointer.setFill(new HyvSolidFill(color));
  pointer.setTranslateX(x);
  pointer.setTranslateY(isDown ? y + offset + 12 : y - offset - 12);
  return pointer;
}
