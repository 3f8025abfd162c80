import { HyvCSSStyle, HyvLayoutUtils, type HyvRectangle } from '../../toolkit';
import type { HyvAxis } from './axis';
import { getGapSize } from './defaults';
import { createText } from './fitted-text';
import type { HyvAxisInfo } from './info/axis-info';

/** Writes the title at the outer edge and takes its height and a gap away from the space. */
export function renderTitle(
  axis: HyvAxis,
  info: HyvAxisInfo,
  space: HyvRectangle,
): { size: number; gap: number } {
  const { title } = axis.__getData();
  const options = axis.__getOptions();
  const [length, room] = info.__isHorizontal() ? [space.w, space.h] : [space.h, space.w];
  const text = title
    ? createText(
        axis.__getEventManager(),
        axis,
        title,
        new HyvCSSStyle(options.titleStyle),
        0,
        0,
        length,
        room,
      )
    : null;
  const { w, h } = text?.getCachedDims() ?? { w: 0, h: 0 };
  const gap = getGapSize(options, options.layout?.titleGap ?? 0);
  const taken = h + gap;
  if (!text || (info.__isHorizontal() && lacksRoom(axis, info, room - taken, h))) {
    axis.removeChildren();
    return { size: 0, gap: 0 };
  }
  HyvLayoutUtils.alignTextStart(text);
  const middle = space.y + space.h / 2;
  switch (options.position) {
    case 'top':
      text.setTranslateX(space.x + (space.w - w) / 2);
      text.setTranslateY(space.y);
      space.y += taken;
      break;
    case 'bottom':
      text.setTranslateX(space.x + (space.w - w) / 2);
      text.setTranslateY(space.y + space.h - h);
      break;
    case 'right':
      text.setRotation(Math.PI / 2);
      text.setTranslateX(space.x + space.w);
      text.setTranslateY(middle - w / 2);
      break;
    default:
      text.setRotation(1.5 * Math.PI);
      text.setTranslateX(space.x);
      text.setTranslateY(middle + w / 2);
      space.x += taken;
  }
  if (info.__isHorizontal()) {
    space.h -= taken;
  } else {
    space.w -= taken;
  }
  return { size: h, gap };
}

/** While the axis measures itself, labels and plot come before its title. Then it has the room that it has asked for. */
function lacksRoom(axis: HyvAxis, info: HyvAxisInfo, left: number, title: number): boolean {
  const { isLayout, tickLabel } = axis.__getOptions();
  if (isLayout) {
    return left < 0.7 * title;
  }
  info.__measureWidths(axis.getContext(), []);
  return tickLabel?.rendered !== false && left < 0.7 * Math.min(title, info.__labelHeight);
}
