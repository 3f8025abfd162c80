import { level } from '../../base';
import { snapshot } from '../../perf/timing';
import { parse } from '../parser';
import type { NameValuePair } from './callbacks';
import { logFine } from './fine-log';
import { writePairs } from './set-local-value';

/**
 * Writes the pairs of a reply into the cache. An index may be read from another pair, so plain paths go
 * first, and a text that stands inside another one before that.
 */
export function cacheResult(_request: unknown, reply: unknown): void {
  if (!Array.isArray(reply)) {
    return;
  }
  const pairs = (reply as NameValuePair[]).filter(({ name }) => isCacheable(name));
  const indexed = pairs.filter(({ name }) => name.includes('['));
  indexed.sort((a, b) => a.name.length - b.name.length);
  for (const pair of [...pairs.filter(({ name }) => !name.includes('[')), ...indexed]) {
    if (pair['.exception']) {
      snapshot('qiv.vq.internal.el.cacheResult', `Caching [${pair.name}] as an exception`);
    }
    writePairs([pair], [], []);
  }
}

function isCacheable(name: string): boolean {
  const isPath = parse(name).isPath();
  if (!isPath) {
    logFine(
      'qiv.vq.internal.el',
      'cacheResult',
      () => `not caching complex expression [${name}].`,
      level.FINER,
    );
  }
  return isPath;
}
