import { isRightToLeft } from '../util/reading-direction';

export type Direction = 'start' | 'end' | 'left' | 'right' | 'up' | 'down';

const OPPOSITE: Record<Direction, Direction> = {
  start: 'end',
  end: 'start',
  left: 'right',
  right: 'left',
  up: 'down',
  down: 'up',
};

/** The side of the screen to which the old page leaves. */
export function readDirection(direction: Direction, isBack: boolean): 'left' | 'right' | 'up' | 'down' {
  const way = isBack ? OPPOSITE[direction] : direction;
  if (way !== 'start' && way !== 'end') {
    return way;
  }
  return (way === 'start') === isRightToLeft() ? 'right' : 'left';
}
