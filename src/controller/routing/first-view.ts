/*
 * Produces the NavigationResult for the view a feature opens with, from an entry point that is
 * either a task flow document or a plain page. A flow is looked up, entered with the given inputs
 * and run by the routing engine until it stops; a page goes straight into the current flow's view
 * history without a run.
 */
import type { ViewActivity } from '../flows/activities';
import { withSlash } from '../flows/read-activity';
import { NavigationResult } from '../navigation-result';
import { currentFlow } from '../state/current-flow';
import { addFeatureRootPrefix } from '../util/feature-root';
import { fine, info, showAlert } from '../util/log-util';
import { isTaskFlowDocument } from '../util/xml-util';
import { doRouting } from './control-flow-engine';
import { RoutingState } from './routing-state';
import { findTaskFlow, invokeTaskFlow, listInputs, parseTaskFlowId } from './task-flow-call';
import type { Work } from './work';

/** Enters the view that a feature shows first. There is no way back from it. */
export function* findFirstView(entryPoint: string, inputParams?: object | null): Work<NavigationResult> {
  const isTaskFlow = isTaskFlowDocument(addFeatureRootPrefix(entryPoint));
  fine(`isTaskFlow=${isTaskFlow}`);
  const result = isTaskFlow ? yield* enterFirstFlow(entryPoint, inputParams) : enterFirstPage(entryPoint);
  // Must come after the run, since the current flow may by then be the one just entered. A run
  // that ended without a view may leave no history item, hence the optional call.
  currentFlow().peekViewHistory()?.setBackNavigationValid(false);
  return result;
}

function* enterFirstFlow(entryPoint: string, inputParams?: object | null): Work<NavigationResult> {
  const id = parseTaskFlowId(entryPoint);
  // Takes the instance id before the flow is pushed, so invokeTaskFlow sees the start as the
  // caller, with no calling view.
  const state = new RoutingState(currentFlow().instanceId, null, null);
  const notFound = `QIVc: Failed to find task flow definition for [${id}]`;
  const definition = yield* findTaskFlow(id, (message) => notFound + message);
  // With null as the call activity, a later return from this flow finds no caller and ends its
  // run.
  yield* invokeTaskFlow(state, definition, new Map(listInputs(inputParams)), null);
  return yield* doRouting(state);
}

function enterFirstPage(entryPoint: string): NavigationResult {
  const activity = getUnboundedFlowViewActivity(entryPoint);
  const page = activity?.vdlDocumentPath ?? entryPoint;
  // Without a matching view activity the entry point serves as both page and view id.
  const viewId = activity ? activity.activityId.getLogicalViewId() : entryPoint;
  info(`displaying initial ${activity ? 'unbounded view activity' : 'ZUX page'}, page=${page}`);
  currentFlow().pushViewHistory(viewId, page, 'slide');
  return new NavigationResult(true, false, viewId, page, '', false);
}

/** The unbounded flow's view for the page file; a plain page has none. */
function getUnboundedFlowViewActivity(page: string): ViewActivity | undefined {
  const { taskFlowId, activities } = currentFlow().taskFlowDefinition;
  // Only the unbounded flow has no id. The error is a plain one, so work run through start may
  // throw it to the caller instead of calling the failure callback.
  if (taskFlowId) {
    const message = 'unbounded task flow is not current';
    showAlert(message);
    throw new Error(message);
  }
  const path = page && withSlash(page);
  return [...activities.values()]
    .filter((activity) => activity.activityType === 'view')
    .find((view) => view.vdlDocumentPath === path);
}
