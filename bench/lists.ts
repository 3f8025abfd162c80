/*
 * Measures the same list operations in several libraries, which are driven through a common `peer`
 * object in the page. For each round and library a fresh page is opened, the library is started
 * with markup read from the runtime's own list, and every operation is warmed up, timed and
 * checked against the text it should show. Each page yields one median per operation, and the
 * table then takes the median of those over the rounds. The steps are strings of code, evaluated
 * in the page with `argument` bound to the operation's rows.
 */
import type { Page } from 'playwright';
import { Meter, median, run, Table } from './measure';
import type { Row } from './peers/peer';
import type { Markup } from './row-markup';

const PEERS = ['runtime', 'vue', 'knockout', 'lit', 'solid'];
const ROUNDS = 7;
const WARM_UPS = 5;
/** Short operations are measured again until they have taken these milliseconds: once says little. */
const MEASURED_TIME = 50;

/**
 * Rows from `from` up to but without `to`. The mark changes the texts and not the id, so a marked
 * row counts as the same row with other texts.
 */
const makeRows = (from: number, to: number, mark = ''): Row[] =>
  Array.from({ length: to - from }, (_, i) => ({
    id: `k${from + i}`,
    name: `name ${from + i}${mark}`,
    town: `town ${from + i}${mark}`,
  }));

const thousand = makeRows(0, 1000);
const more = makeRows(1000, 2000);
const changed = makeRows(0, 1000, '!');

interface Operation {
  name: string;
  /** What must be there before. */
  before: string;
  /**
   * Only this part is timed. `before` runs ahead of each timing, so what it costs isn't counted.
   */
  step: string;
  rows: Row[] | Record<string, Row>;
  /** Whose texts must stand in the page afterwards. */
  after: Row[];
}

const OPERATIONS: Operation[] = [
  {
    name: 'create 1,000 rows',
    before: 'peer.clear()',
    step: 'peer.set(argument)',
    rows: thousand,
    after: thousand,
  },
  {
    name: 'replace all',
    before: 'peer.set(rows.thousand)',
    step: 'peer.set(argument)',
    rows: more,
    after: more,
  },
  {
    name: 'update every tenth',
    before: 'peer.set(rows.thousand)',
    step: 'peer.update(argument)',
    rows: Object.fromEntries(changed.filter((_, i) => i % 10 === 0).map((row) => [row.id, row])),
    after: thousand.map((row, i) => (i % 10 ? row : changed[i])),
  },
  {
    name: 'append 1,000',
    before: 'peer.prepareAppend ? peer.prepareAppend(rows.thousand, rows.more) : peer.set(rows.thousand)',
    step: 'peer.append(argument)',
    rows: more,
    after: [...thousand, ...more],
  },
  {
    name: 'insert one in the middle',
    before: 'peer.set(rows.thousand)',
    step: 'peer.insert(argument[0], 500)',
    rows: more.slice(0, 1),
    after: [...thousand.slice(0, 500), more[0], ...thousand.slice(500)],
  },
  { name: 'clear', before: 'peer.set(rows.thousand)', step: 'peer.clear()', rows: [], after: [] },
];

/**
 * Kept out of `OPERATIONS` so that it isn't part of the warm-up, and run last so that its 10,000
 * rows are still there when the memory is measured.
 */
const CREATE_MANY: Operation = {
  name: 'create 10,000 rows',
  before: 'peer.clear()',
  step: 'peer.set(argument)',
  rows: makeRows(0, 10_000),
  after: makeRows(0, 10_000),
};

/** Opens a page with the library in it. */
export type OpenPeer = (name: string) => Promise<Page>;

/** Operation -> library -> what it takes: milliseconds, if it says nothing else. The libraries take turns, each time in a fresh page. */
export async function measureLists(openPeer: OpenPeer): Promise<Map<string, Map<string, number>>> {
  const times = new Table();
  let markup: Markup | undefined;
  for (let round = 0; round < ROUNDS; round++) {
    for (const peer of PEERS) {
      const page = await openPeer(peer);
      // The runtime must stay first in `PEERS`: its row supplies the markup that the others are
      // started with. The one row made here has the key k7, which `describeRow` looks for and
      // turns into the place-holder.
      if (peer === 'runtime') {
        await page.evaluate((rows) => window.peer.set(rows), makeRows(7, 8));
        markup = await page.evaluate(() => window.describeRow());
      } else {
        await page.evaluate((row) => {
          window.peer = startPeer(document.getElementById('rows') as HTMLElement, row);
        }, markup as Markup);
      }
      for (const [name, time] of await measureOperations(page)) {
        times.add(name, peer, time);
      }
      await page.context().close();
    }
  }
  return times.medians();
}

async function measureOperations(page: Page): Promise<Map<string, number>> {
  const meter = await Meter.on(page);
  const times = new Map<string, number>();
  // The `before` steps read `rows.thousand` and `rows.more` from the window, so the rows needn't
  // be sent along each time.
  await page.evaluate((rows) => Object.assign(window, { rows }), { thousand, more });
  for (let i = 0; i < WARM_UPS; i++) {
    for (const { before, step, rows } of OPERATIONS) {
      await run(page, before);
      await run(page, step, rows);
    }
  }
  for (const operation of [...OPERATIONS, CREATE_MANY]) {
    const measured: number[] = [];
    // Repeats until the timed parts add up to 50 ms: steps of 20 ms run three times, and one of 60
    // ms runs once.
    for (let total = 0; total < MEASURED_TIME; total += measured.at(-1) as number) {
      measured.push(await measure(page, meter, operation));
    }
    times.set(operation.name, median(measured));
  }
  // The last operation has left 10,000 rows in the page, so the difference between the heap now
  // and after clearing is what they held.
  const held = await meter.heap();
  await run(page, 'peer.clear()');
  times.set('memory of 10,000 rows, MB', (held - (await meter.heap())) / 1024 / 1024);
  return times;
}

async function measure(page: Page, meter: Meter, operation: Operation): Promise<number> {
  const { name, before, step, rows, after } = operation;
  await run(page, before);
  const time = await meter.time(step, rows);
  // Checks that the step really did its work. White space is dropped on both sides, since
  // libraries may leave different amounts of it between the elements.
  const shown = await page.evaluate(() => document.getElementById('rows')?.textContent ?? '');
  const expected = after.map((row) => row.name + row.town).join('');
  if (shown.replace(/\s+/g, '') !== expected.replace(/\s+/g, '')) {
    throw new Error(`After "${name}" the page doesn't show the right rows: ${shown.slice(0, 80)}`);
  }
  return time;
}
