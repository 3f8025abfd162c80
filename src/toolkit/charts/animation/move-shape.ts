import { HyvAnimator, HyvCustomAnimation, type HyvPolygon, type HyvPolyline } from '../../../toolkit';

/** Leads a shape from one list of numbers to another; it is drawn by the first one from now on. */
export function moveShape<Numbers extends number[]>(
  shape: HyvPolygon | HyvPolyline,
  from: Numbers,
  to: Numbers,
  duration: number,
  draw: (numbers: Numbers) => void,
): HyvCustomAnimation {
  const animation = new HyvCustomAnimation(shape.getContext(), shape, duration);
  draw(from);
  animation.getAnimator().addProp(
    HyvAnimator.TYPE_NUMBER_ARRAY,
    shape,
    () => from,
    (numbers) => draw(numbers as Numbers),
    to,
  );
  return animation;
}

export function movePoints(
  shape: HyvPolygon | HyvPolyline,
  from: number[],
  to: number[],
  duration: number,
): HyvCustomAnimation {
  return moveShape(shape, from, to, duration, (points) => shape.setPoints(points));
}
