import { ELException } from '../util/exceptions';
import { NULL_FLAG_PROPERTY } from '../util/markers';
import type { ELContext } from './context';
import { binaryOperations, ternaryOperations, unaryOperations } from './operators';
import { ownMember } from './own-member';
import { readPath } from './read-path';
import { writeTokens } from './string-form';
import { type Token, TokenType } from './token';

/**
 * The value of a postfix list. Every operand is read, also in the branch of a conditional that isn't taken:
 * that is how missing values come to be fetched.
 */
export function evaluateTokens(tokens: readonly Token[], context: ELContext): unknown {
  const [first] = tokens;
  if (tokens.length === 1 && first.type === TokenType.VARIABLE) {
    // Most texts in rows are a single path.
    return readPath(context, first.index, first.path);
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
        stack[top - 1] = unaryOperations[token.index](stack[top - 1]);
        break;
      case TokenType.BINARY:
        top--;
        stack[top - 1] = binaryOperations[token.index](convert(stack[top - 1]), convert(stack[top]));
        break;
      case TokenType.TERNARY:
        top -= 2;
        stack[top - 1] = ternaryOperations[token.index](
          convert(stack[top - 1]),
          convert(stack[top]),
          convert(stack[top + 1]),
        );
        break;
      case TokenType.INDEX: {
        top--;
        const base = convert(stack[top - 1]);
        const index = String(convert(stack[top]));
        if (base === null) {
          throw new ELException(`${describeBase(tokens, position)} is null and has no [${index}]`);
        }
        stack[top - 1] = ownMember(base, index);
        break;
      }
      case TokenType.PROPERTY_PATH: {
        let value = convert(stack[top - 1]);
        for (const name of token.path) {
          value = value === null || value === undefined ? value : ownMember(value, name);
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
  return stack[0];
}

/** The Java side's null reads as an empty text. */
function convert(value: unknown): unknown {
  if (typeof value === 'object' && value !== null) {
    return (value as Record<string, unknown>)[NULL_FLAG_PROPERTY] === true ? '' : value;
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
  const { texts, starts } = writeTokens(tokens, (path) => path);
  return texts[starts[position - 1] - 1];
}
