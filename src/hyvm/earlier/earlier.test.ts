/*
 * Checks what the script of this directory makes of whole pages. Tests write tags as text, let
 * showPage display them and then look mostly at the options and data objects on the component's
 * node, less at the drawing. The bare imports are there for their side effects, such as the names
 * on the global hyvm that the last test reads. Global styles are stubbed before a page is shown
 * and taken back after each test.
 */
import { afterEach, expect, it, vi } from 'vitest';
import '.';
import '../../components/common';
import '../../toolkit';
import '../../toolkit/svg';
import '../../toolkit/axis';
import '../../toolkit/charts/legend';
import '../../toolkit/charts';
import '../../toolkit/charts/gauges';
import '../../toolkit/charts/spark';
import '../../toolkit/maps';
import { showPage } from '../../../test/show-page';
import { byId, getData } from '../../platform/dom';
import type { DrawnNode } from '../component-node';

/**
 * The element keeps its node under zuxNode, which gives the tests the same state that the
 * renderers work on.
 */
const nodeOf = (id: string) => getData(byId(id)!, 'zuxNode') as DrawnNode;
/**
 * The snippets have no common root that could declare the prefix, so each opening tag declares it
 * for itself. Closing tags don't match, because a slash follows their bracket.
 */
const withNamespace = (tags: string) =>
  tags.replace(/<hyvm:\w+/g, '$& xmlns:hyvm="http://qiv.example/qiv/vq/zux/hyv"');

// Otherwise the custom styles of one row of the table would reach the tests after it.
afterEach(() => vi.unstubAllGlobals());

it('draws at the size of the element, with one look for all skins, and shows samples', async () => {
  // The bracket in the title must not pass for the end of the tag when the viewer looks for the
  // component's source.
  const source = '<hyvm:barChart title="a > b"><hyvm:xAxis/></hyvm:barChart>';
  // The viewer is to cut out the first component alone, without the paragraph around it and the
  // gauge after it. Encoding also keeps withNamespace from changing these tags, since no plain
  // bracket is left in them.
  const file = `data:text/plain,${encodeURIComponent(`<p>${source}<hyvm:ledGauge/></p>`)}`;
  const tags = withNamespace(`
    <hyvm:barChart id="bars" value="#{days}" var="day" inlineStyle="width: 200px; height: 120px">
      <zux:facet name="dataStamp"><hyvm:dataItem group="#{day.name}" series="Jobs" value="#{day.jobs}"/></zux:facet>
      <zux:facet name="seriesStamp"><hyvm:seriesStyle series="Jobs" color="#ff0000"/></zux:facet>
    </hyvm:barChart>
    <hyvm:dialGauge id="dial" value="5" indicator="needleDark"/>
    <hyvm:chart id="sample"/><hyvm:sourceViewer id="source" src="${file}"/>
  `);
  showPage(tags, { days: [{ name: 'Mon', jobs: 3 }] }).style.height = 'auto';

  // Should the chart still wait for its turn, reading _componentInstance draws it at once, so that
  // this drawing is over before the spy is set.
  const { _componentInstance: chart, _optionsObj: options, _dataObj: data } = nodeOf('bars');
  expect(data).toMatchObject({ series: [{ name: 'Jobs', color: '#ff0000' }] });
  // The series style gives a color but no type, so EarlierChart has deleted the type from the
  // series.
  expect(data).not.toHaveProperty('series.0.type');
  expect(options).toMatchObject({ styleDefaults: { seriesEffect: 'gradient' } });
  const render = vi.spyOn(chart!, 'render');
  byId('bars')!.style.height = '90px';
  byId('bars')!.dispatchEvent(new Event('resize'));
  // The width is still the 200px of the tag's inlineStyle; the height is the 90px set on the
  // element, no longer the tag's 120px.
  expect(render).toHaveBeenCalledWith(expect.anything(), 200, 90);

  const { background, indicator } = nodeOf('dial')._optionsObj;
  // The tag names only the needle, so the background is a default. The pattern relies on the
  // background coming first in the array.
  expect(JSON.stringify([background, indicator])).toMatch(/antique\/bg-circle.*dark\/needle/);
  expect(byId('sample')!.textContent).toContain('Bar Chart');
  // The viewer's text arrives only after showPage has returned.
  await vi.waitFor(() => expect((byId('source') as HTMLTextAreaElement).value).toBe(source));
});

