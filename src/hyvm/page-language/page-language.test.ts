import { expect, it, vi } from 'vitest';
import { listReadAttributes } from '../../../test/read-attributes';
import { Framework, level } from '../../core/base';
import { ZuxTag } from '../../runtime';
import { checkPage } from '../../runtime/page-language/check-page';
import '..';
import '.';
import { tags } from './tags';

import.meta.glob('../../toolkit/{,svg/,axis/,charts/,charts/*/,maps/,geographic-map/}index.ts', {
  eager: true,
});

const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});

it.each([
  ['<hyvm:barChart vlaue="#{a}"/>', '<hyvm:barChart>: There is no attribute "vlaue".'],
  ['<hyvm:barChart><zux:facet name="dataStmp"/></hyvm:barChart>', /has no facet "dataStmp"/],
  ['<hyvm:lineChart><hyvm:legned/></hyvm:lineChart>', '<hyvm:legned>: There is no tag of this name'],
  ['<hyvm:ledGauge type="cirle"/>', /"type" doesn't know "cirle", but circle, /],
  ['<hyvm:pieChart readOnly="true"/>', '<hyvm:pieChart>: There is no attribute "readOnly".'],
  ['<hyvm:barChart><hyvm:dataItem/></hyvm:barChart>', /does nothing outside the facet "dataStamp"/],
  ['<hyvm:ledGauge value="1" type="star" inlineStyle="height: 9px"/>', null],
  // The chart takes what stands there by any name.
  [
    '<hyvm:pieChart><zux:facet name="dataStamp"><hyvm:slice value="1" group="a"/></zux:facet></hyvm:pieChart>',
    null,
  ],
])('tells the author of a page what is wrong with %s', (content, text) => {
  const names = 'xmlns:zux="http://qiv.example/qiv/vq/zux" xmlns:hyvm="http://qiv.example/qiv/vq/zux/hyv"';
  const page = new DOMParser().parseFromString(`<zux:view ${names}>${content}</zux:view>`, 'text/xml');
  warn.mockClear();
  Framework.init(level.WARNING);
  checkPage(content, new ZuxTag(null, page.documentElement));
  Framework.init(level.SEVERE);
  expect(warn.mock.calls).toEqual(text ? [[expect.stringMatching(text)]] : []);
});

it('knows the attributes that charts, gauges and maps read', () => {
  const rows = 'value="#{rows}" var="row"';
  const items = `<zux:facet name="dataStamp"><hyvm:dataItem value="1" series="a"><hyvm:attributeGroup id="g"/></hyvm:dataItem>
    </zux:facet><zux:facet name="seriesStamp"><hyvm:seriesStyle series="a"/></zux:facet>`;
  const legend = '<hyvm:legend><hyvm:legendSection source="g"/></hyvm:legend>';
  const axis = '<hyvm:axisLine/><hyvm:tickLabel/><hyvm:referenceObject/>';
  const places = ['area', 'marker', 'image'].map(
    (name) => `<hyvm:pointLocation><hyvm:${name}/></hyvm:pointLocation>`,
  );
  const layer = `<hyvm:pointDataLayer ${rows}>${places.join('')}</hyvm:pointDataLayer>`;
  const page = `<zux:view xmlns:hyvm="http://qiv.example/qiv/vq/zux/hyv">
    <hyvm:barChart ${rows}>${items}${legend}<hyvm:y2Axis>${axis}</hyvm:y2Axis></hyvm:barChart>
    <hyvm:pieChart ${rows}>${items}<hyvm:sliceLabel/></hyvm:pieChart><hyvm:sparkChart ${rows}>${items}</hyvm:sparkChart>
    <hyvm:dialGauge><hyvm:metricLabel/></hyvm:dialGauge><hyvm:ledGauge/><hyvm:ratingGauge/>
    <hyvm:statusMeterGauge><hyvm:threshold/><hyvm:referenceLine/></hyvm:statusMeterGauge>
    <hyvm:thematicMap basemap="world"><hyvm:areaLayer layer="continents"><hyvm:areaDataLayer ${rows}>
      <hyvm:areaLocation><hyvm:area/></hyvm:areaLocation></hyvm:areaDataLayer></hyvm:areaLayer>${layer}</hyvm:thematicMap>
    <hyvm:geographicMap>${layer}</hyvm:geographicMap></zux:view>`;
  // Several tags are read by the same code, whether they have all that it looks for or not.
  const known = new Set(Object.values(tags).flatMap(([attributes]) => attributes.split(' ')));
  const unknown = listReadAttributes(page, [{}]).filter((text) => {
    const [tag, attribute] = text.split(' ');
    return tag in tags && !known.has(attribute);
  });
  // The component gets this one too, and does nothing with it.
  expect(unknown).toEqual(['pointDataLayer animationOnDuration']);
});
