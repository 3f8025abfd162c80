import type { HyvContext } from '../context/context';
import type { HyvRectangle } from '../geometry/values';
import type { HyvContainer } from './container';

/** Measures what isn't in sight: on the stage for a moment, and back to its old place. */
export function getDimensionsForced(context: HyvContext, object: HyvContainer): HyvRectangle | null {
  const parent = object.getParent();
  const index = parent?.getChildIndex(object) ?? -1;
  const stage = context.getStage();
  stage.addChild(object);
  const box = object.getDimensions();
  stage.removeChild(object);
  parent?.addChildAt(object, index);
  return box;
}

export function _getDimForced(
  context: HyvContext | null | undefined,
  object: HyvContainer,
): HyvRectangle | null | undefined {
  if (object.__measured || !context) {
    return object.__measured;
  }
  const box = getDimensionsForced(context, object);
  // Inside a hidden element everything measures 0, so that tells nothing for later.
  if (box?.w || box?.h) {
    object.__measured = box;
  }
  return box;
}

export function _setDimForced(object: HyvContainer, box?: HyvRectangle | null): void {
  object.__measured = box;
}
