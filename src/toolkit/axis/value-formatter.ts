import { type HyvBundle, HyvObj } from '../../toolkit';
import { getPowerOfTen } from './info/nice-scale';

const suffixes = {
  thousand: 'SCALING_SUFFIX_THOUSAND',
  million: 'SCALING_SUFFIX_MILLION',
  billion: 'SCALING_SUFFIX_BILLION',
  trillion: 'SCALING_SUFFIX_TRILLION',
  quadrillion: 'SCALING_SUFFIX_QUADRILLION',
} as const;

const factors = new Map<string, number>([
  ['none', 0],
  ...Object.keys(suffixes).map((name, i): [string, number] => [name, 3 * (i + 1)]),
]);

/** Charts and gauges have texts of their own. */
type ScalingBundle = HyvBundle & Record<(typeof suffixes)[keyof typeof suffixes], string>;

export class HyvAbstractAxisValueFormatter extends HyvObj {
  constructor(private readonly __bundle: ScalingBundle) {
    super();
  }

  GetBundle(): ScalingBundle {
    return this.__bundle;
  }

  format(value: number | string): string {
    return String(value);
  }
}

/** Writes great numbers short: 1,500,000 as "1.5M". */
export class HyvLinearScaleAxisValueFormatter extends HyvAbstractAxisValueFormatter {
  static readonly SCALE_NONE = 'none';
  static readonly SCALE_AUTO = 'auto';
  static readonly SCALE_THOUSAND = 'thousand';
  static readonly SCALE_MILLION = 'million';
  static readonly SCALE_BILLION = 'billion';
  static readonly SCALE_TRILLION = 'trillion';
  static readonly SCALE_QUADRILLION = 'quadrillion';
  static readonly SCALING_FACTOR_DIFFERENCE = 3;

  private readonly __factor: number;
  private readonly __suffix: string;
  private readonly __decimals?: number;

  /** The texts of the ticks, when there are any, stay true to them. */
  constructor(
    bundle: ScalingBundle,
    minValue: number,
    maxValue: number,
    majorIncrement: number,
    scale?: string | null,
    autoPrecision?: string | null,
    ticks: number[] = [],
  ) {
    super(bundle);
    this.__factor = factors.get(scale ?? '') ?? findFactor(Math.max(Math.abs(minValue), Math.abs(maxValue)));
    const name = Object.values(suffixes)[this.__factor / 3 - 1];
    this.__suffix = name ? bundle.getRBString(bundle[name], null, `HyvChartBundle.${name}`) : '';
    if (autoPrecision !== 'off') {
      const unit = 10 ** this.__factor;
      this.__decimals = getTrueDecimals(
        this.__factor - findPower(majorIncrement),
        ticks.map((tick) => tick / unit),
        majorIncrement / unit,
      );
    }
  }

  override format(value: number | string): string {
    const number = Number.parseFloat(String(value));
    if (Number.isNaN(number)) {
      return String(value);
    }
    const scaled = number / 10 ** this.__factor;
    return (
      (this.__decimals === undefined ? String(scaled) : toFixedText(scaled, this.__decimals)) + this.__suffix
    );
  }
}

/** The greatest unit that isn't above the values. */
function findFactor(greatest: number): number {
  return 3 * Math.floor(Math.min(Math.max(findPower(greatest), 0), 15) / 3);
}

function findPower(value: number): number {
  const size = Math.abs(value);
  if (size < 1e-15) {
    return 0;
  }
  return size === Number.POSITIVE_INFINITY ? Number.MAX_VALUE : getPowerOfTen(size);
}

/** One decimal more than wanted where a label would otherwise be read as another place on the axis. */
export function getTrueDecimals(wanted: number, ticks: number[], step: number): number {
  const decimals = Math.min(Math.max(wanted, 0), 99);
  const isOff = ticks.some((tick) => Math.abs(Number(tick.toFixed(decimals)) - tick) > step / 50);
  return isOff ? decimals + 1 : decimals;
}

/** A small negative number is written as "0.0", without a sign. */
export function toFixedText(value: number, decimals: number): string {
  return (Number(value.toFixed(decimals)) + 0).toFixed(decimals);
}
