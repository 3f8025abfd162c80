import { beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import { cdp } from 'vitest/browser';
import '.';
import '../components/common';
import '../components/panels';
import '../components/converters';
import '../toolkit';
import '../toolkit/svg';
import '../toolkit/axis';
import '../toolkit/charts/legend';
import '../toolkit/charts';
import '../toolkit/charts/pie';
import { showPage } from '../../test/show-page';
import { processDataChangeEvent } from '../core';
import { pairs, useJava } from '../core/java.fixture';
import { byId, getData, make, raise } from '../platform/dom';
import { loadTestLocales } from '../platform/formatting/locales.fixture';
import { ActionEvent, processZuxEvent, type Renderer, registerRenderers } from '../runtime';
import { findRenderer } from '../runtime/render/registry';
import { HyvActionEvent, HyvHideShowCategoryEvent, HyvSelectionEvent } from '../toolkit';
import { HyvChart, HyvChartDataItem } from '../toolkit/charts';
import { convertDate } from './charts/items';
import type { ComponentNode } from './component-node';
import { renderChart } from './draw/draw';
import { addResizeCallback, initHyvmComponent, RESIZE_CALLBACKS, removeResizeCallback } from './frame/resize';
import { processPercetageAttribute } from './frame/values';
import { DefaultChartStyle } from './styles/chart-styles';
import { getStyle } from './styles/skin';

const calls = useJava();
const NAMESPACE = 'xmlns:hyvm="http://qiv.example/qiv/vq/zux/hyv"';
const days = [
  { name: 'Mon', jobs: 3, calls: 1 },
  { name: 'Tue', jobs: 5, calls: 2 },
];
const ITEMS = `<zux:facet name="dataStamp">
  <hyvm:dataItem id="jobs" group="#{day.name}" series="Jobs" value="#{day.jobs}" rendered="#{shown}"/>
  <hyvm:dataItem id="calls" group="#{day.name}" series="Calls" value="#{day.calls}">
    <zux:setPropertyListener from="#{day.calls}" to="#{chosen}"/>
  </hyvm:dataItem>
</zux:facet>`;
const BARS = `<hyvm:barChart id="it" value="#{days}" var="day" title="#{title}">${ITEMS}</hyvm:barChart>`;

function show(tags: string, variables: Record<string, unknown> = {}): ComponentNode {
  const page = showPage(tags.replace(/<hyvm:\w+Chart/g, `$& ${NAMESPACE}`), {
    days,
    shown: true,
    title: 'Week',
    ...variables,
  });
  page.style.height = 'auto';
  return nodeOf('it');
}

const zone = (timezoneId: string) => cdp().send('Emulation.setTimezoneOverride', { timezoneId });
const nodeOf = (id: string) => getData(byId(id)!, 'zuxNode') as ComponentNode;
const change = (variableChanges: Record<string, unknown>) => processDataChangeEvent({ variableChanges });

/** What the component draws: each series with its values. */
function drawn(id = 'it'): string {
  const { series } = nodeOf(id)._componentInstance!.getData();
  return (series ?? [])
    .map((entry) => {
      const values = entry?.data?.map((item) => (typeof item === 'object' ? item?.y : item));
      return `${entry?.name} ${values}`;
    })
    .join('; ');
}

beforeEach(() => {
  vi.stubGlobal('CustomChartStyle', null);
});

it('draws the rows, follows the model with the same component and keeps what the user has selected', () => {
  const node = show(BARS);
  const chart = node._componentInstance!;
  expect([drawn(), byId('it')!.querySelectorAll('polygon').length]).toEqual(['Jobs 3,5; Calls 1,2', 4]);
  const [id] = node._rowKeyCache.keys();
  chart.__dispatchEvent(new HyvSelectionEvent([new HyvChartDataItem(id, 'Jobs', 'Mon')]));
  change({ days: [{ name: 'Mon', jobs: 4, calls: 1 }], title: '' });
  expect(nodeOf('it')._componentInstance).toBe(chart);
  expect(drawn()).toBe('Jobs 4; Calls 1');
  expect(chart.getData()).toMatchObject({
    groups: ['Mon'],
    selection: [{ id, series: 'Jobs', group: 'Mon' }],
  });
  expect(chart.getData()).not.toHaveProperty('title');
  change({ shown: false });
  expect(drawn()).toBe('Calls 1');
  expect(nodeOf('it')._componentInstance!.getData().selection).toHaveLength(1);
});

it('keeps hidden what the user has hidden, whatever the model brings and whichever component draws it', () => {
  const node = show(BARS.replace('<hyvm:barChart', '<hyvm:barChart hideAndShowBehavior="withRescale"'));
  const hidden = () =>
    (nodeOf('it')._componentInstance!.getData().series ?? []).map(
      (series) => series?.visibility === 'hidden',
    );
  node._componentInstance!.processEvent(new HyvHideShowCategoryEvent('hideCategory', 'Calls'));
  change({ title: 'Next week', days: [{ name: 'Mon', jobs: 4, calls: 1 }] });
  expect(hidden()).toEqual([false, true]);
  node.rerenderNode();
  expect(hidden()).toEqual([false, true]);
  nodeOf('it')._componentInstance!.processEvent(new HyvHideShowCategoryEvent('showCategory', 'Calls'));
  change({ title: 'Week' });
  expect(hidden()).toEqual([false, false]);
});

it('places free items only where they belong, and their tips name their own group', () => {
  const people = [
    { name: 'Ann', age: 30, area: 'North' },
    { name: 'Eve', age: null, area: 'North' },
    { name: 'Bob', age: 40, area: 'South' },
    { name: 'Cem', age: 50, area: 'North' },
  ];
  const tags = (group: string) => `<hyvm:scatterChart id="it" value="#{people}" var="p">
    <zux:facet name="dataStamp"><hyvm:dataItem ${group} x="#{p.age}" y="1"/></zux:facet></hyvm:scatterChart>`;
  const tips = (group: string) =>
    show(tags(group), { people })
      ._componentInstance!.getObjects()
      .map((peer) => peer.getDatatip(null)?.split('\n').slice(0, 2).join());
  const areas = ['Group: North,X: 30', 'Group: South,X: 40', 'Group: North,X: 50'];
  expect([tips('group="#{p.area}"'), tips('')]).toEqual([areas, ['X: 30,Y: 1', 'X: 40,Y: 1', 'X: 50,Y: 1']]);
});

it.each([
  ['', '', undefined],
  ['actionListener="#{own}"', '', '0'],
  ['', '<zux:actionListener binding="#{own}"/>', '0'],
])('hears taps on an item that has any listener: %s%s', (attribute, listener, action) => {
  const item = `<hyvm:dataItem group="#{day.name}" value="#{day.jobs}" ${attribute}>${listener}</hyvm:dataItem>`;
  const node = show(`<hyvm:barChart id="it" value="#{days}" var="day">
    <zux:facet name="dataStamp">${item}</zux:facet></hyvm:barChart>`);
  expect(node._markers[0].item.action).toBe(action);
});

it('reads where a line stands as a number or a date', () => {
  const lines = ['2026', '2026-02-01']
    .map((value) => `<hyvm:referenceObject lineValue="${value}"/>`)
    .join('');
  const node = show(BARS.replace(ITEMS, `${ITEMS}<hyvm:xAxis>${lines}</hyvm:xAxis>`));
  expect(node._dataObj.xAxis?.referenceObjects).toEqual([
    { lineValue: 2026 },
    { lineValue: new Date(2026, 1, 1).getTime() },
  ]);
});

it('reads groups as dates only as long as they stand on a time axis', () => {
  const bars = BARS.replace('<hyvm:barChart', '<hyvm:barChart timeAxisType="#{axis}"');
  const node = show(bars, { axis: 'enabled', days: [{ name: '2026-02-01', jobs: 3, calls: 1 }] });
  expect(node._dataObj.groups).toEqual([new Date(2026, 1, 1).getTime()]);
  change({ axis: 'disabled' });
  expect(node._dataObj.groups).toEqual(['2026-02-01']);
});

it('names bars by the day of their date, and keeps those of one day apart', async () => {
  await loadTestLocales();
  const at = (hour: number) => ({ '.type': 'java.util.Date', time: new Date(2026, 11, 24, hour).getTime() });
  const node = show(BARS, { days: [8, 9].map((hour) => ({ name: at(hour), jobs: hour, calls: 1 })) });
  expect([drawn(), node._dataObj.groups]).toEqual([
    'Jobs 8,9; Calls 1,1',
    [8, 9].map((hour) => ({ id: at(hour).time, name: '12/24/26' })),
  ]);
  const lines = `<hyvm:lineChart id="it" value="#{days}" var="day" title="#{days[0].name}">
    <zux:facet name="dataStamp"><hyvm:dataItem series="#{day.name}" group="#{day.jobs}" value="1">
      <hyvm:attributeGroup type="shape" value="#{day.name}"/></hyvm:dataItem></zux:facet>
    <zux:facet name="seriesStamp"><hyvm:seriesStyle series="#{day.name}" color="red"/></zux:facet></hyvm:lineChart>`;
  expect(show(lines, { days: [8, 9].map((hour) => ({ name: at(hour), jobs: hour })) })).toMatchObject({
    _dataObj: { title: '12/24/26', series: [{ id: '12/24/26', color: 'red' }] },
    _attributeGroups: [{ items: [{ value: '12/24/26' }] }],
  });
});

it('writes the numbers of axes and tips as their converters do', async () => {
  await loadTestLocales();
  const euros = '<zux:convertNumber type="currency" currencyCode="EUR"/>';
  const formats = `<hyvm:yAxis><hyvm:tickLabel>${euros}</hyvm:tickLabel></hyvm:yAxis><hyvm:yFormat>${euros}</hyvm:yFormat>`;
  const node = show(BARS.replace(ITEMS, ITEMS + formats));
  const [bar] = node._componentInstance!.getObjects();
  expect([byId('it')!.textContent, bar.getDatatip(null)]).toEqual([
    expect.stringContaining('€5.00'),
    expect.stringContaining('Value: €3.00'),
  ]);
});

it('runs the listeners of the bar that was tapped, wherever its row stands by then', () => {
  const node = show(BARS);
  qiv.vq.environment.profile = { dtMode: false, mockData: false, useBatchProcessing: true };
  const item = node.getChildren('dataStamp', 0)[1];
  const value = expect.stringMatching(/^#{days\[.0.\]\.calls}$/);
  const expected = { params: [[{ name: '#{chosen}', value }]] };
  node._componentInstance!.__dispatchEvent(
    new HyvActionEvent('action', '0', new HyvChartDataItem(item.getId(), 'Calls', 'Mon')),
  );
  expect((calls[0].params[1] as object[])[0]).toMatchObject(expected);
  calls[0].succeed([]);

  const next = node.getChildren('dataStamp', 1)[1];
  change({ days: [{ name: 'Tue', jobs: 4, calls: 9 }] });
  expect(nodeOf('it')).toBe(node);
  for (const tapped of [item, next]) {
    processZuxEvent(tapped, 'action', undefined, undefined, new ActionEvent());
  }
  // Monday has gone, and Tuesday has come to its place.
  expect(calls).toHaveLength(2);
  expect((calls[1].params[1] as object[])[0]).toMatchObject(expected);
  calls[1].succeed([]);
});

it('waits for its data object, draws a copy and takes a new one', () => {
  const selection = [{ series: 'S', group: 'a' }];
  const nothing = { '.null': true };
  const data = (y: number) => ({
    groups: ['a', nothing],
    series: [{ name: 'S', data: [y] }],
    selection,
    footnote: nothing,
  });
  const first = data(1);
  const tags = '<hyvm:barChart id="it" data="#{own}" title="T"><hyvm:xAxis title="X"/></hyvm:barChart>';
  showPage(tags.replace('Chart ', `Chart ${NAMESPACE} `));
  calls[0].succeed(pairs({ '#{own}': first }));
  expect([drawn(), first]).toEqual(['S 1', data(1)]);
  expect(nodeOf('it')._componentInstance!.getData()).toMatchObject({
    groups: ['a', null],
    xAxis: { title: 'X' },
    selection,
    footnote: null,
  });
  change({ own: data(2) });
  expect(drawn()).toBe('S 2');
  expect(RESIZE_CALLBACKS.filter(({ id }) => id === 'it')).toHaveLength(1);
});

it('asks at once for all that its items read beside their rows, and has its room from the start', () => {
  const tags = BARS.replace('id="it"', 'id="it" inlineStyle="height: 80px"')
    .replace('#{days}', '#{late}')
    .replace('"Calls"', '"#{kind}"');
  showPage(tags.replace('Chart ', `Chart ${NAMESPACE} `), { title: 'T', shown: true });
  expect(new Set(calls[0].params[0] as string[])).toEqual(new Set(['#{late}', '#{kind}']));
  calls[0].succeed(pairs({ '#{late}': days }));
  expect([byId('it')!.offsetHeight, byId('it')!.querySelector('svg')]).toEqual([80, null]);
  change({ kind: 'Calls' });
  expect(drawn()).toBe('Jobs 3,5; Calls 1,2');
});

it('draws anew when a font has come, until the page drops it', () => {
  const node = show(BARS);
  const render = vi.spyOn(node._componentInstance!, 'render');
  document.fonts.dispatchEvent(new Event('loadingdone'));
  expect(render).toHaveBeenCalledOnce();
  node.rerenderNode();
  document.fonts.dispatchEvent(new Event('loadingdone'));
  expect(render).toHaveBeenCalledOnce();
});

it('draws outside the page too, and samples while the page is being designed', () => {
  const node = show(BARS);
  qiv.vq.environment.profile = { dtMode: true, mockData: true };
  node.rerenderNode();
  expect(drawn()).toMatch(/^Series 1 42,34; Series 2/);
  const element = byId('it')!;
  element.remove();
  element.style.height = '0';
  renderChart(element, node);
  expect([element.firstElementChild?.id, element.style.height]).toEqual(['it_svg', '200px']);
  expect([byId('it_temp'), element.querySelectorAll('svg').length]).toEqual([null, 1]);
});

it('makes each data item a slice of a pie, which can be tapped', () => {
  const pie = `<hyvm:pieChart id="it" value="#{days}" var="day" otherThreshold="#{least}">
    <zux:facet name="dataStamp"><hyvm:dataItem label="#{day.name}" value="#{day.jobs}" action="#{open}"/></zux:facet>
    <hyvm:sliceLabel textType="value"/><hyvm:xAxis title="None"/></hyvm:pieChart>`;
  const node = show(pie, { least: '5%' });
  expect(drawn()).toBe('Mon 3; Tue 5');
  expect(node._dataObj).toMatchObject({ groups: [''], series: [{ data: [{ action: '0' }] }, {}] });
  expect(node._optionsObj).toMatchObject({
    chart: { otherThreshold: 0.05 },
    styleDefaults: { sliceLabel: { textType: 'value', position: 'outside' } },
  });
  expect(node._dataObj.xAxis).toBeUndefined();
  change({ least: null });
  expect(node._optionsObj).toMatchObject({ chart: { otherThreshold: 0 } });
});

it.each([
  ['scatter', 'x="#{day.jobs}" y="#{day.calls}"'],
  ['bubble', 'x="#{day.jobs}" y="#{day.calls}" z="1"'],
  ['pie', 'label="#{day.name}" value="#{day.jobs}"'],
])(
  'keeps the item of a %s chart selected that the user has chosen, wherever its row stands',
  (type, values) => {
    show(`<hyvm:${type}Chart id="it" value="#{days}" var="day" dataSelection="multiple">
    <zux:facet name="dataStamp"><hyvm:dataItem ${values} shortDesc="#{day.name}"/></zux:facet></hyvm:${type}Chart>`);
    const selected = () =>
      [...byId('it')!.querySelectorAll('[aria-selected=true], [aria-pressed=true]')].map((item) =>
        item.getAttribute('aria-label'),
      );
    const [item] = [...byId('it')!.querySelectorAll('[aria-label*=Tue]')].slice(-1);
    item.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true }));
    expect(selected()).toEqual([expect.stringContaining('Tue')]);
    expect(nodeOf('it')._selection).toMatchObject([
      { id: nodeOf('it').getChildren('dataStamp', 1)[0].getId() },
    ]);
    change({ days: [{ name: 'Sun', jobs: 4, calls: 3 }, ...days] });
    expect(selected()).toEqual([expect.stringContaining('Tue')]);
    change({ days: [days[0], { name: 'Wed', jobs: 4, calls: 3 }, { name: 'Thu', jobs: 2, calls: 3 }] });
    expect(selected()).toEqual([]);
  },
);

