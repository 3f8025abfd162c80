/*
 * Maps the class names of hidden probe elements to functions that turn computed CSS into chart
 * options. setCssBasedProperties finds each probe among the element's direct children, runs its
 * function and writes the results at their dotted paths.
 */
import type { Probes } from '../component-node';
import { text } from './style-sheet';

export const LEGEND_PROBES: Probes = {
  'hyvm-legend': (probe, node) => {
    const { backgroundColor, borderTopWidth, borderTopColor } = getComputedStyle(probe);
    // A legend without a top border gives '' here, which setCssBasedProperties skips, so a border
    // colour already in the options stays.
    return {
      ...text('legend.textStyle')(probe, node),
      'legend.backgroundColor': backgroundColor,
      'legend.borderColor': borderTopWidth === '0px' ? '' : borderTopColor,
    };
  },
  'hyvm-legendTitle': text('legend.titleStyle'),
  'hyvm-legendSectionTitle': text('legend.sectionTitleStyle'),
};

export const CHART_PROBES: Probes = {
  'hyvm-chartTitle': text('title.style'),
  'hyvm-chartSubtitle': text('subtitle.style'),
  'hyvm-chartFootnote': text('footnote.style'),
  'hyvm-chartTitleSeparator': (probe) => {
    const { visibility, borderTopColor, borderBottomColor } = getComputedStyle(probe);
    // The probe's display:none leaves its computed visibility as the style sheets have it. A false
    // is written too, since just '' is skipped.
    return {
      'titleSeparator.rendered': visibility === 'visible',
      'titleSeparator.upperColor': borderTopColor,
      'titleSeparator.lowerColor': borderBottomColor,
    };
  },
  ...LEGEND_PROBES,
  'hyvm-chartXAxisTitle': text('xAxis.titleStyle'),
  'hyvm-chartYAxisTitle': text('yAxis.titleStyle'),
  'hyvm-chartY2AxisTitle': text('y2Axis.titleStyle'),
  'hyvm-chartXAxisTickLabel': text('xAxis.tickLabel.style', 'xAxis.tickLabel'),
  'hyvm-chartYAxisTickLabel': text('yAxis.tickLabel.style', 'yAxis.tickLabel'),
  'hyvm-chartY2AxisTickLabel': text('y2Axis.tickLabel.style', 'y2Axis.tickLabel'),
  'hyvm-chartPieLabel': text('styleDefaults.pieLabelStyle'),
  'hyvm-chartSliceLabel': text('styleDefaults.sliceLabel.style'),
};
