/*
 * Draws the measured charts with the toolkit's own chart classes, which are declared here as
 * globals and imported as types only. `draw` builds a new SVG document and chart each time;
 * `change` renders that chart again and therefore needs a `draw` before it.
 */
import type { HyvChart as Chart } from '../../src/toolkit/charts';
import type { HyvSvgContext as Context, HyvSvgUtils as Utils } from '../../src/toolkit/svg';
import { getPlace, HEIGHT, WIDTH } from './drawing';

declare const HyvSvgContext: typeof Context;
declare const HyvSvgUtils: typeof Utils;
declare const HyvChart: typeof Chart;

let chart: Chart;

window.drawing = {
  draw({ type, groups, series }) {
    const root = HyvSvgUtils.createSvgDocument('drawing');
    // Takes the previous chart's SVG out of the page, so that only one is ever shown.
    getPlace().replaceChildren(root);
    const context = new HyvSvgContext(root);
    // As a page's tags set it for a phone.
    const options = {
      chart: { type, dataCursor: 'on', stack: type === 'area' ? 'on' : 'off' },
      styleDefaults: { seriesEffect: 'color' },
    };
    chart = HyvChart.newInstance(context, null, null, options);
    context.getStage().addChild(chart);
    chart.render({ groups, series }, WIDTH, HEIGHT);
  },
  change: ({ groups, series }) => chart.render({ groups, series }),
};
