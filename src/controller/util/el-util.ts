import {
  addVariable,
  getContextId,
  getPresentValue,
  invoke,
  isException,
  type NameValuePair,
  PartialRecord,
  popPageFlowScope as popModelScope,
  pushPageFlowScope as pushModelScope,
  setContext,
  setValue as setModelValues,
} from '../../core';
import type { ManagedBeanDefinition, ManagedPropertyDefinition } from '../flows/managed-beans';
import type { ViewHistoryItem } from '../state/view-history-item';
import { fine, warning } from './log-util';

// The one door to the model. Without the Java side it leads to what stands as `ElUtilMock`, which others may replace.

export type Success<T = unknown> = (request?: unknown, answer?: T) => void;
export type Failure = (request: unknown, error: unknown) => void;
export type PairsCallback = (request: unknown, pairs: NameValuePair[]) => void;

export const useMockEl = () => !qiv.vq.internal.isJavaAvailable?.();
export const useMockContext = useMockEl;

export function getValue(expression: string, success: PairsCallback, failure: Failure): void {
  if (useMockEl()) {
    qivc.internal.ElUtilMock.getValue(expression, success, failure);
  } else {
    getValues([expression], success, failure);
  }
}

/** Hands on one pair for each expression, in their order. */
export function getValues(expressions: string[], success: PairsCallback, failure: Failure): void {
  if (useMockEl()) {
    qivc.internal.ElUtilMock.getValues(expressions, success, failure);
    return;
  }
  const count = expressions.length;
  // The terms of the expressions stand behind them in the reply.
  const readReply = (request: unknown, reply: NameValuePair[]) => {
    const pairs = Array.isArray(reply) ? reply.slice(0, count) : [];
    const failed = pairs.find(hasFailed);
    if (failed) {
      failure(request, failed.value);
    } else if (pairs.length < count) {
      failure(request, 'the model gave no value');
    } else {
      success(request, pairs);
    }
  };
  getPresentValue(expressions, readReply, failure);
}

/** The Java side flags what it couldn't read or write in a reply that counts as successful. */
function hasFailed(pair: NameValuePair): boolean {
  return pair['.exception'] === true || isException(pair.value);
}

export function setValues(pairs: NameValuePair[], success: Success, failure: Failure): void {
  if (useMockEl()) {
    qivc.internal.ElUtilMock.setValue(pairs, success, failure);
    return;
  }
  const readReply = (request: unknown, reply: unknown) => {
    const failed = Array.isArray(reply) && reply.find(hasFailed);
    if (failed) {
      failure(request, failed.value);
    } else {
      success(request, reply);
    }
  };
  setModelValues(pairs, readReply, failure);
}
export const setValue = setValues;

export function invokeMethod(
  method: string,
  classes: string[],
  values: unknown[],
  success: Success,
  failure: Failure,
): void {
  if (!classes) {
    warning('ElUtil.invokeMethod() passed null argTypes.  This is likely to fail.');
  }
  if (!values) {
    warning('ElUtil.invokeMethod() passed null argValues.  This is likely to fail.');
  }
  if (useMockEl()) {
    qivc.internal.ElUtilMock.invokeMethod(method, classes, values, success, failure);
  } else {
    invoke(method, values, null, classes, success, failure);
  }
}

export function setBindingContainerPath(path: string | null, success: Success, failure: Failure): void {
  if (useMockContext()) {
    fine('using mock setBindingContainerPath');
    success();
  } else {
    fine(`setting binding container to: ${path}`);
    setContext(path, success, failure);
  }
}

export function getCurrentBindingContainerPath(success: Success, failure: Failure): void {
  if (useMockContext()) {
    fine('using mock getBindingContainerPath');
    success(null, null);
  } else {
    getContextId(success, failure);
  }
}

export function pushPageFlowScope(success: Success, failure: Failure): void {
  if (useMockContext()) {
    fine('pushing a pageFlowScope');
    success();
  } else {
    leavePageFlow();
    pushModelScope(withEmptyScope(success), failure);
  }
}

export function popPageFlowScope(success: Success, failure: Failure): void {
  if (useMockContext()) {
    fine('popping the pageFlowScope');
    success();
  } else {
    leavePageFlow();
    popModelScope(withEmptyScope(success), failure);
  }
}

/** What the user enters from now on would go into another flow's scope. */
function leavePageFlow(): void {
  qiv.vq.internal.zux.leavePageFlow?.();
}

/** The web view keeps one page-flow scope: what it holds belongs to the flow that was on top until now. */
function withEmptyScope(success: Success): Success {
  return (request, reply) => {
    addVariable('pageFlowScope', new PartialRecord());
    success(request, reply);
  };
}

export function setBeanDefinitions(
  definitions: ManagedBeanDefinition[],
  success: Success,
  failure: Failure,
): void {
  if (useMockEl()) {
    qivc.internal.ElUtil.currentBeanDefs = definitions;
    success();
  } else {
    fine(`defining ${definitions.length} managed beans`);
    qiv.vq.internal.mb.setBeanDefinitions(createBeanDefinitions(definitions), success, failure);
  }
}

/** The beans as the Java side reads them. */
export function createBeanDefinitions(definitions: ManagedBeanDefinition[]) {
  return definitions.map(
    (bean) =>
      new qiv.vq.internal.mb.ManagedBeanDefinition(
        bean.beanName,
        bean.beanClass,
        bean.beanScope,
        createPropDefinitions(bean.managedProperties),
      ),
  );
}

export function createPropDefinitions(properties: ManagedPropertyDefinition[]) {
  return properties.map(
    ({ name, type, value }) => new qiv.vq.internal.mb.ManagedPropertyDefinition(name, type, value),
  );
}

/** Tells the page runtime which view's state is current now, and whether it is shown for the first time. */
export function setVqContextInstance(item: ViewHistoryItem, isNew: boolean): void {
  if (qiv.vq.internal.useNavHandlerViewHistory) {
    qiv.vq.internal.zux.setVqContextInstance?.(item, isNew);
  }
}

/** Lets the page runtime forget the state of a view that has left the history. */
export function removeVqContextInstance(item: ViewHistoryItem): void {
  if (qiv.vq.internal.useNavHandlerViewHistory) {
    qiv.vq.internal.zux.removeVqContextInstance?.(item);
  }
}
