import { HyvObj } from '../../../toolkit';

type Id = string | number | null | undefined;

/** Names a data item in the events that the host hears. */
export class HyvChartDataItem extends HyvObj {
  constructor(
    private readonly id: Id,
    private readonly series: string | null,
    private readonly group: string | number | null,
  ) {
    super();
  }

  getId(): Id {
    return this.id;
  }

  getSeries(): string | null {
    return this.series;
  }

  getGroup(): string | number | null {
    return this.group;
  }

  equals(other?: HyvChartDataItem | null): boolean {
    return !!other && other.group === this.group && other.series === this.series;
  }
}
