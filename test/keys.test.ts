import type { Page } from 'playwright';
import { expect, it } from 'vitest';
import { samplePage } from '../build/server';
import type {} from '../src/platform/container';
import { serveFeature, usePhone } from './phone';

const phone = usePhone();

/** Who goes by keys: he looks for something from where he is, and presses it. */
async function open() {
  const page = await phone.open(samplePage);
  const { keyboard } = page;
  const see = (text: string) => page.getByText(text, { exact: true }).waitFor();
  const readFocus = () =>
    page.evaluate(() => {
      const focused = document.querySelector(':focus');
      const ids = focused?.getAttribute('aria-labelledby')?.split(' ');
      const labels = ids ? ids.map((id) => document.getElementById(id)) : [focused];
      const name = (label: Element | null) =>
        label?.getAttribute('aria-label') || label?.getAttribute('title') || label?.textContent;
      return labels.map(name).join(' ').trim();
    });
  const isAt = (name: string) => expect.poll(readFocus).toContain(name);
  /** A new page begins with its heading. */
  const arriveAt = (title: string) =>
    expect.poll(async () => [await page.title(), await readFocus()]).toEqual([title, title]);
  const goTo = async (name: string, key = 'Tab') => {
    for (let steps = 0; !(await readFocus()).includes(name); steps++) {
      expect(steps, `on the way to "${name}"`).toBeLessThan(40);
      await keyboard.press(key);
    }
  };
  const press = async (name: string, key?: string) => {
    await goTo(name, key);
    await keyboard.press('Enter');
  };
  await see('Sort');
  return { page, keyboard, see, isAt, arriveAt, goTo, press };
}

async function findMiddle(page: Page, label: string): Promise<[number, number]> {
  const { x, y, width, height } = (await page.getByLabel(label, { exact: true }).boundingBox())!;
  return [x + width / 2, y + height / 2];
}

it('reports a job', async () => {
  const { page, keyboard, see, isAt, arriveAt, goTo, press } = await open();
  await press('Leaking radiator');
  await arriveAt('Leaking radiator');
  await press('On site');
  await isAt('On site');
  await press('Write the report');
  await arriveAt('Report');
  await press('Next');
  await isAt('OK');
  // A second Enter would pass for one of two quick ones.
  await keyboard.press('Space');
  await isAt('Cause');
  expect(await page.locator('[aria-invalid]').count()).toBe(2);
  await keyboard.press('F');
  await goTo('Work done');
  await keyboard.type('New valve');
  await press('Next', 'Shift+Tab');
  await see('Finish the job');
  await arriveAt('Report');
  await press('Start');
  await goTo('Set');
  await keyboard.press('Tab');
  await isAt('Cancel');
  await press('Set', 'Shift+Tab');
  await isAt('Start');
  await press('Back', 'Shift+Tab');
  await isAt('Next');
  // Else it would pass for a switch now.
  expect(await page.locator(':focus').getAttribute('aria-pressed')).toBeNull();
});

it('frames what has the focus for keys, and for no finger', async () => {
  const { page, keyboard, isAt, arriveAt } = await open();
  const frame = () => page.evaluate(() => getComputedStyle(document.activeElement as Element).outlineStyle);
  await page.getByText('Boiler service').first().tap();
  await arriveAt('Boiler service');
  await page.getByText('Jobs', { exact: true }).tap();
  await isAt('Boiler service');
  expect(await frame()).toBe('none');
  await keyboard.press('Shift');
  expect(await frame()).toBe('solid');
  await page.locator('.zux-listView-header').tap();
  expect(await frame()).toBe('none');
});

it('plans the days', async () => {
  const { page, keyboard, isAt, goTo, press } = await open();
  const titles = async () => (await page.locator('.job-title').allInnerTexts()).slice(0, 3);
  await goTo('Boiler service');
  // What a screen reader sends for a hold.
  await page.locator(':focus').dispatchEvent('contextmenu');
  await press('Put off by a day');
  await expect.poll(titles).toEqual(['Leaking radiator', 'No hot water', 'New thermostat']);
  await press('Sort', 'Shift+Tab');
  await isAt('Done');
  await goTo('Move');
  await keyboard.press('ArrowDown');
  await keyboard.press('ArrowDown');
  await keyboard.press('ArrowUp');
  const order = () =>
    page.evaluate(() => phoneBridge.model.collectionAt('day.jobs').rows.map(({ title }) => title));
  const isPlanned = (...planned: string[]) =>
    expect.poll(async () => [await titles(), (await order()).slice(0, 3)]).toEqual([planned, planned]);
  await isPlanned('No hot water', 'Leaking radiator', 'New thermostat');
  // What a screen reader sends for a double tap.
  await page.locator(':focus').dispatchEvent('click');
  await isPlanned('No hot water', 'New thermostat', 'Leaking radiator');
  await isAt('Leaking radiator');
});