it('gives the values of attribute groups colours, and lists them in the legend', () => {
  const node = show(`<hyvm:scatterChart id="it" value="#{days}" var="day">
    <zux:facet name="dataStamp"><hyvm:dataItem x="#{day.jobs}" y="#{day.calls}">
      <hyvm:attributeGroup type="color" value="#{day.name}"/>
    </hyvm:dataItem></zux:facet>
    <hyvm:legend position="none"><hyvm:legendSection source="__0" title="Days"/></hyvm:legend>
  </hyvm:scatterChart>`);
  const [first, second] = nodeOf('it')._componentInstance!.getOptions().styleDefaults.colors;
  expect(node._dataObj).toMatchObject({
    series: [{ id: '_1', data: [{ x: 3, y: 1, color: first, categories: ['Mon'] }, { color: second }] }],
    legend: { sections: [{ title: 'Days', items: [{ text: 'Mon', color: first }, { id: 'Tue' }] }] },
  });
  expect(node._optionsObj.legend).toMatchObject({ rendered: false, position: 'auto' });
});

it('fills its share of the page, and each new place; one that fails costs only itself', () => {
  const heights = () => ['it', 'b', 'c'].map((id) => byId(id)!.offsetHeight);
  const bars = (id: string, style: string) => BARS.replace('"it"', `"${id}" inlineStyle="${style}"`);
  show(bars('it', '') + bars('b', '') + bars('c', 'width: 320px; height: 80px'));
  expect(heights()).toEqual([200, 200, 80]);
  const parent = byId('it')!.parentElement!;
  for (const [height, overflow, share] of [
    ['280px', 'visible', 100],
    ['280px', 'auto', 200],
    ['680px', 'auto', 300],
  ] as const) {
    Object.assign(parent.style, { height, overflow });
    dispatchEvent(new Event('resize'));
    expect(heights()).toEqual([share, share, 80]);
  }
  expect(nodeOf('it')._componentInstance!.Height).toBe(300);
  // Distances belong to none of them, also that with which the parent ends.
  byId('b')!.style.marginTop = '20px';
  parent.className = 'zux-panelItem';
  const end = make('style', null, '.zux-panelItem::after { content: ""; display: block; height: 20px }');
  document.body.append(end);
  dispatchEvent(new Event('resize'));
  expect(heights()).toEqual([280, 280, 80]);

  vi.stubGlobal('CustomChartStyle', {
    get chart() {
      throw new Error('broken');
    },
  });
  show(`${BARS}<zux:outputText id="text" value="here"/>`);
  expect([byId('text')!.textContent, byId('it')!.querySelector('svg')]).toEqual(['here', null]);
  expect(RESIZE_CALLBACKS.filter(({ id }) => id === 'it')).toHaveLength(1);
});

