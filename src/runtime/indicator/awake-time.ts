import { AWAKE_STEP } from '../../core/base/times.data';

/**
 * Calls back after so much time in which the phone was awake; a timer for all of it would be due as soon as a phone wakes
 * up. Returns what ends it before.
 */
export function afterAwake(time: number, callback: () => void): () => void {
  let timer: ReturnType<typeof setTimeout>;
  const wait = (left: number) => {
    timer = setTimeout(
      () => (left > AWAKE_STEP ? wait(left - AWAKE_STEP) : callback()),
      Math.min(left, AWAKE_STEP),
    );
  };
  wait(time);
  return () => clearTimeout(timer);
}
