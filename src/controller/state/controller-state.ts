import type { TaskFlowCallActivity } from '../flows/activities';
import type { ActivityId } from '../flows/activity-id';
import { ManagedBeanDefinition } from '../flows/managed-beans';
import type { TaskFlowDefinition } from '../flows/task-flow-definition';
import { watchWaiting } from '../routing/work';
import { type Failure, popPageFlowScope, pushPageFlowScope, setBeanDefinitions } from '../util/el-util';
import { messageOf } from '../util/error-message';
import { fine, severe, showAlert } from '../util/log-util';
import { TaskFlowStackEntry } from './task-flow-stack-entry';

const nothing = () => {};

/**
 * The running task flows, the unbounded one at the bottom. The model mirrors every push and pop; it takes back one that
 * comes too late.
 */
export class ControllerState {
  private readonly taskFlowStack: TaskFlowStackEntry[] = [];

  getTaskFlowStackSize(): number {
    return this.taskFlowStack.length;
  }

  peekTaskFlowStack(): TaskFlowStackEntry | undefined {
    return this.taskFlowStack[this.taskFlowStack.length - 1];
  }

  pushTaskFlow(
    definition: TaskFlowDefinition,
    callActivity: TaskFlowCallActivity | null,
    callingView: ActivityId | null,
    success: () => void,
    failure: (message: string) => void,
  ): void {
    const isWaiting = watchWaiting();
    const enter = () => {
      if (!isWaiting()) {
        popPageFlowScope(nothing, nothing);
        return;
      }
      const entry = new TaskFlowStackEntry(definition, callActivity, callingView);
      this.taskFlowStack.push(entry);
      this.updateBeanDefinitions(() => {
        fine(`QIVc: pushed task flow, ${describe(entry)}`);
        success();
      }, failure);
    };
    pushPageFlowScope(enter, (_request, error) => failure(messageOf(error)));
  }

  popTaskFlow(success: (popped: TaskFlowStackEntry) => void, failure: (message: string) => void): void {
    const isWaiting = watchWaiting();
    const leave = () => {
      if (!isWaiting()) {
        pushPageFlowScope(nothing, nothing);
        return;
      }
      const entry = this.taskFlowStack.pop()!;
      this.updateBeanDefinitions(() => {
        fine(`QIVc: popped task flow, ${describe(entry)}`);
        entry.clearViewHistory();
        success(entry);
      }, failure);
    };
    popPageFlowScope(leave, (_request, error) => failure(messageOf(error)));
  }

  /** Sends all beans that can be used now: they take the place of the ones sent before. */
  updateBeanDefinitions(success: () => void, failure: (message: string) => void): void {
    const isWaiting = watchWaiting();
    const fail: Failure = (_request, error) => {
      if (!isWaiting()) {
        return;
      }
      const message = 'Failed to set managed bean definitions.';
      severe(message);
      showAlert(message);
      failure(messageOf(error));
    };
    setBeanDefinitions(this.currentBeans(), () => success(), fail);
  }

  private currentBeans(): ManagedBeanDefinition[] {
    const beansOf = (entry?: TaskFlowStackEntry) => entry?.taskFlowDefinition.beanDefinitions ?? [];
    if (this.taskFlowStack.length < 2) {
      return beansOf(this.taskFlowStack[0]);
    }
    const lasting = beansOf(this.taskFlowStack[0]).filter(
      ({ beanScope }) => beanScope === ManagedBeanDefinition.APPLICATION,
    );
    return [...lasting, ...beansOf(this.peekTaskFlowStack())];
  }
}

function describe(entry: TaskFlowStackEntry): string {
  return `taskFlowId=${entry.taskFlowDefinition.taskFlowId}, instanceId=${entry.instanceId}`;
}
