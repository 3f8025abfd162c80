/*
 * Passes on the core's URL readers and adds a flag check in which a missing parameter counts as
 * false.
 */
import { getUrlParamValue } from '../../core/base';
import { resultToBoolean } from './result-to-boolean';

export {
  getEntryPointDocumentPath,
  getFeatureRoot,
  getParamEndIndex,
  getParamStartIndex,
  getUrlParamValue,
} from '../../core/base';

export function getZuxDtMode(query: string | null): boolean {
  return resultToBoolean(unescape(getUrlParamValue(query, 'zux_dtmode') ?? ''));
}
