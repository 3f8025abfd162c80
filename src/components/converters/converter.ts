import { isNull, perf } from '../../core';
import { level, logInfoResource } from '../../core/base';
import type { Converter } from '../../runtime';

interface Conversions {
  getAsString: (value: unknown, fractionDigits?: number) => unknown;
  getAsObject: (text: string, label?: string, former?: unknown) => unknown;
}

/** The factory's name stands for the converter in timings and log lines; values may be secret. */
export function createConverter(factory: string, conversions: Conversions): Converter {
  const convert = (method: keyof Conversions, conversion: () => unknown) => {
    const block = `${factory}.converter.${method}`;
    const log = (key: string, ...names: string[]) =>
      logInfoResource(qiv.vq.resource.ZUXInfoBundleName, level.INFO, method, key, ...names);
    perf.start(block);
    converter.failed = false;
    converter.message = undefined;
    try {
      log('MSG_CONVERTING', factory);
      const result = conversion();
      log('MSG_CONVERTED', factory, typeof result);
      return result;
    } catch (error) {
      converter.failed = true;
      converter.message = error instanceof Error ? error.message : String(error);
      qiv.vq.internal.zux.errorHandlerImpl(null, error);
      return '';
    } finally {
      perf.stop(block);
    }
  };
  const converter = {
    failed: false,
    message: undefined as string | undefined,
    getAsString: (value: unknown, fractionDigits?: number) =>
      convert('getAsString', () => (isEmpty(value) ? '' : conversions.getAsString(value, fractionDigits))),
    getAsObject: (text: unknown, label?: string, former?: unknown) =>
      convert(
        'getAsObject',
        () => (typeof text === 'string' ? conversions.getAsObject(text, label, former) : text) ?? '',
      ),
  };
  return converter;
}

function isEmpty(value: unknown): boolean {
  return value === undefined || value === '' || isNull(value);
}
