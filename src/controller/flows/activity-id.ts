import { TaskFlowId } from './task-flow-id';

/** Names an activity. The activities of the unbounded flow belong to no task-flow id. */
export class ActivityId {
  constructor(
    readonly taskFlowId: TaskFlowId | null,
    readonly localActivityId: string,
  ) {}

  static parse(text: string | null): ActivityId | null {
    const at = text ? text.indexOf('@') : -1;
    return text && at > 0 ? new ActivityId(TaskFlowId.parse(text.slice(0, at)), text.slice(at + 1)) : null;
  }

  equals(other: ActivityId | null): boolean {
    if (this.localActivityId !== other?.localActivityId) {
      return false;
    }
    return this.taskFlowId ? this.taskFlowId.equals(other.taskFlowId) : !other.taskFlowId;
  }

  /** The view id under which the page runtime knows the activity. */
  getLogicalViewId(): string {
    const flow = this.taskFlowId ? `/${this.taskFlowId.localTaskFlowId}` : '';
    return `${flow}/${this.localActivityId}`;
  }

  toString(): string {
    return `${this.taskFlowId ?? ''}@${this.localActivityId}`;
  }
}

/** Turns a view id back into the activity of this flow; null when it belongs to another flow. */
export function logicalViewIdToActivityId(
  taskFlowId: TaskFlowId | null,
  viewId: string | null,
): ActivityId | null {
  if (!viewId || viewId.length < 2) {
    return null;
  }
  if (!taskFlowId) {
    return new ActivityId(null, viewId.replace(/^\//, ''));
  }
  const flow = taskFlowId.localTaskFlowId;
  return viewId.indexOf(flow) === 1 ? new ActivityId(taskFlowId, viewId.slice(flow.length + 2)) : null;
}
