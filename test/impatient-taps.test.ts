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

it('a message stays where a quick finger taps on at the place of its OK', async () => {
  const page = await open({
    'model.js': `
      const pay = () => { throw new Error('No money'); };
      phoneBridge.model.define({ variables: { m: { pay } } });`,
    'public_html/order.zux': view(
      '<zux:commandButton text="Pay" actionListener="#{m.pay}" inlineStyle="height: 90vh; width: 90vw"/>',
    ),
  });
  const ok = page.getByText('OK', { exact: true });
  await page.getByText('Pay').tap();
  const { x, y } = (await ok.boundingBox())!;
  await ok.tap();
  await page.evaluate(() => Object.assign(javaSide, { delay: 600 }));
  await page.waitForTimeout(600);
  await page.touchscreen.tap(x, y);
  await ok.waitFor();
  await page.touchscreen.tap(x, y);
  await page.waitForTimeout(600);
  await ok.tap({ timeout: 1000 });
});

/** All that a quick finger may meet. Java notes what no page has allowed at that moment. */
const shop = {
  'model.js': `window.done = [];
    window.wrong = [];
    const rows = ['A', 'B', 'C', 'D'].map((id) => ({
      id, note: '', lines: phoneBridge.model.collection([1, 2].map((n) => ({ id: id + n, name: 'line ' + id + n }))),
    }));
    const check = (isAllowed, name) => void (isAllowed ? done : wrong).push(name);
    const m = {
      orders: phoneBridge.model.collection(rows), opened: '', taken: '', isLocked: false, isSure: true,
      open: () => done.push('Order ' + m.opened),
      move: () => rows.push(rows.shift()),
      change: () => { rows[1].lines = phoneBridge.model.collection([{ id: 1, name: 'line ' + rows[1].id + 'x' }]); },
      lock: () => { m.isLocked = !m.isLocked; },
      remove: () => check(!m.isLocked, 'remove'),
      accept: () => { check(!m.taken, 'accept'); m.taken = 'yes'; },
      refuse: () => { check(!m.taken, 'refuse'); m.taken = 'no'; },
      renew: () => { m.taken = ''; },
      send: () => check(m.isSure, 'send'),
      pay: () => done.push('pay'),
      yes: () => done.push('yes'),
      findMixedUp: () => rows.filter(({ id, note }) => note && !note.endsWith(id)).map(({ id, note }) => id + ': ' + note),
    };
    window.m = m;
    phoneBridge.model.define({ variables: { m } });`,
  'public_html/order.zux': view(`
    <zux:commandButton text="Next" action="next"/>
    <zux:commandButton text="Ask"><zux:showPopupBehavior popupId="sure"/></zux:commandButton>
    <zux:popup id="sure"><zux:commandButton text="Yes" actionListener="#{m.yes}"><zux:closePopupBehavior/></zux:commandButton></zux:popup>
    <zux:commandButton text="Accept" actionListener="#{m.accept}" disabled="#{m.taken != ''}"/>
    <zux:commandButton text="Refuse" actionListener="#{m.refuse}" disabled="#{m.taken != ''}"/>
    <zux:commandButton text="Renew" actionListener="#{m.renew}"/>
    <zux:commandButton text="Lock" actionListener="#{m.lock}"/>
    <zux:commandButton text="Remove" actionListener="#{m.remove}" rendered="#{!m.isLocked}"/>
    <zux:selectBooleanCheckbox text="Sure" value="#{m.isSure}"/>
    <zux:commandButton text="Send" actionListener="#{m.send}" disabled="#{!m.isSure}"/>
    <zux:commandButton text="Move" actionListener="#{m.move}"/>
    <zux:commandButton text="Change" actionListener="#{m.change}"/>
    <zux:listView value="#{m.orders.collectionModel}" var="order">
      <zux:listItem actionListener="#{m.open}">
        <zux:setPropertyListener from="#{order.id}" to="#{m.opened}"/>
        <zux:outputText value="Order #{order.id}"/>
        <zux:iterator value="#{order.lines.collectionModel}" var="line"><zux:outputText value="#{line.name}"/></zux:iterator>
        <zux:inputText simple="true" hintText="Note" value="#{order.note}"/>
      </zux:listItem>
    </zux:listView>`),
  'public_html/next.zux': view(`
    <zux:commandButton text="Pay" actionListener="#{m.pay}"/><zux:commandButton text="Back" action="__back"/>`),
};

