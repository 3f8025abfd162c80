import { loadFileWithAjax } from './fetch-text';

/** Fetches a JSON file. An error that `onLoad` raises is reported like a fault in the file. */
export function loadJsonFile<T>(
  url: string,
  async: boolean,
  onLoad: (value: T) => void,
  onError: (reason: string) => void,
): void {
  const read = (text: string) => {
    if (!text) {
      onError('Empty response');
      return;
    }
    try {
      onLoad(JSON.parse(text));
    } catch (error) {
      onError(`JSON failure: ${error}`);
    }
  };
  loadFileWithAjax(url, async, read, onError);
}