it('follows the width of its element, and is drawn once at the start', async () => {
  const render = vi.spyOn(HyvChart.prototype, 'render');
  onTestFinished(() => render.mockRestore());
  show(BARS);
  const frame = () => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
  await frame();
  expect(render).toHaveBeenCalledOnce();
  byId('it')!.parentElement!.style.width = '123px';
  await frame();
  expect([render.mock.calls.length, nodeOf('it')._componentInstance!.Width]).toEqual([2, 123]);
});

it('has what its neighbours leave, in the same frame, and is drawn again only for another size or data', async () => {
  const render = vi.spyOn(HyvChart.prototype, 'render');
  onTestFinished(() => render.mockRestore());
  const complaints: string[] = [];
  const stop = new AbortController();
  addEventListener('error', ({ message }) => complaints.push(message), stop);
  onTestFinished(() => stop.abort());
  const text = (name: string, attributes: string) =>
    `<zux:outputText id="${name}" ${attributes} inlineStyle="display: block; font: 10px/20px serif"/>`;
  const texts = text('note', 'value="#{note}"') + text('more', 'value="More" rendered="#{hasMore}"');
  const low = BARS.replace('"it"', '"low" inlineStyle="height: 80px"');
  show(texts + BARS + low, { note: 'a', hasMore: false });
  const room = byId('it')!.parentElement!;
  room.style.minHeight = '600px';
  const steps: [() => unknown, height: number, drawings: number][] = [
    [() => raise(room, 'resize'), 500, 3],
    [() => change({ note: 'b' }), 500, 3],
    [() => change({ hasMore: true }), 480, 4],
    [() => change({ note: 'long '.repeat(room.offsetWidth / 15) }), 460, 5],
    // With new data, too, it is drawn once.
    [() => change({ note: 'b', days: [{ name: 'Mon', jobs: 4, calls: 1 }] }), 480, 7],
    [() => (room.style.display = 'none'), 0, 7],
    [() => change({ hasMore: false }), 0, 7],
    [() => (room.style.display = ''), 500, 8],
    [() => change({ days: [{ name: 'Mon', jobs: 4, calls: 1 }] }), 500, 8],
    [() => change({ days: [{ name: 'Mon', jobs: 4, calls: 2 }] }), 500, 10],
  ];
  for (const [step, ...expected] of steps) {
    step();
    await new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
    expect([byId('it')!.offsetHeight, render.mock.calls.length]).toEqual(expected);
  }
  // What leaves it its room costs it nothing.
  const touched = vi.fn();
  new MutationObserver(touched).observe(byId('it')!, { attributes: true });
  change({ note: 'c' });
  await new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
  expect(touched).not.toHaveBeenCalled();
  expect(complaints).toEqual([]);
});

