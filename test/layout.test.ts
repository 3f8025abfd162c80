import { expect, it } from 'vitest';
import { samplePage } from '../build/server';
import { serveFeature, usePhone } from './phone';

const phone = usePhone();

it('keeps the OK of a long message in sight when the phone is turned', async () => {
  const page = await phone.open(samplePage);
  await page.getByText('Leaking radiator').first().waitFor();
  await page.evaluate(() => qiv.vq.api.zux.addMessage('error', 'The visit is not saved. '.repeat(40)));
  const ok = page.getByText('OK', { exact: true });
  for (const [width, height] of [
    [390, 700],
    [700, 320],
  ]) {
    await page.setViewportSize({ width, height });
    const { y, height: size } = (await ok.boundingBox())!;
    expect(y + size).toBeLessThan(height);
  }
  await ok.tap();
  await ok.waitFor({ state: 'detached' });
});

it.each(['inputText', 'selectBooleanSwitch'])(
  'leads who points to the wrong field, not below its divider: %s',
  async (tag) => {
    const page = await phone.open('/qiv.login.android.html');
    await serveFeature(page, '/samples/wrong', {
      'model.js': `
      const rows = Array.from({ length: 40 }, (_, id) => ({ id, kind: 'Old' }));
      const m = { rows, isPaid: '' };
      phoneBridge.model.define({ variables: { m }, validators: { '#{m.isPaid}': () => 'Not yet' } });`,
      'public_html/qivc-mobile-config.xml':
        '<qivc-mobile-config><view id="wrong"><page>/wrong.zux</page></view></qivc-mobile-config>',
      'public_html/wrong.zux': `<zux:view xmlns:zux="http://qiv.example/qiv/vq/zux">
      <zux:validationGroup id="all">
        <zux:listView inlineStyle="height: 400px" value="#{m.rows}" var="row" dividerAttribute="kind"><zux:listItem>
          <zux:outputText value="No. #{row.id}"/>
          <zux:${tag} rendered="#{row.id == 5}" label="Paid" value="#{m.isPaid}"/>
        </zux:listItem></zux:listView>
      </zux:validationGroup>
      <zux:commandButton text="Save"><zux:validationBehavior group="all"/></zux:commandButton></zux:view>`,
    });
    await page.goto('/bootstrap.html?featureRoot=/samples/wrong&file=wrong.zux');
    await page.getByText('No. 39').scrollIntoViewIfNeeded();
    await page.getByText('Save').tap();
    await page.getByText('OK', { exact: true }).tap();
    const isSeen = (label: Element) => {
      const { x, y } = label.getBoundingClientRect();
      return document.elementFromPoint(x + 1, y + 1) === label;
    };
    await expect.poll(() => page.getByText('Paid').evaluate(isSeen)).toBe(true);
    expect(await page.locator('input:focus').count()).toBe(0);
  },
);

