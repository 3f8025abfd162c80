import type { Page } from 'playwright';
import { expect, it } from 'vitest';
import { CLICK_DELAY, TYPING_PAUSE } from '../src/core/base/times.data';
import { button, field, openBeans, type } from './container/beans';
import { usePhone } from './phone';

const phone = usePhone();
const openPage = (delay: number, model: string, content: string) => openBeans(phone, delay, model, content);

it('an answer is as old as its question: what Java has told since stays', async () => {
  const page = await openPage(
    400,
    `order: { id: 1, note: '', isSent: false }, done: [],
     accept() { later(() => { m.done.push(m.order); m.order = { id: 2, note: '', isSent: false }; push('order'); }); },
     send() { m.done.push('sent'); later(() => { m.order.isSent = true; push('order'); }); }`,
    `<zux:outputText value="Order #{m.order.id}"/>${field('order.note')}
     ${button('accept')}${button('send', ' disabled="#{m.order.isSent}"/>')}`,
  );
  await page.getByText('accept').tap();
  await page.getByText('Order 2').waitFor();
  await page.waitForTimeout(600);
  await type(page, 'order.note', 'new');
  await page.getByText('send').tap();
  await expect.poll(() => page.evaluate('m.order.isSent')).toBe(true);
  await page.waitForTimeout(600);
  await page.getByText('send').tap({ force: true });
  await page.waitForTimeout(600);
  expect(await page.getByText('Order 2').count()).toBe(1);
  expect(await page.evaluate('[m.done, m.order]')).toEqual([
    [{ id: 1, note: '', isSent: false }, 'sent'],
    { id: 2, note: 'new', isSent: true },
  ]);
});

it.each([
  ['gets its id with the first value', 'report', [17, 'Wet', true]],
  ['is saved meanwhile, and gets its id by that', 'draft', [17, 'Wet', true]],
  ['has the id of the row that was chosen', 'pick', ['b2', 'Wet', true]],
])('what is entered in quick succession is stored where the record %s', async (_case, name, expected) => {
  const page = await openPage(
    900,
    `boxes: ['b1', 'b2'].map((id) => ({ id })), take() { m.draft.id = 17; }, draft: { id: -1, title: '', isUrgent: false, kind: 'Leak' }, pick: { id: '', title: '', isUrgent: false, kind: 'Leak' },
     report: { id: 0, isUrgent: false, kind: 'Leak', get title() { return m.title; }, set title(title) { m.title = title; m.report.id = 17; } }`,
    `<zux:iterator value="#{m.boxes}" var="box">
       ${button('take', '><zux:setPropertyListener from="#{box.id}" to="#{m.pick.id}"/></zux:commandButton>')}
     </zux:iterator>
     ${field(`${name}.title`)}<zux:outputText value="#{m.${name}.id} #{m.${name}.kind}"/>
     <zux:selectBooleanCheckbox id="urgent" text="Urgent" value="#{m.${name}.isUrgent}"/>`,
  );
  if (name !== 'report') {
    await page.getByText('take').nth(1).tap();
  }
  await type(page, `${name}.title`, 'Wet');
  await page.getByRole('checkbox').tap();
  const stored = `[m.${name}.id, m.${name}.title, m.${name}.isUrgent]`;
  await expect.poll(() => page.evaluate(stored)).toEqual(expected);
});

it.each([
  ['sort', 'VIP'],
  ['next', ''],
])('what is typed while "%s" moves an index stays with who stood there', async (command, expected) => {
  const page = await openPage(
    900,
    `list: ['Ann', 'Ben', 'Cleo'].map((name, id) => ({ id: id + 1, name, note: '' })), at: 0,
     sort() { m.list.reverse(); m.at = 2; }, next() { m.at = 1; }`,
    `<zux:outputText value="#{m.list[m.at].name}"/>${field('list[m.at].note')}${button(command)}`,
  );
  await page.getByText(command).tap();
  await type(page, 'list[m.at].note', 'VIP');
  await page.getByText(command).tap();
  await page.waitForTimeout(3000);
  expect(await page.evaluate('m.list.map(({ name, note }) => name + note).sort().join()')).toBe(
    `Ann${expected},Ben,Cleo`,
  );
});

