import { readdirSync } from 'node:fs';
import type { Page } from 'playwright';
import { showsItsPage } from './start';

/** Evaluates each expression of a feature's pages 20,000 times, in its row where it stands in one. */
export async function measureExpressions(open: (path: string) => Promise<Page>): Promise<string> {
  const times = new Map<string, number>();
  const files = readdirSync('samples/public_html', { recursive: true, encoding: 'utf8' });
  for (const file of files.filter((name) => name.endsWith('.zux'))) {
    const page = await open(`/bootstrap.html?featureRoot=/samples&file=${file}`);
    await showsItsPage(page);
    // The first time the browser is still compiling.
    await page.evaluate(evaluateAll);
    for (const [text, time] of await page.evaluate(evaluateAll)) {
      times.set(text, time);
    }
    await page.context().close();
  }
  const sorted = [...times].sort(([, a], [, b]) => b - a);
  const average = sorted.reduce((sum, [, time]) => sum + time, 0) / sorted.length;
  const [text, longest] = sorted[0];
  return (
    `${sorted.length} different ones, ${average.toFixed(0)} ns on average, ` +
    `${longest.toFixed(0)} ns at most (${text})`
  );
}

/** Text -> nanoseconds. Runs in the page. What needs a value that isn't there is left out. */
function evaluateAll(): [string, number][] {
  const { parse } = qiv.vq.internal.el.parser;
  const { context } = qiv.vq.internal;
  const times = new Map<string, number>();
  qiv.vq.api.zux.getPageRootNode()?.visit(new qiv.vq.api.zux.VisitContext(), (_context, node) => {
    for (const name of node.getTag().getEvaluatedAttributes()) {
      const text = node.getTag().getAttribute(name) as string;
      try {
        parse(text).evaluate(context);
      } catch {
        continue;
      }
      if (!times.has(text)) {
        const start = performance.now();
        for (let i = 0; i < 20_000; i++) {
          parse(text).evaluate(context);
        }
        times.set(text, (performance.now() - start) * 50);
      }
    }
    return 0;
  });
  return [...times];
}
