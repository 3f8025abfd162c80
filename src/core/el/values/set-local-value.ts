import { level, logInfoResource } from '../../base';
import { ELException } from '../../util/exceptions';
import { TRANSIENT_FLAG_PROPERTY, VALUE_REF_PROPERTY } from '../../util/markers';
import { namesOf } from '../names';
import { ExpressionFactory } from '../value-expression';
import {
  callEach,
  type Failure,
  type Failures,
  type NameValuePair,
  type OneOrMore,
  type Success,
  toList,
} from './callbacks';
import { logFine } from './fine-log';
import { noteChange } from './question';

const LABEL = 'qiv.vq.api.setLocalValue';
const factory = new ExpressionFactory();

/** Writes into the cache only, and tells nobody. */
export function setLocalValue(
  pairs: OneOrMore<NameValuePair>,
  success: OneOrMore<Success<NameValuePair[]>>,
  failure: Failures | undefined,
): void;
/** Takes a step of a path and writes there. */
export function setLocalValue(base: unknown, property: string | number, value: unknown): void;
export function setLocalValue(...args: unknown[]): void {
  try {
    if (args.length !== 3) {
      throw new ELException('Wrong number of arguments');
    }
    const [first, second, third] = args;
    if (isCallback(second)) {
      const failures = toList(third as Failures);
      writePairs(toList(first as OneOrMore<NameValuePair>), toList(second), failures);
    } else {
      writeMember(first, String(second), third);
    }
  } catch (error) {
    logInfoResource('QIVInfoBundle', level.SEVERE, LABEL, 'MSG_EXCEPTION', error);
  }
}

/** Tells the form with pairs from the one with a base and its property. */
export function isCallback(argument: unknown): argument is OneOrMore<Success<NameValuePair[]>> {
  return typeof (Array.isArray(argument) ? argument[0] : argument) === 'function';
}

export function writeMember(base: unknown, property: string, value: unknown): void {
  const context = qiv.vq.internal.context;
  context.getELResolver().setValue(context, base, property, value);
}

/** The first write that fails ends it; what was written before stays. */
export function writePairs(
  pairs: NameValuePair[],
  successes: readonly Success<NameValuePair[]>[],
  failures: readonly Failure[],
): void {
  const log = (key: string, ...args: unknown[]) =>
    logInfoResource('QIVInfoBundle', level.SEVERE, LABEL, key, ...args);
  try {
    pairs.forEach(writePair);
  } catch (error) {
    log('MSG_SET_LOCAL_VALUE_FAILED', error);
    try {
      for (const failure of failures) {
        failure(pairs, error);
      }
    } catch (reason) {
      log('MSG_SET_LOCAL_VALUE_FAILED_CB', reason);
    }
    return;
  }
  callEach(successes, [pairs, pairs], (index, error) =>
    log('MSG_SET_LOCAL_VALUE_SUCCESS_CB_FAILED', index, error),
  );
}

function writePair(pair: NameValuePair): void {
  const { name, value } = pair;
  if (isCacheable(pair)) {
    logFine('qiv.vq.api', 'setLocalValue', () => `qivvq- setting local value : ${name}`);
    const context = qiv.vq.internal.context;
    factory.createValueExpression(context, name, 'object').setValue(context, value);
  }
  noteChange(namesOf(name));
}

/** Whether the value holds for longer than one read. */
export function isCacheable(pair: NameValuePair): boolean {
  const { name, value } = pair;
  const isReference = VALUE_REF_PROPERTY in pair || isMarked(value, VALUE_REF_PROPERTY);
  if (!isReference && !isMarked(value, TRANSIENT_FLAG_PROPERTY)) {
    return true;
  }
  const reason = isReference ? 'value reference' : 'transient';
  logFine('qiv.vq.api', 'setLocalValue', () => `qivvq- not caching '${name}' because it is ${reason}.`);
  return false;
}

function isMarked(value: unknown, marker: string): boolean {
  return typeof value === 'object' && value !== null && marker in value;
}
