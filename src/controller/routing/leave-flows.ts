import { currentFlow } from '../state/current-flow';
import { getControllerState } from '../state/qivc-context';
import type { TaskFlowStackEntry } from '../state/task-flow-stack-entry';
import type { ViewHistoryItem } from '../state/view-history-item';
import { setVqContextInstance } from '../util/el-util';
import { answerOf, getWait, type Work } from './work';

export function* popTaskFlow(): Work<TaskFlowStackEntry> {
  const flow = currentFlow();
  const wait = getWait();
  try {
    return yield* answerOf<TaskFlowStackEntry>((success, failure) =>
      getControllerState().popTaskFlow(
        (popped) => success(null, popped),
        (message) => failure(null, message),
      ),
    );
  } catch (error) {
    // The model leaves the flow all the same, only later.
    if (wait.aborted && currentFlow() === flow) {
      getControllerState().dropTaskFlow();
    }
    throw error;
  }
}

/** Leaves the view on top for the one before it, and its flow too when that has shown no other. */
export function* leaveView(): Work<void> {
  if (getControllerState().getTaskFlowStackSize() > 1 && currentFlow().getViewHistoryLength() === 1) {
    yield* popTaskFlow();
    yield* leaveFlowsWithoutView();
  } else {
    currentFlow().popViewHistory();
  }
  makeCurrent(currentFlow().peekViewHistory());
}

/** Takes the view on top out of the history, whatever the model says: its page can't be shown. */
export function* takeBack(): Work<void> {
  currentFlow().popViewHistory();
  makeCurrent(getControllerState().peekView());
  yield* leaveFlowsWithoutView();
}

/** Leaves the flows on top that show no view, and brings the model in step with the flow that is on top then. */
export function* leaveFlowsWithoutView(): Work<void> {
  const state = getControllerState();
  state.dropFlowsWithoutView();
  for (let isRefused = false; state.isModelBehind(); ) {
    try {
      yield* answerOf((success, failure) => state.bringModelOn(success, (message) => failure(null, message)));
    } catch (error) {
      if (isRefused) {
        throw error;
      }
      isRefused = true;
    }
  }
}

/** Does the work. When it fails, the next action starts from the view that is then on top. */
export function* keepingViewOnTop<T>(work: Work<T>): Work<T> {
  const state = getControllerState();
  const view = state.peekView();
  try {
    return yield* work;
  } catch (error) {
    try {
      yield* leaveFlowsWithoutView();
    } catch {
      // The first failure is the one to tell of. What is still refused comes before the next action.
    }
    if (state.peekView() !== view) {
      makeCurrent(state.peekView());
    }
    throw error;
  }
}

function makeCurrent(view: ViewHistoryItem | undefined): void {
  if (view) {
    setVqContextInstance(view, false);
  }
}