interface Notes {
  done: string[];
  wrong: string[];
  /** The orders that a finger has come down on. */
  met: string[];
  mixedUp: string[];
}

/** What can be touched, on a page or in a popup that takes input. */
const TARGETS = ['.zux-commandButton', '.checkbox', '.zux-outputText', 'input']
  .map((target) => `:is(.zux-view-container.current, .zux-popup):not([inert], [aria-hidden=true]) ${target}`)
  .join();

/** Taps at random, while answers take up to 600 ms. */
async function play(seed: number): Promise<void> {
  let last = seed;
  const random = (end: number) => {
    last = (last * 48271) % 2147483647;
    return last % end;
  };
  const page = await open(shop);
  await page.getByText('line D2').waitFor();
  await page.evaluate(`{
    let last = ${seed};
    Object.defineProperty(javaSide, 'delay', { get: () => (last = (last * 16807) % 2147483647) % 600 });
    window.met = [];
    addEventListener('touchstart', ({ target }) => {
      met.push(/Order ./.exec(target.closest('.zux-listItem')?.textContent)?.[0]);
    }, true);
  }`);
  let payments = 0;
  for (let step = 0; step < 25; step++) {
    const places = await page.locator(TARGETS).evaluateAll((targets) =>
      targets
        .map((target) => ({ box: target.getBoundingClientRect(), text: target.textContent }))
        .filter(({ box }) => box.height > 0 && box.top > 0 && box.bottom < innerHeight)
        .map(({ box, text }) => ({ x: box.x + box.width / 2, y: box.y + box.height / 2, text })),
    );
    if (places.length > 0) {
      const { x, y, text } = places[random(places.length)];
      const tap = () => {
        payments += Number(text === 'Pay');
        return page.touchscreen.tap(x, y);
      };
      await tap();
      await page.evaluate(() => {
        const field = document.activeElement as HTMLInputElement;
        const order = /Order ./.exec(field.closest('.zux-listItem')?.textContent ?? '');
        if (order && field.matches('input')) {
          field.select();
          document.execCommand('insertText', false, `for ${order}`);
        }
      });
      if (random(3) === 0) {
        await page.waitForTimeout(100 + random(300));
        await tap();
      }
    }
    await page.waitForTimeout(random(300));
  }
  await page.waitForTimeout(1500);
  const notes = await page.evaluate<Notes>('({ done, wrong, met, mixedUp: m.findMixedUp() })');
  expect([notes.wrong, notes.mixedUp], `seed ${seed}`).toEqual([[], []]);
  expect(notes.done.filter((name) => name === 'pay').length).toBeLessThanOrEqual(payments);
  const opened = notes.done.filter((name) => name.startsWith('Order'));
  // Not each tap counts, but each row that was opened was tapped, in this order.
  let from = 0;
  for (const order of opened) {
    from = notes.met.indexOf(order, from) + 1;
    expect(from, `${opened} of ${notes.met}`).toBeGreaterThan(0);
  }
}

it('a quick finger does nothing that it does not mean', () => Promise.all([1, 2, 3].map(play)));

it('a search that still waits for its answer begins anew only for another text', async () => {
  const page = await open({
    'model.js': `window.done = [];
      const m = { text: '', search: () => void done.push(m.text) };
      phoneBridge.model.define({ variables: { m } });`,
    'public_html/order.zux': view(`
      <zux:inputText id="text" label="Text" value="#{m.text}"/>
      <zux:commandButton text="Search" actionListener="#{m.search}"/>`),
  });
  const field = page.getByLabel('Text');
  await field.waitFor();
  await page.evaluate(() => {
    javaSide.delay = 1500;
  });
  for (const text of ['rex', 'coco']) {
    await field.fill(text);
    await page.getByText('Search').tap();
    await page.getByText('Search').tap();
  }
  await expect.poll(() => page.evaluate(() => done)).toEqual(['rex', 'coco']);
  await page.waitForTimeout(1500);
  expect(await page.evaluate(() => done)).toEqual(['rex', 'coco']);
});
