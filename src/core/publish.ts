import type { Logger } from './base';
import { flushBatchRequest, startBatchRequest } from './channel/batch';
import {
  ManagedBeanDefinition,
  ManagedPropertyDefinition,
  setBeanDefinitions,
} from './channel/bean-definitions';
import { containerUtilities } from './channel/container-utilities';
import * as invocation from './channel/invoke-method';
import { SecurityFunctions } from './channel/security';
import { VMChannel } from './channel/vm-channel';
import { ELContext } from './el/context';
import { ELParser, parse } from './el/parser';
import { Attribute, AttributeBinding } from './el/resolvers/attribute';
import { AttributeBindingELResolver, AttributeELResolver } from './el/resolvers/attribute-resolvers';
import { CompositeELResolver } from './el/resolvers/composite';
import { ArrayELResolver, MapELResolver, RootPropertyELResolver } from './el/resolvers/plain-resolvers';
import { TreeBindingsELResolver, TreeNodeELResolver } from './el/resolvers/row-resolvers';
import { TreeNode } from './el/rows/tree-node';
import { TreeNodeIterator } from './el/rows/tree-node-iterator';
import * as terms from './el/terms';
import { ExpressionFactory, ValueExpression } from './el/value-expression';
import { ValueReference } from './el/value-reference';
import * as bindingContext from './el/values/binding-context';
import * as bindingInstances from './el/values/binding-instances';
import { cacheResult } from './el/values/cache-result';
import { getListOfTerms, getValue } from './el/values/get-value';
import { flushGetValueBatchRequest, startGetValueBatchRequest } from './el/values/get-value-batch';
import { getLocalValue } from './el/values/local-value';
import * as methodCalls from './el/values/method-calls';
import { isJavaAvailable } from './el/values/model';
import { forScripts } from './el/values/own-values';
import { setValue } from './el/values/set-value';
import * as variables from './el/values/variables';
import { processDataChangeEvent, updateGenericCacheElement } from './events/data-change-event';
import * as errorHandlers from './events/error-handlers';
import { addDataChangeListeners, removeDataChangeListeners } from './events/listeners';
import * as notification from './events/notification';
import { purgeCache, removeCacheVariable } from './events/purge-cache';
import * as replyErrors from './events/reply-errors';
import {
  type Forwarder,
  type OlderOperations,
  type OlderValues,
  olderOperations,
  olderValues,
} from './older-names';
import { Performance } from './perf/logger';
import * as scope from './perf/scope';
import { getQueryParameter } from './perf/start-times';
import * as story from './perf/stories';
import { log, perfTimings, snapshot, start, stop, trace } from './perf/timing';
import type {
  BeanOperations,
  CacheOperations,
  ChannelOperations,
  ContainerOperations,
  ContextOperations,
  EventOperations,
  EventSteps,
  ExpressionOperations,
  StoryOperations,
  TimingOperations,
  Utilities,
  ValueOperations,
} from './signatures';
import { groups, parseDate, parseIsoDate } from './util/date-parser';
import * as exceptions from './util/exceptions';
import { forwardTo } from './util/forward-to';
import * as markers from './util/markers';
import { obfuscate } from './util/obfuscate';
import { removeDuplicates } from './util/remove-duplicates';
import { stringify } from './util/stringify';
import { isException, isType } from './util/type-tests';

// Exceptions, markers and utilities

const util: Utilities = {
  flushBatchRequest,
  getContextFreeExpression: terms.getContextFreeExpression,
  getTerms: terms.getTerms,
  isException,
  isType,
  obfuscate,
  removeDuplicates,
  startBatchRequest,
  stringify(value: unknown): string {
    start('qiv.vq.util.stringify');
    const text = stringify(value);
    stop('qiv.vq.util.stringify');
    return text;
  },
};
const { tokenSubsitution } = terms;
const internalUtil = { is_array: Array.isArray, stringify, tokenSubsitution };
const dateParser = { parse: parseDate, iso8601: { parse: parseIsoDate, constants: groups } };

type Exceptions = typeof exceptions;
type InternalUtil = typeof internalUtil;
declare global {
  interface QivVq extends Exceptions {}
  interface QivUtil extends Utilities {}
  interface QivInternalUtil extends InternalUtil {}
  interface QivInternalApi {
    constants: typeof markers;
  }
  interface QivInternalConverters {
    dateParser: typeof dateParser;
  }
}
Object.assign(qiv.vq, exceptions);
Object.assign(qiv.vq.util, util);
Object.assign(qiv.vq.internal.util, internalUtil);
Object.assign(qiv.vq.internal.converters, { dateParser });
qiv.vq.internal.api.constants ??= { ...markers };

