/*
 * Supplies the looks of a map from two sides: default styles that a custom style can change, and
 * probes that read the style sheets through elements. Both end up as options of the node, where a
 * dotted name such as markerStyle.opacity leads to a nested value.
 */
import type { DrawnNode, Probes } from '../component-node';
import { setOption } from '../options';
import { LEGEND_PROBES } from '../styles/chart-probes';
import { DefaultChartStyle } from '../styles/chart-styles';
import { applyStyle, getStyle } from '../styles/skin';
import { buildCssStyleString } from '../styles/text-style';

/**
 * Maps share the colours and shapes of charts but none of their other defaults.
 */
const pickPalette = ({ colors, shapes }: { colors: string[]; shapes: string[] }) => ({ colors, shapes });

const VERSION_1 = {
  areaSelected: { borderColor: '#000000', borderWidth: '1.5px' },
  areaHover: { borderColor: '#FFFFFF', borderWidth: '2.0px' },
  marker: { scaleX: 1, scaleY: 1, type: 'circle' },
  legend: DefaultChartStyle.VERSION_1.legend,
  styleDefaults: pickPalette(DefaultChartStyle.VERSION_1.styleDefaults),
};

const SKIN_VEMI = { styleDefaults: pickPalette(DefaultChartStyle.SKIN_VEMI.styleDefaults) };

export const DefaultThematicMapStyle = { VERSION_1, SKIN_VEMI };

export function applyMapStyle(node: DrawnNode): void {
  applyStyle(node, 'CustomThematicMapStyle', DefaultThematicMapStyle);
  applyItemStyle(node);
}

/** What markers look like, and areas when the user is at them. */
export function applyItemStyle(node: DrawnNode): void {
  const style = getStyle('CustomThematicMapStyle', DefaultThematicMapStyle);
  for (const name of ['type', 'scaleX', 'scaleY'] as const) {
    const value = style.marker[name];
    // Only a missing or empty value is skipped, so a scale of 0 would still be set.
    if (value !== undefined && value !== '') {
      setOption(node, `markerStyle.${name}`, value);
    }
  }
  setOption(node, 'selectStyle', describeBorder(style.areaSelected));
  setOption(node, 'hoverStyle', describeBorder(style.areaHover));
}

/**
 * The default for selected areas becomes border-color:#000000;border-width:1.5px; and a part that
 * is missing is left out.
 */
function describeBorder({ borderColor, borderWidth }: Partial<typeof VERSION_1.areaHover>): string {
  const color = borderColor ? `border-color:${borderColor};` : '';
  return borderWidth ? `${color}border-width:${borderWidth};` : color;
}

export const MAP_PROBES: Probes = {
  ...LEGEND_PROBES,
  'hyvm-area': (probe) => ({
    'areaStyles.area.border-color': getComputedStyle(probe).borderBottomColor,
    'areaStyles.area.border-width': getBorderWidth(probe),
  }),
  'hyvm-areaLayer': (probe) => {
    // The bottom border speaks for all four sides.
    const { borderBottomColor, backgroundColor } = getComputedStyle(probe);
    const border = `border-color: ${borderBottomColor};border-width: ${getBorderWidth(probe)};`;
    const style = `${buildCssStyleString(probe)}${border}background-color: ${backgroundColor};`;
    return { areaLayerStyle: style };
  },
  'hyvm-marker': (probe) => {
    const { backgroundColor, opacity } = getComputedStyle(probe);
    return {
      'markerStyle.background-color': backgroundColor,
      'markerStyle.opacity': opacity,
      'markerStyle.textStyle': buildCssStyleString(probe),
    };
  },
};

/** The web view rounds borders up to whole pixels, those of an enlarged element to fractions of them. */
function getBorderWidth(probe: HTMLElement): string {
  // At a zoom of 100 the rounding steps are a hundredth as large, so a width of 1.5px keeps its
  // fraction.
  probe.style.zoom = '100';
  // The computed style is live, so the width has to be taken out before the zoom is reset.
  const { borderBottomWidth } = getComputedStyle(probe);
  probe.style.zoom = '';
  return borderBottomWidth;
}
