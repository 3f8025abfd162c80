import type { ActivityId } from '../flows/activity-id';
import type { TaskFlowStackEntry } from '../state/task-flow-stack-entry';

/** How far a run has come on its way from one view to the next. */
export class RoutingState {
  /** The activity that ran last: the search for the next one starts there. */
  currentActivityId: ActivityId | null;
  /** Set by an activity that names its successor itself. */
  nextActivityId: ActivityId | null = null;
  routingComplete = false;
  viewReached = false;
  backNavigation = false;
  taskFlowReturnExecuted = false;
  /** The transition of the last control-flow case. */
  transition: string | null = null;
  /** The flow that the last return left. */
  lastReturnedFromTfEntry: TaskFlowStackEntry | null = null;

  constructor(
    readonly startingTfInstanceId: number,
    /** Null for a first view. */
    readonly startingActivityId: ActivityId | null,
    public currentOutcome: string | null,
  ) {
    this.currentActivityId = startingActivityId;
  }
}
