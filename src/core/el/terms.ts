import { noValue } from './no-value';
import { parse } from './parser';

/** The value paths that an expression reads. */
export function getTerms(expression: string): string[] {
  return parse(expression).dependencies();
}

/** The expression as the Java side understands it, which doesn't know the page's row variables. */
export function getContextFreeExpression(expression: string): string {
  return parse(expression).toContextFreeExpression();
}

/** The expression with model paths in place of variables, one map after the other. */
export function tokenSubsitution(
  expression: string,
  maps: readonly Readonly<Record<string, string>>[],
): string {
  return maps.reduce((text, map) => `#{${parse(text).replaceTokens(true, map)}}`, expression);
}

/** Where the value comes from at this moment, without "#{" and "}": of a conditional, one branch. */
export function findSource(expression: string): string {
  const written = expression.trim().slice(2, -1);
  if (!written.includes('?')) {
    return written;
  }
  try {
    return String(parse(`#{${written}}`).findSource(qiv.vq.internal.context));
  } catch (error) {
    noValue(error);
    // The Java side knows which one it is.
    return `(${written})`;
  }
}
