/*
 * Types, pastes and chooses in fields while the answer to a command is still on its way, and
 * checks what the model, m, holds in the end. A page is made from a delay for answers, the members
 * of m as source text, and markup. Much depends on time: a test either types within the delay or
 * waits longer than it, so delays and waits have to be changed together. Leaving a field is a step
 * of its own in most tests, as a browser reports a changed text only then.
 */
import type { Page } from 'playwright';
import { expect, it } from 'vitest';
import { button, field, openBeans, type } from './container/beans';
import { usePhone } from './phone';

const phone = usePhone();
const openPage = (delay: number, model: string, content: string) => openBeans(phone, delay, model, content);

// In the third case the button is disabled while m.name is empty. As add empties the name, that is
// so again after the first record, until the second name has reached the model.
it.each([
  [300, '/>'],
  [1500, '/>'],
  [500, ` disabled="#{m.name == ''}"/>`],
])(
  'who adds another record types the next one at once, also where answers take %i ms and by a button with %s',
  async (delay, rest) => {
    const page = await openPage(
      delay,
      `name: '', count: '', list: [],
       add() {
         m.list.push([m.name, m.count]);
         m.name = m.count = '';
         later(() => { push('name'); push('count'); });
       }`,
      `${field('name')}${field('count')}${button('add', rest)}`,
    );
    // A finger lands in the midst of the first name.
    const records = [
      ['Annabel from the second floor, on the left', '12'],
      ['Bert', '2144'],
    ];
    // Nothing here waits for the answer to add, so with 1500 ms the second name is typed while the
    // emptying of the first is still to come. It must neither wipe out 'Bert' nor leave parts of
    // 'Annabel' in front of it.
    for (const [name, count] of records) {
      await type(page, 'name', name);
      await type(page, 'count', count);
      await page.getByText('add').tap();
    }
    // Answers that take 1500 ms add up over two records, hence the long limit.
    await expect.poll(() => page.evaluate('m.list'), { timeout: 9000 }).toEqual(records);
  },
);

/** As a phone's keyboard, which takes up the word at the caret again, from there on. */
async function compose(page: Page, word: string, typed: string, from: number): Promise<void> {
  // Playwright's keyboard cannot compose text, so this speaks to Chromium directly.
  const keyboard = await page.context().newCDPSession(page);
  // Only the first step replaces a part of the word, and only if there is one to take up; later
  // steps replace the running composition by themselves.
  const taken = { replacementStart: from, replacementEnd: word.length };
  for (let at = 1; at <= typed.length; at++) {
    // With word 'old', typed 'er' and from 0 the texts are 'olde' and 'older', the first replacing
    // characters 0 to 3. With from 3 nothing of the word is taken up, and the texts start with the
    // first typed letter.
    const text = word.slice(from) + typed.slice(0, at);
    const caret = { selectionStart: text.length, selectionEnd: text.length };
    await keyboard.send('Input.imeSetComposition', {
      text,
      ...caret,
      ...(at === 1 && from < word.length ? taken : {}),
    });
    await page.waitForTimeout(100);
  }
  // Ends the composition with the full text, as a keyboard does when a word is finished.
  await page.keyboard.insertText(word.slice(from) + typed);
}

// What counts is what the user meant. Composing 'er' onto 'old' shows 'older', but the command
// takes 'old' away, so 'er' remains; if 'older' was pasted or typed over the selected text, it is
// kept whole. The choice '12' begins with the former value '1' and must not be cut down to '2' as
// if it were an addition.
it.each<[string, (page: Page) => Promise<void>, string]>([
  ['composed behind it', (page) => compose(page, 'old', 'tomorrow', 3), 'tomorrow'],
  ['composed from its last word on', (page) => compose(page, 'old', 'er', 0), 'er'],
  [
    'pasted over it',
    async (page) => {
      await page.getByLabel('text').selectText();
      await page.keyboard.insertText('older');
    },
    'older',
  ],
  [
    'typed anew',
    async (page) => {
      // First adds to the old text and then replaces all of it, so the earlier addition must not
      // decide how the final text is taken.
      await page.keyboard.type('x');
      await page.getByLabel('text').selectText();
      await page.keyboard.type('older');
    },
    'older',
  ],
  ['chosen', async (page) => void (await page.getByLabel('kind').selectOption('12')), '12'],
])('what is %s while a command empties the field is stored as it is meant', async (_way, enter, expected) => {
  const page = await openPage(
    900,
    `text: 'old', kind: '1', clear() { m.text = m.kind = ''; later(() => { push('text'); push('kind'); }); }`,
    `${field('text')}${button('clear')}<zux:selectOneChoice label="kind" value="#{m.kind}">
       <zux:selectItem label="one" value="1"/><zux:selectItem label="twelve" value="12"/>
     </zux:selectOneChoice>`,
  );
  await page.getByText('clear').tap();
  // Puts the caret behind 'old', where the composing cases and the 'x' start.
  await page.getByLabel('text').press('End');
  await enter(page);
  await page.getByLabel('text').blur();
  // Text and choice are joined: the command empties both, so the one not entered adds nothing.
  await expect.poll(() => page.evaluate('m.text + m.kind')).toBe(expected);
});

