import { HyvAnimator, HyvPoint, HyvPolyline, HyvRect, HyvText } from '../../../toolkit';
import type { HyvContainer } from '../../display/container';

/** Lets the animator move and reshape a shape until it covers another one of its kind. */
export function transitionShapes(from: HyvContainer, to: HyvContainer, animator?: HyvAnimator | null): void {
  if (from instanceof HyvPolyline && to instanceof HyvPolyline) {
    TransitionPolylineToPolyline(from, to, animator);
  } else if (from instanceof HyvRect && to instanceof HyvRect) {
    TransitionRectToRect(from, to, animator);
  } else if (from instanceof HyvText && to instanceof HyvText) {
    TransitionTextToText(from, to, animator);
  }
}

export function TransitionPolylineToPolyline(
  from: HyvPolyline,
  to: HyvPolyline,
  animator?: HyvAnimator | null,
): void {
  const convert = move(from, to, animator);
  const points = to.getPoints();
  const target: number[] = [];
  for (let i = 0; i < points.length; i += 2) {
    const { x, y } = convert(points[i], points[i + 1]);
    target.push(x, y);
  }
  animator?.addProp(HyvAnimator.TYPE_POLYLINE, from, from.getPoints, from.setPoints, target);
}

export function TransitionRectToRect(from: HyvRect, to: HyvRect, animator?: HyvAnimator | null): void {
  const convert = move(from, to, animator);
  const start = convert(to.getX(), to.getY());
  const end = convert(to.getX() + to.getWidth(), to.getY() + to.getHeight());
  animate(animator, from, from.getX, from.setX, start.x);
  animate(animator, from, from.getY, from.setY, start.y);
  animate(animator, from, from.getWidth, from.setWidth, end.x - start.x);
  animate(animator, from, from.getHeight, from.setHeight, end.y - start.y);
}

export function TransitionTextToText(from: HyvText, to: HyvText, animator?: HyvAnimator | null): void {
  const { x, y } = move(from, to, animator)(to.getX(), to.getY());
  animate(animator, from, from.getX, from.setX, x);
  animate(animator, from, from.getY, from.setY, y);
}

/** Animates the translation; the answer converts the other shape's points to the space that there is after it. */
function move(
  from: HyvContainer,
  to: HyvContainer,
  animator?: HyvAnimator | null,
): (x: number, y: number) => HyvPoint {
  const toParent = (point: HyvPoint) => from.getParent()?.stageToLocal(point) ?? point;
  const origin = new HyvPoint(to.getTranslateX(), to.getTranslateY());
  const place = toParent(to.getParent()?.localToStage(origin) ?? origin);
  const moved = from.getMatrix().clone();
  moved.translate(place.x - from.getTranslateX(), place.y - from.getTranslateY());
  moved.invert();
  animate(animator, from, from.getTranslateX, from.setTranslateX, place.x);
  animate(animator, from, from.getTranslateY, from.setTranslateY, place.y);
  return (x, y) => moved.transformPoint(toParent(to.localToStage(new HyvPoint(x, y))));
}

function animate<Shape extends HyvContainer>(
  animator: HyvAnimator | null | undefined,
  shape: Shape,
  getter: (this: Shape) => number,
  setter: (this: Shape, value: number) => void,
  value: number,
): void {
  if (getter.call(shape) !== value) {
    animator?.addProp(HyvAnimator.TYPE_NUMBER, shape, getter, setter, value);
  }
}
