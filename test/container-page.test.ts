import { readFileSync } from 'node:fs';
import type { Page } from 'playwright';
import { expect, it } from 'vitest';
import { samplePage } from '../build/server';
import { openInContainer } from './container/open';
import { drag, usePhone } from './phone';

const phone = usePhone();
const text = readFileSync('docs/container.md', 'utf8');
const documented = [...text.matchAll(/^\| `([\w.]+)/gm)].map(([, name]) => name);
const isOfPage = (name: string) => /^(qiv\.|display|on)/.test(name);

declare global {
  /** What the page has asked the bridge for. */
  var asked: Set<string>;
}

/** Notes from the start what an iPhone's page reads of the bridge. */
function watchBridge(): void {
  window.asked = new Set();
  Object.defineProperty(navigator, 'userAgent', { value: 'iPhone' });
  document.addEventListener('deviceready', () => {
    const get = (bridge: typeof phoneBridge, name: keyof typeof phoneBridge) => {
      asked.add(name);
      return bridge[name];
    };
    window.phoneBridge = new Proxy(phoneBridge, { get } as ProxyHandler<typeof phoneBridge>);
  });
}

/** Calls all that may call the container, with a bridge that takes every call. */
function callAll(): void {
  const record = (path: string): unknown =>
    new Proxy(() => {}, {
      get(_target, name) {
        if (typeof name === 'symbol') {
          return () => 'a';
        }
        asked.add(path + name);
        return record(`${path + name}.`);
      },
      apply(_target, _self, args) {
        const [, , service, action, [request] = [] as { classname?: string; method?: string }[]] = args;
        if (path === 'exec.') {
          asked.add(`${service}.${action}`);
          asked.add(`${request?.classname}.${request?.method}`);
        }
        // Success and failure, either of which may lead to another call.
        for (const callback of args.filter((arg: unknown) => typeof arg === 'function')) {
          callback({ device: {} });
        }
        return record(path);
      },
    });
  Object.assign(window, { phoneBridge: record('') });

  const { api, internal, el, Features } = qiv.vq;
  const { showFirstZuxPage, queueShowPageComplete, ...internalApi } = internal.api;
  const { integration } = container.internal.device;
  const model = { id: 'list', treeNodeBindings: { keys: ['a'], providers: {} } };
  const cursor = new el.TreeNodeIterator(model, 0);
  // Not all can be called with each number of arguments.
  window.addEventListener('error', (event) => event.preventDefault());
  for (const holder of [
    cursor,
    api,
    internalApi,
    internal.mb,
    el,
    integration.Security,
    Features,
    integration,
  ]) {
    const methods = holder as unknown as Record<string, (...args: string[]) => void>;
    const inherited = Object.getOwnPropertyNames(Object.getPrototypeOf(holder));
    for (const name of [...Object.keys(holder), ...inherited]) {
      for (let count = 0; count < 7; count++) {
        try {
          methods[name](...Array(count).fill('a'));
        } catch {}
      }
    }
  }
}

it('lists what the runtime asks of a container', async () => {
  const page = await openInContainer(phone, samplePage);
  await page.addInitScript(watchBridge);
  await page.reload();
  await page.getByText('Leaking radiator', { exact: true }).first().tap();
  await page.getByText('On site', { exact: true }).tap();
  await page.evaluate(callAll);
  const calls = await page.evaluate(() => [...asked, ...javaSide.calls]);
  const names = calls
    .map((name) => name.replace(/^(contacts\.create)\..*/, '$1').replace(/^vantrel\..*\.(\w+\.\w+)$/, '$1'))
    .filter((name) => !/(^|\.)(a|undefined)(\.|$)/.test(name) && name !== 'model');
  const leaves = names.filter((name) => !names.some((other) => other.startsWith(`${name}.`)));
  expect([...new Set(leaves)].sort()).toEqual(documented.filter((name) => !isOfPage(name)).sort());
  const classes = calls.flatMap((name) => /^vantrel\..*(?=\.\w+$)/.exec(name) ?? []);
  expect(classes.filter((name) => !text.includes(`\`${name}\``))).toEqual([]);
});

it.each([
  ['/qiv.login.android.html', /^(display|on)/],
  [samplePage, /^qiv\./],
])('lists functions that %s has', async (address, pattern) => {
  const page = await phone.open(address);
  await page.waitForFunction(() => window.qiv?.vq?.api?.processDataChangeEvent);
  const names = documented.filter((name) => pattern.test(name));
  const types = await page.evaluate(`[${names.map((name) => `typeof ${name}`)}]`);
  expect(types).toEqual(names.map(() => 'function'));
});

const view = (content: string) => `<zux:view xmlns:zux="http://qiv.example/qiv/vq/zux">${content}</zux:view>`;

const goBack = (page: Page) => page.evaluate<boolean>(`(${/function goBack.*?^}/ms.exec(text)?.[0]})()`);

