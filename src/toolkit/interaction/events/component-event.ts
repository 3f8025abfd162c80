import { HyvObj } from '../../object-model';

/** A host hears of events alone, or with the component that they come from. */
export type HostCallback = { hear(event: HyvBaseComponentEvent, component?: unknown): void }['hear'];

/** What a component tells its host, or another component. */
export class HyvBaseComponentEvent extends HyvObj {
  /** The parameter that names the data item behind an event. */
  static readonly CLIENT_ROW_KEY = 'clientRowKey';

  private keys?: string[];
  private values?: unknown[];

  constructor(readonly type: string) {
    super();
  }

  getType(): string {
    return this.type;
  }

  getParamKeys(): string[] | undefined {
    return this.keys;
  }

  _getParamValues(): unknown[] | undefined {
    return this.values;
  }

  addParam(key: string, value: unknown): void {
    this.keys ??= [];
    this.values ??= [];
    this.keys.push(key);
    this.values.push(value);
  }

  /** The first value of a key that was added more than once. */
  getParamValue(key?: string | null): unknown {
    const index = key ? (this.keys?.indexOf(key) ?? -1) : -1;
    return index < 0 ? null : this.values?.[index];
  }
}
