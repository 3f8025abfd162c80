import { ELException } from '../util/exceptions';
import { quote } from './quoted-text';
import { type Token, TokenType } from './token';

/** An expression written back as text. */
export interface StringForm {
  text: string;
  /** For each token the text of what it completes: itself with all its operands. */
  texts: readonly string[];
  /** For each token where in the postfix list that begins. */
  starts: readonly number[];
}

export type WritePath = (path: string) => string;
/** Writes what the tokens of an index stand for; undefined when it may stay as it is. */
type WriteIndex = (tokens: readonly Token[]) => string | undefined;

export function writeTokens(
  tokens: readonly Token[],
  writePath: WritePath = (path) => path,
  writeIndex?: WriteIndex,
): StringForm {
  const texts: string[] = [];
  const starts: number[] = [];
  /** Positions of the tokens whose texts wait for an operator; `top` may fall below 0 in a broken list. */
  const stack: number[] = [];
  let top = 0;

  tokens.forEach((token, position) => {
    const operand = (fromTop: number) => texts[stack[top - fromTop]];
    let text = '';
    let used = 0;
    switch (token.type) {
      case TokenType.CONSTANT:
        text = writeConstant(token.value);
        break;
      case TokenType.VARIABLE:
        text = writePath(token.index);
        break;
      case TokenType.PROPERTY_PATH:
        text = token.index;
        break;
      case TokenType.UNARY:
        used = 1;
        text = /\w/.test(token.index) ? `${token.index}(${operand(1)})` : `(${token.index}${operand(1)})`;
        break;
      case TokenType.BINARY:
        used = 2;
        text = `(${operand(2)} ${token.index} ${operand(1)})`;
        break;
      case TokenType.TERNARY:
        used = 3;
        text = `((${operand(3)})? ${operand(2)} : ${operand(1)})`;
        break;
      case TokenType.INDEX: {
        used = 2;
        const index = stack[top - 1];
        text = `${operand(2)}[${writeIndex?.(tokens.slice(starts[index], position)) ?? operand(1)}]`;
        break;
      }
      case TokenType.MEMBER:
        used = 2;
        text = `${operand(2)}.${operand(1)}`;
        break;
      case TokenType.CALL:
        used = 2;
        text = `${operand(2)}(${operand(1)})`;
        break;
      case TokenType.COMMA:
        used = 2;
        text = `${operand(2)}, ${operand(1)}`;
        break;
      case TokenType.EMPTY_ARGUMENTS:
        break;
      case TokenType.COLON:
        texts.push('');
        starts.push(position);
        return;
    }
    top -= used;
    texts.push(text);
    starts.push(used > 0 ? starts[stack[top]] : position);
    stack[top++] = position;
  });

  if (top !== 1) {
    throw new ELException('Invalid ELExpression (incorrect number of operands)');
  }
  return { text: texts[stack[0]], texts, starts };
}

/** A list or record from the model may stand where a text does: what it holds must not be evaluated. */
export function writeConstant(value: unknown): string {
  const isText = typeof value === 'string' || (typeof value === 'object' && value !== null);
  return isText ? quote(String(value)) : String(value);
}

/** Whether what the token completes is a value path, or a call, of which the Java side can be asked. */
export function isTerm(token: Token): boolean {
  return (
    token.type === TokenType.VARIABLE ||
    token.type === TokenType.INDEX ||
    token.type === TokenType.MEMBER ||
    token.type === TokenType.CALL
  );
}

/** The terms, sorted by character codes. Nobody asks for a list or function that is only indexed or called. */
export function listTerms(tokens: readonly Token[], { texts, starts }: StringForm): string[] {
  const terms = new Set<string>();
  const bases = new Set<string>();
  tokens.forEach((token, position) => {
    if (isTerm(token)) {
      terms.add(texts[position]);
    }
    if (token.type === TokenType.INDEX || token.type === TokenType.CALL) {
      const index = position - 1;
      bases.add(texts[starts[index] - 1]);
    }
  });
  return [...terms].filter((term) => !bases.has(term)).sort();
}

/** The terms whose values the expression needs, without the records and lists through which it only leads. */
export function listReadTerms(tokens: readonly Token[], { texts, starts }: StringForm): string[] {
  const bases = new Set<number>();
  tokens.forEach(({ type }, position) => {
    if (type === TokenType.INDEX || type === TokenType.MEMBER || type === TokenType.CALL) {
      bases.add(starts[position - 1] - 1);
    }
  });
  const terms = tokens.flatMap((token, position) =>
    isTerm(token) && !bases.has(position) ? [texts[position]] : [],
  );
  return [...new Set(terms)].sort();
}