it('checks the tools in the van', async () => {
  const { page, keyboard, isAt, arriveAt, goTo, press } = await open();
  await press('My van');
  await arriveAt('My van');
  await goTo('Sections');
  await keyboard.press('Enter');
  await press('Tools');
  // He comes to the panel as a whole, and goes on into it.
  await isAt('DrillPipe wrench');
  await keyboard.press('Tab');
  await press('Pressure meter');
  await expect.poll(() => page.evaluate(() => phoneBridge.model.variable('van').tools)).toContain('meter');
});

it('loads more rows, plans the week and chooses on the map', async () => {
  const { page, keyboard, see, isAt, arriveAt, goTo, press } = await open();
  await press('Load More Rows...');
  await isAt('Riverside Hotel');
  const isSeenWhole = () =>
    page.evaluate(() => {
      const focused = document.activeElement!;
      const { left, top, bottom } = focused.getBoundingClientRect();
      return [top + 3, bottom - 3].every((y) => focused.contains(document.elementFromPoint(left + 40, y)));
    });
  await expect.poll(isSeenWhole).toBe(true);
  for (let step = 0; step < 10; step++) {
    await keyboard.press('Shift+Tab');
    expect(await isSeenWhole()).toBe(true);
  }
  await press('My week');
  await arriveAt('My week');
  const scrolled = () =>
    page.locator('.current .zux-panelPage-content').evaluate((content) => content.scrollTop);
  await keyboard.press('Space');
  expect(await scrolled()).toBeGreaterThan(300);
  await keyboard.press('Home');
  expect(await scrolled()).toBe(0);
  await press('Group: Wed');
  await see('Wednesday: 5 jobs');
  await goTo('How was your week?');
  await keyboard.press('ArrowLeft');
  await see('3 of 5');
  await press('Map', 'Shift+Tab');
  await arriveAt('Jobs by country');
  await press('Spain');
  await see('Spain: 121 jobs');
  await isAt('Spain');
});

it('stays where it is on a map that is chosen on or turned, and goes on from there', async () => {
  const { page, keyboard, isAt, arriveAt, goTo, press } = await open();
  await press('My week');
  await arriveAt('My week');
  await press('Map');
  await arriveAt('Jobs by country');
  await goTo('Germany');
  const countries = async () =>
    (await page.locator('svg').first().ariaSnapshot()).match(/(?<=button ").*?(?=")/g);
  const before = await countries();
  for (const name of ['Germany', 'Spain', 'Romania']) {
    // Screen readers click without a finger.
    await page.mouse.click(...(await findMiddle(page, name)));
    await page.getByText(`${name}: `).waitFor();
    await isAt(name);
  }
  expect(await countries()).toEqual(before);
  await keyboard.press('Tab');
  await isAt('Austria');
  await keyboard.press('Shift+Tab');
  await isAt('Romania');
  const { width, height } = page.viewportSize()!;
  await page.setViewportSize({ width: height, height: width });
  await expect
    .poll(() =>
      page
        .locator('svg')
        .first()
        .evaluate((map) => map.clientWidth),
    )
    .toBeGreaterThan(width);
  await isAt('Romania');
});

it('comes back to what had opened the popup that led on', async () => {
  const { page, isAt, arriveAt, press } = await open();
  const view = (title: string, content: string) =>
    `<zux:view xmlns:zux="http://qiv.example/qiv/vq/zux"><zux:panelPage><zux:facet name="header">
      <zux:outputText value="${title}"/></zux:facet>${content}</zux:panelPage></zux:view>`;
  await serveFeature(page, '/samples/menu', {
    'model.js': '',
    'public_html/qivc-mobile-config.xml': `<qivc-mobile-config>
      <view id="one"><page>/one.zux</page></view><view id="two"><page>/two.zux</page></view>
      <control-flow-rule><from-activity-id>one</from-activity-id><control-flow-case>
        <to-activity-id>two</to-activity-id></control-flow-case></control-flow-rule></qivc-mobile-config>`,
    'public_html/one.zux': view(
      'One',
      `<zux:commandButton id="menu" text="Menu">
      <zux:showPopupBehavior popupId="more" alignId="menu"/></zux:commandButton>
      <zux:popup id="more"><zux:commandLink text="Go on" action="on"/></zux:popup>`,
    ),
    'public_html/two.zux': view('Two', '<zux:commandButton text="Back" action="__back"/>'),
  });
  await page.goto('/bootstrap.html?featureRoot=/samples/menu&file=one.zux');
  await page.getByText('One').waitFor();
  await press('Menu');
  await press('Go on');
  await arriveAt('Two');
  await press('Back');
  await isAt('Menu');
});
