import { warnOnce } from '../../core/base';
import { model } from './model';
import { describeFailure, toException, toPair } from './wire';

interface JavaMethodRequest {
  classname: string;
  method: string;
  params: unknown[];
}

// biome-ignore lint/suspicious/noExplicitAny: each method declares its own arguments
type Methods = Record<string, (...args: any[]) => unknown>;

const Model: Methods = {
  getValue: (names: string[]) => names.map((name) => toPair(name, () => model.read(name))),
  setValue: (pairs: { name: string; value: unknown }[]) => {
    for (const pair of pairs) {
      model.write(pair);
    }
    return [];
  },
  evaluateMethodExpression: (
    expression: string,
    values: unknown[] | null,
    _returned: string | null,
    types: string[] | null,
  ) => model.call(expression, values ?? [], types ?? []),
  processBatchRequests: async (_flag: boolean, requests: JavaMethodRequest[]) => {
    const replies: unknown[] = [];
    for (const request of requests) {
      replies.push(await answerJavaCall(request).catch(toException));
    }
    return replies;
  },
  pushPageFlowScope: () => model.pushPageFlowScope(),
  popPageFlowScope: () => model.popPageFlowScope(),
  setBeanDefinitions: (definitions) => model.defineBeans(definitions),
  loadBundle: (name: string, variable: string) => {
    if (!model.definition.bundles[name]) {
      warnOnce('zux', context.id ?? '', `<zux:loadBundle>: There is no bundle "${name}".`);
    }
    model.loadBundle(name, variable);
  },
  setContext: (id: string | null) => setContext(id),
  setContextInstance: (id: string, instanceId: string) => setContext(id, instanceId),
  removeContextInstance: () => setContext(null),
  getContextId: () => context.id,
  getContextPageDef: () => null,
  getContextInstanceId: () => context.instanceId,
};

/** The binding context, which the page puts back after it has switched to another one for a while. */
let context: { id: string | null; instanceId: string | null } = { id: null, instanceId: null };

function setContext(id: string | null, instanceId: string | null = null): void {
  context = { id: id || null, instanceId };
}

const IteratorHandler: Methods = {
  fetchSetRelativeTo: (path: string, direction: string, key: string) => model.fetchRows(path, direction, key),
  getKeys: (path: string) => model.collectionAt(path).keys(),
  setCurrentRowWithKey: () => null,
  removeRowWithKey: (path: string, key: string) => model.collectionAt(path).remove(key),
  create: (path: string) => {
    const collection = model.collectionAt(path);
    collection.rows.push({ [collection.key]: String(Date.now()) });
  },
};

/** On a phone a step of a task flow has bindings of its own, and the page's rows are out of reach until it is done. */
function checkContext(path: unknown): void {
  if (context.id?.includes('@') && /^bindings\b/.test(String(path))) {
    throw new Error(`There are no rows of ${path} in the binding context ${context.id}.`);
  }
}

const CLASSES: Record<string, Methods> = { Model, IteratorHandler };

export async function answerJavaCall({ classname, method, params }: JavaMethodRequest): Promise<unknown> {
  const methods = CLASSES[classname.slice(classname.lastIndexOf('.') + 1)];
  const call = methods?.[method];
  // What else the page calls is the container's business, and there is nothing to do for it here.
  if (methods && !call) {
    throw new Error(`There is no method ${method} in ${classname}`);
  }
  try {
    if (methods === IteratorHandler) {
      checkContext(params[0]);
    }
    return (await call?.(...params)) ?? null;
  } catch (error) {
    warnOnce('zux', 'model', describeFailure(error));
    throw error;
  }
}
