import '../publish';
import { DefaultThematicMapStyle } from '../maps/styles';
import { DefaultChartStyle } from '../styles/chart-styles';
import { DEFAULT_DIAL_GAUGE_BACKGROUND_INDICATOR_MAPS, DefaultDialGaugeStyle } from '../styles/dials';
import { DefaultGaugeStyle } from '../styles/gauge-styles';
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

const { colors, shapes } = DefaultChartStyle.VERSION_1.styleDefaults;
const { styleDefaults, ...mapStyle } = DefaultThematicMapStyle.VERSION_1;
const { hyvm } = globalThis as unknown as { hyvm: object };
Object.assign(hyvm, sizes, {
  DefaltGaugeStyle: DefaultGaugeStyle.VERSION_1,
  DefaultChartStyle: DefaultChartStyle.VERSION_1,
  DefaultThematicMapStyle: mapStyle,
  defaultColors: colors,
  defaultShapes: shapes,
});
