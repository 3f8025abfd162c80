import { expect, it } from 'vitest';
import '..';
import '../../components/common';
import '../../components/lists';
import '../../toolkit';
import '../../toolkit/svg';
import '../../toolkit/axis';
import '../../toolkit/charts/spark';
import '../../toolkit/charts';
import { showPage } from '../../../test/show-page';
import { processDataChangeEvent } from '../../core';
import { getData } from '../../platform/dom';
import type { HyvSparkChart } from '../../toolkit/charts/spark';
import type { DrawnNode } from '../component-node';

const SPARK = `<hyvm:sparkChart xmlns:hyvm="http://qiv.example/qiv/vq/zux/hyv" value="#{part.sales}" var="sale"
    type="#{type}" shortDesc="#{part.name}" inlineStyle="width: 80px; height: 20px">
  <zux:facet name="dataStamp">
    <hyvm:dataItem value="#{sale.count}" rendered="#{sale.count != 0}" markerDisplayed="#{sale.isBest}"/>
  </zux:facet>
  <hyvm:referenceObject type="line" value="2"/><hyvm:referenceObject type="line" value="3"/>
</hyvm:sparkChart>`;

const sales = (...counts: number[]) => counts.map((count) => ({ count, isBest: count === 5 }));
const sparks = () =>
  [...document.querySelectorAll<HTMLElement>('.hyvm-sparkChart')].map(
    (element) => (getData(element, 'zuxNode') as DrawnNode)._componentInstance as unknown as HyvSparkChart,
  );
const drawn = () =>
  sparks().map((spark) => spark.__getData().items?.map((item) => (item as { value: number }).value));

it('draws the rows of each row of a list, and follows the model', () => {
  const parts = [
    { name: 'Bolt', sales: sales(1, 5, 0) },
    { name: 'Nut', sales: sales(4, 2) },
  ];
  showPage(`<zux:listView value="#{parts}" var="part"><zux:listItem>${SPARK}</zux:listItem></zux:listView>`, {
    parts,
    type: 'line',
  });
  expect(drawn()).toEqual([
    [1, 5],
    [4, 2],
  ]);
  const [first] = sparks();
  expect(first.__getData()).toMatchObject({
    tooltip: 'Bolt',
    items: [{ markerDisplayed: false }, { markerDisplayed: true }],
    referenceObjects: [{ value: 2 }, { value: 3 }],
  });
  processDataChangeEvent({ variableChanges: { type: 'bar' } });
  expect(sparks()[0]).toBe(first);
  expect([first.__getOptions().type, first.__getData().referenceObjects?.length]).toEqual(['bar', 2]);
  processDataChangeEvent({ variableChanges: { type: '' } });
  expect(first.__getOptions().type).toBe('line');
  processDataChangeEvent({ variableChanges: { parts: [{ name: 'Bolt', sales: sales(7, 8) }] } });
  expect(drawn()).toEqual([[7, 8]]);
});

it('shows a sample while its page is being designed', () => {
  showPage(SPARK, { part: { name: 'Bolt', sales: sales(1) }, type: '#{type}' });
  qiv.vq.environment.profile = { dtMode: true, mockData: true };
  const element = document.querySelector('.hyvm-sparkChart')!;
  (getData(element, 'zuxNode') as DrawnNode).rerenderNode();
  expect(drawn()[0]).toHaveLength(15);
  expect(sparks()[0].__getOptions()).toMatchObject({ type: 'line', color: '#00FF00' });
});
