import { level, logInfoResource } from '../../base';
import { notifyDataChangeListeners } from '../../events/notification';
import { nvpSimulatedErrors } from '../../events/reply-errors';
import { start, stop } from '../../perf/timing';
import { ELException } from '../../util/exceptions';
import { parse } from '../parser';
import {
  callEach,
  type Failure,
  type Failures,
  type NameValuePair,
  type OneOrMore,
  type Success,
  toList,
} from './callbacks';
import { getListOfTerms } from './get-value';
import { invokeModel, isJavaAvailable } from './model';
import { isCallback, writeMember, writePairs } from './set-local-value';

const LABEL = 'qiv.vq.api.setValue';

/** Writes into the cache and then to the Java side. */
export function setValue(
  pairs: OneOrMore<NameValuePair>,
  success: OneOrMore<Success<NameValuePair[]>>,
  failure: Failures | undefined,
): void;
/** Takes a step of a path and writes there, in the cache only. */
export function setValue(base: unknown, property: string | number, value: unknown): void;
export function setValue(...args: unknown[]): void {
  if (args.length !== 3) {
    throw new ELException('Wrong number of arguments');
  }
  const [first, second, third] = args;
  const isForPairs = isCallback(second);
  const failures = isForPairs ? toList(third as Failures) : [];
  try {
    if (isForPairs) {
      writeThrough(toList(first as OneOrMore<NameValuePair>), toList(second), failures);
    } else {
      writeMember(first, String(second), third);
    }
  } catch (error) {
    const log = (reason: unknown) =>
      logInfoResource('QIVInfoBundle', level.SEVERE, LABEL, 'MSG_EXCEPTION', reason);
    log(error);
    callEach(failures, [first, error], (_index, reason) => log(reason));
  }
}

function writeThrough(
  pairs: NameValuePair[],
  successes: Success<NameValuePair[]>[],
  failures: Failure[],
): void {
  for (const pair of pairs) {
    pair.name = parse(pair.name).toContextFreeExpression();
  }
  if (isJavaAvailable()) {
    const writeRemotely = () => {
      start(LABEL);
      invokeModel(
        'setValue',
        [pairs],
        [nvpSimulatedErrors, () => stop(LABEL), ...(successes as Success[])],
        failures,
      );
    };
    writePairs(pairs, [writeRemotely], [writeRemotely, ...failures]);
  } else {
    logInfoResource('QIVInfoBundle', level.WARNING, LABEL, 'MSG_SKIP_REMOTE_WRITE');
    const notify = () => {
      for (const { name } of pairs) {
        notifyDataChangeListeners(getListOfTerms(name));
      }
    };
    writePairs(pairs, [notify, ...successes], [notify, ...failures]);
  }
}
