import type { HyvRectangle } from '../../toolkit';
import type { HyvAxis } from './axis';
import { renderLabels, TOLERANCE } from './axis-labels';
import { renderTitle } from './axis-title';
import { HyvAxisInfo } from './info/axis-info';
import './info/create-info';

/** Draws an axis into the space, and answers how deep it is: its size away from the plot. */
export function render(axis: HyvAxis, space: HyvRectangle): number {
  const info = HyvAxisInfo.newInstance(axis.__getData(), axis.__getOptions(), space);
  axis.__setInfo(info);
  const title = renderTitle(axis, info, space);
  info.__room = space.h + TOLERANCE;
  const labels = renderLabels(axis, info, space);
  return labels > 0 ? title.size + title.gap + labels : title.size;
}
