import { eventOf } from './event-of';

/** The user has chosen something on a map that does more than being selected. */
export class HyvMapActionEvent extends eventOf('action', 'getClientId', 'getRowKey', 'getAction')<
  [clientId: string | null, rowKey: unknown, action: string | null]
> {}
