import { HyvBaseComponentEvent } from './events/component-event';
import type { LogicalObject } from './logical-object';

/** Tells which item an event concerns: what the item says by itself, or else its id. */
export function addContextInfo(item: LogicalObject, event: HyvBaseComponentEvent): void {
  if (item.getContextCallback && item.getContextCallbackObj) {
    const receiver = item.getContextCallbackObj();
    if (receiver) {
      item.getContextCallback()?.call(receiver, event);
    }
  } else {
    event.addParam(HyvBaseComponentEvent.CLIENT_ROW_KEY, item.getId?.());
  }
}
