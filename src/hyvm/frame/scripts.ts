import {
  generateLocaleList,
  getJavaLanguage,
  getUserLanguage,
  inWww,
  loadScriptByLocale,
} from '../../core/base';
import { isDesignTime } from '../../runtime';
import { toolkit } from '../toolkit';

/** The bundles that were asked for, found or not. */
export const LOADED_RB: Record<string, boolean> = {};

/** Loads the texts for the user's language; without any, the toolkit shows its English ones. */
export function loadHyvResources(basePath: string, isLoaded: (locale: string) => boolean = () => true): void {
  if (LOADED_RB[basePath]) {
    return;
  }
  const getPath = (locale: string) =>
    `${inWww(basePath)}${locale.startsWith('en') ? '' : `_${getJavaLanguage(locale)}`}.js`;
  loadScriptByLocale(generateLocaleList(getUserLanguage(), true), getPath, isLoaded, () => {
    LOADED_RB[basePath] = true;
  });
}

export function loadChartResourceBundles(): void {
  if (!isDesignTime()) {
    loadHyvResources('js/toolkit/resource/HyvChartBundle', () => 'HyvChartBundle_RB' in globalThis);
  }
}

/** The web views of the first Android phones know no SVG. */
export function isSvgAvailable(): boolean {
  return !/android 2(?!\d)/.test(toolkit.HyvAgent.getAgent().getName());
}

/** Only the few phones that draw on a canvas need it. */
export function loadCanvasToolkitScript(): void {
  if (!isSvgAvailable()) {
    zux.includeScript(inWww('js/toolkit/HyvCanvasToolkit.js'));
  }
}
