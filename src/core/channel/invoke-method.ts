import type { Failures, Successes } from '../el/values/callbacks';

/** One call of a Java method. It travels as it stands. */
export interface JavaMethodRequest {
  classname: string;
  method: string;
  params: unknown[];
  /** Present when the native side started the call for a feature. */
  featureId?: string;
}

/** Calls a Java method. The last two arguments are the success and failure callbacks, one or a list each. */
export function invokeMethod(classname: string, method: string, ...rest: unknown[]): void {
  qiv.vq.internal.api.invokeMethod(null, classname, method, ...rest);
}

export function invokeMethodOfFeature(
  featureId: string | null | undefined,
  classname: string,
  method: string,
  ...rest: unknown[]
): void {
  const [success, failure] = rest.slice(-2) as [Successes?, Failures?];
  const request: JavaMethodRequest = { classname, method, params: rest.slice(0, -2) };
  qiv.vq.internal.context.invokeJavaMethod(featureId, request, success, failure);
}
