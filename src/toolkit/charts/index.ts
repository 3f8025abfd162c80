import './publish';

export * from './classes';
export { renderEmptyText } from './layout/titles';
