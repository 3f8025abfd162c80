import { type HyvDisplayable, HyvObj, HyvSimpleObjPeer } from '../../../toolkit';
import type { LogicalObject } from '../../interaction/logical-object';
import type { HyvLegend } from './legend';
import type { LegendItem } from './records';

/** Whether an item stands for something. A series may have the id 0. */
export function hasId({ id }: LegendItem): boolean {
  return !!id || id === 0;
}

/** An item of the legend that stands for a series or another category. */
export class HyvLegendObjPeer extends HyvObj implements LogicalObject {
  constructor(
    _legend: HyvLegend,
    private readonly __displayables: HyvDisplayable[],
    private readonly __item: LegendItem,
    private readonly __tooltip?: string | null,
  ) {
    super();
  }

  /** Gives drawn shapes their item; one that stands for no category only has a tip. */
  static associate(
    displayables: HyvDisplayable[] | null | undefined,
    legend: HyvLegend,
    item: LegendItem | null | undefined,
    tooltip?: string | null,
  ): HyvLegendObjPeer | HyvSimpleObjPeer | null {
    if (!displayables || !item) {
      return null;
    }
    let peer: HyvLegendObjPeer | HyvSimpleObjPeer;
    if (hasId(item)) {
      peer = new HyvLegendObjPeer(legend, displayables, item, tooltip);
      legend.__registerObject(peer);
    } else {
      peer = new HyvSimpleObjPeer(tooltip);
    }
    for (const displayable of displayables) {
      legend.__getEventManager().associate(displayable, peer);
    }
    return peer;
  }

  getData(): LegendItem {
    return this.__item;
  }

  getColor(): string | null | undefined {
    return this.__item.color;
  }

  getId(): LegendItem['id'] {
    return this.__item.id;
  }

  getDisplayables(): HyvDisplayable[] {
    return this.__displayables;
  }

  getCategories(): unknown[] {
    return hasId(this.__item) ? [this.__item.id] : [];
  }

  getTooltip(): string | null | undefined {
    return this.__tooltip;
  }
}
