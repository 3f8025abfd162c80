export const TokenType = {
  CONSTANT: 0,
  UNARY: 1,
  BINARY: 2,
  TERNARY: 3,
  VARIABLE: 4,
  CALL: 5,
  INDEX: 6,
  MEMBER: 7,
  PROPERTY_PATH: 8,
  COLON: 9,
  COMMA: 10,
  EMPTY_ARGUMENTS: 11,
} as const;
export type TokenType = (typeof TokenType)[keyof typeof TokenType];

/** One entry of an expression's postfix list. */
export class Token {
  /** The names of a variable or property path. */
  readonly path: readonly string[];

  constructor(
    readonly type: TokenType,
    /** The operator's symbol or word, or the path. */
    readonly index: string,
    /** An operator's priority; smaller binds tighter. */
    readonly prior = 0,
    /** The value of a constant. */
    readonly value: unknown = undefined,
    /** How many arguments a call takes from the list. */
    readonly argumentCount = 1,
  ) {
    const isPath = type === TokenType.VARIABLE || type === TokenType.PROPERTY_PATH;
    this.path = isPath ? index.split('.') : [];
  }
}

export function constantToken(value: unknown): Token {
  return new Token(TokenType.CONSTANT, '', 0, value);
}

/** How many tokens before it an operator needs. */
export function operandCount(token: Token): number {
  switch (token.type) {
    case TokenType.CONSTANT:
    case TokenType.VARIABLE:
    case TokenType.PROPERTY_PATH:
    case TokenType.EMPTY_ARGUMENTS:
      return 0;
    case TokenType.UNARY:
      return 1;
    default:
      return 2;
  }
}

/** Where in the postfix list the operand begins that ends at this token. */
export function startOfOperand(tokens: readonly Token[], end: number): number {
  let position = end;
  for (let missing = operandCount(tokens[end]); missing > 0; missing--) {
    position--;
    missing += operandCount(tokens[position]);
  }
  return position;
}
