import type { Page } from 'playwright';
import { expect, it } from 'vitest';
import { samplePage } from '../build/server';
import { openInContainer } from './container/open';
import { drag, usePhone } from './phone';

const phone = usePhone();

const tap = async (page: Page, ...texts: string[]) => {
  for (const text of texts) {
    await page.getByText(text, { exact: true }).first().tap();
  }
};

it('runs the sample in a container of another make', async () => {
  const page = await openInContainer(phone, samplePage);
  await tap(page, 'Leaking radiator', 'On site', 'Write the report', 'Next', 'OK');
  await page.locator('select').selectOption('Frost');
  await page.locator('textarea').fill('New valve');
  await tap(page, 'Next', 'Finish the job', 'Nobody was there', 'Finish the job');
  await page.getByText('2 of 5 jobs done today').waitFor();
  await tap(page, 'Load More Rows...');
  await expect.poll(() => page.locator('.zux-listItem').count()).toBe(16);
});

/** A list under `bindings`, and ways on which Java adds a row to it. */
const staff = {
  'model.js': `
    const rows = ['Ann', 'Ben', 'Cleo'].map((name, index) => ({ id: index + 1, name }));
    let isAsked = false;
    const staff = {
      company: 'Acme',
      next: '',
      /** Finds one more when it is first asked. */
      get isComplete() {
        isAsked ||= this.hire('Eve') ?? true;
        return isAsked;
      },
      hire(name = 'Dan') {
        this.next = '';
        rows.unshift({ id: rows.length + 1, name });
        const create = { [rows.length]: rows[0] };
        javaSide.push({ providerChanges: { 'bindings.employees': { providers: { create } } } });
      },
    };
    const contexts = {
      '/staff.zux': { employees: phoneBridge.model.collection(rows), title: 'Staff' },
      '/note.zux': { title: 'Note' },
    };
    phoneBridge.model.define({ variables: { staff }, contexts });`,
  'public_html/staff.zux': `<zux:view xmlns:zux="http://qiv.example/qiv/vq/zux">
    <zux:outputText value="#{bindings.title} of #{staff.company}"/>
    <zux:inputText label="Next one" value="#{staff.next}"/>
    <zux:commandButton text="By method" action="method"/>
    <zux:commandButton text="By router" action="router"/>
    <zux:commandButton text="By flow" action="flow"/>
    <zux:listView value="#{bindings.employees.collectionModel}" var="row">
      <zux:listItem><zux:outputText value="#{row.name}"/></zux:listItem>
    </zux:listView>
  </zux:view>`,
  'public_html/note.zux': `<zux:view xmlns:zux="http://qiv.example/qiv/vq/zux">
    <zux:outputText value="#{bindings.title} of #{staff.company}"/>
    <zux:commandButton text="Back" action="done"/>
  </zux:view>`,
  'public_html/flow.xml': `<qivc-mobile-config>
    <task-flow-definition id="flow">
      <default-activity>note</default-activity>
      <view id="note"><page>/note.zux</page></view>
      <task-flow-return id="done"><outcome><name>done</name></outcome></task-flow-return>
      <control-flow-rule>
        <from-activity-id>note</from-activity-id>
        <control-flow-case><from-outcome>done</from-outcome><to-activity-id>done</to-activity-id></control-flow-case>
      </control-flow-rule>
    </task-flow-definition>
  </qivc-mobile-config>`,
  'public_html/qivc-mobile-config.xml': `<qivc-mobile-config>
    <default-activity>staff</default-activity>
    <view id="staff"><page>/staff.zux</page></view>
    <method-call id="method"><method>#{staff.hire}</method></method-call>
    <router id="router"><case><expression>#{staff.isComplete}</expression><outcome>on</outcome></case></router>
    <task-flow-call id="flow">
      <task-flow-reference><document>flow.xml</document><id>flow</id></task-flow-reference>
      <before-listener>#{staff.hire}</before-listener>
      <after-listener>#{staff.hire}</after-listener>
    </task-flow-call>
    <control-flow-rule>
      <from-activity-id>staff</from-activity-id>
      ${['method', 'router', 'flow']
        .map(
          (way) => `<control-flow-case>
            <from-outcome>${way}</from-outcome><to-activity-id>${way}</to-activity-id>
          </control-flow-case>`,
        )
        .join('')}
    </control-flow-rule>
  </qivc-mobile-config>`,
};

