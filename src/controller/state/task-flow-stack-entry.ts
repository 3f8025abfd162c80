import type { TaskFlowCallActivity } from '../flows/activities';
import type { ActivityId } from '../flows/activity-id';
import type { TaskFlowDefinition } from '../flows/task-flow-definition';
import { removeVqContextInstance, setVqContextInstance } from '../util/el-util';
import { ViewHistoryItem } from './view-history-item';

/** Who goes on and on, as from tab to tab, hardly comes back to the first views: what their pages keep would add up. */
const MOST_PAGE_STATES = 50;

/** A running task flow and the views that it has shown. */
export class TaskFlowStackEntry {
  /** Ids are never used twice while the page lives. */
  static SequenceCounter = 0;
  readonly instanceId = TaskFlowStackEntry.SequenceCounter++;
  private readonly viewHistoryStack: ViewHistoryItem[] = [];

  constructor(
    readonly taskFlowDefinition: TaskFlowDefinition,
    /** Null for the unbounded flow and for the feature's first flow. */
    readonly taskFlowCallActivity: TaskFlowCallActivity | null,
    /** The view that the user acted on when the flow was called. */
    readonly callingViewActivityId: ActivityId | null,
  ) {}

  getViewHistoryLength(): number {
    return this.viewHistoryStack.length;
  }

  pushViewHistory(viewId: string, page: string, transition: string): ViewHistoryItem {
    const item = new ViewHistoryItem(viewId, page, transition);
    this.viewHistoryStack.push(item);
    delete this.viewHistoryStack.at(-MOST_PAGE_STATES)?._nonOrwickClientStateMap;
    setVqContextInstance(item, true);
    return item;
  }

  popViewHistory(): ViewHistoryItem | undefined {
    const item = this.viewHistoryStack.pop();
    if (item) {
      removeVqContextInstance(item);
    }
    return item;
  }

  peekViewHistory(): ViewHistoryItem | undefined {
    return this.viewHistoryStack[this.viewHistoryStack.length - 1];
  }

  clearViewHistory(): void {
    while (this.popViewHistory()) {
      // Newest first: the page runtime forgets each.
    }
  }
}