it('gives a function for the back key, which first closes what lies over the page', async () => {
  const page = await phone.open(samplePage);
  const job = page.getByText('Leaking radiator', { exact: true }).first();
  const place = (await job.boundingBox())!;
  await drag(page, place, place, 800);
  const popup = page.getByRole('dialog');
  await popup.waitFor();
  expect(await goBack(page)).toBe(true);
  await popup.waitFor({ state: 'hidden' });
  expect(await page.locator(':focus-visible:not([data-zux-pointed])').count()).toBe(0);
  expect(await goBack(page)).toBe(false);
  await job.tap();
  await page.getByText('On site', { exact: true }).waitFor();
  expect(await goBack(page)).toBe(true);
  await job.waitFor();
});

it('lets the back key leave a feature that only begins, wait for what was tapped, and lead back by two pages', async () => {
  const lead = (name: string) => `<control-flow-case>
    <from-outcome>${name}</from-outcome><to-activity-id>${name}</to-activity-id></control-flow-case>`;
  const page = await openInContainer(phone, '/bootstrap.html?featureRoot=/samples/own&file=parts.zux', {
    'model.js': `phoneBridge.model.define({ variables: { m: { note: '', save: () => 'saved' } } });
      javaSide.delay = 500;`,
    'public_html/qivc-mobile-config.xml': `<qivc-mobile-config>
      ${['parts', 'part', 'saved'].map((id) => `<view id="${id}"><page>/${id}.zux</page></view>`).join('')}
      <control-flow-rule><from-activity-id>*</from-activity-id>${lead('part')}${lead('saved')}</control-flow-rule>
    </qivc-mobile-config>`,
    'public_html/parts.zux': view(`
      <zux:validationGroup id="all"><zux:inputText label="Search" value="#{m.note}"/></zux:validationGroup>
      <zux:commandButton text="Valve" action="part"><zux:validationBehavior group="all"/></zux:commandButton>`),
    'public_html/part.zux': view(
      '<zux:inputText id="note" value="#{m.note}"/><zux:commandButton text="Save" action="#{m.save}"/>',
    ),
    'public_html/saved.zux': view('<zux:outputText value="#{m.note} is saved."/>'),
  });
  expect(await goBack(page)).toBe(false);
  await page.getByText('Valve').tap();
  expect(await goBack(page)).toBe(true);
  await page.locator('#note input').tap();
  await page.keyboard.type('Worn');
  await page.getByText('Save', { exact: true }).tap();
  expect(await goBack(page)).toBe(true);
  await page.getByText('Worn is saved.').waitFor();
  await page.waitForFunction(() => !zux.transitioning);
  expect([await goBack(page), await goBack(page)]).toEqual([true, true]);
  await page.getByText('Valve').waitFor();
  expect(await page.locator(':focus-visible:not([data-zux-pointed])').count()).toBe(0);
});

it('lets the back key close a navigator first', async () => {
  const page = await openInContainer(phone, '/bootstrap.html?featureRoot=/samples/own&file=parts.zux', {
    'public_html/qivc-mobile-config.xml':
      '<qivc-mobile-config><view id="parts"><page>/parts.zux</page></view></qivc-mobile-config>',
    'public_html/parts.zux':
      view(`<zux:panelSplitter><zux:facet name="navigator"><zux:outputText value="All"/></zux:facet>
      <zux:panelItem><zux:outputText value="Pump"/></zux:panelItem></zux:panelSplitter>`),
  });
  const toggle = page.getByTitle('Navigator toggle');
  await toggle.tap();
  expect(await goBack(page)).toBe(true);
  await expect.poll(() => toggle.getAttribute('aria-expanded')).toBe('false');
  expect(await goBack(page)).toBe(false);
});

it('lets the back key wait while the first page opens a flow', async () => {
  const page = await openInContainer(phone, '/bootstrap.html?featureRoot=/samples/own&file=parts.zux', {
    'model.js': 'javaSide.delay = 500;',
    'public_html/qivc-mobile-config.xml': `<qivc-mobile-config>
      <view id="parts"><page>/parts.zux</page></view>
      <task-flow-call id="count"><task-flow-reference><document>/count.xml</document><id>count</id>
      </task-flow-reference></task-flow-call>
      <control-flow-rule><from-activity-id>parts</from-activity-id><control-flow-case>
      <from-outcome>count</from-outcome><to-activity-id>count</to-activity-id></control-flow-case>
      </control-flow-rule></qivc-mobile-config>`,
    'public_html/count.xml': `<qivc-task-flow-definition><task-flow-definition id="count">
      <default-activity>count</default-activity><view id="count"><page>/count.zux</page></view>
      </task-flow-definition></qivc-task-flow-definition>`,
    'public_html/parts.zux': view('<zux:commandButton text="Count" action="count"/>'),
    'public_html/count.zux': view('<zux:outputText value="How many?"/>'),
  });
  await page.getByText('Count').tap();
  expect(await goBack(page)).toBe(true);
  await page.getByText('How many?').waitFor();
});
