import './publish';

export * from './classes';
export { renderEmptyText } from './layout/titles';
export { findSeries } from './rules/stacking';
