import './publish';

export * from './classes';
export { getRoundEnds } from './info/nice-scale';
