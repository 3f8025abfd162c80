import { loadScriptFile, runScript, withSourceUrl } from './script-file';

/** Scripts that the host page has brought along, by their own addresses. */
const keptScripts = new Map<string, () => void>();

/** Spares the script's load the way to the file. */
export function keepScript(url: string, script: () => void): void {
  keptScripts.set(url, script);
}

/** Loads one of the runtime's own scripts: it has run when this returns. */
export function loadOwnScript(url: string, onLoad: () => void, onError: (reason: unknown) => void): void {
  const kept = keptScripts.get(url);
  if (kept) {
    keptScripts.delete(url);
    runScript(url, kept, onLoad, onError);
  } else {
    loadScriptFile(url, false, onLoad, onError, (text) => withSourceUrl(text, url));
  }
}
