import { afterEach, expect, it, vi } from 'vitest';
import '../../css/core.css';
import '../../css/common-tags.css';
import '../../css/panels.css';
import { showPage } from '../../../test/show-page';
import { processDataChangeEvent } from '../../core';
import { byId, getData } from '../../platform/dom';
import '../common';
import '../date';
import '.';

afterEach(() => {
  document.dir = '';
  qiv.vq.internal.zux._nonOrwickClientStateMap = null;
});

const facet = (name: string, content: string) => `<zux:facet name="${name}">${content}</zux:facet>`;
const button = (action: string) => `<zux:commandButton text="Go" action="${action}"/>`;
const missing = '<zux:outputText value="-" rendered="false"/>';

it.each([
  ['', '.zux-panelPage-content'],
  [facet('footer', button('go')), '.zux-panelPage-content footer.zux-panelPage-footer'],
  [facet('header', missing), '.zux-panelPage-content'],
  [
    facet('secondary', button('go')) + facet('primary', button('__back')) + facet('header', button('go')),
    '.zux-panelPage-header.zux-panelPage-header-primaryIsBack .zux-panelPage-content',
  ],
  [
    facet('primary', button('__back') + button('go')),
    '.zux-panelPage-header:not(.zux-panelPage-header-primaryIsBack) .zux-panelPage-content',
  ],
])('gives the page with %s its parts', (content, parts) => {
  showPage(`<zux:panelPage id="it">${content}</zux:panelPage>`);
  const selectors = parts.split(' ');
  expect(byId('it')!.children).toHaveLength(selectors.length);
  selectors.forEach((selector, i) => {
    expect(byId('it')!.children[i].matches(selector)).toBe(true);
  });
});

it('keeps what a finger may be scrolling, and its place, when the page is drawn anew', () => {
  qiv.vq.internal.zux._nonOrwickClientStateMap = {};
  showPage(
    `<zux:panelPage id="it" inlineStyle="height: 90px">${facet('header', button('go')) + facet('footer', button('go'))}
      <zux:spacer id="tall" height="900"/></zux:panelPage>`,
  );
  const content = () => byId('it')!.querySelector('.zux-panelPage-content')!;
  content().scrollTop = 321;
  const first = [byId('it'), content()];
  const spacer = byId('tall');
  getData(byId('it')!, 'zuxNode')!.rerenderNode();
  expect([byId('it'), content()]).toEqual(first);
  expect(byId('tall')).not.toBe(spacer);
  expect([...byId('it')!.children].indexOf(content())).toBe(1);
  expect(byId('it')!.children).toHaveLength(3);
  expect(content().scrollTop).toBe(321);
});

it.each([
  ['', 33, 67],
  ['labelWidth="30%" fieldWidth="50%"', 37.5, 62.5],
  ['labelWidth="120"', 30, 70],
  ['labelWidth="120px" fieldWidth="200px"', 30, 70],
  ['fieldWidth="200px"', 50, 50],
  ['labelWidth="30%"', 33, 67],
  ['labelWidth="0%" fieldWidth="0%"', 33, 67],
  ['labelWidth="120px; color: red"', 33, 67],
  ['labelPosition="topEnd" labelWidth="30%" fieldWidth="50%"', 100, 100],
])('gives the columns of a form with %s their widths', (attributes, label, value) => {
  showPage(
    `<zux:panelFormLayout inlineStyle="width: 400px; padding: 0" ${attributes}>
      <zux:inputText id="field" label="Name"/>
    </zux:panelFormLayout>`,
  );
  const share = (part: string) => byId('field')!.querySelector(part)!.getBoundingClientRect().width / 4;
  expect(share('.field-label')).toBeCloseTo(label, 0);
  expect(share('.field-value')).toBeCloseTo(value, 0);
});

it('has the label of a date with its time above it before the web view would cut that', () => {
  showPage(
    `<zux:panelFormLayout inlineStyle="width: 358px" labelPosition="end">
      <zux:inputText id="name" label="Name"/>
      <zux:inputDate id="start" label="Start" inputType="datetime"/>
    </zux:panelFormLayout>`,
  );
  const widths = ['name', 'start'].map(
    (id) => byId(id)!.querySelector<HTMLElement>('.field-value')!.offsetWidth,
  );
  expect(widths).toEqual([218, 326]);
});

