import { inWww } from '../core/base';
import { HyvObj } from './object-model';

/** Where the toolkit's scripts are, on a page that has loaded them by itself. */
const folder = (document.currentScript as HTMLScriptElement | null)?.src;

/**
 * Publishes classes that few pages draw with: their script loads when one of the names is first read. By the type of
 * its exports, no name can be missing or too many.
 */
export function publishLate<Exports>(script: string, names: Record<keyof Exports, 1>): void {
  const owner = HyvObj.owner as Record<string, unknown>;
  // Where this script runs once more, theirs wouldn't come again.
  for (const name of Object.keys(names).filter((key) => !(key in owner))) {
    const publish = (value: unknown) =>
      Object.defineProperty(owner, name, { value, configurable: true, enumerable: true, writable: true });
    Object.defineProperty(owner, name, {
      configurable: true,
      get() {
        // A script that can't be loaded is asked for once.
        publish(undefined);
        load(script);
        return owner[name];
      },
      set: publish,
    });
  }
}

/** The script has run when this returns. */
function load(script: string): void {
  if ('zux' in globalThis) {
    zux.includeScript(inWww(`js/toolkit/${script}`));
  } else {
    const request = new XMLHttpRequest();
    request.open('GET', new URL(script, folder), false);
    request.send();
    document.head.append(Object.assign(document.createElement('script'), { text: request.responseText }));
  }
}