/**
 * One row more than the attribute group has colors: item 11 still gets one, item 12 gets
 * undefined. Shapes run out sooner, as item 7 has none.
 */
const rows = Array.from({ length: 13 }, (_, index) => ({ name: `${index}` }));
/**
 * The legend section below finds the group by this id, so both have to change together.
 */
const GROUP = '<hyvm:attributeGroup id="names" type="color shape" value="#{row.name}"/>';
const LEGEND = '<hyvm:legend><hyvm:legendSection source="names"/></hyvm:legend>';
const stamp = (content: string) => `<zux:facet name="dataStamp">${content}</zux:facet>`;

// Each row has a name for the title, the tags with one component whose id is "it", and the
// expected values by their paths. Many of the undefined ones belong to attributes that the tags do
// give but hideAttributes hides: the reference object has value 3 and lineValue 4, and only
// lineValue 4 arrives. Others show where a value must not end up, as with emptyText, which belongs
// under options.chart and not directly under options.
it.each<[string, string, Record<string, unknown>]>([
  [
    'a pie',
    `<hyvm:pieChart id="it" shortDesc="Pie" threeDEffect="on" otherColor="red" otherThreshold="5%" sorting="on"/>`,
    {
      'data.shortDesc': undefined,
      'options.styleDefaults.threeDEffect': 'on',
      'options.styleDefaults.otherColor': undefined,
      'options.chart.otherThreshold': undefined,
      'options.chart.sorting': undefined,
    },
  ],
  [
    'axes',
    `<hyvm:lineChart id="it"><hyvm:xAxis>
      <hyvm:tickLabel labelStyle="font-size: 30px" rotation="off" scaling="none"/>
      <hyvm:referenceObject text="Limit" value="3" lineValue="4"/>
    </hyvm:xAxis></hyvm:lineChart>`,
    {
      'options.xAxis.tickLabel.scaling': 'none',
      'options.xAxis.tickLabel.rotation': undefined,
      'options.xAxis.tickLabel.style': expect.not.stringMatching('30px|font-style'),
      'data.xAxis.referenceObjects': [{ text: 'Limit', lineValue: 4 }],
    },
  ],
  [
    'the values of attribute groups',
    `<hyvm:scatterChart id="it" value="#{rows}" var="row">${LEGEND}
      ${stamp(`<hyvm:dataItem x="1" y="2">${GROUP}</hyvm:dataItem>`)}</hyvm:scatterChart>`,
    {
      'options.styleDefaults.colors': ['#111111'],
      'data.series.0.data.1.color': '#CC3300',
      'data.series.0.data.7.markerShape': undefined,
      'data.series.0.data.12.color': undefined,
      'data.legend.sections.0.items.11.color': '#EBEA79',
    },
  ],
  [
    'a spark chart',
    '<hyvm:sparkChart id="it" animationOnDisplay="auto" emptyText="None" color="#123456" shortDesc="Line"/>',
    {
      'options.chart.animationOnDisplay': 'auto',
      'options.chart.emptyText': 'None',
      'options.animationOnDisplay': undefined,
      'options.emptyText': undefined,
      'options.color': '#123456',
      'data.tooltip': undefined,
    },
  ],
  [
    'a status meter',
    `<hyvm:statusMeterGauge id="it" value="5" indicatorSize="0.5" thresholdDisplay="all" labelDisplay="on">
      <hyvm:referenceLine value="7"/><hyvm:metricLabel rendered="false"/><hyvm:threshold maxValue="9"/>
    </hyvm:statusMeterGauge>`,
    {
      'data.value': 5,
      'data.referenceObjects': [],
      'data.thresholds': [{ maxValue: '9' }],
      'options.indicatorSize': undefined,
      'options.thresholdDisplay': undefined,
      'options.metricLabel.rendered': true,
      'options.plotArea.color': undefined,
    },
  ],
  [
    'a map',
    `<hyvm:thematicMap id="it" basemap="land">
      <hyvm:areaLayer layer="parts"><hyvm:areaDataLayer value="#{rows}" var="row">
        <hyvm:areaLocation name="#{row.name}"><hyvm:area>${GROUP}</hyvm:area></hyvm:areaLocation>
      </hyvm:areaDataLayer></hyvm:areaLayer>
      <hyvm:pointDataLayer><hyvm:pointLocation pointX="1" pointY="2"><hyvm:marker/></hyvm:pointLocation></hyvm:pointDataLayer>
    </hyvm:thematicMap>`,
    {
      'options.styleDefaults': undefined,
      'options.zooming': 'none',
      'options.legend.position': undefined,
      'options.markerStyle.type': 'square',
      'options.selectStyle': 'border-color:#000000;border-width:1.5px;',
      'data.dataLayers.0.data.0.color': '#003366',
      'data.dataLayers.0.data.12.color': undefined,
      'data.dataLayers.1.data': [],
    },
  ],
])('reads of %s what it knows', (_name, tags, expected) => {
  // Has to be there before showPage reads the tags. The scatter chart's row expects this single
  // color in its options.
  vi.stubGlobal('CustomChartStyle', { styleDefaults: { colors: ['#111111'] } });
  // The map's row finds the marker's type under markerStyle, while zooming is expected to be none
  // in spite of the auto given here.
  vi.stubGlobal('CustomThematicMapStyle', { zooming: 'auto', marker: { type: 'square' } });
  // No script gets loaded; the rows check only what is read from the tags.
  vi.spyOn(zux, 'includeScript').mockImplementation((() => {}) as never);
  showPage(withNamespace(tags), { rows });
  const { _optionsObj: options, _dataObj: data } = nodeOf('it');
  for (const [path, value] of Object.entries(expected)) {
    // The path is passed as the message too, so a failure tells which of the row's values is
    // wrong.
    expect(read({ options, data }, path), path).toEqual(value);
  }
});

