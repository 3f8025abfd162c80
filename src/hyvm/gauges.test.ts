import { afterEach, expect, it, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import '.';
import '../components/common';
import '../components/converters';
import '../components/lists';
import '../toolkit';
import '../toolkit/svg';
import '../toolkit/axis';
import '../toolkit/charts/gauges';
import { showPage } from '../../test/show-page';
import { processDataChangeEvent } from '../core';
import { useJava } from '../core/java.fixture';
import { byId, getData } from '../platform/dom';
import { loadTestLocales } from '../platform/formatting/locales.fixture';
import { HyvValueChangeEvent } from '../toolkit';
import type { HyvGauge } from '../toolkit/charts/gauges';
import type { DialOptions } from '../toolkit/charts/gauges/dial/defaults';
import type { DrawnNode } from './component-node';
import { dialGaugeStyles } from './styles/dials';

const calls = useJava();
const nodeOf = (id: string) => getData(byId(id)!, 'zuxNode') as DrawnNode;
const gaugeOf = (id = 'it') => nodeOf(id)._componentInstance as unknown as HyvGauge;
const change = (variableChanges: Record<string, unknown>) => processDataChangeEvent({ variableChanges });

function show(tags: string, variables?: Record<string, unknown>): void {
  showPage(tags.replace(/<hyvm:\w+Gauge/g, '$& xmlns:hyvm="http://qiv.example/qiv/vq/zux/hyv"'), variables);
}

afterEach(() => {
  vi.unstubAllGlobals();
});

it.each(['ledGauge', 'statusMeterGauge', 'ratingGauge'])(
  'a %s follows the model with one component',
  (tag) => {
    show(`<hyvm:${tag} id="it" value="#{level}" emptyText="None" maxValue="#{most}"/>`, {
      level: '4',
      most: 8,
    });
    const gauge = gaugeOf();
    expect(gauge.__getData()).toMatchObject({ value: 4, minValue: 0, maxValue: 8 });
    const before = byId('it_svg')!.innerHTML;
    change({ level: 1 });
    expect(gaugeOf()).toBe(gauge);
    expect(gauge.__getData().value).toBe(1);
    if (tag !== 'ledGauge') {
      expect(byId('it_svg')!.innerHTML).not.toBe(before);
    }
    change({ level: 'many' });
    expect(byId('it_svg')!.textContent).toContain('None');
  },
);

it.each<[string, unknown, number]>([
  ['<zux:convertNumber maxFractionDigits="0"/>', 1233.6, 1234],
  ['<zux:convertNumber type="percent"/>', 0.256, 0.26],
  ['<zux:convertNumber maxIntegerDigits="1"/>', 10, 10],
  ['<zux:convertDateTime pattern="HH"/>', '2026-12-24T09:00', 9],
])('shows with %s the value %j as %d', async (converter, level, value) => {
  await loadTestLocales();
  show(`<hyvm:ledGauge id="it" value="#{level}">${converter}</hyvm:ledGauge>`, { level });
  expect(gaugeOf().__getData().value).toBe(value);
  expect(document.querySelector('.messageBox')).toBeNull();
});

it.each([
  ['statusMeterGauge', 40, 300],
  ['ratingGauge', 30, 50],
  ['ledGauge', 80, 300],
  ['dialGauge', 150, 300],
])('a %s is %i pixels high where nothing says more, and takes %i of 300', (tag, standard, most) => {
  show(`<hyvm:${tag} id="it"/>`);
  const page = byId('it')!.parentElement!;
  const heights = ['auto', '300px'].map((height) => {
    page.style.height = height;
    dispatchEvent(new Event('resize'));
    return byId('it')!.offsetHeight;
  });
  expect(heights).toEqual([standard, most]);
});

it('has its usual colour while the page is being designed, when expressions have no values', () => {
  show('<hyvm:ledGauge id="it"/>');
  qiv.vq.environment.profile = { dtMode: true, mockData: true };
  nodeOf('it').setAttributeResolvedValue('color', '#{job.color}');
  nodeOf('it').rerenderNode();
  expect(nodeOf('it')._optionsObj).toMatchObject({ color: '#33CC33' });
});

it.each(['', null])('has its usual colour again when that of an alarm goes: %j', (none) => {
  show('<hyvm:ledGauge id="it" color="#{alarm}" borderColor="#{alarm}"/>', { alarm: 'red' });
  expect(gaugeOf().__getOptions()).toMatchObject({ color: 'red', borderColor: 'red' });
  change({ alarm: none });
  expect(gaugeOf().__getOptions()).toMatchObject({ color: '#33CC33', borderColor: null });
});

it.each(['', null])('looks as the skin has it again when its attributes become %j', (none) => {
  show('<hyvm:ledGauge id="it" visualEffects="#{effects}"/>', { effects: none });
  const usual = gaugeOf().__getOptions().visualEffects;
  change({ effects: 'own' });
  expect(gaugeOf().__getOptions().visualEffects).toBe('own');
  change({ effects: none });
  expect(gaugeOf().__getOptions().visualEffects).toBe(usual);
});

it('writes what the user sets into the model, once', () => {
  show('<hyvm:ratingGauge id="it" value="#{stars}"/><zux:outputText id="text" value="#{stars}"/>', {
    stars: 2,
  });
  qiv.vq.environment.profile = { dtMode: false, mockData: false };
  gaugeOf().__dispatchEvent(new HyvValueChangeEvent(2, 2));
  expect(calls).toHaveLength(0);
  gaugeOf().__dispatchEvent(new HyvValueChangeEvent(2, 5));
  expect(calls[0].params).toEqual([[{ name: '#{stars}', value: 5 }]]);
  calls[0].succeed([]);
  change({ stars: 5 });
  expect([gaugeOf().__getData().value, byId('text')!.textContent]).toEqual([5, '5']);
});

it('shows what the model has when what the user sets leads nowhere', () => {
  show('<hyvm:ratingGauge id="it" value="#{stars + 1}"/>', { stars: 2 });
  gaugeOf().__changeByKey(1);
  expect(gaugeOf().__getData().value).toBe(3);
});

it.each([
  ['ledGauge', { value: 65, maxValue: 100 }, { readOnly: true, color: '#33CC33', borderColor: null }],
  ['ratingGauge', { value: 65, maxValue: 5 }, { readOnly: false, selected: { color: 'rgb(1, 2, 3)' } }],
  ['statusMeterGauge readOnly="false" indicatorSize="50%"', {}, { readOnly: false, indicatorSize: 0.5 }],
  [
    'ratingGauge shape="circle" unselectedShape="auto"',
    {},
    { unselected: { shape: 'circle' }, hover: { shape: 'circle' } },
  ],
])('reads <%s>', (tag, data, options) => {
  show(
    `<zux:verbatim><![CDATA[<style>.hyvm-ratingGaugeSelected { color: rgb(1, 2, 3) }</style>]]></zux:verbatim><hyvm:${tag} id="it"/>`,
  );
  expect(gaugeOf().__getData()).toMatchObject(data);
  expect(gaugeOf().__getOptions()).toMatchObject(options);
});

it('says its value as it writes it, and the arrow keys change what a finger can', async () => {
  const gauges = `<hyvm:ratingGauge id="stars" value="#{stars}" inputIncrement="half" shortDesc="Rating"/>
    <hyvm:statusMeterGauge id="load" value="#{load}" shortDesc="Load"/>`;
  show(gauges, { stars: 4, load: 30.25 });
  const said = (id: string) =>
    ['role', 'aria-label', 'aria-valuenow', 'aria-valuetext'].map((name) => byId(id)!.getAttribute(name));
  expect(said('load')).toEqual(['meter', 'Load', '30.25', '30']);
  change({ load: 'many' });
  expect(said('load')).toEqual(['img', 'Load', null, null]);
  byId('stars')!.focus();
  await userEvent.keyboard('{ArrowRight}{ArrowUp}{ArrowUp}{ArrowLeft}');
  expect(said('stars')).toEqual(['slider', 'Rating', '4.5', '4.5']);
  // Each waits for the answer to the one before.
  for (const call of calls) call.succeed([]);
  expect(calls.map(({ params }) => params.flat())).toEqual(
    [4.5, 5, 4.5].map((value) => [[{ name: '#{stars}', value }]].flat()),
  );
});

it('heeds thresholds and labels below it, also when they come later', () => {
  vi.stubGlobal('CustomGaugeStyle', { animationDuration: 5, metricLabel: { scaling: 'none' } });
  show(
    `<hyvm:statusMeterGauge id="it" value="20" labelDisplay="off">
      <hyvm:threshold maxValue="30" color="#ff0000"/><hyvm:threshold color="#00ff00" rendered="#{shown}"/>
      <hyvm:referenceLine value="50"/><hyvm:metricLabel/>
      <hyvm:gaugeLabelFormat scaling="million"/><hyvm:gaugeLabelFormat scaling="billion"/>
    </hyvm:statusMeterGauge>`,
    { shown: false },
  );
  expect(gaugeOf().__getData()).toMatchObject({
    thresholds: [{ maxValue: 30 }],
    referenceObjects: [{ value: 50 }],
  });
  expect(gaugeOf().__getOptions()).toMatchObject({
    animationDuration: 5,
    metricLabel: { rendered: true, scaling: 'million' },
  });
  change({ shown: true });
  expect(gaugeOf().__getData().thresholds).toMatchObject([{ color: '#ff0000' }, { color: '#00ff00' }]);
});

it.each([
  ['', 'antique/bg-circle', 'needleAntique'],
  ['indicator="needleDark"', 'dark/bg-circle', 'needleDark'],
  ['background="domeLightCustom"', 'light/bg-dome-200x200-noLabels', 'needleLight'],
  ['background="constructor"', 'antique/bg-circle', 'needleAntique'],
  ['background="circleLight" maxValue="300"', 'light/bg-circle-200x200-noLabels', 'needleLight'],
  ['background="own" indicator="needleLight"', 'http://images/own.png', 'needleLight'],
])('a dial with %s has the face %s and a needle that goes with it', (attributes, face, needle) => {
  const images = [{ source: 'http://images/own.png', width: 9, height: 9 }];
  vi.stubGlobal('CustomDialGaugeStyle', {
    backgrounds: { own: { images, startAngle: 180, angleExtent: 180 } },
  });
  // The first dial of a run looks for the application's own ones.
  dialGaugeStyles.backgrounds = {};
  show(`<hyvm:dialGauge id="it" ${attributes}/>`);
  const { background, indicator } = nodeOf('it')._optionsObj as unknown as DialOptions;
  expect(background.images?.[0].source).toContain(face);
  expect(indicator).toBe(dialGaugeStyles.indicators[needle]);
  expect(byId('it_svg')!.querySelectorAll('image')).toHaveLength(2);
});

it.each([
  ['', 'circleAntique'],
  ['indicator="needleDark"', 'circleDark'],
  ['background="domeLight"', 'domeLight'],
])('a dial with %s writes as its face %s asks', (attributes, face) => {
  show(`<hyvm:dialGauge id="it" ${attributes}/>`);
  expect(document.querySelectorAll(`#it .hyvm-dialGauge-background-${face}`)).toHaveLength(2);
});

it.each([
  ['true', ['#{noted}', '#{opened}']],
  ['false', ['#{noted}']],
])('with readOnly %s, a tap on a gauge in a list row calls %s', (readOnly, expected) => {
  show(`<zux:listView><zux:listItem actionListener="#{opened}">
    <hyvm:ratingGauge id="it" value="3" readOnly="${readOnly}" actionListener="#{noted}"/>
  </zux:listItem></zux:listView>`);
  qiv.vq.environment.profile = { dtMode: false, mockData: false };
  byId('it')!.click();
  const called = [];
  for (const call of calls) {
    called.push(call.params[0]);
    // Answered, it lets the next event have its turn.
    call.succeed(null);
  }
  expect(called).toEqual(expected);
});

it('tells scripts what their nodes are, and takes the options that they change', () => {
  show('<hyvm:ratingGauge id="it" value="#{stars}"/>', { stars: 2 });
  const node = nodeOf('it');
  const { hyvm } = globalThis as unknown as { hyvm: Record<string, (...args: unknown[]) => unknown> };
  const questions = ['isGauge', 'isDialGauge', 'isRatingGauge', 'isPieChart', 'isOptionsDirty'];
  expect(questions.filter((name) => hyvm[name](node))).toEqual(['isGauge', 'isRatingGauge']);
  const drawing = byId(String(hyvm.getChartStageId(node)));
  expect(drawing?.localName).toBe('svg');
  expect([byId('it'), drawing].map((element) => hyvm.isAncestor(byId('it'), element))).toEqual([false, true]);
  node._optionsObj.emptyText = 'Unrated';
  hyvm.setOptionsDirty(node, true);
  change({ stars: 'many' });
  expect(drawing?.textContent).toContain('Unrated');
});
