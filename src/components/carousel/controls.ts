import { addOrRemoveCSSClassName, isRightToLeft } from '../../runtime';
import { type Parts, say } from './elements';
import { alignLeft, alignTop, createFrame, type Frame } from './geometry';
import type { Settings } from './settings';

/** So that a text or the bar has room between the buttons under a small item. */
const LEAST_BOX = 240;

/** Fits the parts around the items to the carousel's present size; tells what room that leaves. */
export function layOut(parts: Parts, settings: Settings): Frame {
  const { body, controls, text, root } = parts;
  const { isVertical, isOneByOne, controlArea } = settings;
  const hasBox = controlArea === 'small' || controlArea === 'compact';
  // What moves along with the current item: upright, it stands right under it.
  const box = hasBox ? controls! : text;
  body.style.margin = '';
  const below = isVertical ? box.offsetHeight : 0;
  const frame = createFrame(settings, isRightToLeft(), body.clientWidth, body.clientHeight, below);
  const { width, height, size } = frame;
  const left = alignLeft(frame, size);
  const top = alignTop(frame, size);
  const right = width - left - size;

  if (isVertical) {
    Object.assign(box.style, {
      width: `${size}px`,
      left: `${left + body.offsetLeft}px`,
      top: `${top + size}px`,
    });
  } else if (hasBox || (isOneByOne && controlArea === 'full')) {
    const boxWidth = Math.min(width, Math.max(size, LEAST_BOX));
    const start = Math.max(0, Math.min(left - (boxWidth - size) / 2, width - boxWidth));
    Object.assign(controls!.style, {
      width: `${boxWidth}px`,
      marginLeft: `${start}px`,
      marginRight: `${width - boxWidth - start}px`,
    });
  }
  if (isOneByOne) {
    body.style.margin = `${top}px ${right}px ${height + below - top - size}px ${left}px`;
    if (isVertical && controlArea === 'full') {
      controls!.style.margin = `${top}px 0 ${root.clientHeight - top - size - below}px`;
    }
    if (!isVertical && !hasBox) {
      // Centres the text under the square.
      text.style.marginLeft = `${Math.max(0, left - right)}px`;
      text.style.marginRight = `${Math.max(0, right - left)}px`;
    }
  }
  return frame;
}

/** Shows on the controls which item is current. While the thumb is dragged it may stand between two. */
export function showPosition(parts: Parts, settings: Settings, index: number, count: number): void {
  const { bar, thumb, info, previous, next } = parts;
  const { isVertical, controlArea, isDisabled } = settings;
  const share = index / Math.max(1, count - 1);
  let centre = 0;
  if (bar && thumb) {
    const part = isVertical || isRightToLeft() ? 1 - share : share;
    const [side, length] = isVertical
      ? (['bottom', 'offsetHeight'] as const)
      : (['left', 'offsetWidth'] as const);
    const place = part * (bar[length] - thumb[length]);
    thumb.style[side] = `${place}px`;
    const start = isVertical
      ? bar.offsetTop + bar.offsetHeight - place - thumb.offsetHeight
      : bar.offsetLeft + place;
    centre = Math.round(start + thumb[length] / 2);
  }
  if (info) {
    const place = Math.round(index) + 1;
    const span = document.createElement('span');
    span.textContent = say('TIP_SPIN_INFO_X_OF_Y', place, count) || String(place);
    info.replaceChildren(span);
    if (bar) {
      info.style[isVertical ? 'paddingTop' : 'paddingLeft'] = `${centre}px`;
    }
  }
  for (const [button, isAtEnd] of [
    [previous, index <= 0],
    [next, index >= count - 1],
  ] as const) {
    if (!button) {
      continue;
    }
    button.setAttribute('aria-disabled', String(isAtEnd || isDisabled));
    if (controlArea !== 'full') {
      addOrRemoveCSSClassName(isAtEnd || isDisabled, button, 'p_ZUXDisabled');
    }
  }
}
