import '../publish';
import { looks } from '../charts/attribute-groups';
import { standardLook } from '../charts/series';
import * as resize from '../frame/resize';
import { SETTINGS } from '../geographic-map/settings';
import { DefaultThematicMapStyle } from '../maps/styles';
import { DefaultChartStyle } from '../styles/chart-styles';
import { DEFAULT_DIAL_GAUGE_BACKGROUND_INDICATOR_MAPS, DefaultDialGaugeStyle } from '../styles/dials';
import { DefaultGaugeStyle } from '../styles/gauge-styles';
import { TEXT_STYLES } from '../styles/text-style';
import * as sizes from './standard-sizes';

// This script has a copy of these tables to itself, so that what it changes here concerns no other.
for (const { SKIN_VEMI, VERSION_1 } of [DefaultChartStyle, DefaultGaugeStyle, DefaultThematicMapStyle]) {
  // Every skin gets the same look.
  Object.assign(SKIN_VEMI, VERSION_1);
}
// Faces and needles are chosen independently, and every face has its numbers.
Object.assign(DEFAULT_DIAL_GAUGE_BACKGROUND_INDICATOR_MAPS, {
  indicatorToBackground: {},
  backgroundToIndicator: {},
});
for (const name of Object.keys(DefaultDialGaugeStyle.backgrounds)) {
  if (name.endsWith('Custom')) {
    delete DefaultDialGaugeStyle.backgrounds[name];
  }
}
// A series style that names no type leaves the series what the chart makes of it.
delete standardLook.type;
TEXT_STYLES.splice(TEXT_STYLES.indexOf('font-style'), 1);
// Maps have no mode for screen readers.
SETTINGS.splice(SETTINGS.indexOf('accessibilityEnabled'), 1);

const { colors, shapes } = DefaultChartStyle.VERSION_1.styleDefaults;
// Values beyond the list have no look of their own, and the application's own lists are for series only.
looks.pick = (_node, name, index) => (name === 'color' ? colors : shapes)[index];

const { styleDefaults, ...mapStyle } = DefaultThematicMapStyle.VERSION_1;
const { hyvm } = globalThis as unknown as { hyvm: Record<string, unknown> };
for (const name of [
  ...Object.keys(resize),
  'DEFAULT_COMPONENT_SIZES',
  'DEFAULT_DIAL_GAUGE_BACKGROUND_INDICATOR_MAPS',
  'DefaultGaugeStyle',
]) {
  delete hyvm[name];
}
Object.assign(hyvm, sizes, {
  DefaltGaugeStyle: DefaultGaugeStyle.VERSION_1,
  DefaultChartStyle: DefaultChartStyle.VERSION_1,
  DefaultThematicMapStyle: mapStyle,
  defaultColors: colors,
  defaultShapes: shapes,
});
