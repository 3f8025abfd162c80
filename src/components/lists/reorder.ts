import { listen } from '../../platform/dom';
import { isPressItself, onDrag } from '../../runtime';
import { moveByKey, moveOn, RowMove } from './row-move';

const HANDLE = '.zux-listItem-handle';

/** Lets the user put the rows in order by their handles. */
export function enableReorderDrag(list: HTMLElement): void {
  let move: RowMove | null = null;
  // Else the row, or one around this list, would take the touch for a tap or a swipe.
  for (const type of ['touchstart', 'mousedown', 'click']) {
    listen(list, type, HANDLE, (event) => event.stopPropagation());
  }
  listen(list, 'keydown', HANDLE, moveByKey);
  listen(list, 'click', HANDLE, (event, handle) => {
    if (isPressItself(event)) {
      moveOn(handle);
    }
  });
  onDrag(list, HANDLE, {
    start(event, _data, handle) {
      event.stopPropagation();
      move?.end(false);
      move = new RowMove(handle);
    },
  });
}
