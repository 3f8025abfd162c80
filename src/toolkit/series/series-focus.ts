import type { HyvContainer } from '../display/container';
import type { HyvDisplayable } from '../display/displayable';
import type { HyvPoint } from '../geometry/values';
import { HyvCategoryRolloverHandler } from '../interaction/categories';
import { HyvCategoryRolloverEvent } from '../interaction/events/categories';
import type { LogicalObject } from '../interaction/logical-object';
import { HyvObj } from '../object-model';
import type { SeriesOwner } from './series-rollover';

type Item = LogicalObject | null | undefined;
type Category = string | null;

/** Lets a tap choose the series that the user wants to read alone. */
export class HyvSeriesFocusHandler extends HyvObj {
  private __handled = false;

  isSeriesFocusHandled(): boolean {
    return this.__handled;
  }

  processSeriesFocus(point: HyvPoint, item: Item): void {
    const current = this.getCurrentSeriesCategory();
    this.__handled = true;
    if (this.isSeriesFocusable(item)) {
      this.__focus(current, this.getSeriesCategory(item));
    } else if (current !== null && this.isClearSeriesFocus(point)) {
      this.__focus(current, null);
    } else {
      this.__handled = false;
    }
  }

  private __focus(current: Category, category: Category): void {
    if (category !== current) {
      if (category === null) {
        this.SeriesFocusCleared(current);
      } else {
        this.SeriesFocusChanged(current, category);
      }
      this.setCurrentSeriesCategory(category);
    }
  }

  SeriesFocusCleared(_category: Category): void {}

  SeriesFocusChanged(_old: Category, _category: Category): void {}

  getSeriesCategory(_item: Item): Category {
    return null;
  }

  getCurrentSeriesCategory(): Category {
    return null;
  }

  setCurrentSeriesCategory(_category: Category): void {}

  isClearSeriesFocus(_point: HyvPoint): boolean {
    return false;
  }

  isSeriesFocusable(_item: Item): boolean {
    return false;
  }
}

interface FocusedChart extends SeriesOwner {
  _dataCursor: HyvContainer | null;
  _plotRect: HyvDisplayable | null;
  getObjects(): LogicalObject[];
}

interface FocusedLegend extends HyvContainer {
  __getObjects(): LogicalObject[];
}

/** A chart and its legend share one, so that both show the same series. */
export class HyvChartSeriesFocusHandler extends HyvSeriesFocusHandler {
  constructor(
    private readonly __chart: FocusedChart,
    private readonly __legend?: FocusedLegend | null,
  ) {
    super();
  }

  /** Dims all other series; nothing of it reaches the host. */
  static HighlightSeries(
    chart: FocusedChart,
    legend: FocusedLegend | null | undefined,
    old: Category,
    category: Category,
  ): void {
    const { TYPE_OUT, TYPE_OVER } = HyvCategoryRolloverEvent;
    const items = [...chart.getObjects(), ...(legend?.__getObjects() ?? [])];
    if (old !== null) {
      HyvCategoryRolloverHandler.processEvent(new HyvCategoryRolloverEvent(TYPE_OUT, old), items);
    }
    if (category !== null) {
      HyvCategoryRolloverHandler.processEvent(new HyvCategoryRolloverEvent(TYPE_OVER, category), items);
    }
  }

  override SeriesFocusCleared(category: Category): void {
    HyvChartSeriesFocusHandler.HighlightSeries(this.__chart, this.__legend, category, null);
  }

  override SeriesFocusChanged(old: Category, category: Category): void {
    HyvChartSeriesFocusHandler.HighlightSeries(this.__chart, this.__legend, old, category);
  }

  /** What belongs to no series ends the focus. */
  override getSeriesCategory(item: Item): Category {
    return (item?.getCategories?.()?.[0] as string | undefined) ?? null;
  }

  override getCurrentSeriesCategory(): Category {
    return this.__chart._currentSeriesCategory;
  }

  override setCurrentSeriesCategory(category: Category): void {
    this.__chart._currentSeriesCategory = category;
  }

  override isSeriesFocusable(item: Item): boolean {
    return !!item && this.__chart._dataCursor !== null;
  }

  override isClearSeriesFocus(point: HyvPoint): boolean {
    return !!this.__legend && !covers(this.__legend, point) && !covers(this.__chart._plotRect, point);
  }
}

function covers(shape: HyvDisplayable | null, point: HyvPoint): boolean {
  const { x, y } = shape?.stageToLocal(point) ?? point;
  return !!shape?.getDimensions()?.containsPoint(x, y);
}
