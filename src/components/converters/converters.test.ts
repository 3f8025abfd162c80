import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { showPage } from '../../../test/show-page';
import { addVariable, getLocalValue, processDataChangeEvent } from '../../core';
import { byId } from '../../platform/dom';
import { loadTestLocales } from '../../platform/formatting/locales.fixture';
import { ConverterError } from '../../platform/locale';
import { validate } from '../../runtime';
import { errorHandlerImpl } from '../../runtime/messages/error-handler';
import '../common';
import '../selects';
import '../slider';
import './index';
import { createDateTimeConverter } from './date-time-converter';
import { createNumberConverter } from './number-converter';

const showError = vi.fn();
const day = new Date(2013, 0, 5, 15, 7);

beforeAll(loadTestLocales);
beforeEach(() => {
  showError.mockClear();
  qiv.vq.internal.zux.errorHandlerImpl = showError;
});

const tag = (attributes: Record<string, string>) => ({ getAttribute: (name: string) => attributes[name] });

it.each<[Record<string, string>, unknown, unknown]>([
  [{}, 1234.5, '1,234.5'],
  [{}, '1234.5', '1,234.5'],
  [{}, 0, '0'],
  [{}, 'n/a', 'n/a'],
  [{}, { '.null': true }, ''],
  [{ integerOnly: 'true', maxFractionDigits: '3' }, 12.4, '12'],
  [{ integerOnly: '#{yes}', groupingUsed: '#{no}' }, 1234.4, '1234'],
  [{ type: 'currency', currencyCode: '#{currency}', minFractionDigits: '#{none}' }, 5, '€5.00'],
  [{ type: 'roman' }, 5, '5'],
])('convertNumber with %j shows %j as %j', (attributes, value, text) => {
  addVariable('yes', true);
  addVariable('no', false);
  addVariable('currency', 'EUR');
  addVariable('none', null);
  expect(createNumberConverter(tag(attributes))?.getAsString(value)).toBe(text);
});

it.each<[Record<string, string>, unknown, unknown]>([
  [{}, day, '1/5/13'],
  [{}, '2013-01-05', '1/5/13'],
  [{}, { '.type': 'java.util.Date', time: day.getTime() }, '1/5/13'],
  [{}, null, ''],
  [{}, 'soon', 'soon'],
  [{}, 0, 0],
  [{ dateStyle: 'medium' }, day, 'Jan 5, 2013'],
  [{ dateStyle: 'long', type: 'both' }, day, 'January 5, 2013 3:07\u202fPM'],
  [{ dateStyle: 'full', timeStyle: 'default', type: 'time' }, day, '3:07\u202fPM'],
  [{ pattern: 'yyyy', type: 'time' }, day, '2013'],
  [{ pattern: '#{none}' }, day, '1/5/13'],
  [{ pattern: '#{count}', dateStyle: '#{count}' }, day, '1/5/13'],
])('convertDateTime with %j shows %j as %j', (attributes, value, text) => {
  addVariable('none', null);
  addVariable('count', 5);
  expect(createDateTimeConverter(tag(attributes))?.getAsString(value)).toBe(text);
});

it('writes a number with more digits where it is asked for them', () => {
  const percent = createNumberConverter(tag({ type: 'percent', maxFractionDigits: '0' }));
  expect([
    percent?.getAsString(0.004),
    percent?.getAsString(0.004, 3),
    percent?.getAsString(0.01, 3),
  ]).toEqual(['0%', '0.4%', '1%']);
});

it('gives the model numbers and dates, and nothing but a message for what it cannot read', () => {
  const number = createNumberConverter(tag({}));
  const date = createDateTimeConverter(tag({}));
  expect([number?.getAsObject('1,234.5'), number?.getAsObject(1.234), number?.getAsObject('')]).toEqual([
    1234.5,
    1.234,
    '',
  ]);
  expect(date?.getAsObject('1/5/13')).toEqual(new Date(2013, 0, 5));
  expect(showError).not.toHaveBeenCalled();

  expect([number?.getAsObject('a lot'), number?.failed]).toEqual(['', true]);
  expect(showError).toHaveBeenCalledExactlyOnceWith(null, expect.any(ConverterError));
  expect([number?.getAsObject('5'), number?.failed]).toEqual([5, false]);
});

it('makes no converter without locale data', () => {
  const { formatting } = qiv.vq.internal.locale;
  const locale = formatting.currentLocale;
  formatting.currentLocale = 'xx';
  expect([createNumberConverter(tag({})), createDateTimeConverter(tag({}))]).toEqual([undefined, undefined]);
  formatting.currentLocale = locale;
});

