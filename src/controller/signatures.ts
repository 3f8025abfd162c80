/**
 * What scripts may hand to the controller's published operations, and get from them. Nothing here is imported from the code
 * behind them. The getters of the records stand in `published-getters.ts`.
 */

type Succeed = () => void;
/**
 * Gets the text alone, for operations that have no request to hand back; Navigate's failure gets
 * the request first.
 */
type Fail = (message: string) => void;

/**
 * Both navigation operations deliver their result through callbacks, whereas NavigationResult can
 * also be built directly by a script.
 */
export interface Navigation {
  NavigationHandler: {
    getInitialViewId: Navigate<{ entryPoint: string; inputParams?: Record<string, unknown> | null }>;
    /**
     * Both fields must be given, though either may be null, unlike inputParams above, which may be
     * left out.
     */
    handleNavigation: Navigate<{ currentViewId: string | null; outcome: string | null }>;
  };
  /**
   * The arguments go by position, and neighbours share a type, so the compiler won't notice a swap
   * of the two leading booleans or of view id and path. Going back is false, true; a newly entered
   * view is true, false.
   */
  NavigationResult: new (
    newViewId: boolean,
    backNavigation: boolean,
    viewId: string | null,
    vdlDocumentPath: string | null,
    transitionType: string,
    featureExited: boolean,
  ) => NavigationResult;
  Util: { addFeatureRootPrefix: (path: string) => string };
}
/**
 * Returns nothing: the answer comes through a callback, with the request handed back first so that
 * a caller with several requests can tell them apart.
 */
type Navigate<Request> = (
  request: Request,
  success: (request: Request, result: NavigationResult) => void,
  failure: (request: Request, message: string) => void,
) => void;

/**
 * View id and path are both null when the page is to stay as it is, so check them before use.
 */
interface NavigationResult {
  isNewViewId: () => boolean;
  isBackNavigation: () => boolean;
  getViewId: () => string | null;
  getVdlDocumentPath: () => string | null;
  getTransitionType: () => string;
  isFeatureExited: () => boolean;
  /**
   * Has no counterpart among the six constructor arguments.
   */
  isTaskFlowExited: () => boolean;
}

/**
 * Compare ids with equals, which also takes null; === would only tell whether they are the same
 * object.
 */
interface FlowId {
  documentUri: string;
  localTaskFlowId: string;
  equals: (other: FlowId | null) => boolean;
}
/**
 * The flow id may be null, as it is in the unbounded flow's definition, so check it before reading
 * its parts.
 */
interface ActivityId {
  taskFlowId: FlowId | null;
  localActivityId: string;
  getLogicalViewId: () => string;
  equals: (other: ActivityId | null) => boolean;
}
/**
 * The result is not null unless T says so, as it does for ActivityXmlParser.parse.
 */
type Parse<T = object> = (documentPath: string | null, flowId: FlowId | null, element: Element) => T;
interface Parser {
  parse: Parse;
}

/** The flows that run, and their files. */
export interface Flows {
  /**
   * Only initialize reports back through callbacks; finalize and reinitialize give the caller no
   * result to wait for.
   */
  QivcContext: {
    initialize: (success: Succeed, failure: Fail) => void;
    getControllerState: () => object;
    finalize: () => void;
    reinitialize: () => void;
  };
  MetadataService: {
    /**
     * Either callback gets the id first, then the definition or the message.
     */
    getTaskFlowDefinition: (
      id: FlowId,
      success: (id: FlowId, definition: object) => void,
      failure: (id: FlowId, message: string) => void,
    ) => void;
    loadBootstrapMetadata: (success: Succeed, failure: Fail) => void;
  };
  TaskFlowId: {
    new (documentUri: string, localTaskFlowId: string): FlowId;
    /**
     * Null means that the text gave no id; parseTaskFlowId turns that into a RoutingFailure.
     */
    parse: (text: string | null) => FlowId | null;
  };
  ActivityId: {
    new (flowId: FlowId | null, localActivityId: string): ActivityId;
    parse: (text: string | null) => ActivityId | null;
  };
  ViewIdUtil: {
    logicalViewIdToActivityId: (flowId: FlowId | null, viewId: string | null) => ActivityId | null;
  };
  TaskFlowDefinitionXmlParser: {
    parse: (documentPath: string | null, file: Document | null, element?: Element | null) => object | null;
  };
  /**
   * Only the general parse may give null; the eight named parsers are typed to give an object.
   */
  ActivityXmlParser: { parse: Parse<object | null> } & Record<
    | 'parseViewActivity'
    | 'parseRouterActivity'
    | 'parseRouterCase'
    | 'parseMethodCallActivity'
    | 'parseMethodCallParam'
    | 'parseTaskFlowReturnActivity'
    | 'parseTaskFlowCallActivity'
    | 'parseTaskFlowCallParam',
    Parse
  >;
  ControlFlowRuleXmlParser: Parser;
  ControlFlowCaseXmlParser: Parser;
  TaskFlowInputParameterXmlParser: Parser;
  ManagedBeanDefinitionXmlParser: Parser;
  /**
   * Unlike the parsers above, this one takes just the element, without path or flow id.
   */
  ManagedPropertyDefinitionXmlParser: { parse: (element: Element) => object };
}

