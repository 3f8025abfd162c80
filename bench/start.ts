/*
 * Measures how long a page takes from navigation until it is shown, and how much it loads. Each
 * round uses a new page and adds one time, of which the median is reported. The requests and their
 * sizes come from the last round alone, since each round replaces `files`.
 */
import { gzipSync } from 'node:zlib';
import type { Page } from 'playwright';
import { median } from './measure';

const ROUNDS = 7;
const kilobytes = (bytes: number) => `${Math.round(bytes / 1024)} KB`;

/** From the request for the host page until the first page stands. */
export async function measureStart(open: (path: string) => Promise<Page>, path: string): Promise<string> {
  const times: number[] = [];
  let files: { isScript: boolean; size: number }[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    // Starts blank so that the listener is in place before the first request, and opening the page
    // isn't timed.
    const page = await open('about:blank');
    const bodies: Promise<Buffer>[] = [];
    const urls: string[] = [];
    page.on('response', (response) => {
      // Address and body are added together, so the same index finds both later.
      urls.push(new URL(response.url()).pathname);
      bodies.push(response.body());
    });
    const start = Date.now();
    await page.goto(path);
    await showsItsPage(page);
    times.push(Date.now() - start);
    // Stops collecting before the bodies are awaited, so that late responses don't join the list.
    page.removeAllListeners('response');
    // Sizes are those after gzip, whatever the server sent. Scripts are .js files below /js/,
    // except in /js/resource/.
    files = (await Promise.all(bodies)).map((body, i) => ({
      isScript: /\/js\/(?!resource\/).*\.js$/.test(urls[i]),
      size: gzipSync(body).length,
    }));
    await page.context().close();
  }
  const sum = (some: typeof files) => kilobytes(some.reduce((total, { size }) => total + size, 0));
  const scripts = files.filter(({ isScript }) => isScript);
  return (
    `${median(times)} ms, ${files.length} requests, ${sum(files)} packed; ` +
    `${scripts.length} of them scripts with ${sum(scripts)}`
  );
}

export async function showsItsPage(page: Page): Promise<void> {
  await page.waitForFunction(() => qiv.vq.internal.api._showPageCompleteQueued);
}
