import type { HyvPoint } from '../../toolkit';
import type { HyvDisplayable } from '../display/displayable';

/** Takes a point from the object's own space to that of the stage. */
export function localToStage(object: HyvDisplayable, point: HyvPoint): HyvPoint {
  return object.getPathToStage().reduce((at, step) => step.getMatrix().transformPoint(at), point);
}

export function stageToLocal(object: HyvDisplayable, point: HyvPoint): HyvPoint {
  return object.getPathToStage().reduceRight((at, step) => {
    const inverse = step.getMatrix().clone();
    inverse.invert();
    return inverse.transformPoint(at);
  }, point);
}
