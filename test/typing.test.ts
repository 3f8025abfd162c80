/*
 * Types seeded random entries into a form while the model changes, answers slow down and errors
 * appear, then compares each field's last entry with what the model stores or the fault it shows.
 * The test opens the form in a page and sends fillIn there with a seed and the entries. Inside,
 * enter types one entry and surprise keeps interrupting on timers; both draw from the same random
 * sequence. The problems come back as strings, and the test expects none.
 */
import { expect, it } from 'vitest';
import { openInContainer } from './container/open';
import { usePhone } from './phone';

const phone = usePhone();

/** Many more are run by hand: `SEEDS=200 npx vitest run test/typing`. */
const seeds = Array.from({ length: Number(process.env.SEEDS ?? 4) }, (_, index) => index + 1);

/**
 * The setter of pieces throws above 1000, so a number can be well formed and still be refused by
 * the model. Putting form on window lets fillIn read what is stored and change it unasked.
 */
const form = {
  'model.js': `
    const atMost = (most, value) => {
      if (value > most) throw new Error('At most ' + most);
      return value;
    };
    let pieces = 5;
    const form = {
      id: 7, name: 'Ann', note: '', amount: 80, code: 12, day: new Date(1940, 2, 5, 15, 7),
      get pieces() { return pieces; },
      set pieces(value) { pieces = atMost(1000, value); },
      currency: 'EUR', digits: 2, look: 'plain', label: 'Note', must: false, seen: 0,
      count() { form.seen++; },
      fail() { throw new Error('No connection'); },
    };
    window.form = form;
    phoneBridge.model.define({ variables: { shop: { form } } });`,
  'public_html/form.zux': `<zux:view xmlns:zux="http://qiv.example/qiv/vq/zux">
    <zux:validationGroup id="all"><zux:panelFormLayout>
      <zux:inputText id="name" label="Name" value="#{shop.form.name}" required="true" maximumLength="12"/>
      <zux:inputText id="note" label="#{shop.form.label}" value="#{shop.form.note}" required="#{shop.form.must}"/>
      <zux:inputText id="amount" label="Amount" value="#{shop.form.amount}" inputType="number">
        <zux:convertNumber type="currency" currencyCode="#{shop.form.currency}" maxFractionDigits="#{shop.form.digits}"/>
      </zux:inputText>
    </zux:panelFormLayout></zux:validationGroup>
    <zux:panelGroupLayout styleClass="#{shop.form.look}">
      <zux:inputText id="code" label="Code" value="#{shop.form.code}" maximumLength="4"><zux:convertNumber/></zux:inputText>
      <zux:inputText id="pieces" label="Pieces" value="#{shop.form.pieces}"><zux:convertNumber integerOnly="true"/></zux:inputText>
      <zux:inputText id="day" label="Day" value="#{shop.form.day}"><zux:convertDateTime pattern="dd.MM.yy"/></zux:inputText>
    </zux:panelGroupLayout>
    <zux:outputText value="#{shop.form.seen}"/>
    <zux:commandButton text="Count" actionListener="#{shop.form.count}"/>
    <zux:commandButton text="Fail" actionListener="#{shop.form.fail}"/>
    <zux:commandButton text="Save" actionListener="#{shop.form.count}"><zux:validationBehavior group="all"/></zux:commandButton>
  </zux:view>`,
  'public_html/qivc-mobile-config.xml': `<qivc-mobile-config>
    <default-activity>form</default-activity><view id="form"><page>/form.zux</page></view>
  </qivc-mobile-config>`,
};

/** What the user types, and what is stored then; nothing where the field must say what is wrong. */
type Entry = [text: string, stored?: unknown];
/**
 * A key serves both as the id of the input and as the name of the property in the model, so the
 * two must agree.
 */
type Entries = Record<string, Entry[]>;

/**
 * The name field takes 12 characters, so the 13 of "Maximilian II" lose their last. An empty name
 * is expected to be stored although the field is required. 4800 has no second element: it is above
 * 1000, and a fault must show.
 */
