import { CommonChart } from './charts/chart';
import * as samples from './charts/samples';
import * as constants from './constants';
import { HyvmException, NodeNotReadyToRenderException } from './frame/errors';
import * as resize from './frame/resize';
import * as scripts from './frame/scripts';
import * as size from './frame/size';
import * as values from './frame/values';
import { CommonGauge } from './gauges/gauge';
import { DefaultChartStyle } from './styles/chart-styles';
import * as dials from './styles/dials';
import { DefaultGaugeStyle } from './styles/gauge-styles';

const hyvm = {
  ...constants,
  ...dials,
  ...resize,
  ...samples,
  ...scripts,
  ...size,
  ...values,
  CommonChart,
  CommonGauge,
  DefaultChartStyle,
  DefaultGaugeStyle,
  exception: { HyvmException, NodeNotReadyToRenderException },
};

// The toolkit registers its classes with the owner that it finds under this name.
function HyvObj() {}
HyvObj.owner = globalThis;
Object.assign(globalThis, { HyvObj, hyvm });
