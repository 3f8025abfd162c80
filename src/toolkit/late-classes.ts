import { HyvObj } from './object-model';

/** Publishes classes that few pages draw with: their script loads when one of the names is first read. */
export function publishLate(script: string, names: readonly string[]): void {
  const { owner } = HyvObj;
  if (!owner) {
    return;
  }
  for (const name of names) {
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
