import { report } from '../base';
import { isException } from '../util/type-tests';

/** What a read gives that has failed. Only the expressions' own exceptions say that a value is missing. */
export function noValue(error: unknown): undefined {
  if (!isException(error)) {
    report(error);
  }
}
