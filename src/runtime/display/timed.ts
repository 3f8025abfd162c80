import { perf } from '../../core';

/** Records how long a step takes. */
export function timed<T>(label: string, step: () => T): T {
  perf.start(label);
  try {
    return step();
  } finally {
    perf.stop(label);
  }
}
