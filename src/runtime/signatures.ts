/**
 * What components, scripts and task flows may hand to the published operations of the page runtime, and get from them.
 * These types are written out, and import none of the code behind them: what no longer keeps its promise doesn't compile.
 * `Node`, `Tag` and `Cursor` stand for what comes from the runtime alone. What it asks of components is in `types.ts`.
 */

type Text = string | null | undefined;
/** What stands for an element may be a list of which it is the first. */
type Wrapped = HTMLElement | ArrayLike<HTMLElement>;
/**
 * What the runtime gives back is a true array. It can go wherever `Wrapped` is asked for, but a
 * bare element or another kind of list can't stand in for it.
 */
type Wrapper = HTMLElement[];
/**
 * Null is among the keys that `getRowKey` may give, while `setCurrentRowKey` takes only a string
 * or a number, so test a key before handing it back.
 */
type Key = string | number | null;
type OneOrMore<T> = T | T[];

/** It calls back at once when it is settled already. */
interface Answer<Values extends unknown[] = [void]> extends PromiseLike<Values[0]> {
  /**
   * The values come as separate arguments, whereas awaiting the answer gives the first one alone.
   * With `getElValue`, for example, the list of pairs is the second value and reaches only a
   * callback given to `done`.
   */
  done: (callback: (...values: Values) => void) => this;
  /**
   * Like `done` and `always` it returns the same answer, so calls can be chained, but what a
   * callback returns does not become a new value for the next one.
   */
  fail: (callback: (...reasons: unknown[]) => void) => this;
  always: (callback: () => void) => this;
}

// Pages

/** What it answers settles when the leaving page is out of the document. */
type Transition = (leaving: Wrapper, entering: Wrapper, isBack: boolean) => unknown;

export interface PageOperations<Cursor> {
  getCurrentPageName: () => string | null | undefined;
  registerTransitionHandler: (name: string, handler: Transition) => void;
  /**
   * The result may be undefined, so test it before calling it.
   */
  getTransitionHandler: (name: string) => Transition | undefined;
  doNavigation: (outcome: string) => void;
  /**
   * The answer carries one array as its single value, not one argument for each item. The step may
   * return anything, as its result is typed unknown.
   */
  serialResolve: <Item>(
    items: ArrayLike<Item> | Cursor,
    step: (item: Item, index: number) => unknown,
  ) => Answer<[unknown[]]>;
}

export interface PageApi {
  displayZuxPage: (path: string) => Answer<[Wrapper]>;
  doNavigation: (outcome: string) => void;
  /**
   * State comes back as unknown, here and in `getVolatileState`, so the caller has to narrow it
   * before use.
   */
  getClientState: (nodeId: string) => unknown;
  setClientState: (nodeId: string, value: unknown) => void;
  getVolatileState: (nodeId: string) => unknown;
  setVolatileState: (nodeId: string, value: unknown) => void;
  showLoadingIndicator: () => void;
  hideLoadingIndicator: () => void;
  hideLoadingIndicatorOnlyIfFirstTime: () => void;
}

// Components, their nodes and tags

export interface NodeOperations<Node, Tag, Cursor, Components> {
  clearBindings: () => void;
  /**
   * The value is optional because `includeCss` in `includes.ts` resolves with the link element on
   * the first request for a path and with undefined on a later one.
   */
  includeCss: (path: string) => Answer<[unknown?]>;
  includeScript: (path: string) => Answer;
  /**
   * Takes the name with its prefix: `zux:spacer` counts as a UI tag, but `zux:facet` does not, nor
   * does any name that contains "Listener".
   */
  isUITag: (prefixedName: string) => boolean;
  /**
   * Takes a cursor only, whereas `serialResolve` also accepts an array or another list.
   */
  iteratorResolve: (
    cursor: Cursor,
    step: (row: unknown, index: number) => unknown,
    limit?: number,
  ) => Answer<[unknown[]]>;
  processAndCleanInitQueue: () => void;
  processAndCleanPostDisplayQueue: () => void;
  queueForInit: (made: Wrapped) => void;
  queueForPostDisplay: (made: Wrapped) => void;
  registerRenderers: (prefix: string, components: Components) => void;
  /**
   * A single node may give null and needs a test. `renderSubNodes` gives an array in any case,
   * which can be looped over at once.
   */
  renderNode: (node: Node) => Wrapper | null;
  renderSubNodes: (node: Node) => Wrapper;
  /**
   * The type promises no more than an object, so a caller that wants a certain method has to check
   * for it, and for null first.
   */
  getNodeTypeHandler: (tagOrNode: Tag | Node) => object | null;
}

