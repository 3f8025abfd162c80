import { mergeOptions } from '../defaults';
import type { GaugeOptions } from '../records';

export interface RatingLook {
  /** As lamps have them; for what isn't selected also "dot" and "none". */
  shape: string;
  color: string;
  borderColor?: string | null;
}

export interface RatingOptions extends GaugeOptions {
  unselected: RatingLook;
  selected: RatingLook;
  hover: RatingLook;
  /** For a value that the user has set. */
  changed: RatingLook;
  /** "half" for half steps. */
  inputIncrement?: string | null;
}

export const VERSION_1 = {
  unselected: { shape: 'star', color: '#F2F2F2', borderColor: '#B6B6B6' },
  selected: { shape: 'star', color: '#F8C15A', borderColor: '#F5A700' },
  hover: { shape: 'star', color: '#66A7DA', borderColor: '#4A86C5' },
  changed: { shape: 'star', color: '#F8C15A', borderColor: '#959595' },
};

export function calcOptions(options?: object | null): RatingOptions {
  return mergeOptions(options, VERSION_1);
}
