import { getLocalValue, isException, isNull } from '../../core';
import type { ZuxTag } from '../tags/zux-tag';
import { getTextValue } from '../util/values';

/**
 * What the attribute gives. How a component looks is up to the page's author: what a record says there must neither
 * bring more declarations, nor pass for a part of the runtime that covers the page.
 */
export function readAttribute(tag: ZuxTag, name: string): unknown {
  const text = tag.getAttribute(name) as string;
  if (name === 'styleClass') {
    return readClasses(text);
  }
  return name.endsWith('Style') ? readStyle(text) : readValue(text);
}

/** An error in the place of a value gives nothing to show; the error handlers have told the user of it. */
export function readValue(text: string): unknown {
  const value = getLocalValue(text);
  return isException(value) ? null : value;
}

/** By these the runtime finds and places elements of its own; the others are looks to choose from. */
const OWN_CLASS = /^(?:zux-(?!text-|commandButton-)|hyvm-|VntHYV|p_zux|popup|messageBox)/i;

function readClasses(text: string): unknown {
  const value = readValue(text);
  if (value === undefined || isNull(value)) {
    return value;
  }
  const isWritten = (name: string) => text.split(/[\s'"]+/).includes(name);
  const names = String(value).split(/\s+/);
  return names.filter((name) => !OWN_CLASS.test(name) || isWritten(name)).join(' ');
}

const EXPRESSION = /[#$]\{(?:(["'])(?:\\[\s\S]|(?!\1)[^\\])*\1|[^}"'])*\}/g;

/** An expression that stands alone gives all declarations, one amid others a value. */
function readStyle(text: string): unknown {
  const style = readValue(text);
  if (typeof style !== 'string' || text.replace(EXPRESSION, '').trim() === '') {
    return style;
  }
  let written = '';
  let end = 0;
  for (const { 0: expression, index } of text.matchAll(EXPRESSION)) {
    written += text.slice(end, index);
    written += readStyleValue(expression, written);
    end = index + expression.length;
  }
  return written + text.slice(end);
}

function readStyleValue(expression: string, before: string): string {
  const value = getTextValue(readValue(expression));
  if (expression.includes(`'${value}'`) || expression.includes(`"${value}"`)) {
    return value;
  }
  return /url\([^)]*$/i.test(before) ? toAddress(value) : toStyleValue(value, before);
}

function toAddress(value: string): string {
  return value.replace(
    /[\t\n\f\r "'()\\]/g,
    (character) => `%${character.charCodeAt(0).toString(16).padStart(2, '0')}`,
  );
}

function toStyleValue(text: string, before: string): string {
  const [value] = text.split(/[;{}\\]|\/\*/, 1);
  // Two values side by side may make one word.
  const word = before.split(/[^\w/-]/).pop() + value;
  return /(?:url|src|image(?:-set)?)\(|\/\*/i.test(word) || isOpen(value) ? '' : value;
}

/** Whether a quote or bracket is left open, which would take in the declarations after it. */
function isOpen(value: string): boolean {
  const awaited: string[] = [];
  for (const [part] of value.matchAll(/"[^"\n]*"|'[^'\n]*'|["'()[\]]/g)) {
    if (part === '"' || part === "'") {
      return true;
    }
    if (part === '(' || part === '[') {
      awaited.push(part === '(' ? ')' : ']');
    } else if (part === awaited.at(-1)) {
      awaited.pop();
    }
  }
  return awaited.length > 0;
}
