import { HyvAnimator, HyvCustomAnimation, type HyvPolygon, type HyvPolyline } from '../../../toolkit';

/** Moves the corners of a shape, which stands at the start from now on. */
export function movePoints(
  shape: HyvPolygon | HyvPolyline,
  from: number[],
  to: number[],
  duration: number,
  onStep?: (points: number[]) => void,
): HyvCustomAnimation {
  const animation = new HyvCustomAnimation(shape.getContext(), shape, duration);
  const move = (points: number[]): void => {
    shape.setPoints(points);
    onStep?.(points);
  };
  move(from);
  animation.getAnimator().addProp(HyvAnimator.TYPE_NUMBER_ARRAY, shape, shape.getPoints, move, to);
  return animation;
}
