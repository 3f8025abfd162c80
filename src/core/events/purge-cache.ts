import { level, logInfoResource } from '../base';
import { namesOf } from '../el/names';
import { known, type Null } from '../el/null-value';
import { PathEnd } from '../el/path-end';
import { toList } from '../el/values/callbacks';
import { logFine } from '../el/values/fine-log';
import { noteChange } from '../el/values/question';

const LABEL = 'qiv.vq.api.purgeCache';

interface Named {
  name: string;
}

/** Called by the Java side: clears the named values. The names come as a list, or as the list `result`. */
export function purgeCache(
  _request: unknown,
  response?: readonly Named[] | { result?: readonly Named[] | Null } | Null,
): void {
  const log = (text: string) => logFine('qiv.vq.api', 'purgeCache', () => text, level.FINER);
  logFine('qiv.vq.api', 'purgeCache', () => '****** purgeCache ******');
  const list = response && 'result' in response ? response.result : response;
  for (const entry of toList(known(list) as Named[] | undefined)) {
    try {
      const { name } = entry;
      removeCacheVariable(name);
      log(`purging '${name}' from the cache.`);
    } catch (error) {
      // Such as for one that isn't cached. The others are wrong all the same.
      logInfoResource('QIVInfoBundle', level.WARNING, LABEL, 'MSG_ERROR_PURGING_CACHE', error);
    }
  }
}

/** Drops a cached value, so that whoever shows it next asks for it. Top-level variables stay. */
export function removeCacheVariable(name: string): void {
  const [, path = name] = /^#\{(.+)\}$/s.exec(name) ?? [];
  const log = () => `-----> removing ${name} from the cache.`;
  logFine('qiv.vq.internal.el', 'removeCacheVariable', log);
  const { context } = qiv.vq.internal;
  const names = namesOf(`#{${path}}`) ?? [];
  const { baseObject, propertyName } = new PathEnd(context, names, false);
  if (baseObject !== null) {
    context.getELResolver().setValue(context, baseObject, propertyName, undefined);
    noteChange(names);
  }
}
