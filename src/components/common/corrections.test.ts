/*
 * Checks what becomes of entries made while the model is still busy with an earlier change. Each
 * page starts with a switch whose change occupies the first call, so what is entered next has to
 * wait its turn. The tests then answer the calls by hand, in order, and look at what the listeners
 * were told or what the field shows.
 */
import { beforeAll, expect, it } from 'vitest';
import { userEvent } from 'vitest/browser';
import { showPage } from '../../../test/show-page';
import { touch } from '../../../test/touch';
import { processDataChangeEvent } from '../../core';
import { useJava } from '../../core/java.fixture';
import { byId, raise } from '../../platform/dom';
import { loadTestLocales } from '../../platform/formatting/locales.fixture';
import { agent } from '../../runtime';
import '.';
import '../converters';
import '../selects';

interface Request {
  method: string;
  params: [unknown, { oldValue: unknown; newValue: unknown }[]];
}

const calls = useJava();
const refusal = { '.type': 'x.Wrong', '.exception': true, message: 'Not this one' };

beforeAll(loadTestLocales);

/**
 * The switch comes first on every page and serves only to keep the model busy; the field under
 * test has the id "it".
 */
function showJob(tags: string): void {
  agent.type = 'iOS';
  showPage(`<zux:selectBooleanSwitch id="other" value="#{job.isUrgent}"/>${tags}`, {
    job: { isUrgent: false, isPaid: false, name: '', pieces: 7, kinds: ['a'] },
  });
  qiv.vq.environment.profile = { dtMode: false, mockData: false, useBatchProcessing: true };
}

/**
 * Selecting first makes the keys replace the old text, and leaving the field commits the new one.
 */
async function type(text: string): Promise<void> {
  const editor = byId<HTMLInputElement>('it__inputElement')!;
  editor.select();
  await userEvent.keyboard(text);
  editor.blur();
}
const tick = () => touch(byId('it')!.querySelector('[role=checkbox]')!);
/**
 * The text is ignored: each call flips the second item, so three calls give on, off, on.
 */
const choose = (_text: string) => {
  const select = byId('it')!.querySelector('select')!;
  select.focus();
  select.options[1].selected = !select.options[1].selected;
  raise(select, 'change');
  select.blur();
};

const HEARD = 'valueChangeListener="#{job.hear}"';
const ITEMS = '<zux:selectItem label="A" value="a"/><zux:selectItem label="B" value="b"/>';

// The last column holds the starting value and then the value after each of the three entries.
it.each<[string, string, (text: string) => unknown, unknown[]]>([
  ['a text', `<zux:inputText id="it" value="#{job.name}" ${HEARD}/>`, type, ['', '10', '20', '10']],
  [
    'a number',
    `<zux:inputText id="it" value="#{job.pieces}" ${HEARD}><zux:convertNumber/></zux:inputText>`,
    type,
    ['7', '10', '20', '10'],
  ],
  [
    'a checkbox',
    `<zux:selectBooleanCheckbox id="it" value="#{job.isPaid}" ${HEARD}/>`,
    tick,
    [false, true, false, true],
  ],
  [
    'a switch',
    `<zux:selectBooleanSwitch id="it" value="#{job.isPaid}" ${HEARD}/>`,
    tick,
    [false, true, false, true],
  ],
  [
    'several items',
    `<zux:selectManyChoice id="it" value="#{job.kinds}" ${HEARD}>${ITEMS}</zux:selectManyChoice>`,
    choose,
    [['a'], ['a', 'b'], ['a'], ['a', 'b']],
  ],
])('%s that the user changes back and forth while the model is slow', async (_case, tags, enter, values) => {
  // One round has every call succeed, the other has the first entry refused. The listeners must
  // hear the same in both.
  for (const isRefused of [false, true]) {
    showJob(tags);
    touch(byId('other')!.querySelector('[role=checkbox]')!);
    await enter('10');
    await enter('20');
    calls[0].succeed([[]]);
    // The older value is on its way by now.
    if (isRefused) {
      calls[1].succeed([refusal]);
    }
    await enter('10');
    // Skips what is already answered: call 0, and in the refused round call 1 as well. The
    // iterator reads the array as it goes, so calls added during the loop get their answer too.
    for (const [turn, call] of calls.entries()) {
      if (turn > Number(isRefused)) {
        call.succeed([[]]);
      }
    }
    const heard = calls.flatMap(({ params }) =>
      ((params[1] ?? []) as Request[])
        .filter(({ method }) => method === 'evaluateMethodExpression')
        .map(({ params: [, [{ oldValue, newValue }]] }) => [oldValue, newValue]),
    );
    // Each change must start from the value before it: '', '10', '20', '10' gives '' to '10', '10'
    // to '20' and '20' to '10'.
    expect(heard).toEqual(values.slice(1).map((value, index) => [values[index], value]));
    calls.length = 0;
  }
});

// The model reports its old 7 after "many" has been corrected to 20. Neither that 7 nor the
// complaint about "many" may come up, before or after the last call is answered.
it('a text that is no number is past when the user has corrected it before its turn', async () => {
  showJob(
    '<zux:inputText id="it" value="#{job.pieces}" label="#{job.name}"><zux:convertNumber/></zux:inputText>',
  );
  touch(byId('other')!.querySelector('[role=checkbox]')!);
  await type('many');
  await type('20');
  calls[0].succeed([[]]);
  processDataChangeEvent({ variableChanges: { 'job.pieces': 7 } } as never);
  const shown = () => [
    byId<HTMLInputElement>('it__inputElement')!.value,
    byId('it')!.matches(':has([aria-invalid])'),
  ];
  expect(shown()).toEqual(['20', false]);
  calls[1].succeed([[]]);
  expect(shown()).toEqual(['20', false]);
});
