import type { Failures, Successes } from './callbacks';

/** Calls the Java class that holds the application's model. */
export function invokeModel(
  method: string,
  params: readonly unknown[],
  success?: Successes,
  failure?: Failures,
): void {
  qiv.vq.api.invokeMethod('vantrel.qivvq.framework.api.Model', method, ...params, success, failure);
}

interface NativeRoot {
  container?: { internal?: { device?: { integration?: { vmchannel?: object } } } };
}

/** Whether the native side is there to carry calls to Java; without it the pages run on mock data. */
export function isJavaAvailable(): boolean {
  return (window as NativeRoot).container?.internal?.device?.integration?.vmchannel !== undefined;
}