it('gives everything its size, also beside others and on a narrow phone', async () => {
  const page = await phone.open('/qiv.login.android.html');
  const chart = `<hyvm:barChart value="#{m.rows}" var="row"><zux:facet name="dataStamp">
    <hyvm:chartDataItem group="#{row.name}" value="#{row.value}" series="A"/></zux:facet></hyvm:barChart>`;
  await serveFeature(page, '/samples/sizes', {
    'model.js': `phoneBridge.model.define({ variables: { m: { rows: [{ name: 'a', value: 1 }, { name: 'b', value: 2 }], problem: '' } } });`,
    'public_html/qivc-mobile-config.xml':
      '<qivc-mobile-config><view id="sizes"><page>/sizes.zux</page></view></qivc-mobile-config>',
    'public_html/sizes.zux': `<zux:view xmlns:zux="http://qiv.example/qiv/vq/zux" xmlns:hyvm="http://qiv.example/qiv/vq/zux/hyv">
      <zux:panelPage>
        <zux:panelGroupLayout layout="horizontal"><zux:outputText value="Volume"/><zux:inputNumberSlider value="1"/></zux:panelGroupLayout>
        <zux:panelGroupLayout layout="horizontal"><zux:inputText inlineStyle="width: 56px" value="2"/><zux:inputText value="3"/><zux:outputText value="${'Pieces of it '.repeat(9)}"/></zux:panelGroupLayout>
        <zux:panelGroupLayout layout="horizontal">${chart}${chart}</zux:panelGroupLayout>
        <zux:panelGroupLayout><zux:panelSplitter>
          <zux:facet name="navigator"><zux:outputText value="Parts"/></zux:facet>
          <zux:panelItem><zux:outputText value="Tools"/></zux:panelItem>
        </zux:panelSplitter></zux:panelGroupLayout>
        <zux:panelGroupLayout id="two" layout="horizontal"><zux:inputText value="5"/><zux:inputText value="6"/></zux:panelGroupLayout>
        <zux:panelGroupLayout layout="wrap">${'<zux:commandButton text="10:30"/>'.repeat(5)}</zux:panelGroupLayout><zux:outputText value="No time yet"/>
        <zux:tableLayout id="counts">${'<zux:rowLayout><zux:cellFormat><zux:inputText value="4"/></zux:cellFormat></zux:rowLayout>'.repeat(2)}</zux:tableLayout>
        <zux:outputText value="#{m.problem}"/><zux:commandButton text="Go"/>
        <zux:spacer height="8"/><zux:outputText value="Sure?"/><zux:outputText value="#{m.problem}"/>
        <zux:panelGroupLayout layout="wrap"><zux:goLink text="Yes"/></zux:panelGroupLayout>
      </zux:panelPage></zux:view>`,
  });
  await page.setViewportSize({ width: 360, height: 700 });
  await page.goto('/bootstrap.html?featureRoot=/samples/sizes&file=sizes.zux');
  const sizes = (selector: string) =>
    page
      .locator(selector)
      .evaluateAll((found) =>
        found.map((one) => one.getBoundingClientRect()).map(({ width, height }) => [width, height]),
      );
  await page.getByText('Tools').waitFor();
  expect((await sizes('.slider'))[0][0]).toBeGreaterThanOrEqual(100);
  // The page's own width counts; without one a field keeps room for some letters.
  const [[own], [usual]] = await sizes('.zux-inputText input');
  expect(own).toBe(56);
  expect(usual).toBeGreaterThanOrEqual(80);
  const [first, second] = await Promise.all(
    [0, 1].map((i) => page.locator('#counts input').nth(i).boundingBox()),
  );
  expect(second!.y - first!.y - first!.height).toBe(8);
  // What follows several lines of buttons has a line of its own.
  expect((await page.getByText('No time yet').boundingBox())?.x).toBe(16);
  // Side by side on 328 px, with 8 px between them, and drawn no wider than that.
  expect(await sizes('.hyvm-barChart')).toEqual([
    [160, 200],
    [160, 200],
  ]);
  expect((await sizes('.hyvm-barChart > svg > g'))[0][0]).toBeLessThanOrEqual(160);
  // An empty text moves nothing, and parts what it stands between.
  expect((await page.getByRole('button', { name: 'Go' }).boundingBox())?.x).toBe(16);
  const [asked, answer] = await Promise.all(
    ['Sure?', 'Yes'].map((text) => page.getByText(text).boundingBox()),
  );
  expect(answer!.x - asked!.x - asked!.width).toBeCloseTo(8);
  await page.getByTitle('Navigator toggle').tap();
  await expect.poll(() => sizes('[id$="::navp"]')).toEqual([[280, 400]]);
  // An application's own strip of buttons scrolls by itself.
  await page.addStyleTag({ content: '.zux-wrap { display: block; overflow-x: auto; white-space: nowrap }' });
  const content = page.locator('.zux-panelPage-content');
  expect(await content.evaluate((all) => all.scrollWidth - all.clientWidth)).toBe(0);
  // With letters of twice the size two fields still fit beside each other.
  await page.addStyleTag({ content: 'html { font-size: 200% }' });
  expect((await sizes('#two > table'))[0][0]).toBeLessThanOrEqual(328);
});

