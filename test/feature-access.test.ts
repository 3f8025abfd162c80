import { readdirSync } from 'node:fs';
import axe, { type AxeResults } from 'axe-core';
import { expect, it } from 'vitest';
import { samplePage } from '../build/server';
import { usePhone } from './phone';

const phone = usePhone();

/** Roles and host page are part of the page language: what they imply can't be changed here. */
const given = ['meta-viewport', 'aria-required-children', 'aria-allowed-attr', 'aria-dialog-name'];
const files = readdirSync('samples/public_html', { recursive: true, encoding: 'utf8' });
const pages = files.filter((file) => file.endsWith('.zux'));

it.each(pages)('keeps nobody out of %s', async (file) => {
  const page = await phone.open(samplePage.replace('jobs.zux', file));
  await page.locator('.zux-view').waitFor();
  await page.evaluate(axe.source);
  const { violations } = await page.evaluate<AxeResults>(
    'axe.run({ runOnly: ["wcag2a", "wcag2aa", "wcag21aa"] })',
  );
  const found = violations.filter(({ id }) => !given.includes(id));
  expect(found.map(({ id, nodes }) => `${id}: ${nodes.map(({ html }) => html)}`)).toEqual([]);

  const phoneSettings = await page.context().newCDPSession(page);
  await phoneSettings.send('Page.setFontSizes', { fontSizes: { standard: 26 } });
  const tooWide = await page
    .locator('.zux-scrollable:visible')
    .evaluateAll((areas) =>
      areas
        .filter(({ scrollWidth, clientWidth }) => scrollWidth > clientWidth + 1)
        .map(({ className }) => className),
    );
  expect(tooWide, 'too wide with large text').toEqual([]);
});
