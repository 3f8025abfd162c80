import { type DrawnNode, getOption, setOption } from '../component-node';
import { readMapStyles } from '../maps/styles';
import { GAUGE_LABELS, readGaugeColors } from './gauge-probes';
import { createProbes } from './probes';
import { buildCssStyleString } from './text-style';

/** Each probe's class, and the option that takes its font and colour. */
const CHART_PROBES = {
  'hyvm-chartTitle': 'title.style',
  'hyvm-chartSubtitle': 'subtitle.style',
  'hyvm-chartFootnote': 'footnote.style',
  'hyvm-chartTitleSeparator': '',
  'hyvm-legend': 'legend.textStyle',
  'hyvm-legendTitle': 'legend.titleStyle',
  'hyvm-legendSectionTitle': 'legend.sectionTitleStyle',
  'hyvm-chartXAxisTitle': 'xAxis.titleStyle',
  'hyvm-chartYAxisTitle': 'yAxis.titleStyle',
  'hyvm-chartY2AxisTitle': 'y2Axis.titleStyle',
  'hyvm-chartXAxisTickLabel': 'xAxis.tickLabel.style',
  'hyvm-chartYAxisTickLabel': 'yAxis.tickLabel.style',
  'hyvm-chartY2AxisTickLabel': 'y2Axis.tickLabel.style',
  'hyvm-chartPieLabel': 'styleDefaults.pieLabelStyle',
  'hyvm-chartSliceLabel': 'styleDefaults.sliceLabel.style',
};

export function createChartProbes(): HTMLElement[] {
  return createProbes(Object.keys(CHART_PROBES));
}

/** Reads the style sheets into the options; the element must be in the document. */
export function setCssBasedProperties(element: HTMLElement, node: DrawnNode): void {
  const set = (path: string, value: string) => {
    if (value) {
      setOption(node, path, value);
    }
  };
  set('plotArea.backgroundColor', getComputedStyle(element).backgroundColor);
  for (const [name, path] of Object.entries({ ...CHART_PROBES, ...GAUGE_LABELS })) {
    const probe = element.querySelector<HTMLElement>(`:scope > .${name}`);
    if (probe && path) {
      const ownStyle = getOption(node, path.replace(/\w+$/, '_labelStyle'));
      setOption(node, path, _mergeOptionsAndDivStyle(probe, ownStyle ? String(ownStyle) : ''));
    }
  }
  const separator = element.querySelector(':scope > .hyvm-chartTitleSeparator');
  if (separator) {
    const style = getComputedStyle(separator);
    setOption(node, 'titleSeparator.rendered', style.visibility === 'visible');
    set('titleSeparator.upperColor', style.borderTopColor);
    set('titleSeparator.lowerColor', style.borderBottomColor);
  }
  const legend = element.querySelector(':scope > .hyvm-legend');
  if (legend) {
    const style = getComputedStyle(legend);
    set('legend.backgroundColor', style.backgroundColor);
    if (style.borderTopWidth !== '0px') {
      set('legend.borderColor', style.borderTopColor);
    }
  }
  readGaugeColors(element, node);
  readMapStyles(element, node);
  node._stylesResolved = true;
}

/** The probe's style as it is with these declarations over it. */
function _mergeOptionsAndDivStyle(probe: HTMLElement, extra: string): string {
  const own = probe.style.cssText;
  probe.style.cssText = `${own};${extra}`;
  const style = buildCssStyleString(probe);
  probe.style.cssText = own;
  return style;
}
