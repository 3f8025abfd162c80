import { vi } from 'vitest';

/**
 * Answers file requests from this record and everything else with a server's "not found" page, until
 * `vi.unstubAllGlobals()`. Returns the addresses asked for, in order.
 */
export function serveFiles(files: Record<string, string>): string[] {
  const asked: string[] = [];
  class ServedRequest {
    status = 0;
    responseText = '';
    onloadend?: () => void;
    private url = '';

    open(_method: string, url: string): void {
      this.url = url;
    }

    send(): void {
      asked.push(this.url);
      this.status = this.url in files ? 200 : 404;
      this.responseText = files[this.url] ?? '<h1>Not found</h1>';
      this.onloadend?.();
    }
  }
  vi.stubGlobal('XMLHttpRequest', ServedRequest);
  return asked;
}
