import { Framework, findXmlProblem, level, loadFileWithAjax } from '../../core/base';
import { includeTagCode } from './includes';
import { ZuxTag } from './zux-tag';

/** Reads a page file and brings the code of its tags. */
export function loadXmlFile(
  url: string,
  async: boolean,
  success: (root: ZuxTag) => void,
  failure: (reason: string) => void,
): void {
  const include = (root: ZuxTag) => {
    includeTagCode(root);
    success(root);
  };
  readPageFile(url, async, include, failure);
}

/** Only reads it, for whoever has to ask the model before its code comes. */
export function readPageFile(
  url: string,
  async: boolean,
  success: (root: ZuxTag) => void,
  failure: (reason: string) => void,
): void {
  const read = (text: string) => {
    if (!text) {
      failure('Empty response');
      return;
    }
    const page = new DOMParser().parseFromString(text, 'text/xml');
    const problem = findXmlProblem(page);
    if (problem) {
      Framework.logp(level.SEVERE, 'zux', 'loadXmlFile', `${url}: ${problem}`);
      failure('No root view tag found');
      return;
    }
    success(new ZuxTag(null, page.documentElement));
  };
  loadFileWithAjax(url, async, read, failure);
}
