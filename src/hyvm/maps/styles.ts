import { type DrawnNode, setOption, type Tree } from '../component-node';
import { isMirelo } from '../frame/values';
import { DefaultChartStyle } from '../styles/chart-styles';
import { createProbes } from '../styles/probes';
import { buildCssStyleString } from '../styles/text-style';
import { toolkit } from '../toolkit';

const pickPalette = ({ colors, shapes }: { colors: string[]; shapes: string[] }) => ({ colors, shapes });

const VERSION_1 = {
  areaSelected: { borderColor: '#000000', borderWidth: '1.5px' },
  areaHover: { borderColor: '#FFFFFF', borderWidth: '2.0px' },
  marker: { scaleX: 1, scaleY: 1, type: 'circle' },
  legend: { position: 'auto' },
  styleDefaults: pickPalette(DefaultChartStyle.VERSION_1.styleDefaults),
};

const SKIN_VEMI = { styleDefaults: pickPalette(DefaultChartStyle.SKIN_VEMI.styleDefaults) };

export const DefaultThematicMapStyle = { VERSION_1, SKIN_VEMI };

/** The skin's style, and over it that of the application. */
function getMapStyle(): typeof VERSION_1 {
  const { merge } = toolkit.HyvJSONUtils;
  const { CustomThematicMapStyle } = globalThis as { CustomThematicMapStyle?: object | null };
  return merge(CustomThematicMapStyle, merge(isMirelo() ? null : SKIN_VEMI, VERSION_1)) as typeof VERSION_1;
}

export function applyMapStyle(node: DrawnNode): void {
  node._optionsObj = toolkit.HyvJSONUtils.merge(getMapStyle(), node._optionsObj) as Tree;
  applyItemStyle(node);
}

/** What markers look like, and areas when the user is at them. */
export function applyItemStyle(node: DrawnNode): void {
  const style = getMapStyle();
  const { type, scaleX, scaleY } = style.marker;
  for (const [name, value] of Object.entries({ type: type || undefined, scaleX, scaleY })) {
    if (value !== undefined) {
      setOption(node, `markerStyle.${name}`, value);
    }
  }
  setOption(node, 'selectStyle', describeBorder(style.areaSelected));
  setOption(node, 'hoverStyle', describeBorder(style.areaHover));
}

function describeBorder({
  borderColor,
  borderWidth,
}: {
  borderColor?: string;
  borderWidth?: string;
}): string {
  const color = borderColor ? `border-color:${borderColor};` : '';
  return borderWidth ? `${color}border-width:${borderWidth};` : color;
}

const PROBES = ['hyvm-legend', 'hyvm-legendTitle', 'hyvm-legendSectionTitle'];
const MAP_PROBES = ['hyvm-area', 'hyvm-areaLayer', 'hyvm-marker'];

export function createMapProbes(): HTMLElement[] {
  return createProbes([...PROBES, ...MAP_PROBES]);
}

/** Does nothing for an element without the map's probes. */
export function readMapStyles(element: HTMLElement, node: DrawnNode): void {
  const [area, areaLayer, marker] = MAP_PROBES.map((name) => element.querySelector(`:scope > .${name}`));
  if (!area || !areaLayer || !marker) {
    return;
  }
  const set = (path: string, value: string) => {
    if (value) {
      setOption(node, path, value);
    }
  };
  const land = getComputedStyle(areaLayer);
  const looks = Object.entries({
    'border-color': land.borderBottomColor,
    'border-width': land.borderBottomWidth,
    'background-color': land.backgroundColor,
  }).map(([name, value]) => (value ? `${name}: ${value};` : ''));
  setOption(node, 'areaLayerStyle', buildCssStyleString(areaLayer) + looks.join(''));
  set('areaStyles.area.border-color', getComputedStyle(area).borderBottomColor);
  set('areaStyles.area.border-width', getComputedStyle(area).borderBottomWidth);
  set('markerStyle.background-color', getComputedStyle(marker).backgroundColor);
  set('markerStyle.opacity', getComputedStyle(marker).opacity);
  setOption(node, 'markerStyle.textStyle', buildCssStyleString(marker));
}
