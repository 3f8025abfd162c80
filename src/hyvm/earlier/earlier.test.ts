import { expect, it, vi } from 'vitest';
import '.';
import '../../components/common';
import '../../toolkit';
import '../../toolkit/svg';
import '../../toolkit/axis';
import '../../toolkit/charts/legend';
import '../../toolkit/charts';
import '../../toolkit/charts/gauges';
import { showPage } from '../../../test/show-page';
import { byId, getData } from '../../platform/dom';
import type { DrawnNode } from '../component-node';

const nodeOf = (id: string) => getData(byId(id)!, 'zuxNode') as DrawnNode;

it('draws at the size of the element, with one look for all skins, and shows samples', async () => {
  const source = '<hyvm:barChart title="a > b"><hyvm:xAxis/></hyvm:barChart>';
  const file = `data:text/plain,${encodeURIComponent(`<p>${source}<hyvm:ledGauge/></p>`)}`;
  const tags = `
    <hyvm:barChart id="bars" value="#{days}" var="day" inlineStyle="width: 200px; height: 120px">
      <zux:facet name="dataStamp"><hyvm:dataItem group="#{day.name}" series="Jobs" value="#{day.jobs}"/></zux:facet>
      <zux:facet name="seriesStamp"><hyvm:seriesStyle series="Jobs" color="#ff0000"/></zux:facet>
    </hyvm:barChart>
    <hyvm:dialGauge id="dial" value="5" indicator="needleDark"/>
    <hyvm:chart id="sample"/><hyvm:sourceViewer id="source" src="${file}"/>
  `.replace(/<hyvm:\w+/g, '$& xmlns:hyvm="http://qiv.example/qiv/vq/zux/hyv"');
  showPage(tags, { days: [{ name: 'Mon', jobs: 3 }] }).style.height = 'auto';

  const { _componentInstance: chart, _optionsObj: options, _dataObj: data } = nodeOf('bars');
  expect(data).toMatchObject({ series: [{ name: 'Jobs', color: '#ff0000' }] });
  expect(data).not.toHaveProperty('series.0.type');
  expect(options).toMatchObject({ styleDefaults: { seriesEffect: 'gradient' } });
  const render = vi.spyOn(chart!, 'render');
  byId('bars')!.style.height = '90px';
  byId('bars')!.dispatchEvent(new Event('resize'));
  expect(render).toHaveBeenCalledWith(expect.anything(), 200, 90);

  const { background, indicator } = nodeOf('dial')._optionsObj;
  expect(JSON.stringify([background, indicator])).toMatch(/antique\/bg-circle.*dark\/needle/);
  expect(byId('sample')!.textContent).toContain('Bar Chart');
  await vi.waitFor(() => expect((byId('source') as HTMLTextAreaElement).value).toBe(source));
});
