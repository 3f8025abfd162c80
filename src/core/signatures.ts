/**
 * What scripts, containers and the Java side may hand to the published operations, and get from them. These types are
 * written out, and import none of the code behind them: what no longer keeps its promise doesn't compile.
 */

/** What nobody needs to give: one function, a list of them, or nothing. */
export type Callbacks<Reply = unknown> = Callback<Reply> | readonly Callback<Reply>[] | null;
type Callback<Reply> = (request: unknown, reply: Reply) => unknown;

type OneOrMore<T> = T | readonly T[];
type Values = Record<string, unknown>;
/** The Java side has a null of its own. */
type Null = null | { '.null': boolean };

/** A value with the expression that leads to it. */
interface Pair {
  name: string;
  value: unknown;
}

export interface ValueOperations {
  getLocalValue: (expression: string) => unknown;
  getValue: {
    (
      expressions: OneOrMore<string>,
      success: Callback<Pair[]>,
      failure?: Callbacks,
      eatErrors?: boolean | null,
    ): void;
    (base: unknown, property: string | number): unknown;
  };
  startGetValueBatchRequest: () => void;
  flushGetValueBatchRequest: () => void;
  setValue: SetValue;
  setLocalValue: SetValue;
  addVariable: (name: string, value: unknown) => void;
  removeVariable: (name: string) => void;
  setVariable: (name: string, value: unknown) => void;
}

interface SetValue {
  (pairs: OneOrMore<Pair>, success: OneOrMore<Callback<Pair[]>>, failure: Callbacks): void;
  (base: unknown, property: string | number, value: unknown): void;
}

/** What reaches the Java side, and the cache, by expressions that scripts give. */
export interface ExpressionOperations {
  invoke: (
    method: string,
    values: unknown,
    returnType: string | null,
    types: unknown,
    success?: Callbacks,
    failure?: Callbacks,
  ) => void;
  removeCache: (names: readonly string[]) => void;
}

export interface CacheOperations {
  cacheResult: (request: unknown, reply: unknown) => void;
  getListOfTerms: (expressions?: OneOrMore<string> | null) => string[];
  removeCacheVariable: (name: string) => void;
  clearWeakReferences: () => void;
  getBindingInstance: (key: string) => { bindings: object };
  switchBindingInstance: (key: string) => void;
  resetBindingContext: () => void;
}

export interface ContextOperations {
  setContext: (name?: string | null, success?: Callbacks, failure?: Callbacks) => void;
  clearAndSetContext: ContextOperations['setContext'];
  resetContext: Ask;
  setContextInstance: (
    contextId: string | null | undefined,
    instanceId: string | null | undefined,
    flag1?: boolean | null,
    flag2?: boolean | null,
    success?: Callbacks,
    failure?: Callbacks,
  ) => void;
  removeContextInstance: (
    contextId?: string | null,
    instanceId?: string | null,
    success?: Callbacks,
    failure?: Callbacks,
  ) => void;
  getContextId: Ask;
  getContextPageDef: Ask;
  getContextInstanceId: Ask;
  pushPageFlowScope: Ask;
  popPageFlowScope: Ask;
}
type Ask = (success?: Callbacks, failure?: Callbacks) => void;

/** By the name of each change: that the collection is another one, or which rows have changed. */
type Details = Record<
  string,
  | { itemized: false }
  | { itemized: true; created: { key: string }[]; updated: string[]; deleted: string[]; dirtied: string[] }
>;
type BatchListener = (names: string[], details: Details | null | undefined) => void;
type ErrorHandler = (source: unknown, error: unknown) => void;

interface ProviderChange {
  columnAttributes?: Values | Null;
  providers?: Partial<Record<'create' | 'update' | 'dirty' | 'remove', Values | Null>> | Null;
}

export interface EventOperations {
  processDataChangeEvent: (event: {
    variableChanges?: Values | Null;
    providerChanges?: Record<string, ProviderChange | Null> | Null;
  }) => void;
  purgeCache: (
    request: unknown,
    response?: readonly { name: string }[] | { result?: readonly { name: string }[] | Null } | Null,
  ) => void;
  addDataChangeListeners: (expression: string, listener: (expression: string) => void) => void;
  removeDataChangeListeners: (expression: string) => void;
  addBatchDataChangeListener: (listener: BatchListener) => void;
  removeBatchDataChangeListener: (listener: BatchListener) => void;
  addErrorHandler: (handler: ErrorHandler) => void;
  removeErrorHandler: (handler: ErrorHandler) => void;
}

