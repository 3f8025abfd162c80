import { getContextFreeExpression } from '../../core';
import { level, logInfoResource } from '../../core/base';
import { isDone, outcomeOf, type Result, run, type Work } from '../../platform/dom';
import { NO_ANSWER } from '../indicator/wait';
import type { ZuxTag } from '../tags/zux-tag';
import { readValues } from '../util/el-values';
import { serialResolve } from '../util/serial-resolve';
import type { ActionRunner, ComponentAction } from './component-action';
import {
  callListener,
  getListenerAttribute,
  getReactingTags,
  runPopupBehavior,
  whileCurrent,
} from './listeners';
import { showStored, storeProperty } from './stored-properties';
import { writeInput } from './user-input';

/** Does one thing after another: the value, the child tags, the listener attribute. A failure ends it. */
export const runInSteps: ActionRunner = (action) => run(perform(action));

function* perform(action: ComponentAction): Work<unknown> {
  try {
    yield* outcomeOf(writeInput(action));
  } catch (error) {
    logLeftOut(action, 'SET_VALUE', 'CHILDREN', 'LISTENERS');
    throw error ?? NO_ANSWER;
  }
  if (!(yield* isDone(serialResolve(getReactingTags(action), (tag) => react(action, tag))))) {
    logLeftOut(action, 'CHILDREN', 'LISTENERS');
    // The value was taken.
    throw undefined;
  }
  const listener = action.event && getListenerAttribute(action);
  if (listener) {
    try {
      yield* outcomeOf(whileCurrent(action, () => callListener(listener, action)));
    } catch (error) {
      return action.target ? undefined : error;
    }
  }
  return undefined;
}

function logLeftOut({ type, name }: ComponentAction, ...steps: string[]): void {
  for (const step of steps) {
    const key = `MSG_PROCESS_ZUX_EVENT_${step}_REJECTED`;
    logInfoResource('ZUXInfoBundle', level.SEVERE, type, key, name);
  }
}

function react(action: ComponentAction, tag: ZuxTag): Result<unknown> {
  return whileCurrent(action, (node) => {
    if (tag.name === 'setPropertyListener') {
      // Rewritten now, while the row's variables are set.
      const target = getContextFreeExpression(tag.getAttribute('to') ?? '');
      return run(setProperty(target, tag.getAttribute('from') ?? '', action.signal));
    }
    return tag.name === 'actionListener'
      ? callListener(tag.getAttribute('binding'), action)
      : runPopupBehavior(node, tag);
  });
}

/** Never fails the event. */
function* setProperty(name: string, source: string, signal: AbortSignal): Work<void> {
  const [value] = yield* readValues(source);
  if (!signal.aborted) {
    yield* isDone(storeProperty({ name, value }));
    showStored([name]);
  }
}
