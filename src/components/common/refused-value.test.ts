/*
 * Checks what becomes of an entered value that Java refuses, leaves unanswered or answers late,
 * and of text that is no number. A test draws a page, enters text through the keyboard, and then
 * plays Java by answering the recorded calls by index, so the order of entering, saving and
 * answering decides what an index means. shown() sets the field beside another output of the same
 * term, and save() tells what validation makes of it. Time is faked, so that a wait can run out at
 * once.
 */
import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { showPage } from '../../../test/show-page';
import { touch } from '../../../test/touch';
import { getLocalValue, invoke, processDataChangeEvent, setVariable } from '../../core';
import { holdNothingAgainstValues, pairs, useJava } from '../../core/java.fixture';
import { byId } from '../../platform/dom';
import { loadTestLocales } from '../../platform/formatting/locales.fixture';
import { endOverdue, pauseUIChanges, resumeUIChanges, validate } from '../../runtime';
import { Wait } from '../../runtime/indicator/wait';
import { errorHandlerImpl } from '../../runtime/messages/error-handler';
import '.';
import '../converters';
import '../selects';

/**
 * Holds the calls to Java in the order they are made, open until a test calls succeed or fail on
 * them. For a batch of one value, [[]] takes it and [refusal] refuses it.
 */
const calls = useJava(holdNothingAgainstValues);
const editor = () => byId<HTMLInputElement>('count__inputElement')!;
const shown = () => [editor().value, byId('other')!.textContent];
const refusal = { '.type': 'x.TooMany', '.exception': true, message: 'At most 100 pieces' };

beforeAll(loadTestLocales);
beforeAll(() => {
  qiv.vq.internal.controller.ViewHistory = { peek: () => undefined } as never;
});
// Only these two are faked; other clocks run on. waitFor moves the faked time along at each check,
// so that enter() can wait for a message to go.
beforeEach(() => void vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] }));
afterEach(() => void vi.useRealTimers());

function showForm(): void {
  showPage(
    `<zux:validationGroup id="group" rendered="#{order.isOpen}">
      <zux:inputText id="count" value="#{order.count}"><zux:convertNumber/></zux:inputText>
    </zux:validationGroup>
    <zux:selectBooleanCheckbox id="fast" label="#{order.label}" value="#{order.isFast}"/>
    <zux:selectOneChoice id="kind" label="#{order.label}" value="#{order.kind}">
      <zux:selectItem label="A" value="a"/><zux:selectItem label="B" value="b"/>
    </zux:selectOneChoice>
    <zux:selectManyChoice id="kinds" label="#{order.label}" value="#{order.kinds}">
      <zux:selectItem label="A" value="a"/><zux:selectItem label="B" value="b"/>
    </zux:selectManyChoice>
    <zux:outputText id="other" value="#{order.count}"/>
    <zux:commandButton id="save" text="Save"><zux:validationBehavior group="group"/></zux:commandButton>`,
    {
      order: { count: 7, isFast: false, isOpen: true, label: '', kind: 'a', kinds: ['a'] },
      validationScope: { unsetList: [], invalidList: {} },
    },
  );
  qiv.vq.environment.profile = { dtMode: false, mockData: false, useBatchProcessing: true };
  qiv.vq.internal.zux.errorHandlerImpl = errorHandlerImpl;
}

/** Also reads what the page has told before. */
async function enter(text: string): Promise<void> {
  for (const button of document.querySelectorAll('.zux-messages-btn')) {
    touch(button);
    await vi.waitFor(() => expect(button.isConnected).toBe(false));
  }
  editor().select();
  await userEvent.keyboard(text);
  editor().blur();
}

/** What has been started takes so long that the user's next step ends it. A command keeps it from ending by itself. */
function loseAnswers(): void {
  const command = new Wait(() => command.end(), 'command');
  vi.advanceTimersByTime(10_000);
}

