import { type DrawnNode, setOption } from '../component-node';
import { createProbes } from './probes';

export const GAUGE_LABELS = {
  'hyvm-gaugeMetricLabel': 'metricLabel.labelStyle',
  'hyvm-gaugeTickLabel': 'tickLabel.labelStyle',
};

/** Each probe's class, and the option that takes its colours. */
const RATING_LOOKS = {
  'hyvm-ratingGaugeSelected': 'selected',
  'hyvm-ratingGaugeUnselected': 'unselected',
  'hyvm-ratingGaugeHover': 'hover',
  'hyvm-ratingGaugeChanged': 'changed',
};

export function createGaugeProbes(node: DrawnNode): HTMLElement[] {
  const tag = node.getTag().getName();
  const face = tag === 'dialGauge' ? node.getAttribute('background') : null;
  const labels = Object.keys(GAUGE_LABELS).map((name) =>
    face ? `${name} hyvm-dialGauge-background-${face}` : name,
  );
  const looks = tag === 'ratingGauge' ? Object.keys(RATING_LOOKS) : [];
  return createProbes([...labels, 'hyvm-gaugePlotArea', ...looks]);
}

export function readGaugeColors(element: HTMLElement, node: DrawnNode): void {
  const find = (name: string) => element.querySelector(`:scope > .${name}`);
  const plotArea = find('hyvm-gaugePlotArea');
  if (plotArea) {
    const { backgroundColor, borderBottomColor } = getComputedStyle(plotArea);
    setOption(node, 'plotArea.color', backgroundColor);
    setOption(node, 'plotArea.borderColor', borderBottomColor);
  }
  for (const [name, path] of Object.entries(RATING_LOOKS)) {
    const probe = find(name);
    if (probe) {
      const { color, borderTopColor } = getComputedStyle(probe);
      setOption(node, `${path}.color`, color);
      setOption(node, `${path}.borderColor`, borderTopColor);
    }
  }
}