it('what is typed right after the user has chosen another index is for who stands there', async () => {
  const page = await openPage(
    900,
    `list: ['Ann', 'Ben', 'Cleo'].map((name, id) => ({ id: id + 1, name, note: '' })), at: 0, idle() {}`,
    `<zux:outputText value="#{m.list[m.at].name}"/>${field('at')}${field('list[m.at].note')}${button('idle')}`,
  );
  await page.getByLabel('at', { exact: true }).fill('1');
  await type(page, 'list[m.at].note', 'VIP');
  await page.getByText('idle').tap();
  await expect.poll(() => page.evaluate('m.list.map(({ note }) => note)')).toEqual(['', 'VIP', '']);
});

it.each(['rows.collectionModel', 'list'])(
  'a tap on a row of m.%s that a word just entered has filtered away does nothing',
  async (path) => {
    const page = await openPage(
      900,
      `list: ['Ann', 'Ben', 'Cleo'].map((id) => ({ id })), chosen: '', opened: [],
       get word() { return ''; },
       set word(word) { m.rows.rows = m.list = m.list.filter(({ id }) => id.toLowerCase().includes(word)); },
       open() { m.opened.push(m.chosen); }`,
      `${field('word')}<zux:iterator value="#{m.${path}}" var="row">
         <zux:commandButton text="#{row.id}" actionListener="#{m.open}">
           <zux:setPropertyListener from="#{row.id}" to="#{m.chosen}"/>
         </zux:commandButton>
       </zux:iterator>`,
    );
    await type(page, 'word', 'c');
    for (const name of ['Ben', 'Cleo']) {
      await page.getByText(name).tap();
      await page.waitForTimeout(3000);
    }
    expect(await page.evaluate('m.opened')).toEqual(['Cleo']);
  },
);

it.each(['rows.collectionModel', 'list'])(
  'the second of two quick taps or keys on "remove" removes no other row of m.%s',
  async (path) => {
    const page = await openPage(
      50,
      `list: ['Ann', 'Ben', 'Cleo', 'Dan'].map((id) => ({ id })), chosen: '', removed: [],
       remove() {
         m.removed.push(m.chosen);
         m.rows.rows = m.list.filter(({ id }) => id !== m.chosen);
         m.list = [...m.rows.rows, { id: 'After ' + m.chosen }];
         push('list');
         javaSide.push({ providerChanges: { 'm.rows': { providers: { remove: { [m.chosen]: true } } } } });
       }`,
      `<zux:iterator value="#{m.${path}}" var="row"><zux:panelGroupLayout layout="horizontal">
         <zux:outputText value="#{row.id}"/>
         ${button('remove', '><zux:setPropertyListener from="#{row.id}" to="#{m.chosen}"/></zux:commandButton>')}
       </zux:panelGroupLayout></zux:iterator>`,
    );
    const { x, y, width, height } = (await page.getByText('remove').nth(1).boundingBox())!;
    const tap = () => page.touchscreen.tap(x + width / 2, y + height / 2);
    const left = (name: string) => page.getByText(name, { exact: true }).waitFor({ state: 'detached' });
    await tap();
    await left('Ben');
    await tap();
    await page.waitForTimeout(600);
    expect(await page.evaluate('m.removed')).toEqual(['Ben']);
    await tap();
    await left('Cleo');
    await page.locator('.zux-commandButton').nth(1).focus();
    await page.keyboard.press('Enter');
    await left('Dan');
    await page.keyboard.press('Enter');
    await page.waitForTimeout(600);
    expect(await page.evaluate('m.removed')).toEqual(['Ben', 'Cleo', 'Dan']);
  },
);

it('quick taps in a row count all, though its text changes and the list grows', async () => {
  const page = await openPage(
    50,
    `list: ['Ann', 'Ben'].map((name) => ({ name, text: 'is' })), at: 0,
     add() { m.list[m.at].text += ' in'; m.list = [...m.list, { name: 'Cleo', text: '' }]; push('list'); }`,
    `<zux:iterator value="#{m.list}" var="row">
       <zux:panelGroupLayout><zux:outputText value="#{row.text}"/>${button('add')}</zux:panelGroupLayout>
     </zux:iterator>`,
  );
  const { x, y } = (await page.getByText('add').first().boundingBox())!;
  for (let i = 0; i < 3; i++) {
    await page.touchscreen.tap(x + 5, y + 5);
    await page.waitForTimeout(250);
  }
  await expect.poll(() => page.evaluate('m.list[0].text')).toBe('is in in in');
});

