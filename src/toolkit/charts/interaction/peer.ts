import { type HyvDisplayable, HyvObj } from '../../../toolkit';
import type { LogicalObject } from '../../interaction/logical-object';
import type { HyvChart as Chart } from '../chart';
import type { Series, SeriesType } from '../records';
import { getGroup, getItemRecord, getSeries, getSeriesItem } from '../rules/data';
import { getSeriesType } from '../rules/styles';
import { getDatatip, getDatatipColor } from '../rules/tooltips';
import { HyvChartDataItem } from './data-item';

/** What a shape may offer to show that it is selected or touched. */
type Feedback = HyvDisplayable & Pick<LogicalObject, 'setSelected' | 'showHoverEffect' | 'hideHoverEffect'>;

/** Stands behind the shapes of a data item, or of a whole series. */
export class HyvChartObjPeer extends HyvObj implements LogicalObject {
  private readonly series: string | null;
  private readonly group: string | number | null;
  private readonly categories: string[];
  private readonly dataItemId?: string | number | null;
  private readonly action?: string | null;
  private selected = false;

  constructor(
    private readonly chart: Chart,
    private readonly displayables: HyvDisplayable[],
    private readonly seriesIndex = -1,
    private readonly groupIndex = -1,
  ) {
    super();
    const item = getItemRecord(chart, seriesIndex, groupIndex);
    this.series = getSeries(chart, seriesIndex);
    this.group = getGroup(chart, groupIndex);
    this.categories = [...(this.series === null ? [] : [this.series]), ...(item?.categories ?? [])];
    this.dataItemId = item?.id;
    this.action = item?.action;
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
    return this.series === null || this.group === null
      ? null
      : new HyvChartDataItem(this.dataItemId, this.series, this.group);
  }

  getDataItemId(): string | number | null | undefined {
    return this.dataItemId;
  }

  getSeries(): string | null {
    return this.series;
  }

  getSeriesIndex(): number {
    return this.seriesIndex;
  }

  getSeriesItem(): Series | null {
    return getSeriesItem(this.chart, this.seriesIndex);
  }

  getSeriesType(): SeriesType {
    return getSeriesType(this.chart, this.seriesIndex);
  }

  getGroup(): string | number | null {
    return this.group;
  }

  getGroupIndex(): number {
    return this.groupIndex;
  }

  getAction(): string | null | undefined {
    return this.action;
  }

  getChart(): Chart {
    return this.chart;
  }

  getDisplayables(): HyvDisplayable[] {
    return this.displayables;
  }

  getCategories(): string[] {
    return this.categories;
  }

  getDatatip(target: HyvDisplayable | null): string | null {
    return getDatatip(target, this.chart, this.seriesIndex, this.groupIndex);
  }

  getDatatipColor(): string {
    return getDatatipColor(this.chart, this.seriesIndex, this.groupIndex);
  }

  isSelectable(): boolean {
    return this.chart.isSelectionSupported() && this.getId() !== null;
  }

  isSelected(): boolean {
    return this.selected;
  }

  setSelected(selected: boolean): void {
    this.selected = selected;
    for (const shape of this.displayables as Feedback[]) {
      shape.setSelected?.(selected);
    }
  }

  showHoverEffect(): void {
    for (const shape of this.displayables as Feedback[]) {
      shape.showHoverEffect?.();
    }
  }

  hideHoverEffect(): void {
    for (const shape of this.displayables as Feedback[]) {
      shape.hideHoverEffect?.();
    }
  }
}
