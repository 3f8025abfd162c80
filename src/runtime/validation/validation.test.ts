import { beforeEach, expect, it, vi } from 'vitest';
import { showPage } from '../../../test/show-page';
import { touch } from '../../../test/touch';
import { addVariable, NULL_VALUE, setVariable } from '../../core';
import { pairs, useJava } from '../../core/java.fixture';
import { getData, make } from '../../platform/dom';
import { ConverterError } from '../../platform/locale';
import { processZuxEvent, registerRenderers, validate, type ZuxNode } from '..';
import { registerInputValue } from '../drafts/records';
import { errorHandlerImpl } from '../messages/error-handler';
import { enterCriticalSection, leaveCriticalSection } from '../update/critical-section';

registerRenderers('zux', {
  view: (node) => make('div', { class: 'zux-view' }, ...node.renderSubNodes()),
  command: () => make('b'),
  field: {
    createChildrenNodes: (node) => registerInputValue(node, 'value'),
    create: () => make('i'),
  },
});

const calls = useJava();
const texts = () =>
  [...document.querySelectorAll('.zux-messages-text')].map(({ textContent }) => textContent);

beforeEach(() => {
  qiv.vq.internal.zux.errorHandlerImpl = errorHandlerImpl;
  qiv.vq.internal.controller.ViewHistory = { peek: () => undefined } as never;
});

/** Draws a command with a form of two groups and a hidden one. */
function showForm(behaviors: string, validationScope: object): HTMLElement {
  showPage(
    `<zux:command id="go">${behaviors}</zux:command>
     <zux:validationGroup id="one"><zux:field label="Name" required="true" value="#{form.name}"/></zux:validationGroup>
     <zux:validationGroup id="two"><zux:field value="#{form.town}"/></zux:validationGroup>
     <zux:validationGroup id="three"><zux:view visible="false"><zux:field required="true"/></zux:view></zux:validationGroup>
     <zux:validationGroup id="four">
       <zux:field label="Late" required="true" rendered="#{more}" value="#{late.name}"/>
     </zux:validationGroup>`,
    { form: { name: '', town: 'Giza' }, more: false, validationScope },
  );
  return document.getElementById('go') as HTMLElement;
}

/** Validates the command, and tells how it went and what the user reads. */
function tryCommand(behaviors: string, invalidList: object = {}): string[] {
  const command = showForm(behaviors, { unsetList: [], invalidList });
  const outcome = vi.fn();
  validate(command)
    .done(() => outcome('valid'))
    .fail(() => outcome('invalid'));
  expect(outcome).toHaveBeenCalledOnce();
  return [outcome.mock.calls[0][0], ...texts()];
}

const both = '<zux:validationBehavior group="one"/><zux:validationBehavior group="two"/>';
const complaint = (name: string) => ({ '#{form.town}': [{ name, value: '<b>No such town</b>' }] });

it.each<[string, Parameters<typeof tryCommand>, string[]]>([
  ['names no group', [''], ['valid']],
  ['names a group without visible fields', ['<zux:validationBehavior group="three"/>'], ['valid']],
  ['has its check switched off', ['<zux:validationBehavior group="one" disabled="true"/>'], ['valid']],
  [
    'names a group with an empty required field',
    [both],
    ['invalid', 'Name: ZUXInfoBundle[MSG_ENTER_A_VALUE]()'],
  ],
  [
    'names a group with a warning',
    ['<zux:validationBehavior group="two"/>', complaint('WARNING')],
    ['valid'],
  ],
  [
    'names a group with an error',
    ['<zux:validationBehavior group="two"/>', complaint('ERROR')],
    ['invalid', '<b>No such town</b>'],
  ],
  [
    "names a group with Java's nulls among its complaints",
    [
      '<zux:validationBehavior group="two"/>',
      { '#{form.town}': [NULL_VALUE, { name: 'ERROR', value: NULL_VALUE }], '#{form.name}': NULL_VALUE },
    ],
    ['invalid', 'ERROR'],
  ],
])('a command that %s', (_case, args, expected) => {
  expect(tryCommand(...args)).toEqual(expected);
});

it('judges a value once the model has got it', () => {
  const scope = { unsetList: [], invalidList: complaint('ERROR') };
  const command = showForm('<zux:validationBehavior group="two"/>', scope);
  const goAhead = vi.fn();
  enterCriticalSection();
  validate(command).done(goAhead);
  addVariable('validationScope', { unsetList: [], invalidList: {} });
  leaveCriticalSection();
  expect(goAhead).toHaveBeenCalledOnce();
});

it.each<[string, string, string, boolean, string]>([
  ['a field comes', '', '<zux:field required="true" rendered="#{isFirm}"/>', true, 'invalid'],
  ['a field goes', '', '<zux:field required="true" rendered="#{isFirm}"/>', false, 'valid'],
  ['a field is hidden', '', '<zux:field required="true" visible="#{isFirm}"/>', false, 'valid'],
  ['a field becomes required', '', '<zux:field required="#{isFirm}"/>', true, 'invalid'],
  ['the check is switched off', 'disabled="#{isFirm}"', '<zux:field required="true"/>', true, 'valid'],
  ['the check is switched on', 'disabled="#{isFirm}"', '<zux:field required="true"/>', false, 'invalid'],
])('judges the form as what is still under way leaves it: %s', (_case, behavior, field, isFirm, expected) => {
  showPage(
    `<zux:command id="go"><zux:validationBehavior group="all" ${behavior}/></zux:command>
     <zux:validationGroup id="all">${field}</zux:validationGroup>`,
    { isFirm: !isFirm, validationScope: { unsetList: [], invalidList: {} } },
  );
  const outcome = vi.fn();
  enterCriticalSection();
  validate(document.getElementById('go') as HTMLElement)
    .done(() => outcome('valid'))
    .fail(() => outcome('invalid'));
  setVariable('isFirm', isFirm);
  leaveCriticalSection();
  expect(outcome.mock.calls).toEqual([[expected]]);
});