it.each([
  [400, 'beside'],
  [200, 'above'],
])('has the labels of a form of %i px %s their fields, and the whole width for all else', (width, place) => {
  showPage(
    `<zux:panelFormLayout inlineStyle="width: ${width}px">
      <zux:inputText id="name" label="Name"/>
      <zux:validationGroup><zux:inputText id="town" label="Town"/></zux:validationGroup>
      <zux:panelGroupLayout id="rest"><zux:commandButton id="save" text="Save"/></zux:panelGroupLayout>
    </zux:panelFormLayout>`,
  );
  for (const field of ['name', 'town']) {
    const [label, value] = [...byId(field)!.children].map((part) => part.getBoundingClientRect());
    expect(value.left >= label.right ? 'beside' : 'above').toBe(place);
    expect(value.right).toBe(byId('rest')!.getBoundingClientRect().right);
  }
  expect(byId('rest')!.offsetWidth).toBe(width - 32);
  expect(byId('save')!.offsetHeight).toBe(48);
});

it.each([
  ['', 'start end one-row'],
  ['labelPosition="middle" fieldHalign="left"', 'start end one-row'],
  ['labelPosition="center" fieldHalign="center"', 'center center one-row'],
  ['labelPosition="topCenter" fieldHalign="start"', 'topCenter start separate-rows'],
])('aligns a form with %s', (attributes, look) => {
  showPage(`<zux:panelFormLayout id="it" ${attributes}/>`);
  const [label, field, layout] = look.split(' ');
  expect(byId('it')!.className).toContain(
    `zux-label-position-${label} zux-field-halign-${field} zux-layout-${layout} `,
  );
});

it('puts any content into a labelled field', () => {
  showPage(
    `<zux:panelLabelAndMessage id="it" label="Address" showRequired="true">
      <zux:outputText value="Main street"/>
    </zux:panelLabelAndMessage>`,
  );
  const field = byId('it')!;
  expect(byId(field.getAttribute('aria-labelledby')!)!.textContent).toBe('Address');
  expect(field.querySelector('.field-value')!.textContent).toBe('Main street');
  expect(field.matches('.field.required')).toBe(true);
});

it.each([
  ['', 'ltr', [0, 0]],
  ['halign="center"', 'ltr', [180, 180]],
  ['halign="end"', 'ltr', [360, 360]],
  ['halign="end"', 'rtl', [0, 0]],
  ['layout="horizontal"', 'ltr', [0, 48]],
  ['layout="horizontal" halign="center"', 'ltr', [156, 204]],
  ['layout="horizontal" halign="end" valign="top"', 'ltr', [312, 360]],
  ['layout="horizontal" halign="end"', 'rtl', [48, 0]],
  ['layout="wrap" halign="end"', 'ltr', [0, 48]],
])('places the children of a group with %s in %s pages', (attributes, dir, places) => {
  document.dir = dir;
  const box = '<zux:verbatim inlineStyle="display: inline-block; width: 40px">x</zux:verbatim>';
  showPage(
    `<zux:panelGroupLayout id="it" inlineStyle="display: block; width: 400px" ${attributes}>
      ${box}${box}
    </zux:panelGroupLayout>`,
  );
  const { left } = byId('it')!.getBoundingClientRect();
  const boxes = [...document.querySelectorAll('.zux-verbatim')];
  expect(boxes.map((element) => Math.round(element.getBoundingClientRect().left - left))).toEqual(places);
});

it('builds a table from rows and cells, and from nothing else', () => {
  const log = vi.spyOn(console, 'log').mockImplementation(() => {});
  document.dir = 'rtl';
  showPage(`
    <zux:tableLayout id="it" halign="end" cellPadding="4px" borderWidth="wide" layout="free">
      <zux:cellFormat/>
      <zux:rowLayout>
        <zux:cellFormat header="true" columnSpan="0" valign="baseline"><zux:outputText value="Part"/></zux:cellFormat>
        <zux:outputText value="loose"/>
        <zux:cellFormat rowSpan="2" halign="end" valign="top" width="30%" shortDesc="Price"/>
      </zux:rowLayout>
    </zux:tableLayout>`);
  const table = byId('it')!.querySelector('table')!;
  const attributes = (element: Element, names: string) =>
    names.split(' ').map((name) => element.getAttribute(name));
  expect(attributes(table, 'border cellpadding cellspacing align')).toEqual(['0', '4', '0', 'left']);
  expect(table.style.tableLayout).toBe('fixed');
  const [first, second, ...others] = table.rows[0].cells;
  expect(others).toEqual([]);
  expect(first.outerHTML).toMatch(/^<th .*>Part<.*<\/th>$/);
  expect(attributes(first, 'colspan rowspan align valign')).toEqual(['1', '1', 'right', 'middle']);
  expect(attributes(second, 'rowspan align valign width title')).toEqual([
    '2',
    'left',
    'top',
    '30%',
    'Price',
  ]);
  expect(
    log.mock.calls.filter(([text]) => /^Illegal child found in (row|table)Layout: $/.test(text)),
  ).toHaveLength(2);
  log.mockRestore();
});

