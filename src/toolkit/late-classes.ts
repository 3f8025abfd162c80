import { HyvObj } from './object-model';

/**
 * Publishes classes that few pages draw with: their script loads when one of the names is first read. By the type of
 * its exports, no name can be missing or too many.
 */
export function publishLate<Exports>(script: string, names: Record<keyof Exports, 1>): void {
  const owner = HyvObj.owner as Record<string, unknown>;
  for (const name of Object.keys(names)) {
    const publish = (value: unknown) =>
      Object.defineProperty(owner, name, { value, configurable: true, enumerable: true, writable: true });
    Object.defineProperty(owner, name, {
      configurable: true,
      get() {
        // A script that can't be loaded is asked for once.
        publish(undefined);
        zux.includeScript(script);
        return owner[name];
      },
      set: publish,
    });
  }
}
