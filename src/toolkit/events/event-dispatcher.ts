import type { HostCallback, HyvBaseComponentEvent } from '../interaction/events/component-event';

/** Tells the host what has happened in a component. */
export function dispatchEvent(
  callback: HostCallback | null | undefined,
  owner: unknown,
  component: unknown,
  event: HyvBaseComponentEvent,
): void {
  if (typeof callback === 'function') {
    callback.call(owner, event, component);
  }
}
