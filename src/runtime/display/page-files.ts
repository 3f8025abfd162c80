import { Deferred, type Result } from '../../platform/dom';
import { readPageFile } from '../tags/page-file';
import type { ZuxTag } from '../tags/zux-tag';

const pages = new Map<string, Result<ZuxTag>>();

/** The tags of a page's file, which is read once. A file that can't be read is tried again the next time. */
export function loadPage(path: string): Result<ZuxTag> {
  const known = pages.get(path);
  if (known) {
    return known;
  }
  const page = new Deferred<ZuxTag>();
  pages.set(path, page);
  const url = qivc.Util.addFeatureRootPrefix(path);
  readPageFile(
    url,
    true,
    (root) => page.resolve(root),
    () => {
      pages.delete(path);
      page.reject(new Error(`Unable to load the XML file: ${url}`));
    },
  );
  return page;
}