it('what Java has refused to tell is asked again when a method has run, and not at each tap', async () => {
  const page = await openPage(
    50,
    `refused: [], parcel: null, mark: '', count: 0, more() { m.count++; },
     seal() { m.parcel = { isSealed: true }; },
     get trip() { if (m.parcel) return m.parcel; m.refused.push('trip'); throw new Error('There is none yet.'); },
     box: { note: '', isWet: false, get id() { m.refused.push('id'); throw new Error('There is no id.'); } }`,
    `${field('box.note')}${button('more')}${button('seal')}
     <zux:selectBooleanCheckbox text="Wet" value="#{m.box.isWet}" readOnly="#{m.trip.isSealed}"/>`,
  );
  await page.getByText('OK', { exact: true }).tap();
  await page.evaluate('m.refused.splice(0)');
  for (const text of ['a', 'b']) {
    await type(page, 'box.note', text);
    await page.getByText('Wet').tap();
  }
  await page.waitForTimeout(500);
  expect(await page.evaluate('m.refused.splice(0)')).toEqual(['id']);
  await page.getByText('more').tap();
  await expect.poll(() => page.evaluate('m.refused')).toEqual(['trip']);
  await page.getByText('seal').tap();
  await page.waitForTimeout(500);
  await page.getByText('Wet').tap();
  await page.waitForTimeout(500);
  expect(await page.evaluate('[m.refused, m.count, m.box.isWet]')).toEqual([['trip'], 1, false]);
});

/** Has a script act on what is typed when somebody presses Enter. */
async function onEnter(page: Page, act: (field: HTMLInputElement, event: Event) => void): Promise<void> {
  await page.evaluate((act) => {
    const run = new Function('field', 'event', `(${act})(field, event)`);
    document.addEventListener('keydown', (event) => event.key === 'Enter' && run(event.target, event));
  }, String(act));
}

it('who searches twice finds the second word, though a script asks the model at Enter', async () => {
  const page = await openPage(
    50,
    `desk: { id: 1, word: '' }, found: [], idle() {}, find() { m.found.push(m.desk.word); }`,
    `${field('desk.word')}${button('idle')}`,
  );
  await onEnter(page, () => qiv.vq.el.invoke('#{m.find}', [], 'void', []));
  for (const word of ['rex', 'coco']) {
    await page.getByLabel('desk.word').fill(word);
    await page.keyboard.press('Enter');
    await page.waitForTimeout(400);
  }
  expect(await page.evaluate('m.found')).toEqual(['rex', 'coco']);
});

it.each(
  [0, 200, 600].flatMap((delay) => [
    [delay, 'keeps the last one', 'code', 0],
    [delay, 'tells of it later', 'code', 300],
    [delay, 'empties the field', "''", 0],
    [delay, 'empties it later', "''", 70],
  ]),
)(
  'each code that a scanner reads counts, with answers after %i ms and a model that %s',
  async (delay, way, kept, lag) => {
    const page = await openPage(
      delay as number,
      `desk: { id: 1, now: '', get code() { return this.now; }, set code(code) {
         m.stored.push(code);
         if (code === 'X9') throw new Error('Not that.');
         this.now = ${kept};
         const tell = () => javaSide.push({ variableChanges: { 'm.desk.code': this.now } });
         if (${way !== 'keeps the last one'}) ${lag} ? setTimeout(tell, ${lag}) : tell();
       } }, stored: [], heard: [], hear({ newValue }) { m.heard.push(newValue); }, idle() {}`,
      `<zux:inputText label="code" value="#{m.desk.code}" valueChangeListener="#{m.hear}"/>${button('idle')}`,
    );
    await onEnter(page, (field, event) => {
      event.preventDefault();
      field.value = '';
    });
    await page.getByLabel('code').tap();
    const codes = ['A1', 'A1', 'X9', 'B2', 'B2', 'C3'];
    for (const [index, code] of codes.entries()) {
      await page.keyboard.type(code, { delay: 60 });
      await page.keyboard.press('Enter');
      await page.waitForTimeout(index % 2 ? 400 : 50);
    }
    await expect.poll(() => page.evaluate('[m.stored, m.heard]')).toEqual([codes, codes]);
    await page.getByText('Not that.').waitFor();
    expect(await page.getByLabel('code').inputValue()).toBe('');
  },
);

