import { readFileSync } from 'node:fs';
import type { Page } from 'playwright';
import { expect, it } from 'vitest';
import { drag, serveFeature, usePhone } from './phone';

const phone = usePhone();
const LIBRARY = readFileSync('samples/maps/fsmc/jslib/vantrelmaps.js', 'utf8');
const MAP = `<hyvm:geographicMap inlineStyle="height: 200px">
  <zux:setPropertyListener from="the map" to="#{tapped}"/>
  <hyvm:pointDataLayer value="#{shops}" var="shop">
    <hyvm:pointLocation pointX="#{shop.x}" pointY="#{shop.y}">
      <hyvm:marker shortDesc="#{shop.name}"><zux:setPropertyListener from="#{shop.name}" to="#{chosen}"/></hyvm:marker>
    </hyvm:pointLocation>
  </hyvm:pointDataLayer>
</hyvm:geographicMap>`;
const PAGE = `<zux:view xmlns:zux="http://qiv.example/qiv/vq/zux" xmlns:hyvm="http://qiv.example/qiv/vq/zux/hyv">
  <zux:panelPage>${MAP}${MAP}<zux:outputText value="Chosen: #{chosen}, tapped: #{tapped}."/></zux:panelPage>
</zux:view>`;
const CONFIG = `<qivc-mobile-config>
  <default-activity>shops</default-activity><view id="shops"><page>/shops.zux</page></view>
</qivc-mobile-config>`;
const OWN_SERVICE = { mapProvider: 'vantrelmaps', tilvaneUrl: 'http://maps.example/own' };
const MODEL = {
  shops: [
    { name: 'Baker', x: 4, y: 50 },
    { name: 'Butcher', x: 4.1, y: 50.1 },
  ],
  chosen: '',
  tapped: 'nothing',
};

interface Answer {
  status?: number;
  body: string;
  isReadable?: boolean;
}

/** Opens a page with two maps; the service answers as told at each request, or not at all. */
async function open(
  getAnswer: () => Answer | null | Promise<Answer>,
  configuration: object = OWN_SERVICE,
): Promise<{ page: Page; asked: string[] }> {
  const view = (await phone.open('/qiv.login.android.html')).context();
  // A page of its own: the browser itself calls a request that fails an error of the page.
  const page = await view.newPage();
  const asked: string[] = [];
  const variables = { ...MODEL, applicationScope: { configuration } };
  await serveFeature(page, '/samples/shops', {
    'public_html/shops.zux': PAGE,
    'model.js': `phoneBridge.model.define({ variables: ${JSON.stringify(variables)} });`,
    'public_html/qivc-mobile-config.xml': CONFIG,
  });
  await page.clock.install();
  await page.route(/^https?:\/\/maps\./, async (route) => {
    asked.push(route.request().resourceType());
    const answer = await getAnswer();
    return answer
      ? route.fulfill({
          status: answer.status ?? 200,
          body: answer.body,
          contentType: 'text/javascript',
          headers: { 'access-control-allow-origin': answer.isReadable ? '*' : 'http://other.example' },
        })
      : route.abort();
  });
  await page.goto('/bootstrap.html?featureRoot=/samples/shops&file=shops.zux');
  return { page, asked };
}

it('shows all maps of a page, with one library that scripts may not read', async () => {
  const { page, asked } = await open(() => ({ body: LIBRARY }));
  await page.locator('img[title=Baker]').nth(1).waitFor();
  expect(asked).toEqual(['fetch', 'script']);
  expect(await page.locator('.hyvm-geographicMap-loadPage').count()).toBe(0);
  await page.locator('img[title=Baker]').last().tap();
  await page.getByText('Chosen: Baker').waitFor();
});

it("waits for the call of Google's library", async () => {
  const library = readFileSync('test/google-maps.js', 'utf8');
  const { page, asked } = await open(() => ({ body: library, isReadable: true }), {});
  const count = () =>
    page.evaluate(() => {
      const { google } = window as unknown as {
        google?: { maps: { Map: { made: { markers: Set<unknown> }[] } } };
      };
      return google?.maps.Map.made.map(({ markers }) => markers.size);
    });
  await expect.poll(count, { timeout: 10_000 }).toEqual([2, 2]);
  expect(asked).toEqual(['fetch', 'script']);
});

it('takes a tap for its action, but no move', async () => {
  const { page } = await open(() => ({ body: LIBRARY }));
  const marker = page.locator('img[title=Baker]').first();
  await marker.waitFor();
  const box = await page.locator('.hyvm-geographicMap').first().boundingBox();
  const [x, y] = [box!.x + box!.width / 2, box!.y + 30];
  const before = await marker.boundingBox();
  await drag(page, { x, y }, { x: x + 60, y });
  await expect.poll(async () => (await marker.boundingBox())!.x - before!.x).toBeGreaterThan(30);
  await page.getByText('tapped: nothing.').waitFor();
  await page.touchscreen.tap(x, y);
  await page.getByText('tapped: the map.').waitFor();
});

it('follows the finger while the model brings other markers', async () => {
  const { page } = await open(() => ({ body: LIBRARY }));
  const marker = page.locator('img[title=Baker]').first();
  const before = (await marker.boundingBox())!;
  await page.evaluate(() => {
    const { model } = phoneBridge;
    const shops = model.variable('shops') as unknown as object[];
    const addShop = () => model.change(() => shops.push({ name: 'Grocer', x: 4.05, y: 50.05 }));
    addEventListener('touchmove', addShop, { once: true });
  });
  await drag(page, { x: 200, y: before.y + 20 }, { x: 260, y: before.y + 20 }, 300);
  await page.locator('img[title=Grocer]').first().waitFor();
  expect((await marker.boundingBox())!.x - before.x).toBeCloseTo(60);
});

it.each([
  ['no network', null],
  ['a log-in page', { body: 'alert("Log in")', isReadable: true }],
  ['a missing library', { status: 404, body: LIBRARY, isReadable: true }],
  ['a script without its library', { body: '// QorbPlimGeometry', isReadable: true }],
])('offers to reload after %s, which brings all maps', async (_name, failure) => {
  let answer: Answer | null = failure;
  const { page } = await open(() => answer);
  const reload = page.getByRole('button', { name: 'Reload' });
  await reload.nth(1).waitFor();
  answer = { body: LIBRARY, isReadable: true };
  await reload.first().tap();
  await page.locator('img[title=Butcher]').nth(1).waitFor();
  expect(await reload.count()).toBe(0);
  await page.getByText('tapped: nothing.').waitFor();
});

it.each([
  ['comes late', 'fetch', ['fetch', 'script']],
  ['comes late', 'script', ['fetch', 'script']],
  ['comes when the user asks again', 'fetch', ['fetch', 'fetch', 'script']],
])('shows the maps of a service that %s, here the %s', async (how, slow, requests) => {
  let answerLate = () => {};
  const late = new Promise<Answer>((answer) => {
    answerLate = () => answer({ body: LIBRARY, isReadable: true });
  });
  const { page, asked } = await open(() =>
    asked.length === requests.indexOf(slow) + 1 ? late : { body: LIBRARY, isReadable: true },
  );
  const reload = page.getByRole('button', { name: 'Reload' });
  await page.getByText('Loading map').first().waitFor();
  await expect.poll(() => asked.at(-1)).toBe(slow);
  await page.clock.fastForward(11_000);
  await reload.nth(1).waitFor();
  if (how === 'comes late') {
    answerLate();
  } else {
    await reload.first().tap();
  }
  await page.locator('img[title=Butcher]').nth(1).waitFor();
  expect([await reload.count(), asked]).toEqual([0, requests]);
});
