import type { HyvContainer } from '../display/container';
import { HyvCategoryRolloverEvent } from '../interaction/events/categories';
import type { LogicalObject } from '../interaction/logical-object';
import type { HyvEventManager } from '../interaction/manager/event-manager';
import { HyvObj } from '../object-model';

type Item = LogicalObject | null | undefined;

/** Hears when the pointer reaches and leaves items. */
export class HyvSeriesRolloverHandler extends HyvObj {
  processMouseOver(item: Item): void {
    this.ProcessEvent(item, true);
  }

  processMouseOut(item: Item): void {
    this.ProcessEvent(item, false);
  }

  ProcessEvent(_item: Item, _isOver: boolean): void {}
}

/** What the handlers of series ask of a chart. */
export interface SeriesOwner extends HyvContainer {
  /** The series that the user has tapped to read it alone. */
  _currentSeriesCategory: string | null;
}

/** Tells a chart which series the pointer is on. */
export class HyvChartSeriesRolloverHandler extends HyvSeriesRolloverHandler {
  private __handled = false;

  constructor(
    protected readonly __chart: SeriesOwner | null | undefined,
    protected readonly EventHandler: HyvEventManager,
  ) {
    super();
  }

  isRolloverHandled(): boolean {
    return this.__handled;
  }

  getRolloverContainer(): HyvContainer | null | undefined {
    return this.__chart;
  }

  /** A series that has the focus keeps it. */
  override ProcessEvent(item: Item, isOver: boolean): void {
    const focused = this.__chart?._currentSeriesCategory ?? null;
    const categories = focused === null ? item?.getCategories?.() : null;
    this.__handled = !!categories?.length;
    if (categories?.length) {
      const type = isOver ? HyvCategoryRolloverEvent.TYPE_OVER : HyvCategoryRolloverEvent.TYPE_OUT;
      this.EventHandler.FireEvent(
        new HyvCategoryRolloverEvent(type, categories[0]),
        this.getRolloverContainer(),
      );
    }
  }
}

export class HyvLegendSeriesRolloverHandler extends HyvChartSeriesRolloverHandler {
  constructor(
    chart: SeriesOwner | null | undefined,
    manager: HyvEventManager,
    private readonly __legend: HyvContainer,
  ) {
    super(chart, manager);
  }

  override getRolloverContainer(): HyvContainer {
    return this.__legend;
  }
}