it('a code is heard once where a script empties the field and opens a page', async () => {
  const page = await openPage(
    50,
    `desk: { id: 1, code: '' }, heard: [], hear({ newValue }) { m.heard.push(newValue); }, idle() {}`,
    `<zux:inputText label="code" value="#{m.desk.code}" valueChangeListener="#{m.hear}"/>${button('idle')}`,
  );
  await onEnter(page, (field) => {
    field.value = '';
    qiv.vq.api.zux.doNavigation('empty');
  });
  await page.getByLabel('code').fill('A1');
  await page.keyboard.press('Enter');
  await page.getByText('Nobody').waitFor();
  expect(await page.evaluate('m.heard')).toEqual(['A1']);
});

it.each([
  ['an action', 'action="#{m.go}"/>'],
  ['a choice', '><zux:setPropertyListener from="#{m.ben.id}" to="#{m.chosen}"/></zux:commandButton>'],
])('what is typed for whom %s has just replaced is not for the next one', async (_way, rest) => {
  const page = await openPage(
    1000,
    `chosen: 1, ann: { id: 1, name: 'Ann', note: '' }, ben: { id: 2, name: 'Ben', note: '' }, idle() {},
     get now() { return m.chosen === 1 ? m.ann : m.ben; }, go() { m.chosen = 2; return null; }`,
    `<zux:outputText value="#{m.now.name}"/>${field('now.note')}${button('idle')}
     <zux:commandButton text="go" ${rest}`,
  );
  await page.getByText('idle').tap();
  await page.waitForTimeout(1050);
  await page.getByText('go').tap();
  for (const name of ['Ann', 'Ben']) {
    await page.getByText(name).waitFor();
    await type(page, 'now.note', name);
    await page.getByText('idle').tap();
  }
  await expect.poll(() => page.evaluate('m.ben.note')).toBe('Ben');
});

it.each(['nowhere', 'to the same page', 'through a method'])(
  'whom an action has brought is there at once where it leads %s',
  async (outcome) => {
    const page = await openPage(
      50,
      `list: ['Ann', 'Ben'].map((name, id) => ({ id: id + 1, name })), at: 0, idle() {},
       next() { m.at = 1; return '${outcome}'; }`,
      `${field('list[m.at].name')}<zux:outputText value="#{m.list[m.at].name}"/>${button('idle')}
       <zux:commandButton text="next" action="#{m.next}"/>`,
    );
    await page.getByText('idle').tap();
    await page.getByText('next').tap();
    await page.getByText('Ben').waitFor();
  },
);

it("whom a script's own call has brought is there at once, and the next choice is for him", async () => {
  const page = await openPage(
    50,
    `now: { id: 1, name: 'Ann', isPaid: false }, idle() {}, next() { m.now = { id: 2, name: 'Ben', isPaid: false }; }`,
    `<zux:outputText value="#{m.now.name}"/>${button('idle')}
     <zux:selectBooleanCheckbox text="Paid" value="#{m.now.isPaid}"/>`,
  );
  await page.evaluate(() => qiv.vq.el.invoke('#{m.next}', [], 'void', []));
  await page.getByText('Ben').waitFor();
  await page.getByRole('checkbox').tap();
  await expect.poll(() => page.evaluate('m.now.isPaid')).toBe(true);
});

it('the page that an action leaves asks nothing of whom it has removed', async () => {
  const page = await openPage(
    50,
    `list: [{ id: 1, name: 'Ann' }], at: 0, idle() {}, remove() { m.list = []; return 'empty'; }`,
    `${field('list[m.at].name')}${button('idle')}<zux:commandButton text="remove" action="#{m.remove}"/>`,
  );
  await page.getByText('idle').tap();
  await page.getByText('remove').tap();
  await page.getByText('Nobody').waitFor();
  expect(await page.locator('body').innerText()).not.toContain('Error');
});