/** What keeps the user from saving. What was refused is sent again, and gets this answer. */
function save(answer?: object): (string | null)[] {
  const outcome = vi.fn();
  validate(byId('save')!)
    .done(() => outcome('valid'))
    .fail(() => outcome('invalid'));
  // The newest call gets the answer, so validate() must have sent something just before. An
  // outcome of undefined in the result means that validation is still waiting.
  if (answer) calls.at(-1)!.succeed([answer]);
  const texts = [...document.querySelectorAll('.zux-messages-text')].map(({ textContent }) => textContent);
  return [outcome.mock.calls[0]?.[0], ...texts];
}

// The calls are the entry (0), the same value sent again by save() (1), and 50 (2). The refusal
// takes 999 from the other output but not from the field, and the group fails until 50 is taken.
it('stays for correction, and its group fails', async () => {
  showForm();
  await enter('999');
  calls[0].succeed([refusal]);
  expect([shown(), save(refusal)]).toEqual([
    ['999', '7'],
    ['invalid', 'At most 100 pieces'],
  ]);

  await enter('50');
  calls[2].succeed([[]]);
  expect(save()[0]).toBe('valid');
});

it('is marked by the kind of the failure where Java says nothing of it', async () => {
  showForm();
  await enter('999');
  const type = 'java.lang.IllegalStateException';
  calls[0].succeed([{ '.type': type, '.exception': true, message: { '.null': true } }]);
  expect(byId('count')!.querySelector('.zux-fault')!.textContent).toBe(type);
});

// The two pushes remove the group and bring it back. calls.length is read before save() runs, so
// the 0 says that the text itself was not sent.
it('stays also when it is no number and its field is drawn anew', async () => {
  showForm();
  await enter('a lot');
  for (const isOpen of [false, true]) {
    processDataChangeEvent({ variableChanges: { 'order.isOpen': isOpen } } as never);
  }
  expect([shown(), calls.length, save()[0]]).toEqual([['a lot', '7'], 0, 'invalid']);
});

// 7.56789 is shown with three decimals as 7.568. Typing just that text stands for the value
// already there, so the full 7.56789 goes out.
it('is sent to the last digit when it reads as before, since a silent model may have changed by now', async () => {
  showForm();
  processDataChangeEvent({ variableChanges: { 'order.count': 7.56789 } });
  await enter('7.568');
  expect(JSON.stringify(calls.at(-1)!.params)).toContain('"value":7.56789');
  calls[0].succeed([[]]);
});

// For 12-3 a number field reports an empty value and sets badInput, so a script can't read the
// text. A push of the 1234 that the model already has must not wipe it.
it('is kept from the model when the web view reads no number in it, and is told', async () => {
  showPage('<zux:inputText id="count" label="Pieces" inputType="number" value="#{count}"/>', { count: 1234 });
  await enter('12-3');
  expect(getLocalValue('#{count}')).toBe(1234);
  expect(byId('count')!.querySelector('.zux-fault')!.textContent).toBe('Invalid value');
  processDataChangeEvent({ variableChanges: { count: 1234 } });
  expect(editor().validity.badInput).toBe(true);
  expect(document.querySelector('.zux-messages-text')!.textContent).toBe('Pieces: Invalid value');
  await enter('123');
  expect(getLocalValue('#{count}')).toBe('123');
  calls[0].succeed([]);
});

// 1e is not sent, so calls[0] is already the one for the final text. Its old value is the pushed
// count: with "7" and 8 the listener hears of a change from 8 to 7.
it.each([
  ['7', 5],
  ['', 5],
  ['7', 8],
])(
  'is over when it was no number, and "%s" follows the %i that the model has by then',
  async (text, count) => {
    showPage(
      '<zux:inputText id="count" inputType="number" value="#{count}" valueChangeListener="#{hear}"/>',
      {
        count: 5,
      },
    );
    qiv.vq.environment.profile = { dtMode: false, mockData: false, useBatchProcessing: true };
    for (const typed of ['1e', text]) {
      editor().select();
      await userEvent.keyboard(typed || '{Backspace}');
      pauseUIChanges();
      editor().blur();
      processDataChangeEvent({ variableChanges: { count } });
      resumeUIChanges();
    }
    calls[0].succeed([[]]);
    expect(document.querySelector('.zux-messages-text')).toBeNull();
    expect(JSON.stringify(calls[0].params)).toContain(`"oldValue":"${count}","newValue":"${text}"`);
  },
);

