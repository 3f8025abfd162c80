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

it('keeps nobody out of a page', async () => {
  const found = await Promise.all(
    pages.map(async (file) => {
      const page = await phone.open(samplePage.replace('jobs.zux', file));
      await page.locator('.zux-view').waitFor();
      await page.evaluate(axe.source);
      const { violations } = await page.evaluate<AxeResults>(
        'axe.run({ runOnly: ["wcag2a", "wcag2aa", "wcag21aa"] })',
      );
      const phoneSettings = await page.context().newCDPSession(page);
      await phoneSettings.send('Page.setFontSizes', { fontSizes: { standard: 26 } });
      const tooWide = await page
        .locator('.zux-scrollable:visible')
        .evaluateAll((areas) =>
          areas
            .filter(({ scrollWidth, clientWidth }) => scrollWidth > clientWidth + 1)
            .map(({ className }) => className),
        );
      return violations
        .filter(({ id }) => !given.includes(id))
        .map(({ id, nodes }) => `${file}, ${id}: ${nodes.map(({ html }) => html)}`)
        .concat(tooWide.map((area) => `${file}, too wide with large text: ${area}`));
    }),
  );
  expect(found.flat()).toEqual([]);
});
