import { ELException, PropertyNotFoundException } from '../util/exceptions';
import { isException } from '../util/type-tests';
import type { ELContext } from './context';
import { isNull } from './null-value';
import { binaryOperations, ternaryOperations, unaryOperations } from './operators';
import { keepReadable, ownMember } from './own-member';
import { PartialRecord } from './partial-record';
import { readMember, readPath } from './read-path';
import { writeTokens } from './string-form';
import { startOfOperand, type Token, TokenType } from './token';
import { isJavaAvailable } from './values/model';

/**
 * The value of a postfix list. Every operand is read, also in the branch of a conditional that isn't taken:
 * that is how missing values come to be fetched.
 */
export function evaluateTokens(tokens: readonly Token[], context: ELContext): unknown {
  const [first] = tokens;
  if (tokens.length === 1 && first.type === TokenType.VARIABLE) {
    // Most texts in rows are a single path.
    return requireWhole(readPath(context, first.index, first.path));
  }
  const stack: unknown[] = [];
  let top = 0;
  for (let position = 0; position < tokens.length; position++) {
    const token = tokens[position];
    switch (token.type) {
      case TokenType.CONSTANT:
        stack[top++] = token.value;
        break;
      case TokenType.VARIABLE:
        stack[top++] = readPath(context, token.index, token.path);
        break;
      case TokenType.UNARY:
        stack[top - 1] = unaryOperations[token.index](requireWhole(stack[top - 1]));
        break;
      case TokenType.BINARY: {
        top--;
        const left = toOperand(stack[top - 1]);
        const right = toOperand(stack[top]);
        stack[top - 1] =
          token.index === '+' && (left === null || right === null)
            ? add(tokens, position, left, right)
            : binaryOperations[token.index](left, right);
        break;
      }
      case TokenType.TERNARY:
        top -= 2;
        stack[top - 1] = ternaryOperations[token.index](
          toOperand(stack[top - 1]),
          toOperand(stack[top]),
          toOperand(stack[top + 1]),
        );
        break;
      case TokenType.INDEX: {
        top--;
        const base = convert(stack[top - 1]);
        const index = String(convert(stack[top]));
        if (base === null) {
          throw new ELException(`${describeBase(tokens, position)} is null and has no [${index}]`);
        }
        // Nobody needs to be asked for what a null leads to.
        stack[top - 1] = isNull(stack[top] ?? null)
          ? (ownMember(base, index) ?? null)
          : readMember(context, base, index);
        break;
      }
      case TokenType.PROPERTY_PATH: {
        let value = convert(stack[top - 1]);
        for (const name of token.path) {
          value = value === null || value === undefined ? value : readMember(context, value, name);
        }
        stack[top - 1] = value;
        break;
      }
      case TokenType.EMPTY_ARGUMENTS:
        stack[top++] = [];
        break;
      case TokenType.CALL:
        top -= token.argumentCount;
        stack[top - 1] = call(stack[top - 1], stack.slice(top, top + token.argumentCount), context);
        break;
    }
  }
  if (top !== 1) {
    throw new ELException('invalid ELExpression (mis-match tokens and operations)');
  }
  return requireWhole(stack[0]);
}

/** An error in the place of a value, or a few members of a record that Java knows, aren't what was asked for. */
function requireWhole(value: unknown): unknown {
  if (typeof value === 'object' && value !== null) {
    if ((value instanceof PartialRecord && isJavaAvailable()) || isException(value)) {
      throw new PropertyNotFoundException('the value is incomplete');
    }
    keepReadable(value);
  }
  return value;
}

function toOperand(value: unknown): unknown {
  return convert(requireWhole(value));
}

/** A null behind an index is nothing in a text, as it is behind a dot, where the Java side answers. */
function add(tokens: readonly Token[], position: number, left: unknown, right: unknown): unknown {
  const startOfRight = startOfOperand(tokens, position - 1);
  const isNothing = (value: unknown, last: number) =>
    value === null && (tokens[last].type === TokenType.INDEX || tokens[last].type === TokenType.MEMBER);
  return binaryOperations['+'](
    isNothing(left, startOfRight - 1) ? '' : left,
    isNothing(right, position - 1) ? '' : right,
  );
}

/** The Java side's null reads as an empty text. */
function convert(value: unknown): unknown {
  if (typeof value === 'object' && value !== null) {
    return isNull(value) ? '' : value;
  }
  return value === undefined ? null : value;
}

/** A single argument that is a list stands for the arguments. The context comes last. */
function call(callee: unknown, values: unknown[], context: ELContext): unknown {
  if (typeof callee !== 'function') {
    throw new ELException(`${callee} is not a function`);
  }
  const [first] = values;
  return callee(...(values.length === 1 && Array.isArray(first) ? first : values), context);
}

function describeBase(tokens: readonly Token[], position: number): string {
  const { texts, starts } = writeTokens(tokens);
  return texts[starts[position - 1] - 1];
}