it('shows the rows that Java adds on the way', async () => {
  const page = await openInContainer(phone, '/bootstrap.html?featureRoot=/samples/own&file=staff.zux', staff);
  const names = () => page.locator('.zux-listItem').allInnerTexts();
  await expect.poll(names).toEqual(['Ann', 'Ben', 'Cleo']);
  const next = page.getByLabel('Next one');
  await next.fill('Dan');
  await tap(page, 'By method');
  await expect.poll(names).toEqual(['Dan', 'Ann', 'Ben', 'Cleo']);
  // The method has emptied it, as it was before.
  await expect.poll(() => next.inputValue()).toBe('');
  await tap(page, 'By router');
  await expect.poll(names).toEqual(['Eve', 'Dan', 'Ann', 'Ben', 'Cleo']);
  // The next page asks again for what Java has the page forget.
  await page.evaluate(() => qiv.vq.api.purgeCache(null, [{ name: '#{staff.company}' }]));
  await tap(page, 'By flow');
  await page.getByText('Note of Acme', { exact: true }).waitFor();
  await tap(page, 'Back');
  await expect.poll(names).toEqual(['Dan', 'Dan', 'Eve', 'Dan', 'Ann', 'Ben', 'Cleo']);
  expect(await page.getByRole('alertdialog').allInnerTexts()).toEqual([]);
});

it('leaves a row where it was put when Java takes that, and tells of it long after the editing', async () => {
  const page = await openInContainer(phone, '/bootstrap.html?featureRoot=/samples/own&file=tasks.zux', {
    'model.js': `
      const rows = phoneBridge.model.collection([{ id: 1 }, { id: 2 }, { id: 3 }]);
      const move = ({ rowKeyMoved, rowKeyInsertedBefore }) => rows.move(rowKeyMoved, rowKeyInsertedBefore);
      phoneBridge.model.define({ variables: { tasks: { rows, move, isEdited: true, no: false } } });
      javaSide.newsDelay = 60_000;`,
    'public_html/qivc-mobile-config.xml': '<qivc-mobile-config/>',
    'public_html/tasks.zux': `<zux:view xmlns:zux="http://qiv.example/qiv/vq/zux">
      <zux:listView value="#{tasks.rows.collectionModel}" var="task" editMode="#{tasks.isEdited}"
        moveListener="#{tasks.move}">
        <zux:listItem><zux:outputText value="#{task.id}"/></zux:listItem>
      </zux:listView>
      <zux:commandButton text="Done">
        <zux:setPropertyListener from="#{tasks.no}" to="#{tasks.isEdited}"/>
      </zux:commandButton>
    </zux:view>`,
  });
  const handles = page.locator('.zux-listItem-handle');
  const { x, y, height } = (await handles.first().boundingBox())!;
  await drag(page, { x: x + 5, y: y + height / 2 }, { x: x + 5, y: y + height * 1.7 });
  await tap(page, 'Done');
  await expect.poll(() => handles.count()).toBe(0);
  await page.waitForTimeout(100);
  expect(await page.locator('.zux-listItem').allInnerTexts()).toEqual(['2', '1', '3']);
});

it('goes on with its own bindings when a step has failed', async () => {
  const page = await openInContainer(phone, '/bootstrap.html?featureRoot=/samples/own&file=staff.zux', staff);
  await page.getByText('Cleo', { exact: true }).waitFor();
  await page.evaluate(() => {
    javaSide.delay = 50;
    javaSide.refused = ['evaluateMethodExpression'];
  });
  await tap(page, 'By method');
  await page.getByText('evaluateMethodExpression was refused.').waitFor();
  await page.evaluate(() => {
    javaSide.refused = [];
  });
  await tap(page, 'OK', 'By method');
  await page.getByText('Dan', { exact: true }).waitFor();
});