it('tells scripts once of each new size, and never of a text', async () => {
  const calls: string[] = [];
  const note = (name: string) => () => {
    calls.push(name);
    change({ note: String(calls.length) });
  };
  addResizeCallback('script', null, note('after'));
  addResizeCallback('note', note('before'));
  onTestFinished(() => ['script', 'note'].forEach(removeResizeCallback));
  show(`<zux:outputText id="note" value="#{note}"/>${BARS}`, { note: '' });
  for (const event of [new Event('resize'), new Event('resize')]) {
    dispatchEvent(event);
    await new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
    expect(calls.splice(0)).toEqual(['before', 'after']);
  }
});

it.each(['barChart', 'ledGauge', 'thematicMap'])('is drawn in the frame of an application: %s', (name) => {
  const builtIn = findRenderer(`hyvm:${name}`) as Renderer<HTMLElement>;
  onTestFinished(() => registerRenderers('hyvm', { [name]: builtIn }));
  const create: Renderer['create'] = (node, id) =>
    make('div', null, make('div', { style: 'height: 30px' }), builtIn.create!(node, id) as HTMLElement);
  registerRenderers('hyvm', { [name]: Object.assign(Object.create(builtIn), { create }) });
  showPage(`<hyvm:${name} ${NAMESPACE} id="it" inlineStyle="height: 100px"/>`);
  const { top, height } = byId('it')!.lastElementChild!.getBoundingClientRect();
  expect([top - byId('it')!.offsetTop, height]).toEqual([30, 70]);
});