it('keeps the star of a required field in its column', async () => {
  const page = await phone.open('/qiv.login.android.html');
  const field = (label: string) => `<zux:inputText required="true" label="${label}" value=""/>`;
  const fields = ['Identifier', 'Replacement', 'Measurement'].map(field);
  // Some of them fill their line.
  const labels = Array.from({ length: 20 }, (_, length) => 'i'.repeat(20 + length));
  await serveFeature(page, '/samples/stars', {
    'model.js': 'phoneBridge.model.define({});',
    'public_html/qivc-mobile-config.xml':
      '<qivc-mobile-config><view id="stars"><page>/stars.zux</page></view></qivc-mobile-config>',
    'public_html/stars.zux': `<zux:view xmlns:zux="http://qiv.example/qiv/vq/zux"><zux:panelPage>
      <zux:panelGroupLayout layout="horizontal">${fields.join('')}</zux:panelGroupLayout>
      <zux:tableLayout><zux:rowLayout>
        ${fields.map((each) => `<zux:cellFormat>${each}</zux:cellFormat>`).join('')}
      </zux:rowLayout></zux:tableLayout>
      <zux:panelFormLayout>${labels.map(field).join('')}</zux:panelFormLayout></zux:panelPage></zux:view>`,
  });
  await page.goto('/bootstrap.html?featureRoot=/samples/stars&file=stars.zux');
  const columns = page.locator('.required > .field-label');
  await columns.last().waitFor();
  for (const [width, letters] of [
    [360, 100],
    [844, 200],
  ]) {
    await page.setViewportSize({ width, height: 700 });
    const tooNarrow = await columns.evaluateAll((all, size) => {
      document.documentElement.style.fontSize = `${size}%`;
      // Phones have narrower letters than the machines that run this.
      return all.filter((one) => one.scrollWidth - one.clientWidth > 3).map((one) => one.textContent);
    }, letters);
    expect(tooNarrow).toEqual([]);
  }
});

it('gives drawings what the others leave, whoever comes, goes or grows, also when the phone is turned', async () => {
  const page = await phone.open('/qiv.login.android.html');
  const gauge = (attributes: string) => `<hyvm:dialGauge value="3" ${attributes}/>`;
  await serveFeature(page, '/samples/room', {
    'model.js': `const m = { jobs: phoneBridge.model.collection([]), note: '', isOpen: false, hasMore: false };
      globalThis.m = m;
      phoneBridge.model.define({ variables: { m } });`,
    'public_html/qivc-mobile-config.xml':
      '<qivc-mobile-config><view id="room"><page>/room.zux</page></view></qivc-mobile-config>',
    'public_html/room.zux': `<zux:view xmlns:zux="http://qiv.example/qiv/vq/zux" xmlns:hyvm="http://qiv.example/qiv/vq/zux/hyv">
      <zux:panelPage>
        <zux:outputText inlineStyle="display: block" value="Today #{m.note}"/>
        <zux:panelGroupLayout rendered="#{m.isOpen}"><zux:commandButton text="Close"/></zux:panelGroupLayout>
        <zux:listView value="#{m.jobs.collectionModel}" var="job">
          <zux:listItem><zux:outputText value="#{job.name}"/></zux:listItem>
        </zux:listView>
        ${gauge('')}${gauge('inlineStyle="height: 50%" rendered="#{m.hasMore}"')}
      </zux:panelPage></zux:view>`,
  });
  const sizes = [
    { width: 820, height: 1180 },
    { width: 1180, height: 820 },
  ];
  await page.setViewportSize(sizes[0]);
  await page.goto('/bootstrap.html?featureRoot=/samples/room&file=room.zux');
  await page.locator('.hyvm-dialGauge svg').waitFor();
  /** What is left of the page, and how high each drawing is, in percents of the first one. */
  const look = () =>
    page.evaluate(() => {
      const content = document.querySelector('.zux-panelPage-content') as HTMLElement;
      const { bottom } = content.getBoundingClientRect();
      const boxes = [...content.querySelectorAll('.hyvm-dialGauge')].map((one) =>
        one.getBoundingClientRect(),
      );
      const rest = bottom - Number.parseFloat(getComputedStyle(content).paddingBottom) - boxes.at(-1)!.bottom;
      return [Math.round(rest), ...boxes.map(({ height }) => Math.round((100 * height) / boxes[0].height))];
    });
  for (const [step, ...heights] of [
    ['m.jobs.rows = [{ name: "Boiler" }, { name: "Tap" }]', 100],
    ['m.isOpen = true', 100],
    ['m.note = "there is much to do. ".repeat(9)', 100],
    ['m.hasMore = true', 100, 50],
    ['m.isOpen = false', 100, 50],
    ['m.hasMore = false', 100],
    ['m.jobs.rows = [{ name: "Boiler" }]', 100],
  ]) {
    await page.evaluate(`phoneBridge.model.change(() => { ${step} })`);
    await expect.poll(look).toEqual([0, ...heights]);
    await page.setViewportSize(sizes.reverse()[0]);
    await expect.poll(look).toEqual([0, ...heights]);
  }
});

