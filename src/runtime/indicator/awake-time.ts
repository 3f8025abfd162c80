const STEP = 1000;

/**
 * Calls back after so much time in which the phone was awake; a timer for all of it would be due as soon as a phone wakes
 * up. Returns what ends it before.
 */
export function afterAwake(time: number, callback: () => void): () => void {
  let timer: ReturnType<typeof setTimeout>;
  const wait = (left: number) => {
    timer = setTimeout(() => (left > STEP ? wait(left - STEP) : callback()), Math.min(left, STEP));
  };
  wait(time);
  return () => clearTimeout(timer);
}
