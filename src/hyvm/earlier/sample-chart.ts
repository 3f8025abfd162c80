import { make } from '../../platform/dom';
import type { Renderer, ZuxNode } from '../../runtime';
import type { ChartData } from '../../toolkit/charts/records';
import { getSampleData } from '../charts/samples';
import { toolkit } from '../toolkit';

const TITLES = { area: 'Area Chart', bar: 'Bar Chart', line: 'Line Chart', scatter: 'Scatter Chart' };

interface SampleNode extends ZuxNode {
  type?: keyof typeof TITLES;
  data?: ChartData;
}

/** Shows what a chart looks like, without any data of the page. */
export const sampleChart: Renderer<HTMLElement> = {
  create: () => make('div', { style: 'width: 100%; height: 100%;' }),

  init(element, node: SampleNode) {
    const type = node.type ?? 'bar';
    const svg = toolkit.HyvSvgUtils.createSvgDocument(`${node.getId()}_svg`);
    const place = make('div', {}, svg);
    document.body.append(place);
    try {
      const context = new toolkit.HyvSvgContext(svg);
      const chart = toolkit.HyvChart.newInstance(context, null, null, {
        chart: { type },
        titleSeparator: { rendered: false },
        styleDefaults: { threeDEffect: 'off' },
      });
      context.getStage().addChild(chart);
      chart.render(node.data ?? { ...getSampleData(type), title: TITLES[type] }, 300, 250);
      element.append(svg);
    } finally {
      place.remove();
    }
  },
};
