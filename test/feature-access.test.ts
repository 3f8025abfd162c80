import { readdirSync, readFileSync } from 'node:fs';
import axe, { type AxeResults } from 'axe-core';
import type { Page } from 'playwright';
import { expect, it } from 'vitest';
import { samplePage } from '../build/server';
import { serveFeature, usePhone } from './phone';

const phone = usePhone();

/** Roles and host page are part of the page language: what they imply can't be changed here. */
const given = ['meta-viewport', 'aria-required-children', 'aria-allowed-attr', 'aria-dialog-name'];
const files = readdirSync('samples/public_html', { recursive: true, encoding: 'utf8' });
const pages = files.filter((file) => file.endsWith('.zux'));

/** The shipped one, and those that the documentation shows. */
const skins = [
  ':root {}',
  ...[...readFileSync('docs/features.md', 'utf8').matchAll(/```css\n(:root.*?)```/gs)].map(
    ([, skin]) => skin,
  ),
];

async function findBarriers(page: Page): Promise<string[]> {
  await page.evaluate(axe.source);
  const barriers: string[] = [];
  for (const content of skins) {
    const skin = await page.addStyleTag({ content });
    const { violations } = await page.evaluate<AxeResults>(
      'axe.run({ runOnly: ["wcag2a", "wcag2aa", "wcag21aa"] })',
    );
    await skin.evaluate((element) => (element as Element).remove());
    const found = violations.filter(({ id }) => !given.includes(id));
    barriers.push(...found.map(({ id, nodes }) => `${id}: ${nodes.map(({ html }) => html)} ${content}`));
  }
  return barriers;
}

const fields = [
  'inputText',
  'inputNumberSlider',
  'selectBooleanCheckbox',
  'selectBooleanSwitch',
  'selectOneButton',
  'selectOneRadio',
  'selectOneChoice',
  'selectManyCheckbox',
  'selectManyChoice',
  'inputDate',
  'inputDate inputType="datetime"',
];

it('keeps nobody out of fields and pickers', async () => {
  const page = await phone.open('about:blank');
  const item = '<zux:selectItem label="Item" value="1"/>';
  const form = ['', 'disabled="true"', 'required="true"', 'simple="true"'].flatMap((state) =>
    fields.map((tag) => `<zux:${tag} label="Field" value="1" ${state}>${item}</zux:${tag.split(' ')[0]}>`),
  );
  await serveFeature(page, '/samples/form', {
    'model.js': "document.title = 'Form'",
    'public_html/qivc-mobile-config.xml': '<qivc-mobile-config/>',
    'public_html/form.zux': `<zux:view xmlns:zux="http://qiv.example/qiv/vq/zux"><zux:panelPage>
      <zux:panelFormLayout>${form.join('')}</zux:panelFormLayout>
      <zux:commandButton icon="/bin.svg" shortDesc="Delete"/>
      <zux:listView><zux:listItem action="job"><zux:commandLink text="Call"/></zux:listItem></zux:listView></zux:panelPage></zux:view>`,
  });
  await page.goto('/bootstrap.html?featureRoot=/samples/form&file=form.zux');
  const pickers = page.locator('[aria-haspopup=dialog]:not([aria-disabled])');
  await pickers.first().waitFor();
  expect(await findBarriers(page)).toEqual([]);
  for (const picker of await pickers.all()) {
    await picker.tap();
    await page.getByRole('dialog').waitFor();
    expect(await findBarriers(page)).toEqual([]);
    await page.keyboard.press('Escape');
  }
});

it.each(pages)('keeps nobody out of %s', async (file) => {
  const page = await phone.open(samplePage.replace('jobs.zux', file));
  await page.locator('.zux-view').waitFor();
  expect(await findBarriers(page)).toEqual([]);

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