it('a refused text is completed also while another one is written', async () => {
  const page = await openPage(
    600,
    `now: '', get mail() { return m.now; }, idle() {}, name: '',
     set mail(mail) { if (!mail.includes('.')) throw new Error('No address'); m.now = mail; }`,
    `${field('mail')}${field('name')}${button('idle')}`,
  );
  // There is no full stop in it, so the setter throws and m.now stays empty.
  await type(page, 'mail', 'ann@x');
  await page.getByLabel('name').tap();
  await page.getByText('OK', { exact: true }).tap();
  await type(page, 'name', 'Ann');
  await page.getByLabel('mail').focus();
  await page.keyboard.press('End');
  // The result can only be whole if the field still shows the refused 'ann@x' at this point, not
  // the empty value of the model.
  await page.keyboard.type('.org');
  await page.getByLabel('mail').blur();
  await expect.poll(() => page.evaluate('m.now')).toBe('ann@x.org');
});

it.each(['before', 'after'])(
  'a refused text that is completed during a command, %s the message, is stored whole also when the former one comes',
  async (time) => {
    // The command pushes mail, whose value in the model is still the empty one from before the
    // refusal.
    const page = await openPage(
      1500,
      `now: '', get mail() { return m.now; }, idle() { later(() => push('mail')); },
       set mail(mail) { if (!mail.includes('.')) throw new Error('No address'); m.now = mail; }`,
      `${field('mail')}${button('idle')}`,
    );
    // Does not leave the field, so the completed text is still unsent when the late answer
    // arrives.
    const complete = async () => {
      await page.getByLabel('mail').tap();
      await page.keyboard.press('End');
      await page.keyboard.type('.org');
    };
    const close = () => page.getByText('OK', { exact: true }).tap();
    await type(page, 'mail', 'ann@x');
    await page.getByText('idle').tap();
    for (const step of time === 'before' ? [complete, close] : [close, complete]) {
      await step();
    }
    // Longer than the delay of 1500 ms, so the answer to the first command has come.
    await page.waitForTimeout(2000);
    await page.getByText('idle').tap();
    await expect.poll(() => page.evaluate('m.now')).toBe('ann@x.org');
  },
);

it('what is added to a text in a row stays there when a command moves the rows', async () => {
  const page = await openPage(
    900,
    `list: ['', 'bread', ''].map((note) => ({ note })), next() { m.list.shift(); }`,
    `<zux:iterator value="#{m.list}" var="row"><zux:inputText label="note" value="#{row.note}"/></zux:iterator>
     ${button('next')}`,
  );
  // Removes the first row in the model: 'bread' moves from index 1 to 0, while the page shows the
  // old rows until the answer.
  await page.getByText('next').tap();
  // A locator is looked up anew at each use, so this is whichever field is second at that time.
  const note = page.getByLabel('note').nth(1);
  await note.press('End');
  await page.keyboard.type(' and butter');
  await note.blur();
  // An addition stored by its old index would end up in the empty row behind 'bread'.
  await expect.poll(() => page.evaluate('m.list.map(({ note }) => note)')).toEqual(['bread and butter', '']);
});

it('what a script has put into an empty field stays before what is typed during a command', async () => {
  // The field's shortDesc depends on the count, so the answer to the command concerns this very
  // field though its value has not changed.
  const page = await openPage(
    900,
    `phone: '', count: 0, more() { m.count++; later(() => push('count')); }`,
    `<zux:inputText label="phone" shortDesc="#{m.count}" value="#{m.phone}"/>${button('more')}`,
  );
  const phone = page.getByLabel('phone');
  // Setting value by script fires no input or change event, so m.phone is still empty.
  await phone.evaluate((field: HTMLInputElement) => {
    field.value = '+49 ';
  });
  await page.getByText('more').tap();
  await phone.press('End');
  await page.keyboard.type('123');
  // Lets the answer, due after 900 ms, arrive while the text is still unsent.
  await page.waitForTimeout(1500);
  await phone.blur();
  await expect.poll(() => page.evaluate('m.phone')).toBe('+49 123');
});

it('what is typed right after a command is for nobody whom the model brings by itself later', async () => {
  const page = await openPage(
    300,
    `order: { note: 'old' }, idle() {}, bring() { m.order = { note: '' }; push('order'); }`,
    `${field('order.note')}${button('idle')}`,
  );
  await page.getByText('idle').tap();
  await type(page, 'order.note', ', call back');
  // The answer to idle is long there; the new order below comes from the model alone, and the text
  // typed for the old one must not be added to its empty note.
  await page.waitForTimeout(1200);
  await page.evaluate('m.bring()');
  await expect.poll(() => page.getByLabel('order.note').inputValue()).toBe('');
});

it('what is typed in a list under a key such as a date is stored, and logs no error', async () => {
  // The key has hyphens, so the path to a row needs brackets and quotes and cannot be split at
  // dots alone.
  const page = await openPage(
    50,
    `days: { '2026-12-24': [{ name: 'Ann' }] }, idle() {}`,
    `<zux:iterator value="#{m.days['2026-12-24']}" var="row"><zux:inputText label="name" value="#{row.name}"/></zux:iterator>
     ${button('idle')}`,
  );
  const errors: string[] = [];
  // Takes down every console error from here on, also those that usePhone passes over by isLogged.
  page.on('console', (message) => message.type() === 'error' && errors.push(message.text()));
  await page.getByLabel('name').fill('Ben');
  await page.getByLabel('name').blur();
  await expect.poll(() => page.evaluate(`m.days['2026-12-24'][0].name`)).toBe('Ben');
  // Gives an error that comes with the answer, after 50 ms, time to be logged.
  await page.waitForTimeout(200);
  expect(errors).toEqual([]);
});
