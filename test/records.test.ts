import type { Page } from 'playwright';
import { expect, it } from 'vitest';
import { openInContainer } from './container/open';
import { usePhone } from './phone';

const phone = usePhone();

declare global {
  var people: { id: number; note: string; isNew: boolean }[];
  /** Whether Java tells of the next person before it answers. */
  var isToldFirst: boolean;
}

const files = {
  'model.js': `
    window.people = [1, 2, 3, 4].map((id) => ({ id, name: 'Person ' + id, note: '', isNew: false }));
    window.isToldFirst = false;
    const tell = (name) => isToldFirst && javaSide.push({ variableChanges: { ['m.' + name]: m[name] } });
    const m = {
      now: people[0],
      rows: people.slice(),
      next() { m.now = people[m.now.id]; tell('now'); },
      turn() { m.rows = m.rows.slice().reverse(); tell('rows'); },
      leave() { m.turn(); return 'rest'; },
    };
    phoneBridge.model.define({ variables: { m } });`,
  'public_html/people.zux': `<zux:view xmlns:zux="http://qiv.example/qiv/vq/zux">
    <zux:commandButton text="Next" actionListener="#{m.next}"/>
    <zux:commandButton text="Turn" actionListener="#{m.turn}"/>
    <zux:commandButton text="Leave" action="#{m.leave}"/>
    <zux:panelFormLayout>
      <zux:outputText id="name" value="#{m.now.name}"/>
      <zux:inputText id="note" label="Note" value="#{m.now.note}"/>
      <zux:selectBooleanCheckbox id="new" text="New" value="#{m.now.isNew}"/>
    </zux:panelFormLayout>
    <zux:iterator value="#{m.rows}" var="row">
      <zux:inputText label="#{row.name}" value="#{row.note}"/>
    </zux:iterator>
  </zux:view>`,
  'public_html/rest.zux': `<zux:view xmlns:zux="http://qiv.example/qiv/vq/zux"/>`,
  'public_html/qivc-mobile-config.xml': `<qivc-mobile-config>
    <default-activity>people</default-activity><view id="people"><page>/people.zux</page></view>
    <view id="rest"><page>/rest.zux</page></view>
    <control-flow-rule><from-activity-id>people</from-activity-id>
      <control-flow-case><from-outcome>rest</from-outcome><to-activity-id>rest</to-activity-id></control-flow-case>
    </control-flow-rule>
  </qivc-mobile-config>`,
};

async function type(page: Page, label: string, text: string): Promise<void> {
  await page.getByLabel(label).tap();
  await page.keyboard.type(text);
  await page.getByLabel(label).blur();
}

it.each([
  { told: 'before the answer', isFirst: true, newsDelay: 0 },
  { told: 'with the answer', isFirst: false, newsDelay: 0 },
  { told: 'after the answer', isFirst: false, newsDelay: 300 },
])(
  'nothing that is entered for one record goes to the next one that the page is told of $told',
  async ({ isFirst, newsDelay }) => {
    const page = await openInContainer(
      phone,
      '/bootstrap.html?featureRoot=/samples/own&file=people.zux',
      files,
    );
    const shows = (name: string) => page.locator('#name').getByText(name).waitFor();
    const stored = () => page.evaluate(() => people.map(({ note, isNew }) => note + (isNew ? ' new' : '')));
    await shows('Person 1');
    await page.evaluate(
      ([isFirst, newsDelay]) => {
        Object.assign(javaSide, { delay: 1500, newsDelay });
        isToldFirst = isFirst;
      },
      [isFirst, newsDelay] as const,
    );
    await page.getByText('Turn').tap();
    await type(page, 'Person 1', 'row 1');
    await expect.poll(stored).toEqual(['row 1', '', '', '']);
    await page.getByText('Next').tap();
    await type(page, 'Note', 'for 1');
    await shows('Person 2');
    await page.getByText('Next').tap();
    await page.locator('#new').tap();
    await shows('Person 3');
    await type(page, 'Note', 'for 3');
    await expect.poll(stored).toEqual(['row 1', '', 'for 3', '']);
  },
);

