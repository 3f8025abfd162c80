import './press-by-key';
import './publish';

export * from './classes';
export { getShownImage } from './marker';
export { getMarkerCorners } from './marker-outlines';
export { type SavedPaint, toggleHollow } from './shapes/hollow-paint';
export { localToStage, stageToLocal } from './stage-space';
