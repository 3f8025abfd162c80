import { onTestFinished, vi } from 'vitest';
import { ZuxNode, ZuxTag } from '../src/runtime';
import { COMMON } from '../src/runtime/page-language/tags';
import { showPage } from './show-page';

/** The runtime asks every tag for these. */
const ASKED_OF_ALL: ReadonlySet<string> = new Set([...COMMON, 'disabled', 'readOnly', 'visible']);

/** Shows a page with these rows, and lists what its components read of their tags: `image source` and so on. */
export function listReadAttributes(tags: string, rows: object[]): string[] {
  const read = new Set<string>();
  for (const type of [ZuxNode, ZuxTag]) {
    const { getAttribute } = type.prototype;
    const spy = vi.spyOn(type.prototype, 'getAttribute');
    onTestFinished(() => spy.mockRestore());
    spy.mockImplementation(function (this: ZuxNode | ZuxTag, name) {
      if (!ASKED_OF_ALL.has(name) && !/^(_|xmlns)/.test(name)) {
        read.add(`${(this instanceof ZuxNode ? this.getTag() : this).name} ${name}`);
      }
      return getAttribute.call(this as ZuxNode & ZuxTag, name) as never;
    });
  }
  showPage(tags, { rows });
  return [...read];
}
