import type { DrawnNode, Tree } from '../component-node';
import { isMirelo } from '../frame/values';
import { setOptionsDirty } from '../options';
import { toolkit } from '../toolkit';

interface Skins<Style> {
  VERSION_1: Style;
  /** What the newer skin changes. */
  SKIN_VEMI: object;
}

type CustomStyle = 'CustomChartStyle' | 'CustomGaugeStyle' | 'CustomThematicMapStyle';

/** The older colours are made for light pages: on a dark one the first series would hardly be seen. */
const isPageDark = () => getComputedStyle(document.documentElement).colorScheme?.includes('dark') ?? false;

/** The skin's style, and over it that of the application. */
export function getStyle<Style extends object>(name: CustomStyle, skins: Skins<Style>): Style {
  const { merge } = toolkit.HyvJSONUtils;
  const custom = (globalThis as { [name in CustomStyle]?: object | null })[name];
  return merge(custom, merge(isMirelo() && !isPageDark() ? null : skins.SKIN_VEMI, skins.VERSION_1)) as Style;
}

/** Lays it over the options that the node begins with. */
export function applyStyle(node: DrawnNode, name: CustomStyle, skins: Skins<object>): void {
  node._optionsObj = toolkit.HyvJSONUtils.merge(getStyle(name, skins), node._optionsObj) as Tree;
  setOptionsDirty(node, true);
}
