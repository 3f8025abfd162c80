import type { TreeNodeIterator } from '../core';
import { loadFileWithAjax, loadJsonFile, loadScriptFile } from '../core/base';
import { byId, type Deferred, ElementSet, getData, setData } from '../platform/dom';
import { agent } from './display/agent';
import * as clientState from './display/client-state';
import { _createViewContainerElement } from './display/layers';
import { config, log } from './display/log';
import { getCurrentPageName } from './display/page-container';
import { registerBlur, registerFocus } from './drafts/field';
import { askForIds, askForOthers, registerInputValue } from './drafts/records';
import { ActionEvent, MoveEvent, SelectionEvent, ValueChangeEvent } from './events/event-objects';
import { resolveEventType } from './events/event-type';
import * as processing from './events/process-event';
import { processZuxEventImplBatch, processZuxEventImplSerial } from './events/take-turn';
import { onDrag } from './gestures/drag';
import { enableSwipe, enableTapHold } from './gestures/gesture-events';
import { hasTouch } from './gestures/input-events';
import { onSwipe } from './gestures/swipe';
import { onTap } from './gestures/tap';
import { onTapHold } from './gestures/tap-hold';
import * as indicator from './indicator/loading-indicator';
import { keepWaiting } from './indicator/wait';
import { errorHandlerImpl } from './messages/error-handler';
import { addMessage } from './messages/message-box';
import { beginWith, doNavigation, leavePageFlow } from './navigation/do-navigation';
import { arrangeChildren } from './render/arrange-children';
import * as deprecated from './render/deprecated';
import * as queues from './render/queues';
import { registerRenderers } from './render/registry';
import { processDestroy, processPreDestroy, removeZuxDomNode } from './render/removal';
import { withUpkeep } from './render/upkeep';
import { bulkLoadProviders } from './rows/bulk-load';
import { ArrayIterator, createIterator } from './rows/iterators';
import type {
  EventApi,
  EventInternals,
  EventOperations,
  EventTypes,
  HelperInternals,
  HelperOperations,
  NodeApi,
  NodeInternals,
  NodeOperations,
  NodeTypes,
  PageApi,
  PageOperations,
  PopupOperations,
} from './signatures';
import { includeCss, includeScript, includeTagCode } from './tags/includes';
import { loadXmlFile } from './tags/page-file';
import { isUITag, nonUITags, noProcessAttributes } from './tags/tag-names';
import { ZuxTag } from './tags/zux-tag';
import { isTransitionAfterRender } from './transitions/mode';
import { getTransitionHandler, registerTransitionHandler } from './transitions/registry';
import { buildVisitCallback } from './tree/build-visit';
import { clearBindings, getNodesDependentOn } from './tree/data-change-index';
import { getPageRootNode } from './tree/page-root';
import { VisitContext } from './tree/visit-context';
import { ZuxNode } from './tree/zux-node';
import { type Renderers, VisitResult, ZuxNodeChangeResult, ZuxNodeStates } from './types';
import { ZuxAttributeChange, ZuxCollectionChange, ZuxDescendentChanges } from './update/changes';
import * as section from './update/critical-section';
import { handleBatchDataChangeListener } from './update/data-change-listener';
import { markNodeForUpdate } from './update/mark-node-for-update';
import { sortNodesByDepth } from './update/tree-order';
import { ZuxNodeUpdateArguments } from './update/update-arguments';
import { updateNodes } from './update/update-pass';
import * as cssClasses from './util/css-classes';
import * as dateTexts from './util/date-texts';
import * as elValues from './util/el-values';
import * as geometry from './util/geometry';
import * as paths from './util/paths';
import * as rowVariables from './util/row-variables';
import { iteratorResolve, serialResolve } from './util/serial-resolve';
import * as smallHelpers from './util/small-helpers';
import * as values from './util/values';
import * as judgements from './validation/judgements';
import { isNodeRendered } from './validation/node-visibility';
import * as validation from './validation/validate';
import { isValidating } from './validation/validating';
import { requiredControlValueChanged } from './validation/validation-data';
import { validationGroup } from './validation/validation-group';

