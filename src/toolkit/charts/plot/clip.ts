import { HyvClipPath, HyvContainer, type HyvRectangle } from '../../../toolkit';
import type { HyvChart as Chart } from '../chart';

/** Cuts what reaches beyond the plot area; all that one drawing clips shares the definition. */
export class Clip {
  private readonly path: HyvClipPath;

  constructor(
    private readonly chart: Chart,
    { x, y, w, h }: HyvRectangle,
  ) {
    this.path = new HyvClipPath(chart.getId());
    this.path.addRect(x, y, w, h);
  }

  createGroup(container: HyvContainer): HyvContainer {
    const group = new HyvContainer(this.chart.getContext());
    container.addChild(group);
    group.setClipPath(this.path);
    return group;
  }
}