const refuse = () => calls[0].succeed([refusal]);
const lose = () => {
  loseAnswers();
  endOverdue();
};

// The first column is the old value that the listener hears with the last text. A 12 on its way or
// refused counts as told, so 5 comes after 12. Without an answer it doesn't count, so a second 12
// is told as 5 to 12 again.
it.each<[string, string, string, () => void, () => void]>([
  ['12', '5', 'when it is on its way', () => {}, () => {}],
  ['12', '5', 'when it was refused', refuse, () => {}],
  ['12', '5', 'when it was refused, and he has tried to save', refuse, () => save()],
  ['5', '12', 'when it got no answer', lose, () => {}],
])('12, then what is no number: "%s" gives way to "%s" %s', async (former, text, _case, answer, goOn) => {
  showPage(
    `<zux:validationGroup id="group">
      <zux:inputText id="count" inputType="number" value="#{count}" valueChangeListener="#{hear}"/>
    </zux:validationGroup>
    <zux:commandButton id="save"><zux:validationBehavior group="group"/></zux:commandButton>`,
    { count: 5, validationScope: { unsetList: [], invalidList: {} } },
  );
  qiv.vq.environment.profile = { dtMode: false, mockData: false, useBatchProcessing: true };
  await enter('12');
  answer();
  await enter('1e');
  goOn();
  await enter(text);
  // The length is read anew in each round, because an answer can cause further calls.
  for (let i = 0; i < calls.length; i++) calls[i].succeed([[]]);
  const told = JSON.stringify(calls).matchAll(/"oldValue":"(\w*)","newValue":"(\w*)"/g);
  expect([...told].map(([, from, to]) => [from, to])).toEqual([
    ['5', '12'],
    [former, text],
  ]);
  expect(document.querySelector('.zux-messages-text')).toBeNull();
});

it('gives way to what the model has where there is nothing to correct', () => {
  showForm();
  touch(byId('fast')!.querySelector('.checkbox')!);
  expect(byId('fast')!.matches('.on')).toBe(true);
  calls[0].succeed([refusal]);
  expect(byId('fast')!.matches('.on')).toBe(false);
});

// Call 0 is the entry, 1 asks what the model has, and 2 is the entry sent again by save(). While 2
// is open the outcome is undefined. In the second round the lookup finds 999, and the group is
// valid.
it('is looked up when there was no answer, and sent again with the next command', async () => {
  showForm();
  const loseAnswer = async () => {
    await enter('999');
    loseAnswers();
    endOverdue();
    expect(shown()).toEqual(['999', '7']);
  };
  await loseAnswer();
  calls[1].succeed(pairs({ '#{order.count}': 7 }));
  expect([shown(), save()[0], calls.length]).toEqual([['999', '7'], undefined, 3]);
  calls[2].succeed([refusal]);
  expect([shown(), save(refusal)[0]]).toEqual([['999', '7'], 'invalid']);

  await loseAnswer();
  calls.at(-1)!.succeed(pairs({ '#{order.count}': 999 }));
  expect([shown(), save()[0]]).toEqual([['999', '999'], 'valid']);
});

// Neither an error in place of the value nor the old 7 settles the matter, so each of the three
// saves sends 999 again. With the first entry that makes four.
it('stays, and is sent again, also while the model says neither no nor what it has', async () => {
  showForm();
  const giveUp = (answer: object) => {
    loseAnswers();
    endOverdue();
    calls.at(-1)!.succeed([answer]);
    expect(editor().value).toBe('999');
  };
  const [unreadable] = pairs({ '#{order.count}': refusal });
  const [unchanged] = pairs({ '#{order.count}': 7 });
  await enter('999');
  giveUp(unreadable);
  save();
  giveUp(unreadable);
  save();
  giveUp(unchanged);
  save();
  calls.at(-1)!.succeed([[]]);
  const sent = JSON.stringify(calls.map(({ params }) => params)).match(/"value":\w+/g);
  expect(sent).toEqual(Array(4).fill('"value":999'));
});

