import {
  addVariable,
  describeError,
  EXCEPTION_FLAG_PROPERTY,
  getLocalValue,
  getValue,
  invoke,
  isException,
  type NameValuePair,
  NULL_VALUE,
  PartialRecord,
  perf,
  setValue,
} from '../../core';
import { level, logInfoResource } from '../../core/base';
import { Deferred, type Result, replyTo, type Work } from '../../platform/dom';
import { forgetJudgements } from '../validation/judgements';
import { isDesignTime } from './design-time';

function log(at: typeof level.SEVERE, method: string, key: string, ...values: unknown[]): void {
  logInfoResource('ZUXInfoBundle', at, method, key, ...values);
}

/** Reads expressions. It never fails: a value that can't be had is the null marker. */
export function getElValue(
  expressions: string | string[],
  eatErrors = false,
): Result<unknown, [NameValuePair[]]> {
  const read = new Deferred<unknown, [NameValuePair[]]>();
  if (isDesignTime()) {
    return read.resolve(expressions, [{ name: '', value: expressions }]);
  }
  const names = [expressions].flat();
  const finish = (request: unknown, reply: unknown) => {
    perf.stop('zux.getElValue');
    // Inside a request batch there is only a placeholder.
    read.resolve(request, pickValues(names, Array.isArray(reply) ? reply : []));
  };
  perf.start('zux.getElValue', `getting ${names.length} entries`);
  try {
    const fail = (request: unknown, error: unknown) => {
      log(level.SEVERE, 'getElValue', 'MSG_GETVALUE_FAILED', names.join(), describeError(error));
      finish(request, []);
    };
    getValue(names, finish, fail, eatErrors);
  } catch (error) {
    log(level.SEVERE, 'getElValue', 'MSG_GETVALUE_EXCEPTION', names.join(), describeError(error));
    finish(names, []);
  }
  return read;
}

/** Reads expressions as a step of work. */
export function* readValues(expressions: string | string[], eatErrors = false): Work<unknown[]> {
  const pairs = yield* replyTo<NameValuePair[]>((success) =>
    getElValue(expressions, eatErrors).done(success),
  );
  return pairs.map(({ value }) => value);
}

/** One value for each name. The reply also holds the names' terms, and errors in the place of values. */
function pickValues(names: string[], reply: NameValuePair[]): NameValuePair[] {
  const answers = new Map<string, unknown>();
  for (const pair of reply) {
    if (!answers.has(pair.name)) {
      answers.set(pair.name, pair[EXCEPTION_FLAG_PROPERTY] ? undefined : pair.value);
    }
  }
  return names.map((name) => {
    const value = answers.has(name) ? answers.get(name) : getLocalValue(name);
    return {
      name,
      value: value === undefined || isException(value) ? NULL_VALUE : value,
    };
  });
}

/** Writes values here and to the model. Rejects when the Java side refuses. */
export function setElValue(pairs: NameValuePair | NameValuePair[]): Result<unknown, [unknown?]> {
  const written = new Deferred<unknown, [unknown?]>();
  if (isDesignTime()) {
    return written.resolve(undefined);
  }
  const names = [pairs].flat().map(({ name }) => name);
  perf.start('zux.setElValue', `setting: ${names.join()}`);
  written.always(() => perf.stop('zux.setElValue'));
  try {
    forgetJudgements();
    setValue(
      pairs,
      (request: unknown, reply: unknown) => {
        const error = findError(reply);
        if (error) {
          written.reject(request, error);
        } else {
          written.resolve(request, reply);
        }
      },
      (request: unknown, error: unknown) => {
        log(level.SEVERE, 'setElValue', 'MSG_SETVALUE_FAILED', names.join(), describeError(error));
        written.reject(request, error);
      },
    );
  } catch (error) {
    log(level.SEVERE, 'setElValue', 'MSG_SETVALUE_EXCEPTION', names.join(), describeError(error));
    written.resolve(undefined);
  }
  return written;
}

/** The error in the answer to a write, which may stand there in the place of a value. */
export function findError(reply: unknown): unknown {
  const failed = [reply].flat().find(isException) as { value?: unknown } | undefined;
  return failed?.value ?? failed;
}

/** Calls a method of the model. */
export function invokeEl(
  expression: string | null | undefined,
  args: unknown[],
  _unused: unknown,
  types: string[],
): Result<unknown> {
  const called = new Deferred<unknown>();
  if (!expression || isDesignTime()) {
    return called.resolve(undefined);
  }
  if (qiv.vq.environment.profile.mockData) {
    log(level.INFO, 'invokeEl', 'MSG_ZUX_DO_NOT_CALL_QIVVQ_EL_INVOKE', expression);
    return called.resolve(undefined);
  }
  try {
    const succeed = (_request: unknown, reply: unknown) => called.resolve(reply);
    const fail = (_request: unknown, error: unknown) => called.reject(error);
    invoke(expression, args, 'void', types, succeed, fail);
  } catch (error) {
    log(level.SEVERE, 'invokeEl', 'MSG_INVOKEEL_EXCEPTION', expression, describeError(error));
    called.resolve(undefined);
  }
  return called;
}

/** Makes the texts of a message bundle readable under a variable. Without it the page comes all the same. */
export function loadBundle(basename: string, variable: string): Result | undefined {
  if (qiv.vq.environment.profile.mockData) {
    log(level.WARNING, 'loadBundle', 'MSG_LOADBUNDLE_SKIPPED', basename, variable);
    return undefined;
  }
  const loaded = new Deferred();
  const finish = (key: string, error: unknown) => {
    log(level.SEVERE, 'loadBundle', key, basename, variable, describeError(error));
    loaded.resolve();
  };
  try {
    // Its texts come one by one, as pages ask for them.
    addVariable(variable, new PartialRecord());
    const succeed = () => loaded.resolve();
    const fail = (_request: unknown, error: unknown) => finish('MSG_LOADBUNDLE_FAILED', error);
    const { invokeMethod } = qiv.vq.api;
    invokeMethod('vantrel.qivvq.framework.api.Model', 'loadBundle', basename, variable, succeed, fail);
  } catch (error) {
    finish('MSG_LOADBUNDLE_EXCEPTION', error);
  }
  return loaded;
}