/** The steps that events and replies of the Java side take through the page. */
export interface EventSteps {
  notifyDataChangeListeners: (names: OneOrMore<string>, details?: Details | null) => void;
  notifyIndividualDataChangeListeners: (names: string[]) => void;
  notifyBatchDataChangeListeners: BatchListener;
  updateGenericCacheElement: (values?: Values | null, notify?: boolean) => void;
  notifyErrorHandlers: ErrorHandler;
  nvpSimulatedErrors: (request: unknown, reply: unknown) => void;
  arraySimulatedErrors: (request: unknown, reply: unknown) => void;
  nvpEatErrors: (request: unknown, reply: unknown) => void;
}

export interface ChannelOperations {
  /** The last two arguments are the callbacks; all before them are the method's. */
  invokeMethod: (classname: string, method: string, ...args: unknown[]) => void;
  invokeSecurityMethod: (name: string, ...args: unknown[]) => void;
}

/** Each has the container do something, wherever the page runs. */
export interface ContainerOperations {
  checkForNewConfiguration: Ask;
  getFeatures: Ask;
  getApplicationInformation: Ask;
  gotoFeature: AskAbout;
  gotoSpringboard: Ask;
  gotoDefaultFeature: Ask;
  resetFeature: AskAbout;
  hideNavigationBar: Ask;
  showNavigationBar: Ask;
  invokeContainerScriptFunction: AskWithThree;
  invokeContainerMethod: AskWithThree;
  getFeatureById: AskAbout;
  getFeatureByName: AskAbout;
}
type AskAbout = (feature: string, success?: Callbacks, failure?: Callbacks) => void;
type AskWithThree = (
  first: unknown,
  second: unknown,
  third: unknown,
  success?: Callbacks,
  failure?: Callbacks,
) => void;

/** Bean definitions are records of these fields; the constructors only fill them. */
interface BeanDefinition {
  beanName: string | null;
  fqnClassname?: string | null;
  scope?: string | null;
  props?: readonly PropertyRecord[] | null;
}
interface PropertyRecord {
  name: string | null;
  type: string | null;
  value: unknown;
}

export interface BeanOperations {
  ManagedBeanDefinition: new (
    beanName: string | null,
    fqnClassname: string | null,
    scope: string | null,
    props: readonly PropertyRecord[],
  ) => BeanDefinition & {
    getBeanName: () => string | null;
    getBeanClass: () => string | null;
    getScope: () => string | null;
    getManagedProperties: () => readonly PropertyRecord[];
  };
  ManagedPropertyDefinition: new (
    name: string | null,
    type: string | null,
    value: unknown,
  ) => PropertyRecord & {
    getName: () => string | null;
    getType: () => string | null;
    getValue: () => unknown;
  };
  setBeanDefinitions: (
    definitions?: OneOrMore<BeanDefinition> | null,
    success?: Callbacks,
    failure?: Callbacks,
  ) => void;
}

export interface Utilities {
  isException: (value: unknown) => boolean;
  isType: (value: unknown, name: string) => boolean;
  getTerms: (expression: string) => string[];
  getContextFreeExpression: (expression: string) => string;
  obfuscate: (text: string) => string;
  removeDuplicates: <List>(list: List) => List;
  stringify: (value: unknown) => string;
  startBatchRequest: () => void;
  flushBatchRequest: (
    flag: boolean | null | undefined,
    success?: Callbacks,
    failure?: Callbacks,
    eatErrors?: boolean,
  ) => void;
}

type Note = (label?: string, detail?: string, key?: string) => void;
export interface TimingOperations {
  start: Note;
  stop: Note;
  snapshot: Note;
  trace: Note;
  perfTimings: (
    closeRecord: boolean,
    closeBefore: boolean,
    timing: boolean,
    label?: string,
    detail?: string,
    key?: string,
  ) => void;
  getQueryParameter: (name: string) => string | null | undefined;
  adjustScopeLevel: (change: number) => void;
  enterBlock: () => void;
  leaveBlock: () => void;
  getNextSequenceId: (type: string | undefined) => string;
  getCurrentSequenceId: () => string;
  getCurrentDepth: () => number;
  getMaxDepth: () => number;
  setMaxDepth: (depth: number) => void;
}

export interface StoryOperations {
  start: (name: string) => void;
  stop: () => void;
  isEnabled: () => boolean;
}
