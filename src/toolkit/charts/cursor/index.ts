import './publish';

export * from './classes';
