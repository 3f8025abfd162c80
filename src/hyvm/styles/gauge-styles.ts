/*
 * Pairs the standard gauge style with a variant without visual effects.
 */
import { standardStyle as VERSION_1 } from '../../toolkit/charts/gauges/standards.data';

const SKIN_VEMI = { ...VERSION_1, visualEffects: 'none' };

export const DefaultGaugeStyle = { VERSION_1, SKIN_VEMI };
