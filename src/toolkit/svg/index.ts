import './publish';

export * from './classes';
export { getMarkerCorners } from './marker-outlines';
export { makeHollowPaint } from './shapes/hollow-paint';
export { localToStage, stageToLocal } from './stage-space';
