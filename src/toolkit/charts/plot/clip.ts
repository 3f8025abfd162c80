import { HyvClipPath, HyvContainer, type HyvRectangle } from '../../../toolkit';
import type { HyvChart as Chart } from '../chart';
import { getRenderedSeries } from '../rules/stacking';
import { getLineWidth } from '../rules/styles';

/**
 * Cuts what reaches beyond the plot area, except for the half of a line that runs along its edge; all that one drawing
 * clips shares the definition.
 */
export class Clip {
  private readonly __path: HyvClipPath;

  constructor(
    private readonly __chart: Chart,
    { x, y, w, h }: HyvRectangle,
  ) {
    this.__path = new HyvClipPath(__chart.getId());
    const room =
      Math.max(0, ...getRenderedSeries(__chart, 'line').map((series) => getLineWidth(__chart, series))) / 2;
    this.__path.addRect(x - room, y - room, w + 2 * room, h + 2 * room);
  }

  createGroup(container: HyvContainer): HyvContainer {
    const group = new HyvContainer(this.__chart.getContext());
    container.addChild(group);
    group.setClipPath(this.__path);
    return group;
  }
}
