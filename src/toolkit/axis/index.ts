import './publish';

export * from './classes';
export type { AxisData, AxisOptions } from './records';