export interface NodeApi<Node, Cursor> {
  /**
   * The outcome comes through the two callbacks alone. Nothing is returned, so there is no answer
   * to wait for or to chain on.
   */
  bulkLoadProviders: (
    cursor: Cursor,
    start: number,
    max: number,
    success: Callback,
    failure: Callback,
  ) => void;
  createIterator: (collection: Cursor | ArrayLike<unknown>) => RowIterator;
  getPageRootNode: () => Node | null;
  renderNode: (node: Node) => Wrapper | null;
  renderSubNodes: (node: Node) => Wrapper;
}
type Callback = (request: unknown, reply: unknown) => void;
interface RowIterator {
  /**
   * A row is typed unknown and could itself be empty, so the end of the rows is to be learned from
   * `hasNext` and not from this result.
   */
  next: () => unknown;
  hasNext: () => boolean;
  isTreeNodeIterator: () => boolean;
  getAvailableCount: () => number;
  getTotalCount: () => number;
  getRowKey: () => Key;
  setCurrentIndex: (index: number) => void;
  /**
   * Unlike `setCurrentIndex` it reports back with a boolean, which the caller should look at
   * before relying on the new position.
   */
  setCurrentRowKey: (key: string | number) => boolean;
}

export interface NodeTypes<Node, Tag> {
  /**
   * The counter is the number of the first made-up id. With 5, the first tag that has no id gets
   * `_auto5` and the next one in the subtree `_auto6`.
   */
  ZuxTag: new (parent: Tag | null, element: Element, counter?: number) => Tag;
  ZuxNode: new (parent: Node | null, tag: Tag, key?: Key) => Node;
  VisitContext: new (options?: { zuxNodes?: Node[] }) => object;
}

export interface NodeInternals<Update> {
  isFiniteNumber: (value: unknown) => boolean;
  markNodeForUpdate: (update: Update) => void;
  pauseUIChanges: () => void;
  resumeUIChanges: () => void;
  processDestroy: (element: Wrapped) => void;
  processPreDestroy: (element: Wrapped) => void;
  removeZuxDomNode: (element: Wrapped) => boolean;
}

// Values and other helpers

interface Pair {
  name: string;
  value: unknown;
}

export interface HelperOperations<Node> {
  getElValue: (expressions: OneOrMore<string>, eatErrors?: boolean) => Answer<[unknown, Pair[]]>;
  setElValue: (pairs: OneOrMore<Pair>) => Answer<[unknown, unknown?]>;
  /**
   * The third argument has to be passed even though it is named unused, since `types` is found by
   * its position after it.
   */
  invokeEl: (method: Text, args: unknown[], unused: unknown, types: string[]) => Answer<[unknown]>;
  /**
   * May return undefined in place of an answer, so test the result before chaining `done` or
   * awaiting a callback on it.
   */
  loadBundle: (basename: string, variable: string) => Answer | undefined;
  arrayRemove: (list: unknown[], from: number, to?: number) => number;
  buildRelativePath: (path: string) => string;
  currentPageContainingFolder: () => string;
  getDtFolderPath: () => string | null;
  getElsFromString: (text: Text) => string[];
  getObjectValue: (value: unknown) => unknown;
  getTextValue: (value: unknown) => string;
  hasProtocol: (path: string) => boolean;
  isValueFalse: (value: unknown) => boolean;
  isValueTrue: (value: unknown) => boolean;
  registerInputValue: (node: Node, attribute: string) => void;
  cleanVariables: (variables: Pair[]) => void;
  restoreVariables: (elements: Wrapped) => Pair[];
  storeVariable: (element: Wrapped, name: string, value: unknown) => void;
  storeVarNameValue: (element: Wrapped, name: string, value: unknown) => void;
  uuid: (length?: number) => string;
}

