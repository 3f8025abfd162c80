import type { Activity } from './activities';
import type { ActivityId } from './activity-id';
import type { ControlFlowRule } from './control-flow-rule';
import type { ManagedBeanDefinition } from './managed-beans';
import type { TaskFlowId } from './task-flow-id';

/** A task flow as its file describes it. */
export class TaskFlowDefinition {
  constructor(
    /** Null for the unbounded flow. */
    readonly taskFlowId: TaskFlowId | null,
    readonly defaultActivityId: ActivityId | null,
    readonly initializer: string | null,
    readonly finalizer: string | null,
    readonly inputParams: TaskFlowInputParameter[],
    readonly returnValues: TaskFlowInputParameter[],
    /** By local id, in document order. */
    readonly activities: Map<string, Activity>,
    /** By the local id, or the pattern, of the activities that they lead away from. */
    readonly controlFlowRules: Map<string, ControlFlowRule>,
    readonly beanDefinitions: ManagedBeanDefinition[],
  ) {}
}

/** A value that a flow takes in, or one that it returns. */
export class TaskFlowInputParameter {
  constructor(
    readonly name: string,
    /** Where the value is written to, or read from. */
    readonly valueExpression: string,
    readonly type: string | null,
    readonly required: boolean,
  ) {}
}
