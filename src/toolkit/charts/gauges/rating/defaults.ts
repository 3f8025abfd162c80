import { mergeOptions } from '../defaults';
import type { GaugeOptions } from '../records';
import { RATING_SHAPE } from './standards.data';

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

/** The colours are for drawings without a tag; a tag's follow the style sheets. */
export const VERSION_1 = {
  unselected: { shape: RATING_SHAPE, color: '#F2F2F2', borderColor: '#B6B6B6' },
  selected: { shape: RATING_SHAPE, color: '#F8C15A', borderColor: '#F5A700' },
  hover: { shape: RATING_SHAPE, color: '#66A7DA', borderColor: '#4A86C5' },
  changed: { shape: RATING_SHAPE, color: '#F8C15A', borderColor: '#959595' },
};

export function calcOptions(options?: object | null): RatingOptions {
  return mergeOptions(options, VERSION_1);
}
