import { readActivity } from './read-activity';
import { readBean, readCase, readParameter, readProperty, readRule, readTaskFlow } from './read-task-flow';
import type { TaskFlowId } from './task-flow-id';

/** By their published names, for scripts that have elements of a flow at hand. */
export const xmlParsers = {
  TaskFlowDefinitionXmlParser: {
    parse: (documentPath: string | null, _file: unknown, element?: Element | null) =>
      element ? readTaskFlow(documentPath, element) : null,
  },
  ActivityXmlParser: parserOf(readActivity),
  ControlFlowRuleXmlParser: parserOf(readRule),
  ControlFlowCaseXmlParser: parserOf(readCase),
  TaskFlowInputParameterXmlParser: parserOf((_flowId, element) => readParameter(element)),
  ManagedBeanDefinitionXmlParser: parserOf((_flowId, element) => readBean(element)),
  ManagedPropertyDefinitionXmlParser: { parse: readProperty },
};

/** The ids say already in which document the flow is. */
function parserOf<T>(read: (flowId: TaskFlowId | null, element: Element) => T) {
  return {
    parse: (_documentPath: string | null, flowId: TaskFlowId | null, element: Element) =>
      read(flowId, element),
  };
}
