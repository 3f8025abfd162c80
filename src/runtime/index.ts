import './publish';
import { startPageRuntime } from './display/start';
import { followPresses } from './gestures/clicks';
import { followCoasting } from './gestures/coasting';
import { followDeviceSize } from './gestures/device-size';
import './gestures/key-scrolling';

export { agent } from './display/agent';
export {
  getClientState,
  getVolatileState,
  setClientState,
  setVolatileState,
} from './display/client-state';
export { displayZuxPage } from './display/display-page';
export { closeLayer, openLayer } from './display/layers';
export { log } from './display/log';
export { bodyPage, getCurrentContainer } from './display/page-container';
export { findEntered } from './drafts/entered-values';
export {
  getField,
  getSeenText,
  hasDraft,
  hasTyped,
  isOfFormerRecord,
  registerFocus,
  registerWriter,
  takeDraft,
  writeDraft,
} from './drafts/field';
export { isAllSelected, keepTyping } from './drafts/keep-typing';
export { noteRecords, RecordPlace, registerInputValue } from './drafts/records';
export { openInPause } from './drafts/typing-pause';
export {
  ActionEvent,
  MoveEvent,
  SelectionEvent,
  StayingActionEvent,
  ValueChangeEvent,
} from './events/event-objects';
export { isTyped, isUsable, Offer } from './events/offers';
export { acceptEvent, processZuxEvent } from './events/process-event';
export { isPressItself } from './gestures/clicks';
export { onDrag } from './gestures/drag';
export { focusInto, keepFocus } from './gestures/focus-place';
export { findComponent } from './gestures/follow-element';
export { enableSwipe, enableTapHold } from './gestures/gesture-events';
export { hasTouch, inputEvents, whenTouchEnds } from './gestures/input-events';
export { noteArrival } from './gestures/second-tap';
export { onTap } from './gestures/tap';
export { noteCommand } from './indicator/answer-due';
export { hideLoadingIndicatorOnlyIfFirstTime } from './indicator/loading-indicator';
export { endOverdue, watchStart } from './indicator/wait';
export { beginWith, doNavigation, navigateTo } from './navigation/do-navigation';
export { arrange } from './render/arrange';
export { arrangeChildren } from './render/arrange-children';
export { renderAndStart } from './render/queues';
export { registerRenderers } from './render/registry';
export { processDestroy, processPreDestroy, removeZuxDomNode } from './render/removal';
export { drawNew, drawNode, drawSubNodes } from './render/render-node';
export { hasOwnRows, refreshInPlace, withUpkeep } from './render/upkeep';
export { bulkLoadProviders } from './rows/bulk-load';
export { createIterator } from './rows/iterators';
export { isWaitingForAllRows, isWaitingForRows, lacksRows, loadRows } from './rows/late-rows';
export { followKeys, getPlainRows, type PlainRows } from './rows/plain-rows';
export { getFetchSize, getMaxRows } from './rows/row-limits';
export { updateRows } from './rows/update-rows';
export { isInRowOf, visitRows } from './rows/visit-rows';
export { hasCollection, type RowStep, rowsOf, walkRows } from './rows/walk-rows';
export { hasTagCode } from './tags/includes';
export { setPageCheck } from './tags/page-check';
export { CORE_NAMESPACE } from './tags/tag-names';
export { ZuxTag } from './tags/zux-tag';
export type { Direction } from './transitions/direction';
export { flip, slide } from './transitions/page-transitions';
export { type Converter, getUnconvertedValue } from './tree/converter';
export { getPageRootNode } from './tree/page-root';
export { listBound, readPresent } from './tree/present-attributes';
export { findOnPage, findStampKey, isSuccessor } from './tree/successor';
export { VisitContext } from './tree/visit-context';
export { ZuxNode } from './tree/zux-node';
export * from './types';
export type { ZuxAttributeChange } from './update/changes';
export {
  holdPage,
  pauseUIChanges,
  resumeUIChanges,
  runWhenFree,
  updatePage,
} from './update/critical-section';
export { markNodeForUpdate, requestUpdate } from './update/mark-node-for-update';
export { whenZoneChanges } from './update/time-zone';
export { ZuxNodeUpdateArguments } from './update/update-arguments';
export * from './util/css-classes';
export * from './util/date-texts';
export { isDesignTime } from './util/design-time';
export * from './util/el-values';
export * from './util/geometry';
export { buildRelativePath } from './util/paths';
export { isRightToLeft } from './util/reading-direction';
export { contentOf, isEqual, isSameValue } from './util/same-value';
export { iteratorResolve, serialResolve } from './util/serial-resolve';
export { uuid } from './util/small-helpers';
export * from './util/values';
export { forgetFault } from './validation/faults';
export { isNodeRendered } from './validation/node-visibility';
export { validate } from './validation/validate';

startPageRuntime();
followDeviceSize();
followPresses();
followCoasting();