interface Pair {
  name: string;
  /**
   * May hold the marker for the Java side's null; model.ts passes it through withoutNullMarker
   * before use.
   */
  value: unknown;
}
/**
 * The request comes first here too, so a callback with a single parameter would receive the
 * request and not the answer.
 */
type Answer<T> = (request: unknown, answer: T) => void;
type Ask<T> = (success: Answer<T>, failure: Answer<unknown>) => void;

/**
 * ElUtil and ElUtilMock share this shape, so a change here has to be made in both.
 */
interface ModelOperations {
  /**
   * Answers with a list even for one expression; readValue takes its first pair.
   */
  getValue: (expression: string, success: Answer<Pair[]>, failure: Answer<unknown>) => void;
  getValues: (expressions: string[], success: Answer<Pair[]>, failure: Answer<unknown>) => void;
  setValue: (pairs: Pair[], success: Answer<unknown>, failure: Answer<unknown>) => void;
  /**
   * Classes and values belong together by index: the second class describes the second value.
   */
  invokeMethod: (
    expression: string,
    classes: string[],
    values: unknown[],
    success: Answer<unknown>,
    failure: Answer<unknown>,
  ) => void;
}

export interface Utilities {
  ElUtil: ModelOperations & {
    /**
     * Typed through setValue, so the two can't drift apart; ElUtilMock has only setValue.
     */
    setValues: ModelOperations['setValue'];
    /**
     * A null path selects no container, which is what a router runs with.
     */
    setBindingContainerPath: (
      path: string | null,
      success: Answer<unknown>,
      failure: Answer<unknown>,
    ) => void;
    /**
     * The answer is unknown on purpose of type: getBindingPath accepts a string and treats the
     * rest as no path.
     */
    getCurrentBindingContainerPath: Ask<unknown>;
    pushPageFlowScope: Ask<unknown>;
    popPageFlowScope: Ask<unknown>;
    resultToBoolean: (value: unknown) => boolean;
    currentBeanDefs: object[];
  };
  ElUtilMock: ModelOperations;
  IdUtil: { uuid: () => string | number };
  LogUtil: Record<'severe' | 'warning' | 'info' | 'fine', (message: string) => void> &
    Record<'isSevere' | 'isWarning' | 'isInfo' | 'isFine', () => boolean> & {
      showAlert: (message: string | null) => void;
      perfLog: (label: string) => void;
      formatMessage: (message: unknown) => string;
    };
  MsgUtil: { getLocalizedText: (id: number) => string };
  /**
   * These accept a null query, but the two index functions below need a string, so check before
   * calling them.
   */
  UrlUtil: Record<'getEntryPointDocumentPath' | 'getFeatureRoot', (query: string | null) => string | null> & {
    getUrlParamValue: (query: string | null, key: string | null) => string | null;
    getParamStartIndex: (query: string, key: string) => number;
    getParamEndIndex: (query: string, from: number) => number;
    getZuxDtMode: (query: string | null) => boolean;
  };
  XmlUtil: {
    /**
     * The loaders return their result directly instead of calling back, so the caller is held
     * until it is there, and must handle null.
     */
    loadXmlWithAjax: (path: string) => string | null;
    loadXmlFile: (path: string) => Document | null;
    doesFileExist: (path: string) => boolean;
    getNodeText: (element: Element | null | undefined) => string | null;
    /**
     * Expects the path as loaded: findFirstView adds the feature root prefix before it asks.
     */
    isTaskFlowDocument: (path: string) => boolean;
  };
}