it('hears a "resize" that is raised on its own element, and gives the element and the node to who draws', () => {
  const node = show(BARS);
  const rerender = vi.fn();
  const element = byId('it')!;
  initHyvmComponent(element, node, rerender);
  element.parentElement!.style.width = '123px';
  element.dispatchEvent(new Event('resize'));
  expect(rerender.mock.calls).toEqual([[element, node]]);
});

it.each([BARS, '<hyvm:ledGauge id="it" value="5"/>', '<hyvm:thematicMap id="it" basemap="none"/>'])(
  'follows the classes and styles that the model gives it: %.20s',
  (tag) => {
    const styled = tag.replace('id=', `${NAMESPACE} inlineStyle="#{style}" styleClass="#{size}" id=`);
    show(styled.replace(`Chart ${NAMESPACE}`, 'Chart'), { style: 'height: 90px', size: 'small' });
    const look = () => [byId('it')!.offsetHeight, /small|large/.exec(byId('it')!.className)?.[0]];
    expect(look()).toEqual([90, 'small']);
    change({ size: 'large' });
    expect(look()).toEqual([90, 'large']);
    change({ style: 'height: 120px' });
    expect(look()).toEqual([120, 'large']);
  },
);

it('has what a group of others leaves', () => {
  const bars = (id: string) => BARS.replace('"it"', `"${id}"`);
  show(`<zux:panelGroupLayout>${bars('it')}</zux:panelGroupLayout>${bars('b')}`);
  const room = byId('b')!.parentElement!;
  Object.assign(room.style, { height: '680px', overflow: 'auto' });
  raise(room, 'resize');
  const heights = ['it', 'b'].map((id) => byId(id)!.offsetHeight);
  expect(heights).toEqual([200, 480]);
});