it.each([
  ['', 120, undefined],
  ['width="100%"', 120, undefined],
  ['width="100%"', 600, [300, 300]],
])('keeps numbers in one piece in a table with %s on %i px', (attributes, room, columns) => {
  const texts = ['commandLink text="1,234,567.50"', 'outputText value="-€800.00"'];
  const cells = texts.map((text) => `<zux:cellFormat><zux:${text}/></zux:cellFormat>`);
  const page = showPage(
    `<zux:tableLayout ${attributes}><zux:rowLayout>${cells.join('')}</zux:rowLayout></zux:tableLayout>`,
  );
  page.style.width = `${room}px`;
  for (const element of page.querySelectorAll('td > *')) {
    const text = document.createRange();
    text.selectNodeContents(element);
    expect(text.getBoundingClientRect().height).toBeLessThan(40);
  }
  if (columns) {
    expect([...page.querySelectorAll('td')].map(({ offsetWidth }) => offsetWidth)).toEqual(columns);
  }
});

it('gives all columns the same width also when one has come later', () => {
  const cell = (rendered: string, span = '1') =>
    `<zux:cellFormat rendered="${rendered}" columnSpan="${span}"><zux:outputText value="A"/></zux:cellFormat>`;
  const cells = cell('true', '#{span}') + cell('true') + cell('#{isLong}');
  const tags = `<zux:tableLayout width="100%"><zux:rowLayout>${cells}</zux:rowLayout></zux:tableLayout>`;
  const page = showPage(tags, { isLong: false, span: 1 });
  page.style.width = '600px';
  const widths = () => [...page.querySelectorAll('td')].map(({ offsetWidth }) => offsetWidth);
  expect(widths()).toEqual([300, 300]);
  processDataChangeEvent({ variableChanges: { isLong: true } });
  expect(widths()).toEqual([200, 200, 200]);
  processDataChangeEvent({ variableChanges: { span: 2 } });
  expect(widths()).toEqual([300, 150, 150]);
});

it('gives a column the width of its first cell, also above other rows and when that comes later', () => {
  const row = (width: string) =>
    `<zux:rowLayout><zux:cellFormat width="${width}"/><zux:cellFormat/></zux:rowLayout>`;
  const page = showPage(`<zux:tableLayout width="100%">${row('#{width}')}${row('')}</zux:tableLayout>`, {
    width: '',
  });
  page.style.width = '600px';
  const widths = () => [...page.querySelectorAll('td')].map(({ offsetWidth }) => offsetWidth);
  expect(widths()).toEqual([300, 300, 300, 300]);
  processDataChangeEvent({ variableChanges: { width: '30%' } });
  expect(widths()).toEqual([180, 420, 180, 420]);
});

it('breaks long dates and rows of numbers where short ones stay whole', () => {
  const texts = ['12, 15, 17, 18, 20, 22, 25, 27, 29, 31, 32, 39, 44', '12/24/2026 - 1/2'];
  const [long, short] = texts.map((text) => `<zux:outputText value="${text}"/>`);
  const page = showPage(`<zux:panelGroupLayout layout="horizontal">${long}${short}</zux:panelGroupLayout>`);
  page.classList.add('zux-view-container');
  document.body.style.container = 'page / inline-size';
  page.style.width = '300px';
  const [first, second] = page.querySelectorAll('td > *');
  expect(page.querySelector('table')!.offsetWidth).toBeLessThanOrEqual(300);
  expect(first.getClientRects().length).toBeGreaterThan(1);
  expect(second.getClientRects()).toHaveLength(1);
  document.body.style.container = '';
});
