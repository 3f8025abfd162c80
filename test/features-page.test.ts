import { readFileSync } from 'node:fs';
import { expect, it } from 'vitest';
import { flowElements } from '../src/controller/flows/flow-elements';
import { tags as drawingTags } from '../src/hyvm/page-language/tags';
import { values as wordsOfDrawings } from '../src/hyvm/page-language/values';
import { COMMON, pageLanguage } from '../src/runtime/page-language/tags';
import tagTable from '../src/runtime/zux-resources.json' with { type: 'json' };
import { serveFeature, usePhone } from './phone';

const phone = usePhone();
const CORE_NAMESPACE = 'http://qiv.example/qiv/vq/zux';
const text = readFileSync('docs/features.md', 'utf8');

const namesIn = (part = '') => [...part.matchAll(/`(\w+)`/g)].map(([, name]) => name);

/** The documented tags as pages write them. */
const documented = new Map(
  [...text.matchAll(/^\| `(\w+:\w+)` *\| ([^|]*)\| ([^|]*)\|/gm)].map(([, tag, attributes, about]) => [
    tag,
    { attributes: namesIn(attributes), about },
  ]),
);

it('names every tag that has code', () => {
  const tags = Object.entries(tagTable).flatMap(([namespace, entries]) =>
    Object.keys(entries).map((name) => `${namespace === CORE_NAMESPACE ? 'zux' : 'hyvm'}:${name}`),
  );
  expect(tags.filter((tag) => !documented.has(tag) && !tag.endsWith('*'))).toEqual([]);
});

it.each([...pageLanguage])('tells what %s takes', (name, { attributes, facets }) => {
  const tag = documented.get(`zux:${name}`);
  const ofFields = namesIn(/^Field\b/.test(tag?.about ?? '') ? /also take (.*)/.exec(text)?.[1] : '');
  const told = [...(tag?.attributes ?? []), ...ofFields].filter((attribute) => !COMMON.has(attribute));
  expect(told.sort()).toEqual([...attributes].sort().filter(Boolean));
  expect(namesIn(tag?.about)).toEqual(expect.arrayContaining([...facets].filter(Boolean)));
});

it('promises of charts, gauges and maps what they take, and leaves no tag out', () => {
  const takenByAll = (kind: string) =>
    namesIn(new RegExp(`^- All ${kind} take (.*?)\\.`, 'm').exec(text)?.[1]);
  const promised: string[] = [];
  for (const [tag, { attributes }] of documented) {
    const name = tag.replace('hyvm:', '');
    const shared =
      name === 'sparkChart' ? [] : takenByAll(`${/(Chart|Gauge)$/.exec(name)?.[0].toLowerCase()}s`);
    const known = drawingTags[name]?.[0].split(' ') ?? [];
    if (name !== tag) {
      const unknown = [...attributes, ...shared].filter((each) => !COMMON.has(each) && !known.includes(each));
      promised.push(...unknown.map((attribute) => `${tag} ${attribute}`));
    }
  }
  expect(promised).toEqual([]);
  expect(Object.keys(drawingTags).filter((name) => !new RegExp(`\\b${name}\\b`).test(text))).toEqual([]);
});

it('names no word that charts, gauges and maps would not know', () => {
  const [, table = ''] = /\n## Words that .*?\n\|[^\n]*\n\|[^\n]*\n(.*?)\n\n/s.exec(`${text}\n`) ?? [];
  const rows = table.split('\n').map((row) => row.split('|').map(namesIn));
  const unknown = rows.flatMap(([, attributes, words]) =>
    attributes.flatMap((attribute) => {
      const known = wordsOfDrawings[attribute] ?? wordsOfDrawings[`marker.${attribute}`] ?? '';
      return words.filter((word) => !known.includes(word)).map((word) => `${attribute} ${word}`);
    }),
  );
  expect(rows.length).toBeGreaterThan(15);
  expect(unknown).toEqual([]);
});

it('tells of no element of flows that the console would complain of', () => {
  const rows = /^\| Element .*?\n\n/ms.exec(text)?.[0].split('\n').slice(2) ?? [];
  const names = rows.flatMap((row) => [
    ...row
      .split('|')
      .slice(1, 3)
      .join()
      .matchAll(/`([a-z-]+)`/g),
  ]);
  expect(names.length).toBeGreaterThan(40);
  expect(names.map(([, name]) => name).filter((name) => !flowElements.has(name))).toEqual([]);
});

