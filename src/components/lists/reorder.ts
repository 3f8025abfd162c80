import { type DragData, ElementSet, getData, listen, make } from '../../platform/dom';
import { getElementTop, MoveEvent, processZuxEvent } from '../../runtime';

/** A row that follows the finger. */
interface Move {
  row: HTMLElement;
  /** Keeps the place where the row will go. */
  spacer: HTMLElement;
  height: number;
  maxTop: number;
  /** Ends with the touch. */
  touch: AbortController;
}

const HANDLE = '.zux-listItem-handle';
const ROW = '.zux-listItem:not(.zux-listItem-drop-spacer, .move, .zux-listItem-moreRows)';
/** How near to the list's edge a row must come for the list to scroll, and how far it scrolls at a time. */
const EDGE = 5;
const STEP_TIME = 300;
/** How long a row takes from the finger to its place. */
const GLIDE_TIME = 200;

/** Lets the user put the rows in order by their handles. */
export function enableReorderDrag(list: HTMLElement): void {
  let move: Move | null = null;
  const end = (isDropped: boolean) => {
    if (move) {
      finish(list, move, isDropped);
      move = null;
    }
  };

  // Else the row, or one around this list, would take the touch for a tap or a swipe.
  for (const type of ['touchstart', 'mousedown']) {
    listen(list, type, HANDLE, (event) => event.stopPropagation());
  }
  new ElementSet(list).drag(HANDLE, {
    start(event, _data, handle) {
      event.stopPropagation();
      end(false);
      move = begin(list, handle.parentElement as HTMLElement);
      // When the row is drawn anew meanwhile, the list doesn't hear of the end.
      for (const type of ['touchend', 'touchcancel', 'mouseup']) {
        listen(handle, type, () => setTimeout(() => end(false)), move.touch.signal);
      }
    },
    drag(event, data) {
      event.stopPropagation();
      data.preventDefault = data.stopPropagation = true;
      if (move) {
        follow(list, move, data);
      }
    },
    end(event, data) {
      event.stopPropagation();
      end(data.eventSource.type !== 'touchcancel');
    },
  });
}

function begin(list: HTMLElement, row: HTMLElement): Move {
  window.androidHackForListViewReorder = true;
  // What is being typed is kept before the rows may be drawn anew.
  (document.activeElement as HTMLElement | null)?.blur();
  const height = row.offsetHeight;
  const maxTop = list.scrollHeight + 1 + height / 2;
  const spacer = make('div', {
    class: 'zux-listItem zux-listItem-drop-spacer',
    style: `min-height: ${height}px`,
  });
  row.classList.add('move');
  row.after(spacer);
  return { row, spacer, height, maxTop, touch: new AbortController() };
}

function follow(list: HTMLElement, { row, spacer, height, maxTop }: Move, data: DragData): void {
  const listTop = getElementTop(list);
  const top = Math.max(getElementTop(row) + data.deltaPageY, listTop);
  const direction = top <= listTop + EDGE ? -1 : top + height >= listTop + list.offsetHeight - EDGE ? 1 : 0;
  list.setAttribute('data-stop', String(direction === 0));
  if (direction !== 0) {
    autoScrollList(list, direction);
  }
  list.classList.add('notSelect');
  row.style.top = `${Math.min(maxTop, data.pageY - height / 2 - listTop + list.scrollTop)}px`;

  const middle = row.offsetTop + height / 2;
  const others = [...list.querySelectorAll<HTMLElement>(`:scope > ${ROW}`)];
  const under = others.find((other) => other.offsetTop + other.offsetHeight >= middle);
  if (under && middle <= under.offsetTop + under.offsetHeight / 2) {
    under.before(spacer);
  } else {
    (under ?? others.pop())?.after(spacer);
  }
}

/** Scrolls a little, and again and again until the list's "data-stop" says so. */
export function autoScrollList(list: HTMLElement, direction: number): void {
  const isLast = list.getAttribute('data-stop') === 'true';
  list.scrollTop += direction === 1 ? EDGE : -EDGE;
  if (!isLast) {
    setTimeout(() => autoScrollList(list, direction), STEP_TIME);
  }
}

/** Only the elements change places: the model hears of it and decides. */
function finish(list: HTMLElement, { row, spacer, touch }: Move, isDropped: boolean): void {
  touch.abort();
  window.androidHackForListViewReorder = null;
  list.classList.remove('notSelect');
  list.setAttribute('data-stop', 'true');
  const top = row.offsetTop;
  row.classList.remove('move');
  row.style.top = '';
  if (isDropped) {
    spacer.replaceWith(row);
  } else {
    spacer.remove();
  }
  const transform = [`translateY(${top - row.offsetTop}px)`, 'none'];
  row.animate({ transform, zIndex: [1, 1] }, { duration: GLIDE_TIME, easing: 'ease-out' });
  if (isDropped) {
    raiseMove(list, row);
  }
}

function raiseMove(list: HTMLElement, row: HTMLElement): void {
  const next = row.nextElementSibling;
  const [node, moved, before] = [list, row, next].map((element) => element && getData(element, 'zuxNode'));
  if (node && moved) {
    const event = new MoveEvent(moved.getStampKey(), before?.getStampKey());
    processZuxEvent(node, 'move', undefined, undefined, event);
  }
}