// Performance timing

const perf: TimingOperations & { log: typeof log } = {
  start,
  stop,
  snapshot,
  trace,
  perfTimings,
  log,
  getQueryParameter,
  adjustScopeLevel: scope.adjustScopeLevel,
  enterBlock: scope.enterBlock,
  leaveBlock: scope.leaveBlock,
  getNextSequenceId: scope.getNextSequenceId,
  getCurrentSequenceId: scope.getCurrentSequenceId,
  getCurrentDepth: scope.getCurrentDepth,
  getMaxDepth: scope.getMaxDepth,
  setMaxDepth: scope.setMaxDepth,
};

type Timing = typeof perf;
declare global {
  interface QivLog {
    Performance: Logger;
  }
  interface QivInternalPerf extends Timing {}
  interface QivInternalPerfStory extends StoryOperations {}
}
Object.assign(qiv.vq.log, { Performance });
Object.assign(qiv.vq.internal.perf, perf);
Object.assign(qiv.vq.internal.perf.story, story satisfies StoryOperations);

// Expressions

const elTypes = { ExpressionFactory, TreeNodeIterator, ValueExpression, ValueReference };
const internalElTypes = {
  ArrayELResolver,
  Attribute,
  AttributeBinding,
  AttributeBindingELResolver,
  AttributeELResolver,
  CompositeELResolver,
  ELContext,
  MapELResolver,
  RootPropertyELResolver,
  TreeBindingsELResolver,
  TreeNode,
  TreeNodeELResolver,
};
const parser = {
  ELParser,
  parse,
  evaluate: (context: ELContext, text: string): unknown => parse(text).evaluate(context),
};

type ElTypes = typeof elTypes;
type InternalElTypes = typeof internalElTypes;
type Parser = typeof parser;
declare global {
  interface QivEl extends ElTypes {}
  interface QivInternalEl extends InternalElTypes {}
  interface QivInternalElParser extends Parser {}
  interface QivInternal {
    /** The one store of model values in the web view. */
    context: ELContext;
  }
}
Object.assign(qiv.vq.el, elTypes);
Object.assign(qiv.vq.internal.el, internalElTypes);
Object.assign(qiv.vq.internal.el.parser, parser);

qiv.vq.internal.context = new ELContext();
// The first read would make the scopes anew, and lose what a mock model has put there by then.
qiv.vq.internal.context.getELResolver();

// Model values

const values: ValueOperations = {
  ...forScripts,
  flushGetValueBatchRequest,
  getLocalValue,
  getValue,
  removeVariable: variables.removeVariable,
  setValue,
  startGetValueBatchRequest,
};
const elOperations: ExpressionOperations = {
  invoke: methodCalls.invoke,
  removeCache: (names) => names.forEach(removeCacheVariable),
};
const contextOperations: ContextOperations = {
  setContext: bindingContext.setContext,
  clearAndSetContext: bindingContext.setContext,
  resetContext: bindingContext.resetContext,
  setContextInstance: bindingContext.setContextInstance,
  removeContextInstance: bindingContext.removeContextInstance,
  getContextId: methodCalls.getContextId,
  getContextPageDef: methodCalls.getContextPageDef,
  getContextInstanceId: methodCalls.getContextInstanceId,
  pushPageFlowScope: methodCalls.pushPageFlowScope,
  popPageFlowScope: methodCalls.popPageFlowScope,
};
const internalValues: CacheOperations = {
  cacheResult,
  clearWeakReferences: () => qiv.vq.internal.context.clearWeakReferences(),
  getBindingInstance: bindingInstances.getBindingInstance,
  getListOfTerms,
  removeCacheVariable,
  resetBindingContext: bindingInstances.resetBindingContext,
  switchBindingInstance: bindingInstances.switchBindingInstance,
};
const internalValueApi = {
  addCompressedReference: (path: string) => qiv.vq.internal.context.addCompressedReference(path),
  getWeakReference: (path: string) => qiv.vq.internal.context.getWeakReference(path),
  setContext: (name: string, _clear: boolean, ...callbacks: CallbackArguments): void =>
    bindingContext.setContext(name, ...callbacks),
};

type CallbackArguments = Parameters<typeof methodCalls.getContextId>;
type InternalValueApi = typeof internalValueApi;
declare global {
  interface QivEl extends ValueOperations, ExpressionOperations {}
  interface QivApi extends ValueOperations, ContextOperations {}
  interface QivInternalEl extends CacheOperations {
    /** What local reads have missed since the batch was opened. */
    getValueBatch?: string[];
  }
  interface QivInternalApi extends InternalValueApi {}
  interface QivInternal {
    isDesignTime: () => boolean;
    isJavaAvailable: typeof isJavaAvailable;
  }
}
Object.assign(qiv.vq.el, values, elOperations);
Object.assign(qiv.vq.api, values, contextOperations);
Object.assign(qiv.vq.internal.el, internalValues);
Object.assign(qiv.vq.internal.api, internalValueApi);
Object.assign(qiv.vq.internal, { isDesignTime: () => false, isJavaAvailable });

