import { JOIN_PRIORITY, TERNARY_PRIORITY } from './operators';
import { ParsedExpression } from './parsed-expression';
import { quote } from './quoted-text';
import { type Lexeme, OPEN, Scanner } from './scanner';
import { failWith } from './syntax-error';
import { constantToken, operandCount, Token, TokenType } from './token';

/**
 * Reads literal text with expressions in it. What the scanner lets pass is never refused here: an operator
 * may lack an operand, and the count at the end tells.
 */
export class ELParser {
  /** The postfix list. */
  private output: Token[] = [];
  private lexemes: Lexeme[] = [];
  private next = 0;
  /** Commas in the argument list that is being read. */
  private commas = 0;

  parse(text: string): ParsedExpression {
    if (/[#$]\{[^}]*[#$]\{/.test(text)) {
      failWith('MSG_EL_PARSER_NESTED_EL_NOT_SUPPORTED', [], 0, text);
    }
    this.output = [];
    let parts = 0;
    const joinPart = () => {
      if (parts++ > 0) {
        this.output.push(new Token(TokenType.BINARY, '+', JOIN_PRIORITY));
      }
    };

    let hasMismatch = false;
    let position = 0;
    while (position < text.length) {
      const opener = findOpener(text, position);
      if (opener > position) {
        this.output.push(constantToken(text.slice(position, opener)));
        joinPart();
      }
      position = opener;
      if (opener < text.length) {
        const scanner = new Scanner(text, opener + 2);
        hasMismatch ||= scanner.hasMismatch;
        position = scanner.position;
        this.lexemes = hasMismatch ? [] : scanner.lexemes;
        this.next = 0;
        this.readList();
        joinPart();
      }
    }
    if (hasMismatch) {
      failWith('MSG_EL_PARSER_MISMATCH', [], text.length, text);
    }
    if (this.output.length === 0) {
      this.output.push(constantToken(''));
    }
    this.checkOperands(text);
    return new ParsedExpression(this.output);
  }

  private checkOperands(text: string): void {
    const expected = this.output.reduce((count, token) => count + operandCount(token), 1);
    if (this.output.length !== expected) {
      const tokens = this.output.map((token, index) => ` token[${index}] = '${describe(token)}' `);
      const args = [`[${expected}, ${this.output.length}]`, `{${tokens.join('')}}`];
      failWith('MSG_EL_PARSER_INCORRECT_OPERANDS', args, text.length, text);
    }
  }

  /** Expressions with commas between them; a colon that belongs to no conditional separates too. */
  private readList(): void {
    this.readExpression();
    for (;;) {
      const separator = this.take(TokenType.COMMA) ?? this.take(TokenType.COLON);
      if (!separator) {
        return;
      }
      if (separator.type === TokenType.COMMA) {
        this.commas++;
      }
      this.readExpression();
      this.output.push(separator);
    }
  }

  private readExpression(): void {
    this.readBinary(TERNARY_PRIORITY);
    const conditional = this.take(TokenType.TERNARY);
    if (conditional) {
      this.readExpression();
      const colon = this.take(TokenType.COLON);
      if (colon) {
        this.readExpression();
        this.output.push(colon);
      }
      this.output.push(conditional);
    }
  }

  /** An operand and all operators that bind tighter than the limit. */
  private readBinary(limit: number): void {
    this.readUnary();
    for (;;) {
      const operator = this.take(TokenType.BINARY, limit);
      if (!operator) {
        return;
      }
      this.readBinary(operator.prior);
      this.output.push(operator);
    }
  }

  private readUnary(): void {
    const operator = this.take(TokenType.UNARY);
    if (operator) {
      this.readUnary();
      this.output.push(operator);
    } else {
      this.readOperand();
    }
  }

  private readOperand(): void {
    const operand = this.take(TokenType.CONSTANT) ?? this.take(TokenType.VARIABLE);
    if (operand) {
      this.output.push(operand);
    }
    // A bracket right behind a constant is read too, and fails the count.
    while (this.lexemes[this.next] === OPEN) {
      this.readBracket();
    }
    this.readSteps();
  }

  /** What may follow a value: indexes, members and calls. */
  private readSteps(): void {
    for (;;) {
      const step = this.take(TokenType.INDEX) ?? this.take(TokenType.MEMBER) ?? this.take(TokenType.CALL);
      if (!step) {
        return;
      }
      if (step.type === TokenType.MEMBER) {
        this.output.push(this.lexemes[this.next++] as Token, step);
      } else if (step.type === TokenType.INDEX) {
        this.readBracket();
        this.output.push(step);
      } else {
        const outerCommas = this.commas;
        this.commas = 0;
        this.readBracket();
        this.output.push(new Token(step.type, step.index, step.prior, undefined, this.commas + 1));
        this.commas = outerCommas;
      }
    }
  }

  private readBracket(): void {
    this.next++;
    const noArguments = this.take(TokenType.EMPTY_ARGUMENTS);
    if (noArguments) {
      this.output.push(noArguments);
    } else {
      this.readList();
    }
    this.next++;
  }

  /** The next token, when it is of that type and binds tighter than the limit. */
  private take(type: TokenType, limit = Number.POSITIVE_INFINITY): Token | undefined {
    const lexeme = this.lexemes[this.next];
    if (lexeme instanceof Token && lexeme.type === type && lexeme.prior < limit) {
      this.next++;
      return lexeme;
    }
    return undefined;
  }
}

/** Where the next "#{" or "${" stands, else the end. One that ends the text opens nothing. */
function findOpener(text: string, from: number): number {
  const offset = text.slice(from, -1).search(/[#$]\{/);
  return offset < 0 ? text.length : from + offset;
}

function describe(token: Token): string {
  if (token.type === TokenType.CONSTANT) {
    return typeof token.value === 'string' ? quote(token.value) : String(token.value);
  }
  return token.type === TokenType.CALL ? 'INVOKE' : token.index;
}

/** Enough for the texts of many pages; the paths of rows would otherwise add up. */
const CAPACITY = 5000;
const parses = new Map<string, ParsedExpression>();

/** The parse of a text, kept for the next time. */
export function parse(text: string): ParsedExpression {
  let parsed = parses.get(text);
  if (!parsed) {
    parsed = new ELParser().parse(text);
    if (parses.size >= CAPACITY) {
      parses.clear();
    }
    parses.set(text, parsed);
  }
  return parsed;
}
