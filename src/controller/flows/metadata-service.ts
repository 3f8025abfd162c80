import { findXmlProblem } from '../../core/base';
import { addFeatureRootPrefix } from '../util/feature-root';
import { fine, severe } from '../util/log-util';
import { loadXmlFile } from '../util/xml-util';
import { readTaskFlow } from './read-task-flow';
import type { TaskFlowDefinition } from './task-flow-definition';
import type { TaskFlowId } from './task-flow-id';

const BOOTSTRAP_FILE = 'qivc-mobile-config.xml';

/** Finds a bounded flow in its file. One of the callbacks has run when the call returns. */
export function getTaskFlowDefinition(
  id: TaskFlowId,
  success: (id: TaskFlowId, definition: TaskFlowDefinition) => void,
  failure: (id: TaskFlowId, message: string) => void,
): void {
  const path = addFeatureRootPrefix(id.documentUri);
  fine(`attempting to load task flow file: ${path}`);
  const file = isInPublicFolder(path) ? loadXmlFile(path) : null;
  if (!file) {
    severe(`failed to load task flow file ${path}`);
    failure(id, 'task flow DOM is null');
    return;
  }
  const flows = elementsOf(file, 'task-flow-definition');
  fine(`number of task-flow-definition elements in the file = ${flows.length}`);
  const element = flows.find((flow) => flow.getAttribute('id') === id.localTaskFlowId);
  if (element) {
    success(id, readTaskFlow(id.documentUri, element));
  } else {
    failure(id, 'failed to find task flow definition');
  }
}

/** A flow's name may come from data, which must not bring flows of its own. Some servers read an escape as a slash. */
function isInPublicFolder(path: string): boolean {
  const folder = new URL(addFeatureRootPrefix('./'), document.baseURI).href;
  const { href } = new URL(path, document.baseURI);
  return href.startsWith(folder) && !/%(2f|5c)/i.test(href.slice(folder.length));
}

/** Reads the feature's unbounded flow. */
export function readBootstrapFlow(): TaskFlowDefinition {
  fine('loading bootstrap metadata ...');
  const file = loadXmlFile(addFeatureRootPrefix(BOOTSTRAP_FILE));
  if (!file) {
    throw logged(`bootstrap metadata document ${BOOTSTRAP_FILE} is null`);
  }
  const [element, ...more] = elementsOf(file, 'qivc-mobile-config');
  if (!element || more.length) {
    throw logged('failed to find qivc-mobile-config element in bootstrap metadata document');
  }
  return readTaskFlow(null, element);
}

/** The parser gives the readable part of a broken file: half a flow would lead people astray. */
function elementsOf(file: Document, name: string): Element[] {
  return findXmlProblem(file) ? [] : [...file.getElementsByTagName(name)];
}

function logged(message: string): Error {
  severe(message);
  return new Error(message);
}
