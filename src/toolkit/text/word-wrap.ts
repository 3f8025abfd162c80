import { TOLERANCE } from '../geometry/math';
import type { HyvRectangle } from '../geometry/values';
import type { HyvText } from './text';
import { ELLIPSIS } from './truncate';

interface Limits {
  width: number;
  /** -1 for none, as with the lines. */
  height: number;
  lines: number;
}

interface WrappedLines {
  lines: string[];
  boxes: HyvRectangle[];
  truncated: boolean;
}

/**
 * Breaks lines between words until they are narrow enough, and cuts the last one that has room. The field measures and
 * cuts. A single word that is too wide ends the text. Null when nothing can be measured.
 */
export function wrapLines(lines: string[], field: HyvText, limits: Limits): WrappedLines | null {
  const measure = (line: string) => {
    field.setMaxWidth(-1);
    field.setText(line);
    return field.getCachedDims();
  };
  const wrapped: WrappedLines = { lines: [], boxes: [], truncated: false };
  const waiting = [...lines];
  let height = 0;
  for (let ended = false; waiting.length && !ended; ) {
    const whole = waiting.shift() as string;
    const size = measure(whole);
    if (!size) {
      return null;
    }
    const isTooWide = size.w > limits.width;
    const [line, rest] = isTooWide
      ? breakLine(whole, (start) => (measure(start)?.w ?? 0) <= limits.width)
      : [whole];
    if (rest) {
      waiting.unshift(rest);
    }
    const isUnbreakable = isTooWide && !rest;
    const hasNoRoomForMore = limits.height > -1 && height + 2 * size.h > limits.height + TOLERANCE;
    const isLastAllowed = wrapped.lines.length + 1 === limits.lines || hasNoRoomForMore;
    const isCut = isUnbreakable || (isLastAllowed && waiting.length > 0);
    ended = isUnbreakable || isLastAllowed;
    field.setText(isCut ? line.trimEnd() + ELLIPSIS : line);
    field.setMaxWidth(limits.width);
    const box = field.getCachedDims() ?? size;
    wrapped.truncated ||= isCut || field.isTruncated();
    wrapped.lines.push(field.getTextString());
    wrapped.boxes.push(box);
    height += box.h;
  }
  return wrapped;
}

/** As many words as fit, but at least one, and the rest; a single word has none. */
function breakLine(line: string, fits: (start: string) => boolean): [start: string, rest?: string] {
  const words = [...line.matchAll(/\S+/g)];
  if (words.length < 2) {
    return [line];
  }
  const endOf = (index: number) => words[index].index + words[index][0].length;
  let [fitting, tooMany] = [1, words.length];
  while (fitting + 1 < tooMany) {
    // A line holds few words, however many there are.
    const tried = Math.min(2 * fitting, Math.floor((fitting + tooMany) / 2));
    if (fits(line.slice(0, endOf(tried - 1)))) {
      fitting = tried;
    } else {
      tooMany = tried;
    }
  }
  return [line.slice(0, endOf(fitting - 1)), line.slice(words[fitting].index)];
}
