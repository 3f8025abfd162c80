import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { chromium, type Page } from 'playwright';
import { rolldown } from 'rolldown';
import { chromiumOptions } from '../build/chromium.mjs';
import { samplePage, sendFile } from '../build/server';
import { measureLists, type OpenPeer } from './lists';
import { Meter, median } from './measure';

const LIST_PAGE = '/bootstrap.html?featureRoot=/bench/feature&file=rows.zux';

async function bundlePeer(name: string): Promise<string> {
  const bundle = await rolldown({
    input: `bench/peers/${name}.ts`,
    resolve: {
      // The build that reads templates in the page.
      alias: { vue: 'vue/dist/vue.esm-browser.prod.js' },
      conditionNames: ['browser', 'import'],
    },
  });
  const { output } = await bundle.generate({ format: 'iife' });
  return output[0].code;
}

async function showsItsPage(page: Page): Promise<void> {
  await page.waitForFunction(() => qiv.vq.internal.api._showPageCompleteQueued);
}

async function measureStart(open: (path: string) => Promise<Page>): Promise<void> {
  const times: number[] = [];
  let requests = 0;
  for (let round = 0; round < 7; round++) {
    const page = await open('about:blank');
    const meter = await Meter.on(page);
    requests = 0;
    page.on('request', () => {
      requests++;
    });
    const start = Date.now();
    await page.goto(samplePage);
    await showsItsPage(page);
    times.push(Date.now() - start);
    if (round === 6) {
      const heap = await meter.heap();
      console.log(`start: ${median(times)} ms, ${requests} requests, ${Math.round(heap / 1024)} KB in use`);
    }
    await page.context().close();
  }
}

/** Each expression that the first page evaluates, with the values that it has there. */
async function measureExpressions(open: (path: string) => Promise<Page>): Promise<void> {
  const page = await open(samplePage);
  await showsItsPage(page);
  const { count, average, slowest } = await page.evaluate(() => {
    const { parser } = qiv.vq.internal.el;
    const { context } = qiv.vq.internal;
    const texts = new Set<string>();
    qiv.vq.api.zux.getPageRootNode()?.visit(new qiv.vq.api.zux.VisitContext(), (_context, node) => {
      for (const name of node.getTag().getEvaluatedAttributes()) {
        texts.add(node.getTag().getAttribute(name) as string);
      }
      return 0;
    });
    const times: [number, string][] = [];
    for (const text of texts) {
      try {
        parser.parse(text).evaluate(context);
      } catch {
        continue;
      }
      const start = performance.now();
      for (let i = 0; i < 20_000; i++) {
        parser.parse(text).evaluate(context);
      }
      times.push([(performance.now() - start) * 50, text]);
    }
    times.sort(([a], [b]) => b - a);
    const sum = times.reduce((total, [time]) => total + time, 0);
    return { count: times.length, average: sum / times.length, slowest: times[0] };
  });
  console.log(
    `expressions: ${count} of the first page, ${average.toFixed(0)} ns on average, ` +
      `${slowest[0].toFixed(0)} ns at most (${slowest[1]})`,
  );
  await page.context().close();
}

async function main(): Promise<void> {
  const server = createServer((request, response) => sendFile(request.url ?? '/', response));
  await new Promise<void>((listening) => server.listen(0, 'localhost', listening));
  const baseURL = `http://localhost:${(server.address() as AddressInfo).port}`;
  const browser = await chromium.launch(chromiumOptions());
  const open = async (path: string) => {
    const context = await browser.newContext({
      baseURL,
      viewport: { width: 390, height: 844 },
      hasTouch: true,
    });
    const page = await context.newPage();
    await page.goto(path);
    return page;
  };
  const openPeer: OpenPeer = async (name) => {
    const page = await open(name === 'runtime' ? LIST_PAGE : '/bench/page.html');
    if (name === 'runtime') {
      await showsItsPage(page);
    }
    await page.addScriptTag({ content: await bundlePeer(name) });
    return page;
  };

  const lists = await measureLists(openPeer);
  const table = Object.fromEntries(
    [...lists].map(([operation, times]) => {
      const vue = times.get('vue') as number;
      const cells = [...times].map(([peer, time]) => [
        peer,
        `${time.toFixed(1)} ms (${(time / vue).toFixed(2)})`,
      ]);
      return [operation, Object.fromEntries(cells)];
    }),
  );
  console.log('Lists: processor time, with the ratio to Vue');
  console.table(table);
  await measureStart(open);
  await measureExpressions(open);
  await browser.close();
  server.close();
}

await main();