// The page runtime starts with a `zux` of its own: nothing may stand on it before.
window.zux = {} as Zux;

// Page display, client state, loading indicator, transitions, navigation

const bodyPage = byId('bodyPage');
const pages: PageOperations<TreeNodeIterator> = {
  doNavigation: deprecated.doNavigation,
  getCurrentPageName,
  getTransitionHandler,
  registerTransitionHandler,
  serialResolve,
};
const display = {
  $bodyPage: bodyPage ? new ElementSet(bodyPage) : new ElementSet(),
  config,
  log,
  dtmode: qiv.vq.environment.profile?.dtMode === true,
  testmode: false,
  failsafeinvoked: false,
  transitioning: false,
};
const pagesApi: PageApi = {
  displayZuxPage: beginWith,
  doNavigation,
  getClientState: clientState.getClientState,
  setClientState: clientState.setClientState,
  getVolatileState: clientState.getVolatileState,
  setVolatileState: clientState.setVolatileState,
  // As a callback each gets an answer, which isn't to be taken for its argument.
  showLoadingIndicator: () => indicator.showLoadingIndicator(),
  hideLoadingIndicator: () => indicator.hideLoadingIndicator(),
  hideLoadingIndicatorOnlyIfFirstTime: indicator.hideLoadingIndicatorOnlyIfFirstTime,
};
const displayInternals = {
  agent,
  _createViewContainerElement,
  isTransitionAfterRender,
  transitionAfterRender: null as boolean | null,
  killLoadingIndicator: indicator.killLoadingIndicator,
  _showLoadingIndicator: indicator._showLoadingIndicator,
  _showLoadingCalls: 0,
  _loadingIndicatorNotFirstTime: null as true | null,
  _failSafeTimer: null as (() => void) | null,
  _getClientStateMap: clientState._getClientStateMap,
  _getVolatileStateMap: clientState._getVolatileStateMap,
  setVqContextInstance: clientState.setVqContextInstance,
  removeVqContextInstance: clientState.removeVqContextInstance,
  leavePageFlow,
  keepWaiting,
  _nonOrwickClientStateMap: null as clientState.StateMap | null,
  _volatileStateMap: null as clientState.StateMap | null,
  _useOrwickApproach: clientState.isKeptByJava(),
};

type Display = typeof display;
type DisplayInternals = typeof displayInternals;
declare global {
  interface Zux extends PageOperations<TreeNodeIterator>, Display {}
  interface QivApiZux extends PageApi {}
  interface QivInternalZux extends DisplayInternals {}
  interface QivInternal {
    /** Asks the navigation controller to tell which view is current. */
    useNavHandlerViewHistory: boolean;
  }
  interface QivResource {
    ZUXErrorBundleName: 'ZUXErrorBundle';
    ZUXInfoBundleName: 'ZUXInfoBundle';
  }
}
Object.assign(zux, pages, display);
Object.assign(qiv.vq.api.zux, pagesApi);
Object.assign(qiv.vq.internal.zux, displayInternals);
Object.assign(qiv.vq.internal, { useNavHandlerViewHistory: true });
Object.assign(qiv.vq.resource, { ZUXErrorBundleName: 'ZUXErrorBundle', ZUXInfoBundleName: 'ZUXInfoBundle' });

// Tags, nodes, rendering and updates

