import type { HostCallback, HyvBaseComponentEvent } from '../interaction/events/component-event';
import { HyvObj } from '../object-model';

/** The component's way to the page that hosts it. Only `dispatchEvent` has a receiver there. */
export class HyvHostExt extends HyvObj {
  static readonly LOG_OFF = 1;
  static readonly LOG_SEVERE = 2;
  static readonly LOG_WARNING = 3;
  static readonly LOG_INFO = 4;
  static readonly LOG_CONFIG = 5;
  static readonly LOG_FINE = 6;
  static readonly LOG_FINER = 7;
  static readonly LOG_FINEST = 8;
  static readonly LOG_ALL = 9;
  static readonly PERF_PROFILING = 0;
  static readonly PERF_TIMING = 1;
  static readonly PPR_ATTRIB_HSS = 'hideShowSeriesInfo';
  static readonly PPR_ATTRIB_HS_LAYERS = '_hideShowLayersInfo';
  static readonly PPR_ATTRIB_SEL = 'selectionInfo';
  static readonly PPR_ATTRIB_PIE_EXPLODE = 'pieSliceExplodeInfo';

  sendPPRProperty(_componentId: string, _attribute: string, _value: unknown): void {}
  sendPPR(_componentId: string): void {}
  sendPPRNonBlocking(_componentId: string): void {}
  callHost(_call: string): void {}
  callHostWithParam(_call: string, _parameter: unknown): void {}

  getLogLevel(): number | undefined {
    const ask = (globalThis as { qiv_hyv_fpGetLogLevel?: () => number }).qiv_hyv_fpGetLogLevel;
    return ask?.();
  }

  log(_message: string, _level: number = HyvHostExt.LOG_INFO): void {}
  msg(_message: string): void {}
  perf(_message: string, _mode: number): void {}
  requestRefresh(): void {}

  /** Hands a component's event to the host's callback. */
  dispatchEvent(
    _callback: HostCallback | null | undefined,
    _owner: unknown,
    _component: unknown,
    _event: HyvBaseComponentEvent,
  ): void {}
}
