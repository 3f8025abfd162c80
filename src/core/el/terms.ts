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
