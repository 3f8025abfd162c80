import type * as core from '../toolkit';
import type * as canvas from '../toolkit/canvas';
import type * as charts from '../toolkit/charts';
import type * as gauges from '../toolkit/charts/gauges';
import type * as spark from '../toolkit/charts/spark';
import type * as geographicMap from '../toolkit/geographic-map';
import type * as maps from '../toolkit/maps';
import type * as svg from '../toolkit/svg';

type Toolkit = Pick<typeof core, 'HyvAgent' | 'HyvJSONUtils'> &
  Pick<typeof svg, 'HyvSvgContext' | 'HyvSvgUtils'> &
  Pick<typeof canvas, 'HyvCanvasContext' | 'HyvCanvasUtils'> &
  Pick<typeof charts, 'HyvChart'> &
  Pick<typeof spark, 'HyvSparkChart'> &
  Pick<typeof maps, 'HyvZuxThematicMap'> &
  Pick<typeof gauges, 'HyvDialGauge' | 'HyvLedGauge' | 'HyvRatingGauge' | 'HyvStatusMeterGauge'> &
  Pick<typeof geographicMap, 'HyvGeographicMap' | 'HyvGeographicMapRenderer'>;

const published = globalThis as { HyvObj?: { owner?: object } };

// The toolkit registers its classes with the owner that it finds under this name. A feature's script may have loaded it
// already, or have said where they go.
published.HyvObj ??= Object.assign(function HyvObj() {}, { owner: globalThis });

/** The toolkit's scripts load after this one, so its classes are read by their published names at each use. */
export const toolkit = (published.HyvObj.owner ?? globalThis) as Toolkit;