// Both rows start when the lookup has said 7 and the entry seems lost. Then its own late answer,
// or the one to the repeated call 2, shows that it was taken, and the other output follows to 999.
it.each([
  ['it had only taken its time', () => calls[0].succeed([[]])],
  [
    'it was sent again',
    () => {
      save();
      calls[2].succeed([[]]);
    },
  ],
])('is shown by all others once the model has it after all: %s', async (_case, take) => {
  showForm();
  await enter('999');
  loseAnswers();
  endOverdue();
  calls[1].succeed(pairs({ '#{order.count}': 7 }));
  take();
  calls.at(-1)!.succeed(pairs({ '#{order.count}': 999 }));
  expect(shown()).toEqual(['999', '999']);
});

// The open call is that of the checkbox, and it holds back the pushed 8. At 9999 ms nothing has
// moved; one more millisecond ends the wait, draws 8 and tells the user.
it('is given up without an answer also when the user only looks on, and the page goes on', () => {
  showForm();
  touch(byId('fast')!.querySelector('.checkbox')!);
  processDataChangeEvent({ variableChanges: { 'order.count': 8 } });
  vi.advanceTimersByTime(9999);
  expect(shown()).toEqual(['7', '7']);
  vi.advanceTimersByTime(1);
  expect(shown()).toEqual(['8', '8']);
  expect(document.querySelector('.zux-messages-text')!.textContent).toContain('MSG_NO_ANSWER');
});

it('leaves all others what the model has got meanwhile', async () => {
  showForm();
  await enter('999');
  processDataChangeEvent({ variableChanges: { 'order.count': 8 } });
  calls[0].succeed([refusal]);
  expect(shown()).toEqual(['999', '8']);
});

// Here the 8 comes after the refusal, not before it as in the previous test, and so replaces the
// refused text in the field.
it("gives way to another value of the model, which isn't marked as wrong", async () => {
  showForm();
  await enter('999');
  calls[0].succeed([refusal]);
  const isMarked = () => editor().matches('[aria-invalid]');
  expect(isMarked()).toBe(true);
  processDataChangeEvent({ variableChanges: { 'order.count': 8 } });
  expect([editor().value, isMarked()]).toEqual(['8', false]);
});

// The pushed record has the same empty remark as before. It replaces the refused Wet only in the
// row where a command was invoked and the record has no id to be recognised by. Text that stays
// must also stay marked.
it.each([
  ['goes when a command has brought the same value anew', {}, '#{order.next}', ''],
  ['stays when only Java has told of that', {}, null, 'Wet'],
  ['stays when the record is the same by its id', { id: 1 }, '#{order.next}', 'Wet'],
])('%s', async (_case, id, command, expected) => {
  const order = { ...id, remark: '' };
  showPage('<zux:inputText id="count" value="#{order.remark}"/>', { order });
  qiv.vq.environment.profile = { dtMode: false, mockData: false, useBatchProcessing: true };
  await enter('Wet');
  calls.at(-1)!.succeed([refusal]);
  if (command) invoke(command, [], 'void', []);
  processDataChangeEvent({ variableChanges: { order } });
  expect([editor().value, editor().matches('[aria-invalid]')]).toEqual([expected, expected !== '']);
});

// The one call comes from save(), since text that is no number isn't sent. Its answer arrives
// after the marking and must not undo it.
it('stays marked when a command has looked at its field before', async () => {
  showForm();
  setVariable('validationScope', { unsetList: ['#{order.count}'], invalidList: {} });
  save();
  await enter('a lot');
  const isMarked = () => editor().matches('[aria-invalid]');
  expect([isMarked(), calls.length]).toEqual([true, 1]);
  calls[0].succeed([]);
  expect(isMarked()).toBe(true);
});

