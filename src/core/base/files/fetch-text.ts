import { isForeign } from '../addresses/foreign-address';

/** Texts that came before the load that uses them. */
const keptTexts = new Map<string, string>();

/** Spares the file's next load the way to the file. */
export function keepText(url: string, text: string): void {
  keptTexts.set(url, text);
}

/**
 * Fetches a file as text. Only a synchronous fetch can report "No response"; a file that isn't there
 * gives the empty text, since the text of a server's error page must not be taken for the file. Nor must
 * that of another server, to which the page's own one has led on.
 */
export function loadFileWithAjax(
  url: string,
  async: boolean,
  onText: (text: string) => void,
  onError: (reason: string) => void,
): void {
  const kept = keptTexts.get(url);
  if (kept !== undefined) {
    keptTexts.delete(url);
    if (async) {
      queueMicrotask(() => onText(kept));
    } else {
      onText(kept);
    }
    return;
  }
  const request = new XMLHttpRequest();
  const handOn = () => {
    const isRefused = request.status >= 400 || (isForeign(request.responseURL) && !isForeign(url));
    onText(isRefused ? '' : request.responseText);
  };
  if (async) {
    request.onloadend = handOn;
    request.open('GET', url);
    request.send();
    return;
  }
  try {
    request.open('GET', url, false);
    request.send();
  } catch {
    onError('No response');
    return;
  }
  handOn();
}
