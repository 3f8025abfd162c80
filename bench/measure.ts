import type { CDPSession, Page } from 'playwright';

/** Measures processor time, which holds on a busy machine too. */
export class Meter {
  private constructor(
    private readonly page: Page,
    private readonly devTools: CDPSession,
  ) {}

  static async on(page: Page): Promise<Meter> {
    const devTools = await page.context().newCDPSession(page);
    await devTools.send('Performance.enable', { timeDomain: 'threadTicks' });
    return new Meter(page, devTools);
  }

  /** The milliseconds that a step in the page takes, layout included. */
  async time(step: string, argument?: unknown): Promise<number> {
    await this.page.evaluate(cleanUp);
    const before = await this.taskTime();
    await run(this.page, step, argument);
    return ((await this.taskTime()) - before) * 1000;
  }

  /** Bytes in use after a clean-up. */
  async heap(): Promise<number> {
    // The console keeps what was logged.
    await this.devTools.send('Runtime.discardConsoleEntries');
    await this.devTools.send('HeapProfiler.collectGarbage');
    const { usedSize } = await this.devTools.send('Runtime.getHeapUsage');
    return usedSize;
  }

  private async taskTime(): Promise<number> {
    const { metrics } = await this.devTools.send('Performance.getMetrics');
    return metrics.find(({ name }) => name === 'TaskDuration')!.value;
  }
}

declare function gc(): void;

/** Keeps garbage and a frame that is still to be drawn from counting for the next step. */
function cleanUp(): Promise<unknown> {
  // The clean-up of the DevTools would throw compiled code away as well.
  gc();
  return new Promise((drawn) => {
    requestAnimationFrame(() => requestAnimationFrame(drawn));
  });
}

/** Runs a step in the page, to the end of the layout that it causes. */
export async function run(page: Page, step: string, argument?: unknown): Promise<void> {
  await page.evaluate(`(async (argument) => {
    await (${step});
    document.body.offsetHeight;
  })(${JSON.stringify(argument)})`);
}

export function median(values: number[]): number {
  const sorted = [...values].sort((a, b) => a - b);
  return sorted[Math.floor(sorted.length / 2)];
}

/** What was measured: row -> library -> values. */
export class Table {
  private readonly rows = new Map<string, Map<string, number[]>>();

  add(row: string, peer: string, value: number): void {
    const byPeer = this.rows.get(row) ?? new Map<string, number[]>();
    this.rows.set(row, byPeer.set(peer, [...(byPeer.get(peer) ?? []), value]));
  }

  medians(): Map<string, Map<string, number>> {
    const ofPeers = (byPeer: Map<string, number[]>) =>
      new Map([...byPeer].map(([peer, all]) => [peer, median(all)]));
    return new Map([...this.rows].map(([row, byPeer]) => [row, ofPeers(byPeer)]));
  }
}