it('drawings in the cells of a table get the same room again, and are drawn once for each text', async () => {
  const page = await phone.open('/qiv.login.android.html');
  const cell = (content: string) =>
    `<zux:cellFormat height="200">${content}<hyvm:dialGauge value="3"/></zux:cellFormat>`;
  await serveFeature(page, '/samples/cells', {
    'model.js': `const m = { note: '' }; globalThis.m = m; phoneBridge.model.define({ variables: { m } });`,
    'public_html/qivc-mobile-config.xml':
      '<qivc-mobile-config><view id="cells"><page>/cells.zux</page></view></qivc-mobile-config>',
    'public_html/cells.zux': `<zux:view xmlns:zux="http://qiv.example/qiv/vq/zux" xmlns:hyvm="http://qiv.example/qiv/vq/zux/hyv">
      <zux:panelPage><zux:tableLayout width="100%"><zux:rowLayout>
        ${cell('<zux:outputText value="Pump #{m.note}"/>')}${cell('')}
      </zux:rowLayout></zux:tableLayout>
      <zux:panelGroupLayout styleClass="strip" inlineStyle="display: flex; overflow-x: auto">
        ${'<zux:panelGroupLayout inlineStyle="min-width: 400px"><hyvm:sparkChart/></zux:panelGroupLayout>'.repeat(2)}
      </zux:panelGroupLayout></zux:panelPage></zux:view>`,
  });
  await page.goto('/bootstrap.html?featureRoot=/samples/cells&file=cells.zux');
  const drawings = page.locator('.hyvm-dialGauge');
  const strip = page.locator('.strip');
  await drawings.locator('svg').last().waitFor();
  const heights = () =>
    drawings.evaluateAll((found) => found.map((one) => Math.round(one.getBoundingClientRect().height)));
  const [first, second] = await heights();
  await strip.evaluate((element) => element.scrollTo(60, 0));
  for (const [note, isLower] of [
    ['that drips. '.repeat(6), true],
    ['', false],
  ] as const) {
    await page.evaluate((text) => phoneBridge.model.change(() => Object.assign(m, { note: text })), note);
    const [lower, other] = await heights();
    expect([lower < first, other]).toEqual([isLower, second]);
    expect(await strip.evaluate((element) => element.scrollLeft)).toBe(60);
    const count = await page.evaluate(async () => {
      let drawn = 0;
      const observer = new MutationObserver(() => drawn++);
      observer.observe(document.querySelector('.zux-tableLayout')!, { subtree: true, attributes: true });
      await new Promise((later) => setTimeout(later, 300));
      observer.disconnect();
      return drawn;
    });
    expect(count).toBe(0);
  }
});

it('keeps labels level with what they name, also where that is wrong or the phone is narrow', async () => {
  const page = await phone.open(samplePage);
  await page.setViewportSize({ width: 390, height: 800 });
  const tap = (text: string) => page.getByText(text, { exact: true }).first().tap();
  const expectLevel = async (label: string, control: string) => {
    const boxes = [page.getByText(label, { exact: true }), page.locator(control)].map((one) =>
      one.boundingBox(),
    );
    const [first, second] = (await Promise.all(boxes)).map((box) => box!.y + box!.height / 2);
    expect(Math.abs(first - second)).toBeLessThan(3);
  };
  await tap('Settings');
  await page.getByLabel('Phone').fill('none');
  await tap('Save');
  await tap('OK');
  await page.getByText('Use digits and spaces only.', { exact: true }).waitFor();
  await expectLevel('Phone', '[type=tel]');
  await page.setViewportSize({ width: 320, height: 800 });
  await expectLevel('Share my position', '.switch >> nth=0');
});
