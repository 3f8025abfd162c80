import { Framework, getQueryString, getQueryStringParamValue, level } from '../base';

/** Reads a parameter of the page's address, whatever the case of its name. */
export function getQueryParameter(name: string): string | null | undefined {
  try {
    return getQueryStringParamValue(getQueryString().toLowerCase(), name.toLowerCase());
  } catch {
    const message = `query parameter '${name}' was not found.`;
    Framework.logp(level.WARNING, 'qiv.vq.internal.perf', 'getQueryParameter', message);
    return undefined;
  }
}

/** When the container started the application and this web view, in milliseconds; 0 when it doesn't say. */
export const appStartTime = Math.floor(Number(getQueryParameter('appStartTime'))) || 0;
export const webviewStartTime = Math.floor(Number(getQueryParameter('webviewStartTime'))) || 0;
