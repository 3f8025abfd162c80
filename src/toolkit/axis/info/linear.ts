import { HyvAxisInfo } from './axis-info';

/** An axis on which equal differences take equal lengths. */
export class LinearAxisInfo extends HyvAxisInfo {
  protected _minValue = 0;
  protected _maxValue = 0;
  protected _minCoord = 0;
  protected _maxCoord = 0;

  override getCoordAt(value: number): number | null {
    return value < this._minValue || value > this._maxValue ? null : this.getUnboundedCoordAt(value);
  }

  /** A single value stands in the middle. */
  override getUnboundedCoordAt(value: number): number {
    const range = this._maxValue - this._minValue;
    const share = range ? (value - this._minValue) / range : 0.5;
    return this._minCoord + share * (this._maxCoord - this._minCoord);
  }

  override getBoundedCoordAt(value: number): number {
    return this.getUnboundedCoordAt(Math.min(Math.max(value, this._minValue), this._maxValue));
  }

  override getValueAt(coord: number): number | null {
    return coord === this.__clampCoord(coord) ? this.getBoundedValueAt(coord) : null;
  }

  override getBoundedValueAt(coord: number): number {
    const length = this._maxCoord - this._minCoord;
    const share = length ? (this.__clampCoord(coord) - this._minCoord) / length : 0;
    return this._minValue + share * (this._maxValue - this._minValue);
  }

  private __clampCoord(coord: number): number {
    const low = Math.min(this._minCoord, this._maxCoord);
    const high = Math.max(this._minCoord, this._maxCoord);
    return Math.min(Math.max(coord, low), high);
  }
}
