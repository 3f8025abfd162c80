import { isRightToLeft } from '../../runtime';

const STEPS: Record<string, number | undefined> = { ArrowUp: 1, ArrowDown: -1, ArrowRight: 1, ArrowLeft: -1 };

/** Which way an arrow key moves a value, 0 for other keys. Screen readers send them too. */
export function getArrowStep(key: string): number {
  const step = STEPS[key] ?? 0;
  return isRightToLeft() && ['ArrowRight', 'ArrowLeft'].includes(key) ? -step : step;
}
