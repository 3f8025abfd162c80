import { isNoColor } from '../colors/find-color';
import { numberOr, readFlag } from '../plain-values';
import { _isDeepClonable, clone, merge } from './json-utils';

type Tree = Record<string, unknown>;

/**
 * A component's options: what is given, laid over the standard ones. These tell what each of them is, so that a number
 * or a flag may come as text. What isn't given leaves the standard one, as do null for a whole record or list, a colour
 * that nobody can read, and a word for a number.
 */
export function readOptions<Options extends object>(
  given: object | null | undefined,
  standard: Options,
): Options {
  const options = merge(given, standard);
  adapt(options as Tree, standard as Tree);
  return options;
}

function adapt(options: Tree, standard: Tree): void {
  for (const [name, like] of Object.entries(standard)) {
    const value = options[name];
    if (_isDeepClonable(like)) {
      if (!_isDeepClonable(value)) {
        options[name] = clone(like);
      } else if (!Array.isArray(like)) {
        adapt(value, like as Tree);
      }
    } else if (value === undefined || isNoColor(name, value)) {
      options[name] = like;
    } else if (typeof like === 'number' && value !== null) {
      options[name] = numberOr(value, like);
    } else if (typeof like === 'boolean' && typeof value === 'string') {
      options[name] = readFlag(value);
    }
  }
}