it('shows rows in rows, and lists that a value chooses, and has no more questions then', async () => {
  const iterate = (rows: string, name: string, content: string) =>
    `<zux:iterator value="#{${rows}.collectionModel}" var="${name}">${content}</zux:iterator>`;
  const page = await openInContainer(phone, '/bootstrap.html?featureRoot=/samples/own&file=shop.zux', {
    'model.js': `
      const { collection, define } = phoneBridge.model;
      const list = (name, more = () => ({})) =>
        collection([1, 2].map((id) => ({ id, name: name + id, none: null, ...more(name + id) })));
      const parts = (name) => ({ parts: list(name + '.') });
      define({ variables: { shop: {
        orders: list('a', (name) => ({ lines: list(name + '.', parts) })),
        tabs: [list('x'), list('y')], tab: 0, next: 1,
      } } });`,
    'public_html/qivc-mobile-config.xml': '<qivc-mobile-config/>',
    'public_html/shop.zux': `<zux:view xmlns:zux="http://qiv.example/qiv/vq/zux">
      ${iterate(
        'shop.orders',
        'order',
        iterate(
          'order.lines',
          'line',
          iterate('line.parts', 'part', '<zux:outputText value="#{part.name}#{part.none} "/>'),
        ),
      )}
      ${iterate('shop.tabs[shop.tab]', 'row', '<zux:outputText value="#{row.name} "/>')}
      <zux:commandButton text="Next">
        <zux:setPropertyListener from="#{shop.next}" to="#{shop.tab}"/>
      </zux:commandButton>
    </zux:view>`,
  });
  const texts = async () => (await page.locator('.zux-outputText').allInnerTexts()).join('').trim();
  const parts = 'a1.1.1 a1.1.2 a1.2.1 a1.2.2 a2.1.1 a2.1.2 a2.2.1 a2.2.2';
  await expect.poll(texts).toBe(`${parts} x1 x2`);
  await tap(page, 'Next');
  await expect.poll(texts).toBe(`${parts} y1 y2`);
  const countCalls = () => page.evaluate(() => javaSide.calls.length);
  const count = await countCalls();
  await page.waitForTimeout(300);
  expect(await countCalls()).toBe(count);
});

it('names the document after its heading, also when the model has refused to tell that first', async () => {
  const page = await openInContainer(phone, '/bootstrap.html?featureRoot=/samples/own&file=desk.zux', {
    'model.js': `
      phoneBridge.model.define({ variables: { desk: { title: 'Desk' } } });
      javaSide.refused = ['getValue'];`,
    'public_html/qivc-mobile-config.xml': '<qivc-mobile-config/>',
    'public_html/desk.zux': `<zux:view xmlns:zux="http://qiv.example/qiv/vq/zux"><zux:panelPage>
      <zux:facet name="header"><zux:outputText value="#{desk.title}"/></zux:facet>
      <zux:outputText value="Ready"/>
    </zux:panelPage></zux:view>`,
  });
  await page.getByText('Ready').waitFor();
  await page.evaluate(() => {
    javaSide.refused = [];
  });
  await expect.poll(() => page.title()).toBe('Desk');
});

it('serves Java with the first answer of each service, and with dates and nulls as everywhere', async () => {
  const page = await openInContainer(phone, '/bootstrap.html?featureRoot=/samples/own&file=staff.zux', staff);
  await page.getByText('Cleo', { exact: true }).waitFor();
  const none = { '.null': true };
  const ann = { displayName: none, birthday: { '.type': 'java.util.Date', time: 86400000 } };
  const answers = () => page.evaluate(() => javaSide.answers);
  await page.evaluate(
    ([mail, contact]) => {
      const { sendEmail, getPicture, createContact } = qiv.vq.internal.api;
      sendEmail('own', 'mail', mail);
      getPicture('own', 'picture', {});
      createContact('own', 'contact', contact);
    },
    [{ to: 'ann', attachments: none }, ann],
  );
  await expect.poll(async () => (await answers()).length).toBe(3);
  expect(await answers()).toEqual([
    ['picture', 'picture'],
    ['contact', { displayName: '', birthday: new Date(86400000) }],
    ['mail', { to: 'ann', attachments: null }],
  ]);
});