const nodeTypes = { VisitContext, ZuxNode, ZuxTag } satisfies NodeTypes<ZuxNode, ZuxTag>;
const changeTypes = {
  VisitResult,
  ZuxAttributeChange,
  ZuxCollectionChange,
  ZuxDescendentChanges,
  ZuxNodeChangeResult,
  ZuxNodeStates,
};
const nodeState = {
  ArrayIterator,
  /** Whether the next step that renders also starts the components: false inside such a step. */
  mustProcessQueues: true,
  noProcessAttributes,
  nonUITags,
};
const nodes: NodeOperations<ZuxNode, ZuxTag, TreeNodeIterator, Renderers> = {
  clearBindings,
  includeCss,
  includeScript,
  isUITag,
  iteratorResolve,
  processAndCleanInitQueue: queues.processAndCleanInitQueue,
  processAndCleanPostDisplayQueue: queues.processAndCleanPostDisplayQueue,
  queueForInit: queues.queueForInit,
  queueForPostDisplay: queues.queueForPostDisplay,
  registerRenderers,
  ...deprecated.olderZux,
};
const nodesApi: NodeApi<ZuxNode, TreeNodeIterator> = {
  bulkLoadProviders,
  createIterator,
  getPageRootNode,
  ...deprecated.olderApi,
};
const nodesInternals: NodeInternals<ZuxNodeUpdateArguments> = {
  isFiniteNumber: values.isFiniteNumber,
  markNodeForUpdate,
  pauseUIChanges: section.pauseUIChanges,
  processDestroy,
  processPreDestroy,
  removeZuxDomNode,
  resumeUIChanges: section.resumeUIChanges,
};
const nodeSteps = {
  _buildVisitCallback: buildVisitCallback,
  _enterCriticalSection: section.enterCriticalSection,
  _handleBatchDataChangeListener: handleBatchDataChangeListener,
  _isInsideCriticalSection: section.isInsideCriticalSection,
  _leaveCriticalSection: section.leaveCriticalSection,
  _loadFileWithAjax: loadFileWithAjax,
  _loadJsonFile: loadJsonFile,
  _loadScriptFile: loadScriptFile,
  _loadXmlFile: loadXmlFile,
  _markNodeForUpdateImpl: updateNodes,
  _preProcessTagTree: includeTagCode,
  _queueCriticalSectionFunction: section.queueCriticalSectionFunction,
  ZuxNodeUpdateArguments,
};

type NodeState = typeof nodeState;
type TreeTypes = typeof nodeTypes & typeof changeTypes;
type NodeSteps = typeof nodeSteps;
declare global {
  interface Zux extends NodeOperations<ZuxNode, ZuxTag, TreeNodeIterator, Renderers>, NodeState {}
  interface QivApiZux extends NodeApi<ZuxNode, TreeNodeIterator>, TreeTypes {}
  interface QivInternalZux extends NodeInternals<ZuxNodeUpdateArguments>, NodeSteps {
    /** The build of a page that waits for values: `display/build-page.ts` begins it, and the update that brings them ends it. */
    _pageBuildDeferred?: Deferred<ZuxNode> | null;
    /** There on devices that tell their own screen's size. */
    _handleDeviceDimensionChanges?(): void;
  }
}
Object.assign(ZuxNode, {
  __clearBindings: clearBindings,
  __getNodesDependentOnElToken: (term: string) => [...getNodesDependentOn(term)],
  __sortNodesByDepth: sortNodesByDepth,
});
Object.assign(zux, nodes, nodeState);
Object.assign(qiv.vq.api.zux, nodeTypes, changeTypes, nodesApi);
Object.assign(qiv.vq.internal.zux, nodesInternals, nodeSteps);

// Values, paths and other helpers

const helpers: HelperOperations<ZuxNode> = {
  getElValue: elValues.getElValue,
  invokeEl: elValues.invokeEl,
  loadBundle: elValues.loadBundle,
  setElValue: elValues.setElValue,
  arrayRemove: smallHelpers.arrayRemove,
  buildRelativePath: paths.buildRelativePath,
  cleanVariables: rowVariables.cleanVariables,
  currentPageContainingFolder: paths.currentPageContainingFolder,
  getDtFolderPath: paths.getDtFolderPath,
  getElsFromString: values.getElsFromString,
  getObjectValue: values.getObjectValue,
  getTextValue: values.getTextValue,
  hasProtocol: paths.hasProtocol,
  isValueFalse: values.isValueFalse,
  isValueTrue: values.isValueTrue,
  registerInputValue,
  restoreVariables: rowVariables.restoreVariables,
  storeVariable: rowVariables.storeVariable,
  storeVarNameValue: rowVariables.storeVariable,
  uuid: smallHelpers.uuid,
};
const helpersInternals = {
  ...dateTexts,
  ...geometry,
  _getNonPrimitiveElementData: getData as (element: Element, key: string) => unknown,
  _setNonPrimitiveElementData: setData as (element: Element, key: string, value: unknown) => void,
};
const variables: HelperInternals = {
  ...cssClasses,
  restoreContext: rowVariables.restoreContext,
  tearDownContext: rowVariables.tearDownContext,
};
const callCounter = {
  NONBLOCKING_CALL_COUNTER: 0,
  getUnresolvedCallDepth: smallHelpers.getUnresolvedCallDepth,
  popNonBlockingCall: smallHelpers.popNonBlockingCall,
  pushNonBlockingCall: smallHelpers.pushNonBlockingCall,
};

