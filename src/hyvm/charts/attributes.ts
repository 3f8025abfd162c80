import { isDesignTime } from '../../runtime';
import type { ComponentNode } from '../component-node';
import { readText } from '../frame/values';
import { sameNames, setOption, takeOptions, toNumberUnlessNull } from '../options';
import { DefaultChartStyle } from '../styles/chart-styles';
import { applyStyle } from '../styles/skin';

const TEXTS = ['title', 'subtitle', 'footnote', 'timeAxisType', 'shortDesc'] as const;

const INTERACTION = sameNames(
  ['dataSelection', 'hideAndShowBehavior', 'rolloverBehavior', 'dataCursor'],
  'chart.',
);

const ANIMATION = {
  ...sameNames(['animationOnDisplay', 'animationOnDataChange'], 'chart.'),
  ...sameNames(['animationIndicators', 'animationDownColor', 'animationUpColor'], 'styleDefaults.'),
};

/** The chart's own attributes, over the styles of the skin and the application. */
export function setCommonChartProperties(node: ComponentNode, isNew: boolean): void {
  if (isNew) {
    applyStyle(node, 'CustomChartStyle', DefaultChartStyle);
  }
  const data: { [name in (typeof TEXTS)[number]]?: unknown } = node._dataObj;
  for (const name of TEXTS) {
    const value = readText(node, name);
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