it.each<[string, () => unknown]>([
  ['the user comes to it', () => byId('below')!.scrollIntoView()],
  ['a script asks for its component', () => nodeOf('below')._componentInstance],
  ['the page is printed', () => dispatchEvent(new Event('beforeprint'))],
  ['all else is done', () => (zux.transitioning = false)],
])('draws what is out of sight, which has its place and its name, when %s', async (_when, act) => {
  zux.transitioning = true;
  onTestFinished(() => {
    zux.transitioning = false;
    scrollTo(0, 0);
  });
  const bars = (id: string) => BARS.replace('"it"', `"${id}" inlineStyle="height: ${innerHeight}px"`);
  show(bars('it') + bars('below'));
  const below = byId('below')!;
  const frame = () => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
  const isDrawn = (element: HTMLElement) => element.querySelector('polygon') !== null;
  await frame();
  expect([isDrawn(byId('it')!), isDrawn(below)]).toEqual([true, false]);
  expect([below.offsetHeight, below.ariaLabel]).toEqual([innerHeight, 'Week']);
  change({ days: [{ name: 'Mon', jobs: 4, calls: 1 }] });
  act();
  await frame();
  await frame();
  expect([isDrawn(below), below.ariaLabel, drawn('below')]).toEqual([true, null, 'Jobs 4; Calls 1']);
});

