import { afterAll, afterEach, beforeAll, expect, it, vi } from 'vitest';
import { cdp, userEvent } from 'vitest/browser';
import '../../css/core.css';
import '../../css/date.css';
import { showPage } from '../../../test/show-page';
import { addVariable, getLocalValue, notifyDataChangeListeners } from '../../core';
import { REPEAT_AFTER, REPEAT_EVERY } from '../../core/base/times.data';
import { byId, getData } from '../../platform/dom';
import english from '../../resource/ZUXInfoBundle.json';
import turkish from '../../resource/ZUXInfoBundle_tr.json';
import { agent, onTap, pauseUIChanges, removeZuxDomNode, resumeUIChanges } from '../../runtime';
import '../common';
import '../lists';
import './index';

const zone = (timezoneId: string) => cdp().send('Emulation.setTimezoneOverride', { timezoneId });
const platform = agent.type;
const valueText = '2013-01-05T15:07:42.005Z';

beforeAll(async () => {
  await zone('Europe/Athens');
  Object.assign(qiv.vq.resource, { ZUXInfoBundle: english, ZUXInfoBundle_tr: turkish });
});
afterAll(() => zone(''));
afterEach(() => {
  agent.type = platform;
  document.documentElement.lang = 'en';
  document.dir = '';
  vi.useRealTimers();
});

function change(variable: string, value: unknown) {
  addVariable(variable, value);
  notifyDataChangeListeners(variable);
}

function touch(element: Element | null | undefined, ...types: string[]) {
  for (const type of types) {
    element?.dispatchEvent(new Event(type, { bubbles: true, cancelable: true }));
  }
}
const tap = (element: Element | null | undefined) => touch(element, 'touchstart', 'touchend');

it.each([
  ['date', valueText, 'Jan 5, 2013'],
  ['time', valueText, '5:07 PM'],
  ['datetime', '2013-01-05T22:30:00Z', 'Jan 6, 2013 12:30 AM'],
  ['weekday', '2013-01-05', 'Jan 5, 2013'],
  ['date', null, ''],
  ['date', 'soon', ''],
])('shows a read-only %s of %s as «%s»', (inputType, when, text) => {
  const page = showPage(`<zux:inputDate value="#{when}" inputType="${inputType}" readOnly="true"/>`, {
    when,
  });
  expect(page.querySelector('.field-value')?.textContent).toBe(text);
});

it.each([
  ['datetime', valueText, '2013-01-05T17:07:42', '2013-01-05T11:00', '2013-01-05T09:00:00.005Z'],
  [
    'datetime',
    '2013-10-27T01:30:42.005Z',
    '2013-10-27T03:30:42',
    '2013-10-27T04:30',
    '2013-10-27T02:30:00.005Z',
  ],
  ['date', valueText, '2013-01-05', '2012-02-29', '2012-02-29T15:07:42.005Z'],
  ['time', valueText, '17:07', '00:30', '2013-01-04T22:30:42.005Z'],
  ['date', '2013-01-05', '2013-01-05', '2013-01-31', '2013-01-30T22:00:00.000Z'],
  ['date', valueText, '2013-01-05', '', { '.null': true }],
  ['time', null, '', '08:15', '2013-07-01T05:15:00.000Z'],
])(
  'lets the web view edit a %s: %s stands as %s, and %s makes it %j',
  (inputType, when, text, typed, sent) => {
    vi.setSystemTime('2013-07-01T12:00:59Z');
    agent.type = 'iOS';
    const page = showPage(`<zux:inputDate value="#{when}" inputType="${inputType}"/>`, { when });
    const control = page.querySelector('input') as HTMLInputElement;
    expect(control.value).toBe(text);
    control.dispatchEvent(new Event('blur'));
    expect(getLocalValue('#{when}')).toBe(when);

    control.value = typed;
    control.dispatchEvent(new Event('blur'));
    expect(getLocalValue('#{when}')).toEqual(sent);
  },
);

it.each(['date', 'time', 'datetime'])(
  'shows all of a %s where an application gives its fields a height',
  (type) => {
    agent.type = 'iOS';
    const page = showPage(`<zux:inputDate value="${valueText}" inputType="${type}"/>`);
    const control = page.querySelector('input')!;
    control.style.cssText = '--zux-touch: 40px; width: 260px; height: 10px; font-size: 30px';
    expect(control.scrollHeight).toBeLessThanOrEqual(control.clientHeight);
  },
);

