import { existsSync, readdirSync } from 'node:fs';

/** A part of the runtime that the web view loads as one file. */
export interface Script {
  /** Its exports stand under `qiv.modules.<name>` for the scripts that load later. */
  name: string;
  /** Holds the script's source, less the deeper folders that are scripts of their own. */
  folder: string;
  /** Where it stands in the deployed folder. */
  file: string;
  /** The folder of a script that this one stands in for: it brings its own copy of that script's modules. */
  replaces?: string;
}

/** All scripts in load order: a script may import only from those before it. */
export function listScripts(): Script[] {
  return [...scripts, ...componentScripts(), ...drawingScripts].filter(({ folder }) =>
    existsSync(`${folder}/index.ts`),
  );
}

const scripts: Script[] = [
  { name: 'base', folder: 'src/core/base', file: 'js/qiv.base.js' },
  // The login page loads this one itself, before the boot brings the others.
  { name: 'login', folder: 'src/core/login', file: 'js/qiv.login.js' },
  { name: 'locale', folder: 'src/platform/locale', file: 'js/qiv.locale.js' },
  { name: 'core', folder: 'src/core', file: 'js/qiv.core.js' },
  { name: 'dom', folder: 'src/platform/dom', file: 'js/qiv.dom.js' },
  { name: 'runtime', folder: 'src/runtime', file: 'js/zux.js' },
  { name: 'pageLanguage', folder: 'src/runtime/page-language', file: 'js/page-language.js' },
  { name: 'controller', folder: 'src/controller', file: 'js/qivc.js' },
  { name: 'boot', folder: 'src/runtime/boot', file: 'js/zux.boot.js' },
  { name: 'formatting', folder: 'src/platform/formatting', file: 'js/qiv.formatting.js' },
  { name: 'container', folder: 'src/platform/container', file: 'js/phone-bridge.js' },
  { name: 'device', folder: 'src/core/device', file: 'js/qiv.vq.device.integration.js' },
];

/** Loaded when a page uses their tags; the view tag itself brings the common tags, which the others build on. */
function componentScripts(): Script[] {
  if (!existsSync('src/components')) {
    return [];
  }
  const folders = readdirSync('src/components').filter((name) => name !== 'common');
  return ['common', ...folders].map((name) => ({
    name,
    folder: `src/components/${name}`,
    file: `js/components/${name}.js`,
  }));
}

/** Loaded when a page uses a chart, gauge or map: first the bridge, then the toolkit's scripts that its tag names. */
const drawingScripts: Script[] = [
  { name: 'bridge', folder: 'src/hyvm', file: 'js/hyvm/hyvm-renderer.js' },
  { name: 'drawingTags', folder: 'src/hyvm/page-language', file: 'js/hyvm/page-language.js' },
  { name: 'toolkit', folder: 'src/toolkit', file: 'js/toolkit/HyvToolkit.js' },
  { name: 'svg', folder: 'src/toolkit/svg', file: 'js/toolkit/HyvSvgToolkit.js' },
  {
    name: 'scrollableLegend',
    folder: 'src/toolkit/interaction/scrolling',
    file: 'js/toolkit/HyvScrollableLegend.js',
  },
  { name: 'extras', folder: 'src/toolkit/extras', file: 'js/toolkit/HyvExtras.js' },
  { name: 'canvas', folder: 'src/toolkit/canvas', file: 'js/toolkit/HyvCanvasToolkit.js' },
  { name: 'axis', folder: 'src/toolkit/axis', file: 'js/toolkit/HyvAxis.js' },
  { name: 'legend', folder: 'src/toolkit/charts/legend', file: 'js/toolkit/HyvLegend.js' },
  { name: 'spark', folder: 'src/toolkit/charts/spark', file: 'js/toolkit/HyvSparkChart.js' },
  { name: 'chart', folder: 'src/toolkit/charts', file: 'js/toolkit/HyvChart.js' },
  { name: 'cursor', folder: 'src/toolkit/charts/cursor', file: 'js/toolkit/HyvDataCursor.js' },
  { name: 'pie', folder: 'src/toolkit/charts/pie', file: 'js/toolkit/HyvPie.js' },
  { name: 'gauge', folder: 'src/toolkit/charts/gauges', file: 'js/toolkit/HyvGauge.js' },
  { name: 'thematicMap', folder: 'src/toolkit/maps', file: 'js/toolkit/HyvThematicMap.js' },
  { name: 'geographicMap', folder: 'src/toolkit/geographic-map', file: 'js/toolkit/HyvGeoMap.js' },
  {
    name: 'earlierBridge',
    folder: 'src/hyvm/earlier',
    file: 'js/toolkit/hyvm-renderer.js',
    replaces: 'src/hyvm',
  },
];
