import { loadFileWithAjax } from './fetch-text';

/**
 * Loads a script. With a transform its text is fetched, transformed and run as the body of a function,
 * so that a synchronous load has run when the call returns; without one the web view loads it by itself.
 */
export function loadScriptFile(
  url: string,
  async: boolean,
  onLoad: () => void,
  onError: (reason: unknown) => void,
  transform?: (text: string) => string,
): void {
  if (!transform) {
    const script = document.createElement('script');
    script.async = async;
    script.onload = onLoad;
    script.onerror = (reason) => {
      // With it would stay all that its callbacks know.
      script.remove();
      onError(reason);
    };
    script.src = url;
    document.head.append(script);
    return;
  }
  const run = (text: string) => {
    if (text) {
      runScript(url, () => new Function(transform(text)).call(window), onLoad, onError);
    } else {
      onError('Empty response');
    }
  };
  loadFileWithAjax(url, async, run, onError);
}

export function runScript(
  url: string,
  script: () => void,
  onLoad: () => void,
  onError: (reason: unknown) => void,
): void {
  try {
    script.call(window);
    onLoad();
  } catch (error) {
    console.error(url);
    console.error(error);
    onError(error);
  }
}

/** Names a script's text for the debugger. A line break in the address would end the comment and run the rest. */
export function withSourceUrl(text: string, url: string): string {
  return `${text}\n//@ sourceURL=${url.replace(/[\r\n\u2028\u2029]/g, '')}`;
}
