import { type HyvDisplayable, HyvObj } from '../../../toolkit';
import type { LogicalObject } from '../../interaction/logical-object';
import type { HyvChart as Chart } from '../chart';
import type { Series, SeriesId, SeriesType } from '../records';
import { getGroup, getItemRecord, getSeries, getSeriesItem } from '../rules/data';
import { getSeriesType } from '../rules/styles';
import { getDatatip, getDatatipColor } from '../rules/tooltips';
import { HyvChartDataItem } from './data-item';

/** What a shape may offer to show that it is selected or touched. */
type Feedback = HyvDisplayable & Pick<LogicalObject, 'setSelected' | 'showHoverEffect' | 'hideHoverEffect'>;

/** Stands behind the shapes of a data item, or of a whole series. */
export class HyvChartObjPeer extends HyvObj implements LogicalObject {
  private readonly __series: SeriesId;
  private readonly __group: string | number | null;
  private readonly __categories: (string | number)[];
  private readonly __dataItemId?: string | number | null;
  private readonly __action?: string | null;
  private __selected = false;

  constructor(
    private readonly __chart: Chart,
    private readonly __displayables: HyvDisplayable[],
    private readonly __seriesIndex = -1,
    private readonly __groupIndex = -1,
  ) {
    super();
    const item = getItemRecord(__chart, __seriesIndex, __groupIndex);
    this.__series = getSeries(__chart, __seriesIndex);
    this.__group = getGroup(__chart, __groupIndex);
    this.__categories = [...(this.__series === null ? [] : [this.__series]), ...(item?.categories ?? [])];
    this.__dataItemId = item?.id;
    this.__action = item?.action;
  }

  static associate(
    displayable: HyvDisplayable | null | undefined,
    chart: Chart,
    seriesIndex?: number,
    groupIndex?: number,
  ): void {
    if (displayable) {
      const peer = new HyvChartObjPeer(chart, [displayable], seriesIndex, groupIndex);
      chart.registerObject(peer);
      chart.getEventManager().associate(displayable, peer);
    }
  }

  /** A line or an area stands for no single item, so that it can't be selected. */
  getId(): HyvChartDataItem | null {
    return this.__series === null || this.__group === null
      ? null
      : new HyvChartDataItem(this.__dataItemId, this.__series, this.__group);
  }

  getDataItemId(): string | number | null | undefined {
    return this.__dataItemId;
  }

  getSeries(): SeriesId {
    return this.__series;
  }

  getSeriesIndex(): number {
    return this.__seriesIndex;
  }

  getSeriesItem(): Series | null {
    return getSeriesItem(this.__chart, this.__seriesIndex);
  }

  getSeriesType(): SeriesType {
    return getSeriesType(this.__chart, this.__seriesIndex);
  }

  getGroup(): string | number | null {
    return this.__group;
  }

  getGroupIndex(): number {
    return this.__groupIndex;
  }

  getAction(): string | null | undefined {
    return this.__action;
  }

  getChart(): Chart {
    return this.__chart;
  }

  getDisplayables(): HyvDisplayable[] {
    return this.__displayables;
  }

  getCategories(): (string | number)[] {
    return this.__categories;
  }

  getDatatip(target: HyvDisplayable | null): string | null {
    return getDatatip(target, this.__chart, this.__seriesIndex, this.__groupIndex);
  }

  getDatatipColor(): string {
    return getDatatipColor(this.__chart, this.__seriesIndex, this.__groupIndex);
  }

  isSelectable(): boolean {
    return this.__chart.isSelectionSupported() && this.getId() !== null;
  }

  isSelected(): boolean {
    return this.__selected;
  }

  setSelected(selected: boolean): void {
    this.__selected = selected;
    for (const shape of this.__displayables as Feedback[]) {
      shape.setSelected?.(selected);
    }
  }

  showHoverEffect(): void {
    for (const shape of this.__displayables as Feedback[]) {
      shape.showHoverEffect?.();
    }
  }

  hideHoverEffect(): void {
    for (const shape of this.__displayables as Feedback[]) {
      shape.hideHoverEffect?.();
    }
  }
}
