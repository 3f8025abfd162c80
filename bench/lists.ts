import type { Browser, Page } from 'playwright';
import { Meter, median } from './measure';
import type { Row } from './peers/peer';
import type { Markup } from './row-markup';

const PEERS = ['runtime', 'vue', 'knockout', 'lit', 'solid'];
const ROUNDS = 7;
const WARM_UPS = 5;

const makeRows = (from: number, to: number, mark = ''): Row[] =>
  Array.from({ length: to - from }, (_, i) => ({
    id: `k${from + i}`,
    name: `name ${from + i}${mark}`,
    town: `town ${from + i}${mark}`,
  }));

const thousand = makeRows(0, 1000);
const more = makeRows(1000, 2000);

/** Each with what is there before, and the texts that must stand in the page afterwards. */
const OPERATIONS: { name: string; before?: string; step: string; rows: Row[]; after: Row[] }[] = [
  { name: 'create 1,000 rows', step: 'peer.set(argument)', rows: thousand, after: thousand },
  { name: 'replace all', step: 'peer.set(argument)', rows: more, after: more },
  {
    name: 'update every tenth',
    before: 'peer.set(rows.thousand)',
    step: 'peer.update(argument)',
    rows: makeRows(0, 1000, '!').filter((_, i) => i % 10 === 0),
    after: thousand.map((row, i) => (i % 10 ? row : makeRows(i, i + 1, '!')[0])),
  },
  {
    name: 'append 1,000',
    before: 'peer.prepareAppend ? peer.prepareAppend(rows.thousand, rows.more) : peer.set(rows.thousand)',
    step: 'peer.append(argument)',
    rows: more,
    after: [...thousand, ...more],
  },
  { name: 'clear', before: 'peer.set(rows.thousand)', step: 'peer.clear()', rows: [], after: [] },
  {
    name: 'create 10,000 rows',
    step: 'peer.set(argument)',
    rows: makeRows(0, 10_000),
    after: makeRows(0, 10_000),
  },
];

/** Operation -> library -> milliseconds. */
export async function measureLists(
  browser: Browser,
  open: OpenPage,
): Promise<Map<string, Map<string, number>>> {
  const times = new Map<string, Map<string, number[]>>();
  let markup: Markup | undefined;
  for (let round = 0; round < ROUNDS; round++) {
    for (const peer of PEERS) {
      const page = await open(browser, peer);
      if (peer === 'runtime') {
        await page.evaluate((rows) => window.peer.set(rows), makeRows(7, 8));
        markup = await page.evaluate(() => window.describeRow());
      } else {
        await page.evaluate((row) => {
          window.peer = startPeer(document.getElementById('rows') as HTMLElement, row);
        }, markup as Markup);
      }
      await measureOperations(page, (name, time) => {
        const byPeer = times.get(name) ?? new Map<string, number[]>();
        times.set(name, byPeer.set(peer, [...(byPeer.get(peer) ?? []), time]));
      });
      await page.context().close();
    }
  }
  const medians = (byPeer: Map<string, number[]>) =>
    new Map([...byPeer].map(([peer, all]) => [peer, median(all)]));
  return new Map([...times].map(([name, byPeer]) => [name, medians(byPeer)]));
}

export type OpenPage = (browser: Browser, peer: string) => Promise<Page>;

async function measureOperations(page: Page, note: (name: string, time: number) => void): Promise<void> {
  const meter = await Meter.on(page);
  await page.evaluate((rows) => Object.assign(window, { rows }), { thousand, more });
  for (let i = 0; i < WARM_UPS; i++) {
    await page.evaluate('(async () => { await peer.set(rows.thousand); await peer.clear(); })()');
  }
  for (const { name, before, step, rows, after } of OPERATIONS) {
    if (before) {
      await page.evaluate(`(async () => { await (${before}); document.body.offsetHeight; })()`);
    }
    note(name, await meter.time(step, rows));
    const shown = await page.evaluate(() =>
      document.getElementById('rows')?.textContent?.replace(/\s+/g, ''),
    );
    const expected = after
      .map((row) => row.name + row.town)
      .join('')
      .replace(/\s+/g, '');
    if (shown !== expected) {
      throw new Error(`After "${name}" the page doesn't show the right rows: ${shown?.slice(0, 80)}`);
    }
  }
}