type MoreHelpers = typeof helpersInternals;
type CallCounter = typeof callCounter;
declare global {
  interface Zux extends HelperOperations<ZuxNode> {}
  interface QivInternalZux extends HelperInternals, MoreHelpers {}
  interface QivInternal extends CallCounter {}
}
Object.assign(zux, helpers);
Object.assign(qiv.vq.internal.zux, variables, helpersInternals);
Object.assign(qiv.vq.internal, callCounter);

// Events, gestures, validation and messages

/** Applications watch all elements of a wrapper at one go. */
function onEach<Args extends unknown[]>(watch: (element: HTMLElement, ...args: Args) => void) {
  return function (this: ElementSet, ...args: Args): ElementSet {
    for (const element of this) {
      watch(element, ...args);
    }
    return this;
  };
}
Object.assign(ElementSet.prototype, {
  tap: onEach(onTap),
  tapHold: onEach(onTapHold),
  drag: onEach(onDrag),
  swipe: onEach(onSwipe),
});

const eventTypes: EventTypes = { ActionEvent, SelectionEvent, ValueChangeEvent };
const events: EventOperations<ZuxNode> = {
  acceptEvent: processing.acceptEvent,
  buildValidationData: validation.buildValidationData,
  enableSwipe: (elements: ElementSet, selector?: string) => onEach(enableSwipe).call(elements, selector),
  enableTapHold: (elements: ElementSet, selector?: string) => onEach(enableTapHold).call(elements, selector),
  hasTouch,
  isNodeRendered,
  isValidating,
  processZuxEvent: deprecated.processZuxEvent,
  requiredControlValueChanged,
  validate: validation.validate,
};
const eventsApi: EventApi<ZuxNode> = {
  addMessage,
  applyRequiredMarker: values.applyRequiredMarker,
  processZuxEvent: processing.processZuxEvent,
};
const scopes = {
  validationsInvalidListEl: judgements.validationsInvalidListEl,
  validationsInvalidListExpr: judgements.validationsInvalidListExpr,
  validationsUnsetListEl: judgements.validationsUnsetListEl,
  validationsValidListEl: judgements.validationsValidListEl,
};
const eventsInternals: EventInternals<ZuxNode> = {
  MoveEvent,
  errorHandlerImpl,
  processZuxEventImplBatch,
  processZuxEventImplSerial,
  registerBlur,
  registerFocus,
};

type Scopes = typeof scopes;
declare global {
  interface Zux
    extends EventOperations<ZuxNode>,
      EventTypes,
      Scopes,
      Partial<PopupOperations<ZuxNode, ZuxTag>> {}
  interface QivApiZux extends EventApi<ZuxNode> {}
  interface QivInternalZux extends EventInternals<ZuxNode> {
    closePopups?(): void;
  }
  interface QivInternal {
    _getEventTypeResolvedForBidi: typeof resolveEventType;
  }
}
Object.assign(zux, events, eventTypes, scopes);
Object.assign(qiv.vq.api.zux, eventsApi);
Object.assign(qiv.vq.internal.zux, eventsInternals);
Object.assign(qiv.vq.internal, { _getEventTypeResolvedForBidi: resolveEventType });
const { invoke } = qiv.vq.el;
qiv.vq.el.invoke = (method, values, returnType, types, success, failure) => {
  if (qiv.vq.internal.batchRequest) {
    // That is for its own requests.
    invoke(method, values, returnType, types, success, failure);
    return;
  }
  askForIds();
  invoke(method, values, returnType, types, [success ?? [], askForOthers].flat(), failure);
};
registerRenderers('zux', { validationGroup: withUpkeep(validationGroup, { arrange: arrangeChildren }) });
