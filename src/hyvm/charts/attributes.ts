import { isDesignTime } from '../../runtime';
import type { ComponentNode } from '../component-node';
import { setOption, takeOptions, toNumberUnlessNull } from '../options';
import { applyChartStyle } from '../styles/chart-styles';

const TEXTS = ['title', 'subtitle', 'footnote', 'timeAxisType', 'shortDesc'] as const;

const INTERACTION = {
  dataSelection: 'chart.dataSelection',
  hideAndShowBehavior: 'chart.hideAndShowBehavior',
  rolloverBehavior: 'chart.rolloverBehavior',
  dataCursor: 'chart.dataCursor',
} as const;

const ANIMATION = {
  animationOnDisplay: 'chart.animationOnDisplay',
  animationOnDataChange: 'chart.animationOnDataChange',
  animationIndicators: 'styleDefaults.animationIndicators',
  animationDownColor: 'styleDefaults.animationDownColor',
  animationUpColor: 'styleDefaults.animationUpColor',
} as const;

/** The chart's own attributes, over the styles of the skin and the application. */
export function setCommonChartProperties(node: ComponentNode, isNew: boolean): void {
  if (isNew) {
    applyChartStyle(node);
  }
  const data: { [name in (typeof TEXTS)[number]]?: unknown } = node._dataObj;
  for (const name of TEXTS) {
    const value = node.getAttribute(name);
    if (value) {
      data[name] = value;
    } else if (node.isAttributeDefined(name)) {
      delete data[name];
    }
  }
  takeOptions(node, node, { titleHalign: 'title.hAlign', footnoteHalign: 'footnote.hAlign' });
  takeOptions(node, node, ANIMATION, (value) => value ?? undefined);
  takeOptions(node, node, { animationDuration: 'styleDefaults.animationDuration' }, toNumberUnlessNull);
  if (isDesignTime()) {
    for (const path of Object.values(INTERACTION)) {
      setOption(node, path, path === 'chart.dataCursor' ? 'off' : 'none');
    }
  } else {
    takeOptions(node, node, { ...INTERACTION, dataCursorBehavior: 'chart.dataCursorBehavior' });
  }
  takeOptions(node, node, { stack: 'chart.stack', emptyText: 'chart.emptyText' });
}
