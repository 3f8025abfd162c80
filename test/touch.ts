type Point = [pageX: number, pageY: number];

/**
 * A finger comes down on the element, goes from point to point of the page and is lifted. Without points it taps
 * the element's middle.
 */
export function touch(element: Element, ...path: Point[]): void {
  const box = element.getBoundingClientRect();
  const points: Point[] = path.length ? path : [[box.x + box.width / 2, box.y + box.height / 2]];
  const [start, ...moves] = points;
  send(element, 'touchstart', start);
  for (const point of moves) send(element, 'touchmove', point);
  send(element, 'touchend', points[points.length - 1]);
}

export function send(target: Element, type: string, [pageX, pageY]: Point): void {
  const pointer = { touchstart: 'pointerdown', touchend: 'pointerup', touchcancel: 'pointercancel' }[type];
  if (pointer) {
    target.dispatchEvent(new PointerEvent(pointer, { bubbles: true, pointerType: 'touch' }));
  }
  const finger = new Touch({ identifier: 0, target, pageX, pageY, clientX: pageX, clientY: pageY });
  target.dispatchEvent(
    new TouchEvent(type, {
      bubbles: true,
      cancelable: true,
      touches: type === 'touchend' ? [] : [finger],
      changedTouches: [finger],
    }),
  );
}