it('keeps what is being entered while the field is rendered anew', () => {
  agent.type = 'iOS';
  const variables = { when: '2013-01-05T15:07:42.005Z', label: 'Start' };
  const page = showPage('<zux:inputDate value="#{when}" label="#{label}"/>', variables);
  const control = page.querySelector('input') as HTMLInputElement;
  control.focus();
  control.value = '2013-01-31';
  control.dispatchEvent(new Event('input'));
  change('label', 'End');
  const successor = page.querySelector('input') as HTMLInputElement;
  expect([successor === control, successor.value]).toEqual([false, '2013-01-31']);
  successor.blur();
  expect(getLocalValue('#{when}')).toBe('2013-01-31T15:07:42.005Z');
});

function openPicker(page: HTMLElement) {
  tap(page.querySelector('.zux-inputDate-trigger-dateTime'));
  const box = document.getElementById('zux-inputDate-picker-wrapper') as HTMLElement;
  const find = (name: string) => box.querySelector(`[class*="zux-inputDate-picker-${name}"]`);
  return {
    press: (column: string, kind: 'increment' | 'decrement') =>
      touch(box.querySelector(`.zux-inputDate-datePicker-${column}Column-${kind}`), 'touchstart', 'touchend'),
    select: (tab: 'date' | 'time') => tap(find(`${tab}Tab`)),
    columns: () => [...box.querySelectorAll('tr:nth-child(2) td')].map((cell) => cell.textContent).join(' '),
    set: () => tap(find('setButton')),
    cancel: () => tap(find('cancelButton')),
  };
}

it('keeps the edits of both tabs until Set, and drops them at Cancel', () => {
  agent.type = 'Android';
  document.documentElement.lang = 'tr';
  const when = '2013-09-05T15:07:42.005Z';
  const page = showPage('<zux:inputDate value="#{when}" inputType="datetime"/>', { when });
  const text = () => page.querySelector('.zux-inputDate-text')?.textContent;
  expect(text()).toBe('Eyl 5, 2013 6:07 PM');

  const cancelled = openPicker(page);
  cancelled.press('third', 'increment');
  cancelled.cancel();
  expect(document.getElementById('zux-inputDate-picker-wrapper')).toBeNull();

  const picker = openPicker(page);
  picker.press('first', 'increment');
  expect(picker.columns()).toBe('EKİ 5 2013');
  picker.select('time');
  picker.press('third', 'decrement');
  picker.select('date');
  expect(picker.columns()).toBe('EKİ 5 2013');
  picker.set();
  expect(getLocalValue('#{when}')).toBe('2013-10-05T03:07:00.000Z');
  expect(text()).toBe('Eki 5, 2013 6:07 AM');
  expect(document.querySelector('[class*="modalOverlay"]')).toBeNull();
});

it('counts on while an arrow is held, and leaves the value alone that is tapped itself', () => {
  vi.useFakeTimers();
  agent.type = 'Android';
  const page = showPage('<zux:inputDate value="#{when}"/>', { when: valueText });
  const { columns } = openPicker(page);
  const year = document.querySelector('.zux-inputDate-datePicker-year-text')!;
  const { left, top, bottom } = year.getBoundingClientRect();
  expect([top + 1, bottom - 1].map((y) => document.elementFromPoint(left + 50, y))).toEqual([year, year]);
  const arrow = document.querySelector('.zux-inputDate-datePicker-thirdColumn-decrement');
  touch(arrow, 'touchstart');
  vi.advanceTimersByTime(REPEAT_AFTER + 62 * REPEAT_EVERY);
  touch(arrow, 'touchend');
  vi.advanceTimersByTime(REPEAT_AFTER + REPEAT_EVERY);
  expect(columns()).toContain('1950');
});

it('offers the second of two hours when the clocks have gone back', () => {
  vi.setSystemTime('2013-10-27T01:30:42Z');
  agent.type = 'Android';
  const page = showPage('<zux:inputDate value="#{when}" inputType="datetime"/>', { when: null });
  openPicker(page).set();
  expect(getLocalValue('#{when}')).toBe('2013-10-27T01:30:00.000Z');
});

it('keeps the picker open while its field is rendered anew, and closes it with the page', () => {
  agent.type = 'Android';
  const variables = { when: '2013-01-05T15:07:42.005Z', label: 'Start' };
  const page = showPage('<zux:inputDate value="#{when}" label="#{label}" inputType="time"/>', variables);
  const picker = openPicker(page);
  picker.press('first', 'increment');
  change('label', 'End');
  expect(page.textContent).toContain('End');
  expect(document.getElementById('zux-inputDate-picker-wrapper')).not.toBeNull();
  picker.set();
  expect(getLocalValue('#{when}')).toBe('2013-01-05T16:07:42.005Z');

  openPicker(page);
  removeZuxDomNode(page.firstElementChild as HTMLElement);
  expect(document.getElementById('zux-inputDate-picker-wrapper')).toBeNull();
});