const entries: Entries = {
  name: [
    ['Bob', 'Bob'],
    ['Maximilian II', 'Maximilian I'],
    ['', ''],
  ],
  note: [
    ['pays late', 'pays late'],
    ['', ''],
    ['VIP', 'VIP'],
  ],
  amount: [['1250.75', 1250.75], ['1,250.5', 1250.5], ['-3', -3], ['a lot'], ['80', 80]],
  code: [
    ['1234', 1234],
    ['7', 7],
  ],
  pieces: [['900', 900], ['4800'], ['12', 12], ['9007199254740993']],
  day: [['24.12.26', '24.12.2026'], ['24.12.202'], ['6.3.1941', '6.3.1941']],
};

/** Fills in the form as people do, while the model and the server do what they like. Returns what went wrong. */
async function fillIn({ seed, entries }: { seed: number; entries: Entries }): Promise<string[]> {
  // A seed of 0 would stay 0 for ever, so seeds start at 1. Seed 1 gives 48271 first, and
  // random(6) then yields 1. The product stays below 2^53 and is therefore exact.
  let state = seed;
  const random = (end: number) => {
    state = (state * 48_271) % 2_147_483_647;
    return state % end;
  };
  const pick = <T>(list: readonly T[]): T => list[random(list.length)];
  const wait = (time: number) => new Promise((done) => setTimeout(done, time));
  // This is the model's object from the page, not the constant above. The function is sent to the
  // browser as text and can use nothing from this module but its argument.
  const { form } = window as unknown as { form: Record<string, unknown> };
  const editorOf = (id: string) => document.getElementById(`${id}__inputElement`) as HTMLInputElement;

  const tap = (element: Element) => {
    const { x, y, width, height } = element.getBoundingClientRect();
    const [pageX, pageY] = [x + width / 2, y + height / 2];
    const finger = new Touch({
      identifier: 0,
      target: element,
      pageX,
      pageY,
      clientX: pageX,
      clientY: pageY,
    });
    // Dispatched events bring no focus of the browser's own, which is why enter calls focus()
    // after the tap.
    for (const type of ['touchstart', 'touchend']) {
      const touches = type === 'touchend' ? [] : [finger];
      element.dispatchEvent(
        new TouchEvent(type, { bubbles: true, cancelable: true, touches, changedTouches: [finger] }),
      );
    }
  };
  const press = (key: string) => {
    for (const type of ['keydown', 'keyup']) {
      document.activeElement?.dispatchEvent(new KeyboardEvent(type, { key, bubbles: true }));
    }
  };

  // Sends what the model holds now, so a value still on its way from the field can be met by the
  // older one.
  const tell = (...names: string[]) => {
    const values = names.map((name) => [`shop.form.${name}`, form[name]]);
    javaSide.push({ variableChanges: Object.fromEntries(values) });
  };
  const change = (name: string, ...values: unknown[]) => {
    form[name] = pick(values);
    tell(name);
  };
  // The first two send values again without changing them. The last raises an error only when
  // random(5) gives 0, as any other number ends the expression.
  const surprises = [
    () => javaSide.push({ variableChanges: { 'shop.form': form } }),
    () => tell(...Object.keys(entries)),
    () => change('currency', 'EUR', 'JPY', 'CHF'),
    () => change('digits', 2, 0, 3),
    () => change('look', 'plain', 'bright'),
    () => change('label', 'Note', 'Remark'),
    () => change('must', true, false),
    () => {
      javaSide.delay = pick([0, 20, 200]);
    },
    () => random(5) || qiv.vq.internal.zux.errorHandlerImpl(null, 'The server is busy'),
  ];
  let isOver = false;
  // Plans its own next run 0 to 59 ms ahead until isOver is set, so surprises also come between
  // two letters.
  const surprise = () => {
    if (!isOver) {
      pick(surprises)();
      setTimeout(surprise, random(60));
    }
  };

  /** Nobody is quicker than that. */
  const readMessages = async () => {
    // Loops because another message may follow the one just closed. A button that is missing or
    // hidden has no offsetParent, and that ends it.
    for (;;) {
      const button = document.querySelector<HTMLElement>('.zux-messages-btn');
      if (!button?.offsetParent) {
        return;
      }
      await wait(400);
      tap(button);
      await wait(50);
    }
  };

  const problems: string[] = [];
  const enter = async (id: string, text: string): Promise<void> => {
    tap(editorOf(id));
    editorOf(id).focus();
    // What has waited while he typed elsewhere comes now. He goes on in the field when he has read it.
    await wait(0);
    await readMessages();
    editorOf(id).select();
    // The empty string comes first and deletes the selected old text, so an entry of '' leaves the
    // field empty.
    for (const letter of ['', ...text]) {
      press(letter);
      document.execCommand(letter ? 'insertText' : 'delete', false, letter);
      await wait(random(20));
      // Focus lost after the deletion means that nothing was typed yet, so the entry starts over.
      // Lost after a letter, it has interrupted the user and counts as a problem.
      if (document.activeElement !== editorOf(id)) {
        if (!letter) {
          // A message came just before he began.
          return enter(id, text);
        }
        problems.push(`"${text}" was cut off before it was all in ${id}`);
        return;
      }
    }
    // One time in eight he pauses for 1200 ms in the field before going on.
    await wait(random(8) ? 0 : 1200);
    // Enter matches no button and is pressed as a key. The empty strings make it likelier that he
    // simply goes on to the next field.
    const next = pick(['Enter', 'Count', 'Fail', 'Save', '', '', '']);
    const button = [...document.querySelectorAll('.zux-commandButton')].find(
      ({ textContent }) => textContent === next,
    );
    if (button) {
      tap(button);
    } else if (next) {
      press(next);
    }
    await wait(random(50));
  };

  /** Java has it; or where it is no value for the field, that says so. */
  const isRight = ([id, [, value]]: [string, Entry]) => {
    // Dates are compared as day, month and year without leading zeros, so the time of day doesn't
    // count. Other values are compared strictly: the string "80" would not pass for 80.
    const stored = form[id];
    const day =
      stored instanceof Date && [stored.getDate(), stored.getMonth() + 1, stored.getFullYear()].join('.');
    const fault = document.querySelector(`#${id}:has([aria-invalid]) .zux-fault`);
    return value === undefined ? fault !== null : (day || stored) === value;
  };

  surprise();
  // A later entry for the same field replaces the earlier one, so only the last is judged.
  const entered = new Map<string, Entry>();
  for (let step = 0; step < 10; step++) {
    const id = pick(Object.keys(entries));
    const entry = pick(entries[id]);
    await enter(id, entry[0]);
    entered.set(id, entry);
  }
  await readMessages();
  (document.activeElement as HTMLElement).blur();
  const findWrong = () => [...entered].filter((entry) => !isRight(entry));
  // Answers may be delayed, so a wrong field gets up to 3 seconds to come right. Surprises go on
  // meanwhile.
  for (let time = 0; time < 3000 && findWrong().length > 0; time += 50) {
    await wait(50);
  }
  isOver = true;
  const describe = ([id, [text]]: [string, Entry]) =>
    `${id}: "${text}" is shown as "${editorOf(id).value}", and ${form[id]} is stored`;
  return [...problems, ...findWrong().map(describe)];
}

it(
  'stores what was typed, or says what is wrong with it, whatever comes meanwhile',
  async () => {
    const problems: string[] = [];
    const fillInNext = async () => {
      // Four runners share the list. shift takes a seed without awaiting, so none is used twice,
      // and undefined ends the loop when the list is empty.
      for (let seed = seeds.shift(); seed; seed = seeds.shift()) {
        const page = await openInContainer(
          phone,
          '/bootstrap.html?featureRoot=/samples/own&file=form.zux',
          form,
        );
        await page.locator('#day__inputElement').waitFor();
        const found = await page.evaluate(fillIn, { seed, entries });
        problems.push(...found.map((problem) => `seed ${seed}: ${problem}`));
        await page.close();
      }
    };
    await Promise.all([fillInNext(), fillInNext(), fillInNext(), fillInNext()]);
    expect(problems).toEqual([]);
  },
  30_000 + seeds.length * 5000,
);
