import { currentFlow } from '../state/current-flow';
import { getControllerState } from '../state/qivc-context';
import type { TaskFlowStackEntry } from '../state/task-flow-stack-entry';
import { setVqContextInstance } from '../util/el-util';
import { answerOf, type Work } from './work';

const isInCalledFlow = () => getControllerState().getTaskFlowStackSize() > 1;

export function* popTaskFlow(): Work<TaskFlowStackEntry> {
  return yield* answerOf<TaskFlowStackEntry>((success, failure) =>
    getControllerState().popTaskFlow(success, failure),
  );
}

/** Leaves the view on top for the one before it, and its flow too when that has shown no other. */
export function* leaveView(): Work<void> {
  if (isInCalledFlow() && currentFlow().getViewHistoryLength() === 1) {
    yield* popTaskFlow();
    yield* leaveFlowsWithoutView();
  } else {
    currentFlow().popViewHistory();
  }
  const item = currentFlow().peekViewHistory();
  if (item) {
    setVqContextInstance(item);
  }
}

/** Pops the flows on top that show no view: the page on screen belongs to a flow below them. */
export function* leaveFlowsWithoutView(): Work<void> {
  while (isInCalledFlow() && !currentFlow().getViewHistoryLength()) {
    yield* popTaskFlow();
  }
}

/** Does the work. When it fails, the next action starts from the page that is still on screen. */
export function* keepingViewOnTop<T>(work: Work<T>): Work<T> {
  try {
    return yield* work;
  } catch (error) {
    try {
      yield* leaveFlowsWithoutView();
    } catch {
      // The first failure is the one to tell of.
    }
    throw error;
  }
}
