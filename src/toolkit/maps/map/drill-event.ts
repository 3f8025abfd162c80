import { HyvBaseComponentEvent } from '../../../toolkit';

/** The user opens areas of the map, or closes them. */
export class HyvMapDrillEvent extends HyvBaseComponentEvent {
  static readonly TYPE = 'drill';
  static readonly DRILL_UP = 0;
  static readonly DRILL_DOWN = 1;
  static readonly RESET = 2;

  private __disclosed: string[] = [];

  constructor(private readonly __drillType: number) {
    super(HyvMapDrillEvent.TYPE);
  }

  getDrillType(): number {
    return this.__drillType;
  }

  getDisclosed(): string[] {
    return this.__disclosed;
  }

  setDisclosed(rowKeys: string[]): void {
    this.__disclosed = rowKeys;
  }
}