it('shows a feature that works', async () => {
  const page = await phone.open('/qiv.login.android.html');
  const files: Record<string, string> = {};
  for (const [, name, body] of text.matchAll(/^`([\w./-]+)`:\n\n```\w+\n([^`]*)```/gm)) {
    files[name] = body;
  }
  await serveFeature(page, '/samples/stock', files);
  await page.goto('/bootstrap.html?featureRoot=/samples/stock&file=parts.zux');
  await page.getByText('Valve').tap();
  await page.getByLabel('Name').fill('Ball valve');
  await page.getByText('Parts').last().tap();
  await page.getByText('Ball valve').tap();
  await page.getByText('Remove').tap();
  await page.getByText('Pump').waitFor();
  await expect.poll(() => page.locator('.zux-listItem').count()).toBe(1);
});

it('shows how a script draws, also beside the corner, and charts come after it', async () => {
  const page = await phone.open('/qiv.login.android.html');
  const [, script] = /^`public_html\/plan.js`:\n\n```js\n([^`]*)```/m.exec(text) ?? [];
  const view = (content: string) => `<zux:view xmlns:zux="${CORE_NAMESPACE}" xmlns:own="urn:own"
    xmlns:hyvm="${CORE_NAMESPACE}/hyv">${content}</zux:view>`;
  await serveFeature(page, '/samples/stock', {
    'public_html/plan.js': script,
    'public_html/qivc-mobile-config.xml': `<qivc-mobile-config>
      <view id="plan"><page>/plan.zux</page></view><view id="chart"><page>/chart.zux</page></view>
      <control-flow-rule><from-activity-id>plan</from-activity-id><control-flow-case>
      <from-outcome>go</from-outcome><to-activity-id>chart</to-activity-id></control-flow-case></control-flow-rule>
      </qivc-mobile-config>`,
    'public_html/plan.zux': view(
      `<zux:commandButton text="Go" action="go"/><own:plan name="#{stock.shelf}"/>`,
    ),
    'public_html/chart.zux':
      view(`<hyvm:barChart value="#{stock.parts}" var="part"><zux:facet name="dataStamp">
      <hyvm:dataItem group="#{part.name}" series="Count" value="#{part.count}"/></zux:facet></hyvm:barChart>`),
    'model.js': `const stock = { shelf: 'Shelf 3', parts: [{ name: 'Valve', count: 3 }] };
      phoneBridge.model.define({ variables: { stock }, includes: [{ type: 'JavaScript', file: 'plan.js' }] });`,
  });
  const heard = page.waitForEvent('console', (message) => message.text() === 'selection');
  await page.goto('/bootstrap.html?featureRoot=/samples/stock&file=plan.zux');
  await page.getByText('Shelf 3').waitFor();
  const { x = 0, y = 0 } = (await page.getByText('June').boundingBox()) ?? {};
  await page.touchscreen.tap(x + 10, y - 20);
  await heard;
  await page.getByText('Go').tap();
  await page.locator('svg').getByText('Valve').waitFor();
});

it('shows how a script makes components, and changes those that there are', async () => {
  const page = await phone.open('/qiv.login.android.html');
  const [, part = ''] = /\n## Components of your own\n(.*?)\n## /s.exec(text) ?? [];
  const [tiles, , frame] = [...part.matchAll(/```\w+\n([^`]*)```/g)].map(([, code]) => code);
  const [, tag] = /```xml\n([^`]*)```/.exec(part) ?? [];
  await serveFeature(page, '/samples/stock', {
    'public_html/tiles.js': tiles,
    'public_html/frame.js': frame,
    'public_html/qivc-mobile-config.xml':
      '<qivc-mobile-config><view id="p"><page>/p.zux</page></view></qivc-mobile-config>',
    'public_html/p.zux': `<zux:view xmlns:zux="${CORE_NAMESPACE}">${tag}</zux:view>`,
    'model.js': `const stock = { parts: phoneBridge.model.collection([{ id: 1, name: 'Valve' }]) };
      const includes = ['tiles.js', 'frame.js'].map((file) => ({ type: 'JavaScript', file }));
      phoneBridge.model.define({ variables: { stock }, includes });
      addEventListener('more', () =>
        phoneBridge.model.change(() => stock.parts.rows.push({ id: 2, name: 'Pump' })));`,
  });
  await page.goto('/bootstrap.html?featureRoot=/samples/stock&file=p.zux');
  await page.locator('.tile > div').getByText('Valve').waitFor();
  await page.evaluate(() => dispatchEvent(new Event('more')));
  const heard = page.waitForEvent('console', (message) => message.text() === 'Pump');
  await page.locator('.tile > div').getByText('Pump').tap();
  await heard;
});

it('lets a search field filter while one types, however slow the phone is', async () => {
  const page = await phone.open('/qiv.login.android.html');
  const [, script] = /```js\n(let pause;[^`]*)```/.exec(text) ?? [];
  await serveFeature(page, '/samples/stock', {
    'public_html/search.js': script,
    'public_html/qivc-mobile-config.xml':
      '<qivc-mobile-config><view id="p"><page>/p.zux</page></view></qivc-mobile-config>',
    'public_html/p.zux': `<zux:view xmlns:zux="${CORE_NAMESPACE}"><zux:panelGroupLayout halign="#{stock.side}">
      <zux:inputText styleClass="search" label="Search" value="#{stock.search}"/>
      <zux:outputText value="found #{stock.search}"/></zux:panelGroupLayout></zux:view>`,
    // With each value the field is drawn anew, while the next letter is typed.
    'model.js': `const stock = { search: '', get side() { return this.search.length % 2 ? 'start' : 'end'; } };
      phoneBridge.model.define({ variables: { stock }, includes: [{ type: 'JavaScript', file: 'search.js' }] });
      phoneBridge.delay = 150;`,
  });
  await page.goto('/bootstrap.html?featureRoot=/samples/stock&file=p.zux');
  await page.getByLabel('Search').tap();
  await page.keyboard.type('valve', { delay: 250 });
  await page.getByText('found valve').waitFor();
  expect(await page.getByLabel('Search').inputValue()).toBe('valve');
});

it('names the line of a mistake in model.js', async () => {
  const page = await phone.open('/qiv.login.android.html');
  page.removeAllListeners('pageerror');
  const mistake = page.waitForEvent('pageerror');
  await serveFeature(page, '/samples/stock', { 'model.js': '\n\nstokc.parts = [];' });
  await page.goto('/bootstrap.html?featureRoot=/samples/stock&file=parts.zux');
  expect((await mistake).stack).toContain('model.js:3');
});