// A pushed 7 may be older than the entry or the model's reply to it, and both look alike. So 8
// stays when the call succeeds, until the lookup decides for 7.
it('is looked up when the model has told of its former value while it was on its way', async () => {
  showForm();
  await enter('8');
  processDataChangeEvent({ variableChanges: { 'order.count': 7 } });
  calls[0].succeed([[]]);
  expect(shown()).toEqual(['8', '8']);
  calls[1].succeed(pairs({ '#{order.count}': 7 }));
  expect(shown()).toEqual(['7', '7']);
});

it('gives way to what has been entered since', async () => {
  showForm();
  await enter('999');
  processDataChangeEvent({ variableChanges: { 'order.count': 8 } });
  await enter('50');
  calls[0].succeed([refusal]);
  calls[1].succeed([[]]);
  expect(editor().value).toBe('50');
});

it('never takes the place of what has been entered since', async () => {
  showForm();
  await enter('999');
  loseAnswers();
  endOverdue();
  touch(byId('fast')!.querySelector('.checkbox')!);
  await enter('50');
  save();
  // The loop also reaches calls that are added while it answers. The empty list for a lookup tells
  // nothing of the value.
  for (const call of calls) call.succeed(call.method === 'getValue' ? [] : [[]]);
  expect(JSON.stringify(calls.map(({ params }) => params)).match(/"value":\w+/g)).toEqual([
    '"value":999',
    '"value":true',
    '"value":50',
  ]);
});

// The failed call makes 8 go out again first. order.save follows only when that has succeeded, so
// it doesn't run on the old 7.
it('is sent again before a command that has waited for it', async () => {
  showPage(
    `<zux:inputText id="count" value="#{order.count}"/>
    <zux:commandButton id="save" text="Save" actionListener="#{order.save}"/>`,
    { order: { count: 7 } },
  );
  qiv.vq.environment.profile = { dtMode: false, mockData: false, useBatchProcessing: true };
  await enter('8');
  touch(byId('save')!);
  calls[0].fail(new Error('no connection'));
  const sent = () => JSON.stringify(calls.map(({ params }) => params)).match(/"value":"8"|order\.save/g);
  expect(sent()).toEqual(['"value":"8"', '"value":"8"']);
  calls[calls.length - 1].succeed([[]]);
  expect(sent()).toEqual(['"value":"8"', '"value":"8"', 'order.save']);
  calls[calls.length - 1].succeed([[]]);
});

// The new label has to wait while 8 is unanswered. Choosing ends that wait, so the field is
// redrawn just as the choice is made, and the choice must survive it. isShown therefore looks the
// element up again.
it.each([
  ['fast', () => touch(byId('fast')!.querySelector('.checkbox')!), () => byId('fast')!.matches('.on')],
  [
    'kind',
    () => {
      const select = byId('kind')!.querySelector('select')!;
      select.value = 'b';
      select.dispatchEvent(new Event('change', { bubbles: true }));
    },
    () => byId('kind')!.querySelector('select')!.value === 'b',
  ],
  [
    'kinds',
    () => {
      const select = byId('kinds')!.querySelector('select')!;
      select.focus();
      select.options[1].selected = true;
      select.blur();
    },
    () => byId('kinds')!.querySelector('select')!.selectedOptions.length === 2,
  ],
])(
  'is shown where choosing it has ended what kept its field from being drawn anew (%s)',
  async (id, choose, isShown) => {
    showForm();
    await enter('8');
    processDataChangeEvent({ variableChanges: { 'order.label': 'Express' } } as never);
    loseAnswers();
    choose();
    calls[2].succeed([[]]);
    expect([byId(`${id}::lbl`)!.textContent, isShown()]).toEqual(['Express', true]);
  },
);
