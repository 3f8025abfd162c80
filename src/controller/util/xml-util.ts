import { findXmlProblem, keepText, loadFileWithAjax } from '../../core/base';
import { severe, warning } from './log-util';

/** The file's text, empty when there is no such file; null when nobody answers. */
export function loadXmlWithAjax(path: string): string | null {
  let answer: string | null = null;
  loadFileWithAjax(
    path,
    false,
    (text) => {
      answer = text;
    },
    () => undefined,
  );
  return answer;
}

export function loadXmlFile(path: string): Document | null {
  const text = loadXmlWithAjax(path);
  if (!text) {
    warning(`failed to load XML for document: ${path}`);
    return null;
  }
  const file = new DOMParser().parseFromString(text, 'text/xml');
  const problem = findXmlProblem(file);
  if (problem) {
    severe(`${path}: ${problem}`);
  }
  return file;
}

export function doesFileExist(path: string): boolean {
  return Boolean(loadXmlWithAjax(path));
}

/** Whether the document holds task flows; the path may name one of them after a "#". */
export function isTaskFlowDocument(path: string): boolean {
  const hash = path.indexOf('#');
  const text = loadXmlWithAjax(hash > 0 ? path.slice(0, hash) : path);
  if (text === null) {
    throw new Error(`failed to read entry point document ${path}`);
  }
  const isTaskFlow = text.indexOf('qivc-mobile-config') > 0;
  if (text && !isTaskFlow) {
    // It is the page to be displayed next.
    keepText(path, text);
  }
  return isTaskFlow;
}

/** The element's first piece of text as written, blanks included; a CDATA section is none. */
export function getNodeText(element: Element | null | undefined): string | null {
  const nodes = element ? [...element.childNodes] : [];
  return nodes.find((node) => node.nodeType === Node.TEXT_NODE)?.nodeValue || null;
}