it.each([
  ['2014-01-31', Date.UTC(2014, 0, 31, 5)],
  ['2014-01-31T12:00Z', Date.UTC(2014, 0, 31, 12)],
  ['Week 3', 'Week 3'],
  [12, 12],
  [null, null],
])('reads %s as the time %s, west of Greenwich too', async (value, time) => {
  onTestFinished(async () => {
    await zone('');
  });
  await zone('America/New_York');
  expect(convertDate(value)).toBe(time);
});

it.each([
  ['25%', 0.25],
  [' 0.5 ', 0.5],
  ['0%', 0],
  ['25', 1],
  ['-5%', 1],
  ['many', 1],
  [null, 1],
])('reads %s as the fraction %d', (text, fraction) => {
  expect(processPercetageAttribute(text)).toBe(fraction);
});

it('begins with a colour that can be seen on the page, also in a dark skin', () => {
  qiv.vq.environment.profile = { dtMode: false, mockData: true, cssResources: ['css/Tarsel.css'] };
  onTestFinished(() => {
    document.documentElement.style.colorScheme = '';
  });
  const first = (colorScheme: string) => {
    document.documentElement.style.colorScheme = colorScheme;
    return getStyle('CustomChartStyle', DefaultChartStyle).styleDefaults.colors[0];
  };
  expect([first('only light'), first('dark')]).toEqual(['#003366', '#267db3']);
});
