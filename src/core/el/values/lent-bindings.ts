import { notifyErrorHandlers } from '../../events/error-handlers';
import { callEach } from './callbacks';

/** What the page has to ask about its `bindings` as soon as they are back. */
let questions: (() => void)[] | null = null;

/**
 * The Java side leaves the page's binding context for a step of a task flow, and knows nothing of the page's `bindings`
 * until it returns. The result is to be called then.
 */
export function lendBindings(): () => void {
  questions = [];
  return () => {
    const waiting = questions ?? [];
    questions = null;
    callEach(waiting, [], (_index, error) => notifyErrorHandlers('bindings', error));
  };
}

export function areBindingsLent(): boolean {
  return questions !== null;
}

/** Whether the Java side can't tell at this moment what the expression or path gives. */
export function isOutOfReach(text: string): boolean {
  return questions !== null && /(^|[^.\w])bindings\b/.test(text);
}

export function askWhenBack(ask: () => void): void {
  questions?.push(ask);
}

/** Tells, whenever it is called, whether the path still leads to the same place. Each page has `bindings` of its own. */
export function watchPath(path: string): () => boolean {
  const getBindings = () => qiv.vq.internal.context.getVariableMapper().resolveVariable('bindings');
  const bindings = getBindings();
  return () => !path.startsWith('bindings') || getBindings() === bindings;
}
