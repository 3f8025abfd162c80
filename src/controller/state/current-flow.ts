import { getControllerState } from './qivc-context';
import type { TaskFlowStackEntry } from './task-flow-stack-entry';

/** The flow on top of the stack; the unbounded one always stays there. */
export function currentFlow(): TaskFlowStackEntry {
  return getControllerState().peekTaskFlowStack()!;
}