it('writes what a field shows as a number, and leaves the model alone when the text is none', () => {
  const page = showPage('<zux:inputText value="#{price}"><zux:convertNumber/></zux:inputText>', {
    price: 1234.56789,
  });
  const type = (text: string) => {
    const editor = page.querySelector('input') as HTMLInputElement;
    editor.value = text;
    editor.dispatchEvent(new Event('input'));
    editor.dispatchEvent(new Event('blur'));
    return [page.querySelector('input')?.value, getLocalValue('#{price}')];
  };
  expect(page.querySelector('input')?.value).toBe('1,234.568');
  expect(type('a lot')).toEqual(['a lot', 1234.56789]);
  expect(showError).toHaveBeenCalledOnce();
  // The text that was there says less than the model knows.
  expect(type('1,234.568')).toEqual(['1,234.568', 1234.56789]);
  expect(type('2000')).toEqual(['2,000', 2000]);
});

it("tells once which field can't be read and why, and again when the user goes on nevertheless", () => {
  qiv.vq.internal.zux.errorHandlerImpl = errorHandlerImpl;
  qiv.vq.internal.controller.ViewHistory = { peek: () => undefined } as never;
  const page = showPage(
    `<zux:commandButton id="save"><zux:validationBehavior group="sale"/></zux:commandButton>
    <zux:validationGroup id="sale">
      <zux:inputText label="#{texts.price}" value="#{price}"><zux:convertNumber/></zux:inputText>
    </zux:validationGroup>`,
    { price: 5, texts: { price: 'Price' }, validationScope: { unsetList: [], invalidList: {} } },
  );
  const told = () => {
    const isRefused = vi.fn();
    validate(byId('save')!).fail(isRefused);
    expect(isRefused).toHaveBeenCalledOnce();
    return [...document.querySelectorAll('.zux-messages-text')].map(({ textContent }) => textContent);
  };
  const editor = page.querySelector('input') as HTMLInputElement;
  editor.value = 'free';
  editor.dispatchEvent(new Event('input'));
  editor.dispatchEvent(new Event('blur'));
  const complaint = ['Price: “free” is not valid. Example: 1,234.5'];
  expect(told()).toEqual(complaint);
  document.querySelector('.messageBox')!.remove();
  expect(told()).toEqual(complaint);
});

it('leaves the value to sliders and selects as the model has it', () => {
  const show = (tag: string, inside = '') =>
    `<zux:${tag} value="#{year}" maximum="3000"><zux:convertNumber/>${inside}</zux:${tag}>`;
  const item = '<zux:selectItem label="Now" value="2024"/>';
  showPage(show('inputNumberSlider') + show('selectOneRadio', item) + show('selectOneChoice', item), {
    year: 2024,
  });
  expect(document.querySelector('.slider')?.getAttribute('data-value')).toBe('2024');
  expect(document.querySelectorAll('[role=radio][aria-checked=true], option:checked')).toHaveLength(2);
});

const at = (hour: number) => ({ '.type': 'java.util.Date', time: new Date(2026, 0, 5, hour).getTime() });

it.each([
  ['<zux:convertDateTime/>', at(8), at(10), at(9)],
  ['<zux:convertNumber maxFractionDigits="0"/>', 3, 2.5, 7],
])(
  'chooses with %s the item of another value that reads alike, if any, and stays when that is told again',
  (converter, former, value, other) => {
    const items = [former, value].map((item, index) => ({ label: `No. ${index}`, value: item }));
    const show = (tag: string, more = '') =>
      `<zux:${tag} value="#{held}" ${more}>${converter}<zux:selectItems value="#{items}"/></zux:${tag}>`;
    showPage(show('selectOneChoice') + show('selectOneRadio', 'id="read" readOnly="true"'), {
      held: former,
      items,
    });
    for (const [held, label] of [
      [value, 'No. 1'],
      [other, ''],
    ]) {
      processDataChangeEvent({ variableChanges: { held } });
      const select = document.querySelector('select')!;
      expect([select.selectedOptions[0]?.label ?? '', byId('read')!.textContent]).toEqual([label, label]);
      processDataChangeEvent({ variableChanges: { held } });
      expect(select.isConnected).toBe(true);
    }
  },
);

it.each([
  ['that the value is rounded to', 0.1 + 0.2, [0.2, 0.3], '1'],
  ['of null, which is stored as an empty text', '', [1, null], '1'],
  ['of the value itself, and no other one', { '.null': true }, [null, ''], '0'],
])('chooses the item %s', (_case, held, values, label) => {
  const items = '<zux:convertNumber/><zux:selectItems value="#{items}"/>';
  showPage(`<zux:selectOneRadio value="#{held}">${items}</zux:selectOneRadio>`, {
    held,
    items: values.map((value, index) => ({ label: String(index), value })),
  });
  const chosen = [...document.querySelectorAll('[role=radio][aria-checked=true]')];
  expect(chosen.map(({ textContent }) => textContent)).toEqual([label]);
});
