import { expect, it } from 'vitest';
import { openInContainer } from './container/open';
import { usePhone } from './phone';

const phone = usePhone();

declare global {
  var order: { kind: string; saved: number };
}

const field = (attributes: string) => `<zux:inputText label="Firm" value="#{order.firm}" ${attributes}/>`;
const group = (content: string) => `<zux:validationGroup id="all">${content}</zux:validationGroup>`;

it.each([
  ['a field that it brings', group(field('required="true" rendered="#{order.isFirm}"')), 'Company', false],
  ['a field that it takes away', group(field('required="true" rendered="#{order.isFirm}"')), 'Person', true],
  ['a field that it makes required', group(field('required="#{order.isFirm}"')), 'Company', false],
  [
    'a group that it brings',
    `<zux:panelGroupLayout rendered="#{order.isFirm}">${group(field('required="true"'))}</zux:panelGroupLayout>`,
    'Company',
    false,
  ],
])(
  'Save hangs on the last choice before Java tells what comes of it: %s',
  async (_case, form, choice, isSaved) => {
    const page = await openInContainer(phone, '/bootstrap.html?featureRoot=/samples/own&file=order.zux', {
      'model.js': `
      window.order = {
        id: 1, firm: '', saved: 0, kind: '${choice === 'Company' ? 'Person' : 'Company'}',
        get isFirm() { return order.kind === 'Company'; },
        save() { order.saved++; },
      };
      phoneBridge.model.define({ variables: { order } });`,
      'public_html/order.zux': `<zux:view xmlns:zux="http://qiv.example/qiv/vq/zux">
      <zux:selectOneRadio id="kind" label="Kind" value="#{order.kind}">
        <zux:selectItem label="Company" value="Company"/><zux:selectItem label="Person" value="Person"/>
      </zux:selectOneRadio>
      ${form}
      <zux:commandButton text="Save" actionListener="#{order.save}"><zux:validationBehavior group="all"/></zux:commandButton>
    </zux:view>`,
      'public_html/qivc-mobile-config.xml': `<qivc-mobile-config>
      <default-activity>order</default-activity><view id="order"><page>/order.zux</page></view>
    </qivc-mobile-config>`,
    });
    await page.locator('#kind').getByText(choice).waitFor();
    await page.evaluate(() => Object.assign(javaSide, { delay: 300, newsDelay: 5000 }));
    await page.locator('#kind').getByText(choice).tap();
    await page.getByText('Save').tap();
    const outcome = async () => [
      await page.evaluate(() => order.saved),
      await page.locator('.zux-messages-text').allTextContents(),
    ];
    await expect
      .poll(outcome, { timeout: 4000 })
      .toEqual(isSaved ? [1, []] : [0, ['Firm: You must enter a value.']]);
  },
);

it.each([
  ['unlocks Save', '1 Main St', 300, 700, 1],
  ['unlocks Save at once', '1 Main St', 0, 200, 2],
  ['leaves Save locked', ' ', 300, 700, 0],
])('what is typed last %s, for the tap that ends it', async (_case, text, delay, pause, saved) => {
  const page = await openInContainer(phone, '/bootstrap.html?featureRoot=/samples/own&file=order.zux', {
    'model.js': `
      window.order = {
        street: '', saved: 0,
        get isReady() { return order.street.trim() !== ''; },
        save() { order.saved++; },
      };
      phoneBridge.model.define({ variables: { order } });`,
    'public_html/order.zux': `<zux:view xmlns:zux="http://qiv.example/qiv/vq/zux">
      <zux:inputText label="Street" value="#{order.street}"/>
      <zux:commandButton text="Save" actionListener="#{order.save}" disabled="#{not order.isReady}"/>
    </zux:view>`,
    'public_html/qivc-mobile-config.xml': `<qivc-mobile-config>
      <default-activity>order</default-activity><view id="order"><page>/order.zux</page></view>
    </qivc-mobile-config>`,
  });
  await page.getByLabel('Street').tap();
  await page.evaluate((time) => Object.assign(javaSide, { delay: time, newsDelay: 5000 }), delay);
  await page.keyboard.type(text);
  // Who has seen nothing happen taps again, and means the same. Who has seen it act means another one.
  for (const time of [pause, 700]) {
    await page.getByText('Save').tap({ force: true });
    await page.waitForTimeout(time);
  }
  expect(await page.evaluate(() => order.saved)).toBe(saved);
});