it('keeps the picker with its row of a plain list, and closes it with that', () => {
  agent.type = 'Android';
  const jobs = ['a', 'b'].map((name) => ({ name, when: valueText }));
  const page = showPage(
    '<zux:iterator value="#{jobs}" var="job"><zux:inputDate value="#{job.when}" inputType="time"/></zux:iterator>',
    { jobs },
  );
  const picker = openPicker(page.querySelectorAll<HTMLElement>('.zux-inputDate')[1]);
  picker.press('first', 'increment');
  change('jobs', jobs.slice(1));
  picker.set();
  expect(jobs.map(({ when }) => when)).toEqual([valueText, '2013-01-05T16:07:42.005Z']);

  openPicker(page);
  change('jobs', jobs.slice(0, 1));
  expect(document.getElementById('zux-inputDate-picker-wrapper')).toBeNull();
});

it('turns the columns of a time from left to right in every language', () => {
  agent.type = 'Android';
  document.dir = 'rtl';
  openPicker(showPage('<zux:inputDate value="2013-01-05T20:30Z" inputType="time"/>'));
  const cells = [...document.querySelectorAll<HTMLElement>('.zux-inputDate-datePicker-col')].slice(3, 6);
  const shown = cells.sort((a, b) => a.getBoundingClientRect().left - b.getBoundingClientRect().left);
  expect(shown.map((cell) => cell.textContent)).toEqual(['10', '30', 'PM']);
});

it('is filled in by keys as well', async () => {
  agent.type = 'Android';
  const page = showPage('<zux:inputDate value="#{when}" label="Start"/>', { when: '2013-01-05' });
  const { columns } = openPicker(page);
  await userEvent.keyboard('{Tab}{Enter}{Tab}');
  expect([columns(), document.activeElement?.ariaLabel]).toEqual(['FEB 5 2013', '6']);
  expect(document.querySelector('[role=dialog]')?.ariaLabel).toBe('Start');
});

it('keeps its touches to itself, and what is chosen is there for validation at once', () => {
  agent.type = 'Android';
  const page = showPage('<zux:inputDate id="it" value="#{when}" required="true"/>', { when: null });
  const touchRow = vi.fn();
  onTap(page, touchRow);
  const { set } = openPicker(page);
  const field = byId('it')!;
  const node = getData(field, 'zuxNode')!;
  pauseUIChanges();
  const ends: Event[] = [];
  document.addEventListener('touchend', (event) => ends.push(event), { once: true });
  set();
  expect([touchRow.mock.calls.length, ends[0].defaultPrevented]).toEqual([0, true]);
  expect(getLocalValue('#{when}')).toBeNull();
  expect(node.getAttribute('value')).toMatch(/^\d{4}-.*Z$/);
  resumeUIChanges();
  expect(getLocalValue('#{when}')).toBe(node.getAttribute('value'));
});

it('shows nothing for no value, offers the present, and opens nothing when disabled', () => {
  vi.setSystemTime('2013-07-01T12:00:59.995Z');
  agent.type = 'Android';
  const page = showPage(
    `<zux:inputDate id="it" value="#{none}" inputType="time"/><zux:inputDate/>
    <zux:inputDate value="2013-01-05" disabled="true"/>`,
    { none: null },
  );
  const texts = [...page.querySelectorAll('.zux-inputDate-text')];
  expect(texts.map((text) => text.textContent)).toEqual(['', '', 'Jan 5, 2013']);
  tap(texts[2]);
  expect(document.getElementById('zux-inputDate-picker-wrapper')).toBeNull();

  const raise = vi.spyOn(qiv.vq.internal.zux, 'processZuxEventImplSerial');
  const picker = openPicker(page);
  expect(picker.columns()).toBe('3 00 PM');
  picker.set();
  expect(getLocalValue('#{none}')).toBe('2013-07-01T12:00:00.000Z');
  expect(raise.mock.lastCall?.[4]).toMatchObject({ oldValue: { '.null': true } });

  for (const oldValue of [undefined, expect.any(String)]) {
    openPicker(page.querySelectorAll<HTMLElement>('.zux-inputDate')[1]).set();
    expect(raise.mock.lastCall?.[4]).toMatchObject({ oldValue });
  }
});