// Data changes and errors

const events: EventOperations = {
  addBatchDataChangeListener: notification.addBatchDataChangeListener,
  addDataChangeListeners,
  addErrorHandler: errorHandlers.addErrorHandler,
  processDataChangeEvent,
  purgeCache,
  removeBatchDataChangeListener: notification.removeBatchDataChangeListener,
  removeDataChangeListeners,
  removeErrorHandler: errorHandlers.removeErrorHandler,
};
const internalEvents: EventSteps = {
  ...replyErrors,
  notifyBatchDataChangeListeners: notification.notifyBatchDataChangeListeners,
  notifyDataChangeListeners: notification.notifyDataChangeListeners,
  notifyErrorHandlers: errorHandlers.notifyErrorHandlers,
  notifyIndividualDataChangeListeners: notification.notifyIndividualDataChangeListeners,
  updateGenericCacheElement,
};
declare global {
  interface QivApi extends EventOperations {}
  interface QivInternalApi extends EventSteps {}
  interface QivInternal {
    batchDataChangeListeners: notification.BatchDataChangeListener[];
    errorHandlers: errorHandlers.ErrorHandler[];
    logError: typeof errorHandlers.logError;
  }
}
Object.assign(qiv.vq.api, events);
Object.assign(qiv.vq.internal.api, internalEvents);
Object.assign(qiv.vq.internal, {
  batchDataChangeListeners: [],
  errorHandlers: [errorHandlers.logError],
  logError: errorHandlers.logError,
});

// The Java channel

const channel: ChannelOperations = { invokeMethod: invocation.invokeMethod, invokeSecurityMethod };
const beans: BeanOperations = { ManagedBeanDefinition, ManagedPropertyDefinition, setBeanDefinitions };

function invokeSecurityMethod(name: string, ...args: unknown[]): void {
  qiv.vq.internal.context.invokeSecurityMethod(name, ...args);
}

declare global {
  interface QivApi extends ChannelOperations, ContainerOperations {}
  interface QivInternalMb extends BeanOperations {}
  interface QivVq {
    security: typeof SecurityFunctions;
  }
  interface QivInternalApi {
    invokeMethod: typeof invocation.invokeMethodOfFeature;
  }
  interface QivInternal {
    VMChannel: typeof VMChannel;
    /** The calls that wait for the batch to be sent; absent while none is open. */
    batchRequest?: invocation.JavaMethodRequest[];
  }
}
Object.assign(qiv.vq.api, channel, containerUtilities);
Object.assign(qiv.vq.internal.mb, beans);
Object.assign(qiv.vq, { security: SecurityFunctions });
Object.assign(qiv.vq.internal.api, { invokeMethod: invocation.invokeMethodOfFeature });
Object.assign(qiv.vq.internal, { VMChannel });

// Older entry names

const olderNames = {
  loadQIVMessageBundles: forwardTo(() => qiv.vq.resource.loadQIVMessageBundles),
  getInfoString: forwardTo(() => qiv.vq.resource.getInfoString),
  getErrorId: forwardTo(() => qiv.vq.resource.getErrorId),
  getErrorCause: forwardTo(() => qiv.vq.resource.getErrorCause),
  getErrorAction: forwardTo(() => qiv.vq.resource.getErrorAction),
  logAndThrowErrorResource: forwardTo(() => qiv.vq.log.logAndThrowErrorResource),
  logInfoResource: forwardTo(() => qiv.vq.log.logInfoResource),
};

type OlderNames = typeof olderNames;
declare global {
  interface QivOldApi extends OlderNames {}
}
Object.assign(qiv.vq.api.qiv, olderNames);

declare global {
  interface QivOldEl extends OlderValues {
    invoke: Forwarder;
    getLocalValue: typeof getLocalValue;
  }
  interface Qiv extends OlderOperations {}
}
for (const name of olderValues) {
  qiv.el[name] = forwardTo(() => qiv.vq.api[name] as Forwarder);
}
qiv.el.invoke = forwardTo(() => qiv.vq.el.invoke as Forwarder);
qiv.el.getLocalValue = (expression) => qiv.vq.api.getLocalValue(expression);
for (const name of olderOperations) {
  qiv[name] = forwardTo(() => qiv.vq.api[name] as Forwarder);
}
