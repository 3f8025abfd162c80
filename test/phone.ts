import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { type BrowserContext, chromium, devices, type Locator, type Page } from 'playwright';
import { afterAll, afterEach, beforeAll, expect } from 'vitest';
import { chromiumOptions } from '../build/chromium.mjs';
import { sendFile } from '../build/server';
import { isLogged } from './errors';

export interface Phone {
  /** Opens a page of the built runtime in a web view of its own; a test fails when it logs an error. */
  open(path: string): Promise<Page>;
}

/** Gives a test file a phone to drive: a Chromium with touch and a phone's screen. */
export function usePhone(): Phone {
  const server = createServer((request, response) => sendFile(request.url ?? '/', response));
  const errors: string[] = [];
  const views: BrowserContext[] = [];
  const browser = chromium.launch(chromiumOptions());

  beforeAll(() => new Promise<void>((listening) => server.listen(0, 'localhost', listening)));
  afterEach(async () => {
    await Promise.all(views.splice(0).map((view) => view.close()));
    expect(errors.splice(0)).toEqual([]);
  });
  afterAll(async () => {
    await (await browser).close();
    server.close();
  });

  return {
    async open(path) {
      const { port } = server.address() as AddressInfo;
      const view = await (await browser).newContext({
        ...devices['Pixel 7'],
        baseURL: `http://localhost:${port}`,
      });
      views.push(view);
      const page = await view.newPage();
      tapAtLeisure(Object.getPrototypeOf(page.locator('*')));
      // Sooner than the test's own, to tell which step it was.
      page.setDefaultTimeout(20_000);
      page.on('console', (message) => {
        if (message.type() === 'error' && !isLogged(message.text())) {
          errors.push(`${message.text()} (${message.location().url})`);
        }
      });
      page.on('pageerror', (error) => errors.push(error.message));
      await page.goto(path);
      return page;
    },
  };
}

const lastTaps = new WeakMap<Page, number>();

/** People look first: a tap in the same place, on what has just come, would pass for the second of two. */
function tapAtLeisure(locators: Locator): void {
  const { tap } = locators;
  if (tap.name !== 'tapLater') {
    locators.tap = async function tapLater(this: Locator, ...options) {
      const page = this.page();
      await page.waitForTimeout(Math.max(0, (lastTaps.get(page) ?? 0) + 500 - Date.now()));
      await tap.apply(this, options);
      lastTaps.set(page, Date.now());
    };
  }
}

interface Point {
  x: number;
  y: number;
}

/** Moves a finger over the page as a phone does, in small steps; at the end it may rest before it is lifted. */
export async function drag(page: Page, from: Point, to: Point, rest = 0): Promise<void> {
  const session = await page.context().newCDPSession(page);
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: Point[]) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints });
  const [right, down] = [to.x - from.x, to.y - from.y];
  const steps = Math.ceil(Math.hypot(right, down) / 10);
  await send('touchStart', from);
  for (let step = 1; step <= steps; step++) {
    await send('touchMove', { x: from.x + (right * step) / steps, y: from.y + (down * step) / steps });
  }
  await page.waitForTimeout(rest);
  await send('touchEnd');
}

const TYPES: Record<string, string> = { js: 'text/javascript', xml: 'text/xml', zux: 'text/xml' };

/** Gives the page a feature that consists of these files, by their paths in it. */
export async function serveFeature(page: Page, root: string, files: Record<string, string>): Promise<void> {
  await page.route(`**${root}/**`, (route) => {
    const path = new URL(route.request().url()).pathname.slice(root.length + 1);
    return route.fulfill({ body: files[path], contentType: TYPES[path.split('.')[1]] });
  });
}
