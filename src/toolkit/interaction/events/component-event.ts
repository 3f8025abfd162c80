import { HyvObj } from '../../object-model';

/** A host hears of events alone, or with the component that they come from. */
export type HostCallback = { hear(event: HyvBaseComponentEvent, component?: unknown): void }['hear'];

/** What a component tells its host, or another component. */
export class HyvBaseComponentEvent extends HyvObj {
  /** The parameter that names the data item behind an event. */
  static readonly CLIENT_ROW_KEY = 'clientRowKey';

  private __keys?: string[];
  private __values?: unknown[];

  constructor(readonly type: string) {
    super();
  }

  getType(): string {
    return this.type;
  }

  getParamKeys(): string[] | undefined {
    return this.__keys;
  }

  _getParamValues(): unknown[] | undefined {
    return this.__values;
  }

  addParam(key: string, value: unknown): void {
    this.__keys ??= [];
    this.__values ??= [];
    this.__keys.push(key);
    this.__values.push(value);
  }

  /** The first value of a key that was added more than once. */
  getParamValue(key?: string | null): unknown {
    const index = key ? (this.__keys?.indexOf(key) ?? -1) : -1;
    return index < 0 ? null : this.__values?.[index];
  }
}
