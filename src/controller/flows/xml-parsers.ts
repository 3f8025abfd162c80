import * as activities from './read-activity';
import { readBean, readCase, readParameter, readProperty, readRule, readTaskFlow } from './read-task-flow';
import type { TaskFlowId } from './task-flow-id';

/** By their published names, for scripts that have elements of a flow at hand. */
export const xmlParsers = {
  TaskFlowDefinitionXmlParser: {
    parse: (documentPath: string | null, _file: unknown, element?: Element | null) =>
      element ? readTaskFlow(documentPath, element) : null,
  },
  ActivityXmlParser: {
    parse: inFlow(activities.readActivity),
    parseViewActivity: inFlow(activities.readView),
    parseRouterActivity: inFlow(activities.readRouter),
    parseRouterCase: alone(activities.readRouterCase),
    parseMethodCallActivity: inFlow(activities.readMethodCall),
    parseMethodCallParam: alone(activities.readMethodParameter),
    parseTaskFlowReturnActivity: inFlow(activities.readTaskFlowReturn),
    parseTaskFlowCallActivity: inFlow(activities.readTaskFlowCall),
    parseTaskFlowCallParam: alone(activities.readCallParameter),
  },
  ControlFlowRuleXmlParser: { parse: inFlow(readRule) },
  ControlFlowCaseXmlParser: { parse: inFlow(readCase) },
  TaskFlowInputParameterXmlParser: { parse: alone(readParameter) },
  ManagedBeanDefinitionXmlParser: { parse: alone(readBean) },
  ManagedPropertyDefinitionXmlParser: { parse: readProperty },
};

/** The ids say already in which document the flow is. */
function inFlow<T>(read: (flowId: TaskFlowId | null, element: Element) => T) {
  return (_documentPath: string | null, flowId: TaskFlowId | null, element: Element) => read(flowId, element);
}

function alone<T>(read: (element: Element) => T) {
  return inFlow((_flowId, element) => read(element));
}
