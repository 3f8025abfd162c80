/*
 * Holds the single ControllerState and governs its lifetime with two flags. The state is created
 * first and then the bootstrap flow is pushed onto it; callers reach it through a getter that
 * throws before initialization and after finalization.
 */
import { readBootstrapFlow } from '../flows/metadata-service';
import { fine } from '../util/log-util';
import { ControllerState } from './controller-state';

let initialized = false;
let finalized = false;
let controllerState: ControllerState | null = null;

/** Reads the feature's unbounded flow and starts it. Later calls do nothing. */
export function initialize(success: () => void, failure: (message: string) => void): void {
  if (initialized) {
    return;
  }
  // Set before the load starts, so a second call made while the first is still waiting returns at
  // once, with neither of its callbacks called.
  initialized = true;
  controllerState = new ControllerState();
  loadBootstrapMetadata(success, failure);
}

export function loadBootstrapMetadata(success: () => void, failure: (message: string) => void): void {
  const done = () => {
    fine('bootstrap metadata load complete.');
    success();
  };
  getControllerState().pushTaskFlow(readBootstrapFlow(), null, null, done, failure);
}

export function getControllerState(): ControllerState {
  if (finalized) {
    throw new Error('QIVc: QivcContext has already been finalized.');
  }
  if (!controllerState) {
    throw new Error('QIVc: QivcContext is not initialized.');
  }
  return controllerState;
}

export function finalize(): void {
  controllerState = null;
  finalized = true;
}

/** Lets `initialize` run again. */
export function reinitialize(): void {
  controllerState = null;
  initialized = false;
  finalized = false;
}
