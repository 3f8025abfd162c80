import { HyvObj } from '../../../toolkit';
import type { SeriesId } from '../records';

type Id = string | number | null | undefined;

/** Names a data item in the events that the host hears. */
export class HyvChartDataItem extends HyvObj {
  constructor(
    private readonly __id: Id,
    private readonly __series: SeriesId,
    private readonly __group: string | number | null,
  ) {
    super();
  }

  getId(): Id {
    return this.__id;
  }

  getSeries(): SeriesId {
    return this.__series;
  }

  getGroup(): string | number | null {
    return this.__group;
  }

  equals(other?: HyvChartDataItem | null): boolean {
    return !!other && other.__group === this.__group && other.__series === this.__series;
  }
}
