import { HyvObj } from '../../../toolkit';
import type { SeriesId } from '../records';

type Id = string | number | null | undefined;

/** Names a data item in the events that the host hears. */
export class HyvChartDataItem extends HyvObj {
  constructor(
    readonly id: Id,
    readonly series: SeriesId,
    readonly group: string | number | null,
  ) {
    super();
  }

  getId(): Id {
    return this.id;
  }

  getSeries(): SeriesId {
    return this.series;
  }

  getGroup(): string | number | null {
    return this.group;
  }

  equals(other?: HyvChartDataItem | null): boolean {
    return !!other && other.group === this.group && other.series === this.series;
  }
}
