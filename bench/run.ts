/*
 * Runs all the benchmarks in one Chromium and prints their results. A local server delivers the
 * pages, `open` gives each one a browser context of its own with a phone's size, and the peers are
 * bundled and injected as scripts. The measurements run one after the other so that they don't
 * compete for the processor, and each closes the contexts it has opened.
 */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { chromium, devices } from 'playwright';
import { rolldown } from 'rolldown';
import { chromiumOptions } from '../build/chromium.mjs';
import { samplePage, sendFile } from '../build/server';
import { measureCharts } from './charts';
import { measureExpressions } from './expressions';
import { measureLists, type OpenPeer } from './lists';
import { measurePageChanges } from './memory';
import { measureStart, showsItsPage } from './start';

const LIST_PAGE = '/bootstrap.html?featureRoot=/bench/feature&file=rows.zux';

/**
 * Bundles a peer and its library into one self-contained script, which can be injected without a
 * module loader.
 */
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

async function main(): Promise<void> {
  const server = createServer((request, response) => sendFile(request.url ?? '/', response));
  // Port 0 lets the system choose a free one, which can be read only once the server listens.
  await new Promise<void>((listening) => server.listen(0, 'localhost', listening));
  const baseURL = `http://localhost:${(server.address() as AddressInfo).port}`;
  const { executablePath, args } = chromiumOptions();
  // `--expose-gc` provides the `gc()` that the meter calls in the page before each timing.
  const browser = await chromium.launch({ executablePath, args: [...args, '--js-flags=--expose-gc'] });
  const open = async (path: string, userAgent?: string) => {
    const context = await browser.newContext({
      baseURL,
      viewport: { width: 390, height: 844 },
      hasTouch: true,
      userAgent,
    });
    // A line that is logged costs far more with the measuring DevTools attached than on a phone.
    await context.addInitScript(() => {
      console.log = () => {};
    });
    const page = await context.newPage();
    await page.goto(path);
    return page;
  };
  // The runtime is measured in a real page of its own, which must be complete before the peer's
  // script is added; the other libraries get a plain host page.
  const openPeer: OpenPeer = async (name) => {
    const page = await open(name === 'runtime' ? LIST_PAGE : '/bench/page.html');
    if (name === 'runtime') {
      await showsItsPage(page);
    }
    await page.addScriptTag({ content: await bundlePeer(name) });
    return page;
  };

  const openChartPeer: OpenPeer = async (name) => {
    // The browser's name tells charts that they need targets for fingers.
    const page = await open('/bench/charts.html', devices['Pixel 7'].userAgent);
    await page.addScriptTag({ content: await bundlePeer(name) });
    return page;
  };

  const charts = [...(await measureCharts(openChartPeer))].map(([chart, times]) => {
    // Relies on the order in which the library names were first added to the table, toolkit before
    // echarts. With 30 and 20 ms the ratio is 1.50, so below 1 the toolkit is faster.
    const [toolkit, echarts] = [...times.values()];
    return [chart, { toolkit, echarts, ratio: (toolkit / echarts).toFixed(2) }];
  });
  console.log('Charts: milliseconds of processor time, with the ratio to echarts');
  console.table(Object.fromEntries(charts));
  const lists = await measureLists(openPeer);
  const table = Object.fromEntries(
    [...lists].map(([operation, times]) => {
      // The base of the ratios: 12 ms against Vue's 10 shows as "12.0 (1.20)". The memory row gets
      // the same treatment, though it counts megabytes.
      const vue = times.get('vue') as number;
      const cells = [...times].map(([peer, time]) => [
        peer,
        `${time.toFixed(1)} (${(time / vue).toFixed(2)})`,
      ]);
      return [operation, Object.fromEntries(cells)];
    }),
  );
  console.log('Lists: milliseconds of processor time, with the ratio to Vue');
  console.table(table);
  console.log('Start:', await measureStart(open, samplePage));
  console.log('Expressions:', await measureExpressions(open));
  console.log('Memory:', await measurePageChanges(open, samplePage));
  await browser.close();
  server.close();
}

await main();