it('what is typed before Java tells of the next record does not go there', async () => {
  const page = await openInContainer(
    phone,
    '/bootstrap.html?featureRoot=/samples/own&file=people.zux',
    files,
  );
  const name = page.locator('#name');
  await name.getByText('Person 1').waitFor();
  await page.evaluate(() => Object.assign(javaSide, { delay: 1200, newsDelay: 9000 }));
  await page.getByText('Next').tap();
  // With the answer the page learns that somebody else is there, and asks for him.
  await page.waitForTimeout(1300);
  await page.getByLabel('Note').focus();
  await page.keyboard.type('for 1');
  expect(await name.textContent()).toBe('Person 1');
  await name.getByText('Person 2').waitFor({ timeout: 3000 });
  await type(page, 'Note', 'for 2');
  const stored = () => page.evaluate(() => people.map(({ note }) => note));
  await expect.poll(stored).toEqual(['', 'for 2', '', '']);
  await page.getByText('Turn').tap();
  await page.waitForTimeout(1300);
  await page.getByLabel('Person 4').focus();
  await page.keyboard.type('row 4');
  await page.getByLabel('Person 4').blur();
  await expect.poll(stored).toEqual(['', 'for 2', '', 'row 4']);
});

it('what is typed in a row that has moved by the time when the page is left stays with that row', async () => {
  const page = await openInContainer(
    phone,
    '/bootstrap.html?featureRoot=/samples/own&file=people.zux',
    files,
  );
  await page.getByLabel('Person 1').waitFor();
  await page.evaluate('javaSide.delay = 2000');
  await page.getByText('Leave').tap();
  // As after a long wait.
  await page.evaluate('qiv.vq.internal.zux.killLoadingIndicator()');
  await page.getByLabel('Person 1').fill('row 1');
  const stored = () => page.evaluate(() => people.map(({ note }) => note));
  await expect.poll(stored, { timeout: 9000 }).toEqual(['row 1', '', '', '']);
});

it('letters run on into no other row when theirs goes, and a missing id is no news to the user', async () => {
  const page = await openInContainer(phone, '/bootstrap.html?featureRoot=/samples/own&file=people.zux', {
    ...files,
    'model.js': `
      const rows = ['Ann', 'Bob', 'Cat'].map((name) => ({ name, note: '' }));
      window.m = {
        get id() { throw new Error('There is no id.'); },
        title: '', rows: phoneBridge.model.collection(rows, { key: 'name' }),
        remove() { m.rows.remove('Bob'); javaSide.push({ providerChanges: { 'm.rows': { providers: { remove: { Bob: true } } } } }); },
      };
      phoneBridge.model.define({ variables: { m } });`,
    'public_html/people.zux': `<zux:view xmlns:zux="http://qiv.example/qiv/vq/zux">
      <zux:inputText label="Title" value="#{m.title}"/>
      <zux:iterator value="#{m.rows.collectionModel}" var="row">
        <zux:inputText label="#{row.name}" value="#{row.note}"/>
      </zux:iterator>
    </zux:view>`,
  });
  await page.getByLabel('Title').waitFor();
  await page.evaluate(() => {
    javaSide.delay = 300;
  });
  await type(page, 'Title', 'Friends');
  await expect.poll(() => page.evaluate('m.title')).toBe('Friends');
  await page.getByLabel('Bob').tap();
  await page.keyboard.type('likes ');
  await page.evaluate('m.remove()');
  await page.getByLabel('Bob').waitFor({ state: 'detached' });
  await page.keyboard.type('tea');
  expect(await page.getByLabel('Cat').inputValue()).toBe('');
  expect(await page.getByText('There is no id.').count()).toBe(0);
});
