import type { Page } from 'playwright';
import { expect, it } from 'vitest';
import { openInContainer } from './container/open';
import { usePhone } from './phone';

const phone = usePhone();

declare global {
  /** What the model of these tests has been asked to do. */
  var done: string[];
}

const view = (content: string) =>
  `<zux:view xmlns:zux="http://qiv.example/qiv/vq/zux"><zux:panelPage>${content}</zux:panelPage></zux:view>`;

const flow = `<qivc-mobile-config>
  <default-activity>order</default-activity>
  <view id="order"><page>/order.zux</page></view>
  <view id="next"><page>/next.zux</page></view>
  <control-flow-rule>
    <from-activity-id>order</from-activity-id>
    <control-flow-case><from-outcome>next</from-outcome><to-activity-id>next</to-activity-id></control-flow-case>
  </control-flow-rule>
</qivc-mobile-config>`;

const open = (files: Record<string, string>) =>
  openInContainer(phone, '/bootstrap.html?featureRoot=/samples/own&file=order.zux', {
    'public_html/qivc-mobile-config.xml': flow,
    ...files,
  });

/** A finger taps where the text stands, whatever is there by then. */
async function tapTwice(page: Page, text: string, pause: number): Promise<void> {
  const { x, y } = (await page.getByText(text, { exact: true }).boundingBox())!;
  await page.touchscreen.tap(x + 9, y + 9);
  await page.waitForTimeout(pause);
  await page.touchscreen.tap(x + 12, y + 12);
}

it('a double tap means nothing that has come under the finger in between', async () => {
  const rows = Array.from({ length: 4 }, (_, id) => ({ id: id + 1, name: `Order ${id + 1}` }));
  const page = await open({
    'model.js': `window.done = [];
      const note = (name) => () => void done.push(name);
      const orders = phoneBridge.model.collection(${JSON.stringify(rows)});
      phoneBridge.model.define({ variables: { m: { orders, open: note('open'), yes: note('yes'), pay: note('pay') } } });`,
    'public_html/order.zux': view(`
      <zux:commandButton text="Ask"><zux:showPopupBehavior popupId="sure"/></zux:commandButton>
      <zux:popup id="sure" autoDismiss="true">
        <zux:commandButton text="Yes" actionListener="#{m.yes}" inlineStyle="height: 90vh; width: 90vw"/>
      </zux:popup>
      <zux:commandButton text="Continue" action="next"/>
      <zux:listView value="#{m.orders.collectionModel}" var="order" fetchSize="2">
        <zux:listItem actionListener="#{m.open}"><zux:outputText value="#{order.name}"/></zux:listItem>
      </zux:listView>`),
    'public_html/next.zux': view(
      '<zux:commandButton text="Pay" actionListener="#{m.pay}" inlineStyle="height: 90vh"/>',
    ),
  });
  const heard = () => page.evaluate(() => done.splice(0));
  const settled = () => page.waitForTimeout(600);
  await page.getByText('Order 2').waitFor();
  await tapTwice(page, 'Load More Rows...', 200);
  await settled();
  await tapTwice(page, 'Ask', 200);
  expect(await heard()).toEqual([]);
  await settled();
  await page.getByText('Yes').tap();
  await expect.poll(heard).toEqual(['yes']);
  await page.touchscreen.tap(5, 5);
  await settled();
  await tapTwice(page, 'Continue', 400);
  await settled();
  expect(await heard()).toEqual([]);
  await page.getByText('Pay').tap();
  await expect.poll(heard).toEqual(['pay']);
});
