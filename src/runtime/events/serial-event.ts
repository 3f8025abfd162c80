import { getContextFreeExpression } from '../../core';
import { level, logInfoResource } from '../../core/base';
import { Deferred, type Result, resultOf } from '../../platform/dom';
import { serialResolve } from '../display/serial-resolve';
import { NO_ANSWER } from '../indicator/wait';
import type { ZuxTag } from '../tags/zux-tag';
import { getElValue } from '../util/el-values';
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
export const runInSteps: ActionRunner = (action) => {
  const done = new Deferred<unknown>();
  const fail = (keys: string[], problem?: unknown) => {
    for (const key of [...keys, 'LISTENERS_REJECTED']) {
      logInfoResource(
        'ZUXInfoBundle',
        level.SEVERE,
        action.type,
        `MSG_PROCESS_ZUX_EVENT_${key}`,
        action.name,
      );
    }
    done.reject(problem);
  };
  writeInput(action)
    .done(() => {
      serialResolve(getReactingTags(action), (tag) => react(action, tag as ZuxTag))
        .done(() => {
          const listener = action.event && getListenerAttribute(action);
          const called = listener
            ? whileCurrent(action, () => callListener(listener, action))
            : resultOf(undefined);
          called
            .done(() => done.resolve(undefined))
            .fail((error) => done.resolve(action.target ? undefined : error));
        })
        .fail(() => fail(['CHILDREN_REJECTED']));
    })
    .fail((_request, error) => fail(['SET_VALUE_REJECTED', 'CHILDREN_REJECTED'], error ?? NO_ANSWER));
  return done;
};

function react(action: ComponentAction, tag: ZuxTag): Result<unknown> {
  return whileCurrent(action, (node) => {
    if (tag.name === 'setPropertyListener') {
      return setProperty(tag, action);
    }
    return tag.name === 'actionListener'
      ? callListener(tag.getAttribute('binding'), action)
      : runPopupBehavior(node, tag);
  });
}

/** Never fails the event. The target is rewritten now, while the row's variables are set. */
function setProperty(tag: ZuxTag, { signal }: ComponentAction): Result {
  const done = new Deferred();
  const name = getContextFreeExpression(tag.getAttribute('to') ?? '');
  getElValue(tag.getAttribute('from') ?? '').done((_request, [{ value }]) => {
    if (!signal.aborted) {
      storeProperty({ name, value }).always(() => {
        showStored([name]);
        done.resolve();
      });
    }
  });
  return done;
}
