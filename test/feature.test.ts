import type { Page } from 'playwright';
import { expect, it } from 'vitest';
import { samplePage } from '../build/server';
import type {} from '../src/platform/container';
import { drag, usePhone } from './phone';

const phone = usePhone();

/** What a person does with the sample feature. */
function user(page: Page) {
  const text = (shown: string) => page.getByText(shown, { exact: true }).first();
  return {
    see: (shown: string) => text(shown).waitFor(),
    async tap(...shown: string[]) {
      for (const next of shown) {
        await text(next).tap();
      }
    },
    /** The message keeps the focus until it has gone, a moment after the tap. */
    async closeMessage() {
      await text('OK').tap();
      await page.locator('.messageBox').waitFor({ state: 'detached' });
    },
    /** Presses in the middle of an element, and lifts the finger after a while, so many pixels further down. */
    async press(selector: string, distance: number) {
      const element = page.locator(selector).first();
      await element.tap({ trial: true });
      const { x, y, width, height } = (await element.boundingBox())!;
      const middle = { x: x + width / 2, y: y + height / 2 };
      await drag(page, middle, { ...middle, y: middle.y + distance }, distance ? 0 : 1000);
    },
  };
}

it('reports a repair in a task flow of its own', async () => {
  const page = await phone.open(samplePage);
  const { see, tap, closeMessage } = user(page);
  await tap('Leaking radiator', 'On site');
  await page.getByLabel('Notes').fill('Key at the gate');
  await tap('Write the report', 'Next');
  await see('Work done: You must enter a value.');
  await closeMessage();
  await page.locator('select').selectOption('Frost');
  await page.locator('textarea').fill('New valve');
  await tap('Next');
  await page.getByLabel('Hours').fill('2.25');
  await tap('Finish the job', 'Nobody was there', 'Finish the job');
  await see('2 of 5 jobs done today');
  await tap('Leaking radiator');
  await see('Frost');
  await see('2.25');
  await tap('Open again');
  await see('On site');
  await tap('Leaking radiator');
  expect(await page.getByLabel('Notes').inputValue()).toBe('Key at the gate');
});

it('books a visit for a customer, or does not', async () => {
  const page = await phone.open(samplePage);
  const { see, tap } = user(page);
  await tap('Safety check', 'Market Square Practice', 'Book a visit', 'Cancel');
  await tap('Where to park', 'OK', 'Book a visit', 'New thermostat', 'Next', 'Afternoon', 'Next', 'Book');
  await page.getByText(/^Booked: .*Afternoon$/).waitFor();
  await tap('Job', 'Jobs');
  await see('Sort');
  expect(await page.evaluate(() => phoneBridge.model.collectionAt('day.jobs').rows.length)).toBe(17);
});

it('plans the days by finger', async () => {
  const page = await phone.open(samplePage);
  const { see, tap, press } = user(page);
  const titles = async () => (await page.locator('.job-title').allInnerTexts()).slice(0, 3);
  await press('.zux-listItem', 0);
  await tap('Put off by a day');
  await expect.poll(titles).toEqual(['Leaking radiator', 'No hot water', 'New thermostat']);
  await tap('Sort');
  await page.locator('.zux-listItem-handle').first().waitFor();
  const [row, next] = await page
    .locator('.zux-listItem')
    .evaluateAll((rows) => rows.map((row) => row.clientHeight));
  await press('.zux-listItem-handle', (row + next) / 2 + 10);
  await expect.poll(titles).toEqual(['No hot water', 'Leaking radiator', 'New thermostat']);
  await tap('Done', 'Load More Rows...');
  await expect.poll(() => page.locator('.zux-listItem').count()).toBe(16);
  await page.evaluate(() => {
    const { model } = phoneBridge;
    model.change(() => {
      model.collectionAt('day.jobs').rows[0].title = 'Frozen pipe';
    });
  });
  await see('Frozen pipe');
});

it('keeps only settings that make sense', async () => {
  const page = await phone.open(samplePage);
  const { see, tap, closeMessage } = user(page);
  await tap('Settings');
  await page.getByLabel('Phone').fill('none');
  await tap('Save');
  await see('Phone: Use digits and spaces only.');
  await closeMessage();
  await page.getByLabel('Phone').fill('020 7946 0111');
  await tap('Save', 'Settings');
  await expect.poll(() => page.getByLabel('Phone').inputValue()).toBe('020 7946 0111');
});

it('goes on when a list is left without a choice', async () => {
  const page = await phone.open(samplePage);
  const { tap } = user(page);
  await tap('Settings');
  const name = page.getByLabel('Name');
  const rename = (to: string) =>
    page.evaluate((next) => {
      const { model } = phoneBridge;
      model.change(() => {
        model.variable('settings').name = next;
      });
    }, to);
  await rename('Ann');
  await expect.poll(() => name.inputValue()).toBe('Ann');
  await page.locator('select').tap();
  await rename('Kim');
  expect(await name.inputValue()).toBe('Ann');
  await page.keyboard.press('Escape');
  await expect.poll(() => name.inputValue()).toBe('Kim');
});

it('scrolls under a finger on anything, and changes nothing by that', async () => {
  const page = await phone.open(samplePage);
  const { see, tap, press } = user(page);
  await tap('Settings');
  await see('Monday');
  const content = page.locator('.zux-panelPage-content').last();
  const position = () => content.evaluate((element) => element.scrollTop);
  const days = () => page.evaluate(() => phoneBridge.model.variable('settings').days);
  await content.evaluate((element) => element.scrollTo(0, element.scrollHeight));
  const start = await position();
  await press('.zux-selectManyCheckbox .zux-selectItem', 100);
  await expect.poll(position).toBeLessThan(start);
  // A finger on a page that still coasts would only stop it.
  const isAtRest = async () => {
    const before = await position();
    await page.waitForTimeout(150);
    return (await position()) === before;
  };
  await expect.poll(isAtRest).toBe(true);
  await tap('Saturday');
  await expect.poll(days).toEqual([1, 2, 3, 4, 5, 6]);
});

it('shows the week', async () => {
  const page = await phone.open(samplePage);
  const { see, tap, press } = user(page);
  await tap('My week');
  await see('Wednesday: 5 jobs');
  const note = page.locator('.note').first();
  expect(await note.evaluate((text) => getComputedStyle(text).textAlign)).toBe('center');
  await page.locator('#jobs polygon').first().tap();
  await see('Monday: 4 jobs');
  await page.locator('#stars svg').tap();
  await see('3 of 5');
  const content = page.locator('.zux-panelPage-content').last();
  const position = () => content.evaluate((element) => element.scrollTop);
  for (const [drawn, distance] of [
    ['#stars svg', 100],
    ['#trips svg text', 100],
    ['#jobs svg polygon', -100],
  ] as const) {
    await page.locator(drawn).first().scrollIntoViewIfNeeded();
    const start = await position();
    await press(drawn, distance);
    await expect
      .poll(async () => (start - (await position())) * distance, { message: drawn })
      .toBeGreaterThan(0);
  }
  await see('3 of 5');
});

it('splits a page', async () => {
  const page = await phone.open(samplePage);
  const { see, tap } = user(page);
  await tap('My van');
  await page.locator('.zux-panelSplitter_button').tap();
  await tap('Tools', 'Pressure meter');
  await page.setViewportSize({ width: 1024, height: 768 });
  await tap('Vehicle');
  await see('Distance');
  expect(await page.evaluate(() => phoneBridge.model.variable('van').tools)).toEqual([
    'drill',
    'wrench',
    'meter',
  ]);
});
