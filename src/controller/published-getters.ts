import * as activities from './flows/activities';
import { ActivityId } from './flows/activity-id';
import { ControlFlowCase, ControlFlowRule } from './flows/control-flow-rule';
import { ManagedBeanDefinition, ManagedPropertyDefinition } from './flows/managed-beans';
import { TaskFlowDefinition, TaskFlowInputParameter } from './flows/task-flow-definition';
import { TaskFlowId } from './flows/task-flow-id';
import { TaskFlowStackEntry } from './state/task-flow-stack-entry';

const activity = { getActivityType: 'activityType', getActivityId: 'activityId' } as const;

/** Whoever reads the controller's records through the published names uses getters. */
export function publishGetters(): void {
  addGetters(TaskFlowId, { getDocumentUri: 'documentUri', getLocalTaskFlowId: 'localTaskFlowId' });
  addGetters(ActivityId, { getTaskFlowId: 'taskFlowId', getLocalActivityId: 'localActivityId' });
  addGetters(TaskFlowStackEntry, {
    getInstanceId: 'instanceId',
    getTaskFlowDefinition: 'taskFlowDefinition',
    getTaskFlowCallActivity: 'taskFlowCallActivity',
    getCallingViewActivityId: 'callingViewActivityId',
  });
  addGetters(TaskFlowDefinition, {
    getTaskFlowId: 'taskFlowId',
    getDefaultActivityId: 'defaultActivityId',
    getInitializer: 'initializer',
    getFinalizer: 'finalizer',
    getInputParameters: 'inputParams',
    getReturnValues: 'returnValues',
    getActivities: 'activities',
    getControlFlowRules: 'controlFlowRules',
    getBeanDefinitions: 'beanDefinitions',
  });
  addGetters(TaskFlowInputParameter, {
    getName: 'name',
    getValueExpression: 'valueExpression',
    getType: 'type',
    isRequired: 'required',
  });
  addGetters(ControlFlowRule, {
    getFromActivityId: 'fromActivityId',
    getControlFlowCases: 'controlFlowCases',
  });
  addGetters(ControlFlowCase, {
    getOutcome: 'outcome',
    getGuardCondition: 'guardCondition',
    getTargetActivityId: 'targetActivityId',
    getTransition: 'transition',
  });
  addGetters(activities.ViewActivity, { ...activity, getVldDocumentPath: 'vdlDocumentPath' });
  addGetters(activities.RouterActivity, {
    ...activity,
    getCases: 'cases',
    getDefaultOutcome: 'defaultOutcome',
  });
  addGetters(activities.RouterCase, { getExpression: 'expression', getOutcome: 'outcome' });
  addGetters(activities.MethodCallActivity, {
    ...activity,
    getMethodElExpression: 'methodElExpression',
    getDefaultOutcome: 'defaultOutcome',
    isConvertToString: 'convertToString',
    getParameters: 'parameters',
    getReturnValue: 'returnValue',
  });
  addGetters(activities.MethodCallParameter, { getType: 'type', getValueExpression: 'valueExpression' });
  addGetters(activities.TaskFlowReturnActivity, { ...activity, getOutcomeName: 'outcomeName' });
  addGetters(activities.TaskFlowCallActivity, {
    ...activity,
    getTaskFlowReference: 'taskFlowReference',
    getDynamicTaskFlowIdElExpression: 'dynamicTaskFlowIdElExpression',
    getInputParameters: 'inputParameters',
    getInputParameterMapElExpression: 'inputParameterMapElExpression',
    getReturnValues: 'returnValues',
    getBeforeListener: 'beforeListener',
    getAfterListener: 'afterListener',
  });
  addGetters(activities.TaskFlowCallParameter, {
    getName: 'name',
    getValueExpression: 'valueExpression',
    getPassByValue: 'passByValue',
  });
  addGetters(ManagedBeanDefinition, {
    getBeanName: 'beanName',
    getBeanClass: 'beanClass',
    getBeanScope: 'beanScope',
    getManagedProperties: 'managedProperties',
  });
  addGetters(ManagedPropertyDefinition, { getName: 'name', getType: 'type', getValue: 'value' });
}

function addGetters<T extends object>(type: { prototype: T }, getters: Record<string, keyof T>): void {
  for (const [name, field] of Object.entries(getters)) {
    Object.defineProperty(type.prototype, name, {
      value(this: T) {
        return this[field];
      },
    });
  }
}