it('what a screen reader ticks is for who is there by then, whom a finger has ticked before', async () => {
  const page = await openPage(
    50,
    `now: { id: 1, isPaid: false }, idle() {}, next() { m.now = { id: 2, isPaid: false }; push('now'); }`,
    `<zux:outputText value="No. #{m.now.id}"/>${button('idle')}
     <zux:selectBooleanCheckbox text="Paid" value="#{m.now.isPaid}"/>`,
  );
  await page.getByRole('checkbox').tap();
  await expect.poll(() => page.evaluate('m.now.isPaid')).toBe(true);
  await page.evaluate('m.next()');
  await page.getByText('No. 2').waitFor();
  await page.waitForTimeout(CLICK_DELAY);
  await page.getByRole('checkbox').dispatchEvent('click');
  await expect.poll(() => page.evaluate('m.now.isPaid')).toBe(true);
});

it.each([
  ['is only not drawn any more is stored', ['Zoe', 'Ann', 'Ben'], ['', '', 'VIP'], 'pushRows()'],
  ['has gone is over without a word', ['Ann'], [''], 'pushRows()'],
  [
    'was removed is over without a word',
    ['Ann'],
    [''],
    `javaSide.push({ providerChanges: { 'm.rows': { providers: { remove: { Ben: true } } } } })`,
  ],
])('what is typed in a row of a collection that %s', async (_case, ids, notes, tell) => {
  const page = await openPage(
    50,
    `list: ['Ann', 'Ben'].map((id) => ({ id, note: '' })), count: 0, idle() { m.count++; },
     take(ids) { m.rows.rows = ids.map((id) => m.rows.find(id) ?? { id, note: '' }); ${tell}; }`,
    `<zux:listView value="#{m.rows.collectionModel}" var="row" fetchSize="2"><zux:listItem showLinkIcon="false">
       <zux:inputText label="#{row.id}" value="#{row.note}"/>
     </zux:listItem></zux:listView>${button('idle')}`,
  );
  await type(page, 'Ben', 'VIP');
  await page.evaluate(`m.take(${JSON.stringify(ids)})`);
  await page.getByLabel('Ben').waitFor({ state: 'detached' });
  await page.waitForTimeout(TYPING_PAUSE);
  await page.getByText('idle').tap();
  await expect
    .poll(() => page.evaluate('[m.count, m.rows.rows.map(({ note }) => note)]'))
    .toEqual([1, notes]);
});

it('what is typed for whom Java replaces before it has answered who that is goes to nobody', async () => {
  const page = await openPage(
    1000,
    `now: { name: 'Ann', note: '', get id() { m.isAsked = true; return 1; } }, ben: { id: 2, name: 'Ben', note: '' },
     count: 0, idle() { m.count++; }`,
    `<zux:outputText value="#{m.now.name}"/>${field('now.note')}${button('idle')}`,
  );
  await type(page, 'now.note', 'Ann');
  await page.waitForFunction('m.isAsked');
  await page.evaluate('m.now = m.ben; javaSide.push({ variableChanges: { "m.now": m.ben } })');
  await page.getByText('idle').tap();
  await expect.poll(() => page.evaluate('[m.count, m.ben.note]')).toEqual([1, '']);
});

it("what Java has refused in a collection's row stays for correction when a method brings the rows anew", async () => {
  const page = await openPage(
    50,
    `list: [{ id: 1, get text() { return ''; }, set text(_) { throw new Error('Not that.'); } }],
     more() { m.rows.rows.push({ id: 2, text: 'new' }); pushRows(); }`,
    `<zux:iterator value="#{m.rows.collectionModel}" var="row">
       <zux:inputText label="#{row.id}" value="#{row.text}"/>
     </zux:iterator>${button('more')}`,
  );
  await type(page, '1', 'Why?');
  await page.getByText('more').tap();
  await page.getByText('OK', { exact: true }).tap();
  await page.getByText('more').tap();
  await page.getByLabel('2').first().waitFor();
  expect(await page.getByLabel('1').inputValue()).toBe('Why?');
});
