import { messageOf } from '../../core';
import type { TaskFlowCallActivity } from '../flows/activities';
import type { ActivityId } from '../flows/activity-id';
import { ManagedBeanDefinition } from '../flows/managed-beans';
import type { TaskFlowDefinition } from '../flows/task-flow-definition';
import { getWait } from '../routing/work';
import { type Failure, popPageFlowScope, pushPageFlowScope, setBeanDefinitions } from '../util/el-util';
import { fine, severe, showAlert } from '../util/log-util';
import { TaskFlowStackEntry } from './task-flow-stack-entry';
import type { ViewHistoryItem } from './view-history-item';

const nothing = () => {};

/**
 * The running task flows, the unbounded one at the bottom. The model mirrors every push and pop; where it refuses or
 * answers too late, it is brought back in step.
 */
export class ControllerState {
  private readonly taskFlowStack: TaskFlowStackEntry[] = [];
  /** How many scopes the model still has to drop. */
  private leftScopes = 0;
  /** The flow whose beans the model has. */
  private beansOwner?: TaskFlowStackEntry;

  getTaskFlowStackSize(): number {
    return this.taskFlowStack.length;
  }

  peekTaskFlowStack(): TaskFlowStackEntry | undefined {
    return this.taskFlowStack[this.taskFlowStack.length - 1];
  }

  /** The view on screen: a flow that is being entered has none yet. */
  peekView(): ViewHistoryItem | undefined {
    return [...this.taskFlowStack]
      .reverse()
      .find((entry) => entry.getViewHistoryLength())
      ?.peekViewHistory();
  }

  pushTaskFlow(
    definition: TaskFlowDefinition,
    callActivity: TaskFlowCallActivity | null,
    callingView: ActivityId | null,
    success: () => void,
    failure: (message: string) => void,
  ): void {
    const wait = getWait();
    const enter = () => {
      if (wait.aborted) {
        this.dropScope();
        return;
      }
      const entry = new TaskFlowStackEntry(definition, callActivity, callingView);
      this.taskFlowStack.push(entry);
      this.updateBeanDefinitions(() => {
        fine(`QIVc: pushed task flow, ${describe(entry)}`);
        success();
      }, withAlert(failure));
    };
    pushPageFlowScope(enter, (_request, error) => failure(messageOf(error)));
  }

  popTaskFlow(success: (popped: TaskFlowStackEntry) => void, failure: (message: string) => void): void {
    const wait = getWait();
    const leave = () => {
      // Whoever has given up the wait has left the flow by then.
      if (!wait.aborted) {
        const entry = this.taskFlowStack.pop()!;
        this.updateBeanDefinitions(() => {
          fine(`QIVc: popped task flow, ${describe(entry)}`);
          entry.clearViewHistory();
          success(entry);
        }, withAlert(failure));
      }
    };
    popPageFlowScope(leave, (_request, error) => {
      if (!wait.aborted) {
        failure(messageOf(error));
      } else {
        this.dropScope();
      }
    });
  }

  /** Leaves the flow on top without asking the model. */
  dropTaskFlow(): void {
    this.taskFlowStack.pop()?.clearViewHistory();
  }

  /** Leaves the flows on top that show no view: the page on screen belongs to a flow below them. */
  dropFlowsWithoutView(): void {
    while (this.taskFlowStack.length > 1 && !this.peekTaskFlowStack()?.getViewHistoryLength()) {
      this.dropTaskFlow();
      this.leftScopes++;
    }
  }

  isModelBehind(): boolean {
    return this.leftScopes > 0 || this.beansOwner !== this.peekTaskFlowStack();
  }

  /** Tells the model one thing of those that it doesn't know yet, or has refused. */
  bringModelOn(success: () => void, failure: (message: string) => void): void {
    if (this.leftScopes) {
      this.leftScopes--;
      this.dropScope(success, failure);
    } else {
      this.updateBeanDefinitions(success, failure);
    }
  }

  private dropScope(success = nothing, failure: (message: string) => void = nothing): void {
    popPageFlowScope(
      () => success(),
      (_request, error) => {
        this.leftScopes++;
        failure(messageOf(error));
      },
    );
  }

  /** Sends all beans that can be used now: they take the place of the ones sent before. */
  updateBeanDefinitions(success: () => void, failure: (message: string) => void): void {
    const wait = getWait();
    const owner = this.peekTaskFlowStack();
    this.beansOwner = undefined;
    const succeed = () => {
      this.beansOwner = owner;
      if (!wait.aborted) {
        success();
      }
    };
    const fail: Failure = (_request, error) => {
      if (!wait.aborted) {
        failure(messageOf(error));
      }
    };
    setBeanDefinitions(this.currentBeans(), succeed, fail);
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

/** For the first attempt: the model is asked again until it has the beans. */
function withAlert(failure: (message: string) => void): (message: string) => void {
  return (reason) => {
    const message = 'Failed to set managed bean definitions.';
    severe(message);
    showAlert(message);
    failure(reason);
  };
}

function describe(entry: TaskFlowStackEntry): string {
  return `taskFlowId=${entry.taskFlowDefinition.taskFlowId}, instanceId=${entry.instanceId}`;
}