/**
 * Follows a path such as data.series.0.type one key at a time, with array indexes as keys. A
 * missing step gives undefined instead of an error, so an expected undefined also holds where the
 * whole branch is absent.
 */
function read(source: unknown, path: string): unknown {
  return path
    .split('.')
    .reduce((owner, key) => (owner as Record<string, unknown> | undefined)?.[key], source);
}

it('shows the same gauge whatever its attributes say while its page is being designed', () => {
  const attributes = 'value="7" minValue="5" maxValue="9" color="red" borderColor="blue"';
  // The size is hidden from an LED gauge at any time, the five attributes above only while the
  // page is being designed.
  showPage(withNamespace(`<hyvm:ledGauge id="it" type="star" size="0.5" ${attributes}/>`));
  const node = nodeOf('it');
  expect(node._dataObj).toMatchObject({ value: 7, minValue: 5, maxValue: 9 });
  expect(node._dataObj).not.toHaveProperty('size');
  // Has to precede rerenderNode, because hideAttributes asks for the design mode whenever the tag
  // is read.
  qiv.vq.environment.profile = { dtMode: true, mockData: true };
  node.rerenderNode();
  // The tag still says 7, 5 and 9, but these are hidden now and the gauge falls back to 65, 0 and
  // 100.
  expect(node._dataObj).toMatchObject({ value: 65, minValue: 0, maxValue: 100 });
  // The type isn't among the hidden attributes, so the star stays, while red and blue give way to
  // defaults.
  expect(node._optionsObj).toMatchObject({ type: 'star', color: '#33CC33', borderColor: null });
});

// Needs no page, since the imports alone fill the global hyvm.
it('publishes its own names', () => {
  const { hyvm } = globalThis as unknown as { hyvm: Record<string, unknown> };
  // The first name is expected in just this spelling; DefaultGaugeStyle must be absent.
  expect(hyvm).toMatchObject({ DefaltGaugeStyle: { visualEffects: 'auto' }, DEFAULT_LED_GAUGE_WIDTH: 100 });
  const others = ['DefaultGaugeStyle', 'RESIZE_CALLBACKS', 'addResizeCallback'];
  // Comparing the list with an empty one makes a failure show which names are there after all.
  expect(others.filter((name) => name in hyvm)).toEqual([]);
});
