import type { ActivityId } from './activity-id';

export const ActivityType = {
  VIEW: 'view',
  ROUTER: 'router',
  METHOD_CALL: 'method-call',
  TASK_FLOW_RETURN: 'task-flow-return',
  TASK_FLOW_CALL: 'task-flow-call',
} as const;

export type Activity =
  ViewActivity | RouterActivity | MethodCallActivity | TaskFlowReturnActivity | TaskFlowCallActivity;

export class ViewActivity {
  readonly activityType = ActivityType.VIEW;

  constructor(
    readonly activityId: ActivityId,
    /** The page file, with a leading "/". */
    readonly vdlDocumentPath: string | null,
  ) {}
}

export class RouterActivity {
  readonly activityType = ActivityType.ROUTER;

  constructor(
    readonly activityId: ActivityId,
    readonly cases: RouterCase[],
    readonly defaultOutcome: string | null,
  ) {}
}

export class RouterCase {
  constructor(
    readonly expression: string,
    readonly outcome: string | null,
  ) {}
}

export class MethodCallActivity {
  readonly activityType = ActivityType.METHOD_CALL;

  constructor(
    readonly activityId: ActivityId,
    readonly methodElExpression: string,
    /** The outcome whatever the method returns. */
    readonly defaultOutcome: string | null,
    /** Whether the method's result, as text, is the outcome. */
    readonly convertToString: boolean,
    readonly parameters: MethodCallParameter[],
    /** Where the method's result is written. */
    readonly returnValue: string | null,
  ) {}
}

export class MethodCallParameter {
  constructor(
    /** The parameter's Java class. */
    readonly type: string,
    readonly valueExpression: string,
  ) {}
}

export class TaskFlowReturnActivity {
  readonly activityType = ActivityType.TASK_FLOW_RETURN;

  constructor(
    readonly activityId: ActivityId,
    readonly outcomeName: string | null,
  ) {}
}

export class TaskFlowCallActivity {
  readonly activityType = ActivityType.TASK_FLOW_CALL;

  constructor(
    readonly activityId: ActivityId,
    readonly taskFlowReference: string | null,
    /** Gives the reference at run time, in place of the one above. */
    readonly dynamicTaskFlowIdElExpression: string | null,
    readonly inputParameters: TaskFlowCallParameter[],
    readonly inputParameterMapElExpression: string | null,
    readonly returnValues: TaskFlowCallParameter[],
    readonly beforeListener: string | null,
    readonly afterListener: string | null,
  ) {}

  isDynamic(): boolean {
    return this.dynamicTaskFlowIdElExpression !== null;
  }
}

export class TaskFlowCallParameter {
  constructor(
    readonly name: string,
    readonly valueExpression: string,
    readonly passByValue: string | null,
  ) {}
}
