import { HyvBaseComponentEvent } from './component-event';

/** The user has chosen something on a map that does more than being selected. */
export class HyvMapActionEvent extends HyvBaseComponentEvent {
  static readonly TYPE = 'action';

  constructor(
    private readonly clientId: string | null,
    private readonly rowKey: unknown,
    private readonly action: string | null,
  ) {
    super(HyvMapActionEvent.TYPE);
  }

  getClientId(): string | null {
    return this.clientId;
  }

  getRowKey(): unknown {
    return this.rowKey;
  }

  getAction(): string | null {
    return this.action;
  }
}