it('waits for fields that have just come and have no value yet', () => {
  const command = showForm('<zux:validationBehavior group="four"/>', { unsetList: [], invalidList: {} });
  const outcome = vi.fn();
  setVariable('more', true);
  validate(command).fail(outcome);
  expect(outcome).not.toHaveBeenCalled();
  for (const call of calls) call.succeed(pairs({ '#{late.name}': '' }));
  expect(outcome).toHaveBeenCalledOnce();
  expect(texts()).toEqual(['Late: ZUXInfoBundle[MSG_ENTER_A_VALUE]()']);
});

it('tells what is missing with the outcome, also when the model has no list of complaints', () => {
  const command = showForm('<zux:validationBehavior group="one"/>', { unsetList: [] });
  const outcome = vi.fn();
  validate(command).fail(() => outcome(texts()));
  for (const call of calls) call.fail('no list');
  expect(outcome).toHaveBeenCalledWith(['Name: ZUXInfoBundle[MSG_ENTER_A_VALUE]()']);
});

it("doesn't go on with a text that can't be read as a value", () => {
  const command = showForm('<zux:validationBehavior group="two"/>', { unsetList: [], invalidList: {} });
  const failed = vi.fn();
  const field = getData(document.querySelector('#two i') as HTMLElement, 'zuxNode') as ZuxNode;
  field.converter = { failed: true, message: 'Giza: no number', getAsObject: () => '', getAsString: String };
  processZuxEvent(field, 'valueChange', 'value', 'a lot');
  validate(command).fail(failed);
  expect(failed).toHaveBeenCalledOnce();
  expect(texts()).toEqual(['Giza: no number']);
});

it('tells everything in one box, under the most severe title, until OK', async () => {
  tryCommand('');
  const { addMessage } = qiv.vq.api.zux;
  addMessage('info', 'Saved', 'at noon');
  errorHandlerImpl(null, new ConverterError('Number', 'not a number', 'warning'));
  errorHandlerImpl(null, {
    '.type': 'vantrel.qivvq.framework.exception.BatchValidationException',
    batch: [{ severity: 'ERROR', message: 'refused' }, { message: 'again' }],
  });
  errorHandlerImpl(null, 'plain text');
  errorHandlerImpl(null, { '.type': 'x.Lost', message: 'plain text' });
  expect(texts()).toEqual(['Savedat noon', 'not a number', 'refused', 'again', 'plain text']);
  expect(document.querySelector('.zux-messages-header')?.textContent).toBe('Error');
  expect(document.querySelectorAll('.messageBox')).toHaveLength(1);

  touch(document.querySelector('.zux-messages-btn') as HTMLElement);
  await vi.waitFor(() => expect(document.querySelector('.messageBox, .messageBoxScreen')).toBeNull());
  addMessage('info', 'Saved');
  expect(document.querySelector('.zux-messages-header')?.textContent).toBe('Info');
});

const judgements = pairs({ '#{validationScope.unsetList}': [], '#{validationScope.invalidList}': {} });

it('sends the model what it has not judged yet, and keeps its complaints for the outcome', () => {
  const command = showForm('<zux:validationBehavior group="two"/>', {
    unsetList: ['#{form.town}', '#{form.other}'],
    invalidList: {},
  });
  const outcome = vi.fn();
  validate(command).done(outcome);
  expect(calls).toMatchObject([{ method: 'setValue', params: [[{ name: '#{form.town}', value: 'Giza' }]] }]);

  errorHandlerImpl(null, { '.type': 'vantrel.qivvq.framework.exception.ValidationException', message: 'no' });
  errorHandlerImpl(null, { '.type': 'x.Lost', message: 'lost' });
  calls[0].fail('refused');
  // What it holds against the value by now.
  calls[1].succeed(judgements);
  expect(outcome).toHaveBeenCalledOnce();
  expect(texts()).toEqual(['lost']);
});

it("a validation that breaks doesn't silence what the model says afterwards", () => {
  const command = showForm('<zux:validationBehavior group="one"/>', { unsetList: [], invalidList: {} });
  const outcome = vi.fn();
  qiv.vq.internal.controller.ViewHistory.peek = () => {
    throw new Error('no view');
  };
  validate(command).fail(outcome);
  expect(outcome).toHaveBeenCalledOnce();
  expect(zux.isValidating()).toBe(false);
  expect(texts()).toContain('no view');
});

it('a required field speaks up once the user has been at its group', () => {
  qiv.vq.internal.controller.ViewHistory = { peek: () => ({ viewId: '/new' }) } as never;
  showForm('', { unsetList: [], invalidList: {} });
  const group = document.getElementById('one') as HTMLElement;
  const failed = vi.fn();
  const field = getData(group.querySelector('i') as HTMLElement, 'zuxNode') as ZuxNode;
  zux.buildValidationData([group]).fail(failed);
  expect(failed).not.toHaveBeenCalled();
  processZuxEvent(field, 'valueChange', 'value', '');
  calls[0].succeed([]);
  zux.buildValidationData([group]).fail(failed);
  calls[1].succeed(judgements);
  expect(failed).toHaveBeenCalledOnce();
});