export interface HelperInternals {
  getCSSClassNameIndex: (classes: Text, name: string) => number;
  addCSSClassName: (element: Element, name: Text) => boolean;
  removeCSSClassName: (element: Element, name: string) => boolean;
  addOrRemoveCSSClassName: (add: boolean, element: Element, name: string) => boolean;
  /**
   * Returns a list of the type that `tearDownContext` takes, so the caller has to hold on to it
   * between the two calls.
   */
  restoreContext: (element: Element) => Pair[];
  tearDownContext: (variables: Pair[]) => void;
}

// Events, gestures, validation and messages

/** The record that a method of the model gets; its type names the class that it becomes there. */
interface EventRecord {
  '.type': string;
}

export interface EventTypes {
  ActionEvent: new () => EventRecord;
  SelectionEvent: new (oldRowKey: unknown, selectedRowKeys: unknown) => EventRecord;
  ValueChangeEvent: new (oldValue: unknown, newValue: unknown) => EventRecord;
}

export interface EventOperations<Node> {
  acceptEvent: () => boolean;
  /**
   * Takes a list of groups, each of which may be an element or a list itself. A single group still
   * goes into an array.
   */
  buildValidationData: (groups: Wrapped[]) => Answer<[unknown?]>;
  enableSwipe: (elements: Wrapper, selector?: string) => void;
  enableTapHold: (elements: Wrapper, selector?: string) => void;
  hasTouch: () => boolean;
  isNodeRendered: (node: Node) => boolean;
  isValidating: () => boolean;
  /**
   * Shares its type with the operation of the same name in `EventApi`, so a change to
   * `ProcessEvent` alters both.
   */
  processZuxEvent: ProcessEvent<Node>;
  requiredControlValueChanged: (group: Wrapped) => void;
  validate: (command: Wrapped) => Answer;
}

/** They come with the popups' script. */
export interface PopupOperations<Node, Tag> {
  /**
   * The trigger is a node but the behavior is a tag, because `buildZuxNode` makes no node for tags
   * such as `zux:showPopupBehavior`.
   */
  processShowPopupBehavior: (trigger: Node, behavior: Tag) => void;
  processClosePopupBehavior: (trigger: Node, behavior: Tag) => void;
}

export interface EventApi<Node> {
  addMessage: (severity: string, summary: string, detail?: Text) => void;
  applyRequiredMarker: (node: Node, field: { fieldRoot: HTMLElement }) => void;
  processZuxEvent: ProcessEvent<Node>;
}
type ProcessEvent<Node> = (
  node: Node | Wrapped,
  type: string,
  attribute?: Text,
  value?: unknown,
  event?: EventRecord | null,
) => Answer<[unknown]>;

export interface EventInternals<Node> {
  MoveEvent: new (rowKeyMoved: unknown, rowKeyInsertedBefore: unknown) => EventRecord;
  errorHandlerImpl: (request: unknown, failure: unknown) => void;
  processZuxEventImplBatch: TakeTurn<Node>;
  processZuxEventImplSerial: TakeTurn<Node>;
  registerBlur: (field: Wrapped, callback?: (event: Event) => void) => void;
  registerFocus: (field: Wrapped, callback?: (event: Event) => void) => void;
}
/**
 * Takes the arguments of `ProcessEvent` with none left out, so gaps are filled with null or
 * undefined. It returns nothing: the outcome goes through `done`, for which any object with the
 * two functions will do.
 */
type TakeTurn<Node> = (
  node: Node | Wrapped,
  type: string,
  attribute: Text,
  value: unknown,
  event: EventRecord | null | undefined,
  done: Record<'resolve' | 'reject', (reason?: unknown) => unknown>,
) => void;
