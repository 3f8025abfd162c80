import type { ELContext } from './context';
import { parse } from './parser';
import { unescapeText } from './quoted-text';
import { commonSpelling, findMovingIndex, spellStep } from './spelling';

const STRING = /(["'])((?:\\[\s\S]|(?!\1)[^\\])*)\1/y;

/** The names that a path steps through. What stands in a bracket is evaluated and is one name. */
export function splitPath(context: ELContext, path: string): string[] {
  if (!path.includes('[')) {
    return path.split('.');
  }
  const names: string[] = [];
  let position = 0;
  while (position < path.length) {
    if (path[position] === '[') {
      const end = findBracketEnd(path, position);
      names.push(readIndex(context, path.slice(position + 1, end)));
      position = end + 1;
    } else {
      const start = path[position] === '.' ? position + 1 : position;
      const length = path.slice(start).search(/[.[]/);
      position = length < 0 ? path.length : start + length;
      names.push(path.slice(start, position));
    }
  }
  return names;
}

/** The term of the member that a term leads to at this moment, in the common spelling. */
export function spellTarget(term: string): string {
  const spelled = commonSpelling(term);
  if (findMovingIndex(spelled) < 0) {
    return spelled;
  }
  try {
    const [variable, ...names] = splitPath(qiv.vq.internal.context, spelled);
    return variable + names.map(spellStep).join('');
  } catch {
    // The index isn't known.
    return spelled;
  }
}

/** Keys of rows are plain strings, and there are too many of them to keep a parse of each. */
function readIndex(context: ELContext, index: string): string {
  const string = matchString(index, 0);
  return string?.[0] === index ? unescapeText(string[2]) : String(parse(`#{${index}}`).evaluate(context));
}

/** Where the bracket that opens at `start` closes; brackets in strings don't count. */
function findBracketEnd(path: string, start: number): number {
  let depth = 0;
  for (let position = start; position < path.length; position++) {
    const character = path[position];
    if (character === '[') {
      depth++;
    } else if (character === ']') {
      depth--;
      if (depth === 0) {
        return position;
      }
    } else if (character === '"' || character === "'") {
      position += (matchString(path, position)?.[0].length ?? 1) - 1;
    }
  }
  return path.length;
}

function matchString(text: string, position: number): RegExpExecArray | null {
  STRING.lastIndex = position;
  return STRING.exec(text);
}
