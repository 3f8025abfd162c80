/*
 * Hands events on to HyvEventDispatcher with their arguments as they came.
 */
import { HyvEventDispatcher, HyvHostExt } from '../../toolkit';

export class HyvSvgHostExt extends HyvHostExt {
  override dispatchEvent(...args: Parameters<HyvHostExt['dispatchEvent']>): void {
    HyvEventDispatcher.dispatchEvent(...args);
  }
}
