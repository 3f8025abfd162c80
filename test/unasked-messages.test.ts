/*
 * Checks when a message about a refused value appears and when it is dropped. The tests share a
 * small order whose setters throw for a count above 100 and for a start after the end. openOrder
 * loads it and slows the answers, so the user can already be in another field when a refusal
 * arrives; readOrder then shows what was really stored.
 */
import type { Page } from 'playwright';
import { expect, it } from 'vitest';
import { openInContainer } from './container/open';
import { usePhone } from './phone';

const phone = usePhone();

/** An order that refuses some values. */
const order = {
  'model.js': `
    const values = { count: 1, note: '', from: 1, till: 10 };
    const order = {
      get count() { return values.count; },
      set count(count) {
        if (count > 100) throw new Error('At most 100');
        values.count = count;
      },
      get note() { return values.note; },
      set note(note) { values.note = note; },
      get from() { return values.from; },
      set from(from) {
        if (from > values.till) throw new Error('From is after till');
        values.from = from;
      },
      get till() { return values.till; },
      set till(till) { values.till = till; },
      send() { order.sent = JSON.stringify(values); },
      sent: '',
    };
    window.order = values;
    phoneBridge.model.define({ variables: { order } });`,
  'public_html/order.zux': `<zux:view xmlns:zux="http://qiv.example/qiv/vq/zux">
    <zux:validationGroup id="all"><zux:panelFormLayout>
      <zux:inputText label="Count" value="#{order.count}"><zux:convertNumber/></zux:inputText>
      <zux:inputText label="Note" value="#{order.note}" required="true"/>
      <zux:inputText label="From" value="#{order.from}"><zux:convertNumber/></zux:inputText>
      <zux:inputText label="Till" value="#{order.till}"><zux:convertNumber/></zux:inputText>
    </zux:panelFormLayout></zux:validationGroup>
    <zux:commandButton text="Send">
      <zux:actionListener binding="#{order.send}"/><zux:validationBehavior group="all"/>
    </zux:commandButton>
    <zux:outputText value="Sent #{order.sent}"/>
  </zux:view>`,
  'public_html/qivc-mobile-config.xml': `<qivc-mobile-config>
    <default-activity>order</default-activity><view id="order"><page>/order.zux</page></view>
  </qivc-mobile-config>`,
};

/**
 * The delay is set once the form is there, so it affects the answers to what is typed and not the
 * loading.
 */
async function openOrder() {
  const page = await openInContainer(phone, '/bootstrap.html?featureRoot=/samples/own&file=order.zux', order);
  await page.getByLabel('Count').waitFor();
  await page.evaluate(() => {
    javaSide.delay = 100;
  });
  return page;
}

const readOrder = (page: Page) => page.evaluate('order');
const message = (page: Page) => page.getByRole('alertdialog');

it('a refusal lets the user type on, and is told when he pauses', async () => {
  const page = await openOrder();
  const { keyboard } = page;
  await page.getByLabel('Count').tap();
  await keyboard.type('500');
  await keyboard.press('Tab');
  await keyboard.type('two a', { delay: 100 });
  await page.locator('.zux-fault', { hasText: 'At most 100' }).waitFor();
  // isVisible looks once without waiting, so this proves that the field shows its fault before the
  // dialog opens.
  expect(await message(page).isVisible()).toBe(false);
  await message(page).getByText('At most 100').waitFor();
  // He hasn't looked up yet.
  await keyboard.type('xx');
  // The letters typed while the dialog is open must not reach the note. The final "two a week"
  // confirms that they were dropped and that typing went on where it had stopped.
  expect(await readOrder(page)).toMatchObject({ count: 1, note: '' });
  await keyboard.press('Escape');
  await keyboard.type(' week');
  await keyboard.press('Tab');
  await expect.poll(() => readOrder(page)).toMatchObject({ count: 1, note: 'two a week' });
});

it('what was refused is judged anew by the next command, and is told once when it is still wrong', async () => {
  const page = await openOrder();
  const enter = async (label: string, text: string) => {
    await page.getByLabel(label).fill(text);
    await page.getByLabel(label).blur();
  };
  const send = () => page.getByText('Send', { exact: true }).tap();
  const texts = () => page.locator('.zux-messages-text').allInnerTexts();
  await page.getByLabel('From').fill('30');
  // Who presses a button has done typing.
  await send();
  // The short limit makes the test fail if a command had to wait as long as a pause in typing.
  await message(page).getByText('From is after till').waitFor({ timeout: 900 });
  await page.keyboard.press('Enter');
  await send();
  // Comparing the whole list also catches a refusal that is told twice.
  await expect.poll(texts).toEqual(['From is after till', 'Note: You must enter a value.']);
  await page.keyboard.press('Enter');
  await enter('Note', 'soon');
  // From is not typed again. Its 30 was refused against a till of 10 but fits 40, so the next Send
  // must offer it once more.
  await enter('Till', '40');
  await send();
  await page.getByText('"from":30,"till":40').waitFor();
  expect(await page.locator('[aria-invalid]').count()).toBe(0);
});

it('a refusal that is over before the user has read it is told no more', async () => {
  const page = await openOrder();
  const { keyboard } = page;
  await page.getByLabel('Note').tap();
  // Tab leads from Note to From to Till. From gets 30 while till is still 10 and is refused, until
  // 40 follows.
  for (const text of ['soon', '30', '40']) {
    await keyboard.press('Control+A');
    await keyboard.type(text);
    await keyboard.press('Tab');
  }
  await page.locator('.zux-fault', { hasText: 'From is after till' }).waitFor();
  await page.getByText('Send', { exact: true }).tap();
  await page.getByText('"from":30,"till":40').waitFor();
  // A message that was merely late would escape the count below without this wait.
  await page.waitForTimeout(1200);
  expect(await page.locator('.messageBox').count()).toBe(0);
});
