import {
  getContextFreeExpression,
  getPresentValue,
  type NameValuePair,
  tokenSubsitution,
  wasRefused,
} from '../../core';
import { Deferred, type Result } from '../../platform/dom';
import { visitOnPage } from './page-root';
import { isWithinPlainRow } from './successor';
import type { ZuxNode } from './zux-node';

/** An attribute that hangs on the model, with an expression that holds also outside its row. */
export interface BoundAttribute {
  name: string;
  expression: string;
}

/** Those of the node's own tag, or of one that belongs to it. */
export function listBound(node: ZuxNode, names: readonly string[], tag = node.tag): BoundAttribute[] {
  const bound = names.filter((name) => tag.isAttributeElBound(name));
  const attributes: BoundAttribute[] = [];
  if (bound.length > 0) {
    visitOnPage(node, ({ _map: rows }) => {
      for (const name of bound) {
        const text = getContextFreeExpression(tag.getAttribute(name) as string);
        const expression = rows && isWithinPlainRow(node) ? tokenSubsitution(text, rows) : text;
        attributes.push({ name, expression });
      }
    });
  }
  return attributes;
}

/**
 * What they give now, in the same order: the model is asked for what it hasn't told since a method last ended. Undefined for
 * what nobody can tell.
 */
export function readPresent(attributes: readonly { expression: string }[]): Result<unknown[]> {
  const read = new Deferred<unknown[]>();
  const finish = (_request: unknown, pairs: NameValuePair[]) => {
    const values = new Map(pairs.map(({ name, value }) => [name, value]));
    read.resolve(attributes.map(({ expression }) => values.get(expression)));
  };
  const expressions = attributes
    .map(({ expression }) => expression)
    .filter((expression) => !wasRefused(expression));
  if (expressions.length === 0) {
    finish(null, []);
  } else {
    // What can't be told the user has heard of when the page was drawn.
    getPresentValue(expressions, finish, () => finish(null, []), true);
  }
  return read;
}
