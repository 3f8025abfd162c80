import { HyvBaseComponentEvent } from '../../../toolkit';

/** The user opens areas of the map, or closes them. */
export class HyvMapDrillEvent extends HyvBaseComponentEvent {
  static readonly TYPE = 'drill';
  static readonly DRILL_UP = 0;
  static readonly DRILL_DOWN = 1;
  static readonly RESET = 2;

  private disclosed: string[] = [];

  constructor(private readonly drillType: number) {
    super(HyvMapDrillEvent.TYPE);
  }

  getDrillType(): number {
    return this.drillType;
  }

  getDisclosed(): string[] {
    return this.disclosed;
  }

  setDisclosed(rowKeys: string[]): void {
    this.disclosed = rowKeys;
  }
}
