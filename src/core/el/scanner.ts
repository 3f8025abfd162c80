import {
  binaryPriorities,
  CALL_PRIORITY,
  COLON_PRIORITY,
  COMMA_PRIORITY,
  INDEX_PRIORITY,
  MEMBER_PRIORITY,
  TERNARY_PRIORITY,
  UNARY_PRIORITY,
} from './operators';
import { unescapeText } from './quoted-text';
import { failParsing, failWith } from './syntax-error';
import { constantToken, Token, TokenType } from './token';

/** What the scanner tells the parser of: a token of the expression, or the bounds of a bracket. */
export type Lexeme = Token | typeof OPEN | typeof CLOSE;
export const OPEN = '(';
const CLOSE = ')';

/** What may come next. */
const OPERAND = 1;
const OPERATOR = 2;
const OPEN_PAREN = 8;
const CLOSE_BRACKET = 16;
const COMMA = 32;
const SIGN = 64;
const CALL = 128;
const END = 512;
const UNARY = 1024;
const HOOK = 2048;
const COLON = 4096;
const INDEX = 8192;
const EMPTY_ARGS = 16384;

const AFTER_OPENER = OPERAND | OPEN_PAREN | CLOSE_BRACKET | SIGN | END | UNARY;
const AFTER_OPERATOR = OPERAND | OPEN_PAREN | SIGN | END | UNARY;
const AFTER_BRANCH = OPERAND | OPEN_PAREN | SIGN | UNARY;
const AFTER_BRACKET = OPERAND | OPEN_PAREN | CLOSE_BRACKET | SIGN | UNARY;
const AFTER_VALUE = OPERATOR | CLOSE_BRACKET | COMMA | END | HOOK | COLON;
const AFTER_WORD = AFTER_VALUE | OPEN_PAREN;
const AFTER_PATH = AFTER_WORD | CALL | INDEX;
const AFTER_INDEX = AFTER_VALUE | INDEX;

const CONSTANTS = new Map<string, unknown>([
  ['true', true],
  ['false', false],
  ['null', null],
]);
const UNARY_WORDS = ['not', 'empty'];
const WORD = /[A-Za-z_\u0080-\uffff][\w.\u0080-\uffff]*/y;
const NOT_ASCII = /[\u0080-\uffff]/;
const SYMBOL = /&&|\|\||[<>=!]=|[-#+*/%<>]/y;
const NUMBER = /[\d.](?:[\d.]|[eE][-+]?)*/y;
const STRING = /(["'])((?:\\[\s\S]|(?!\1)[^\\])*)\1/y;
const COMMENT = /[\s\S]*?(?:\*\/|$)/y;
const SPACE = /[ \t\n\r]+/y;

/** Reads the tokens of one expression, from behind its "#{" to its "}". */
export class Scanner {
  readonly lexemes: Lexeme[] = [];
  /** Whether a bracket lacks its counterpart. */
  hasMismatch = false;

  private expected = AFTER_OPENER;
  private readonly brackets: string[] = [];

  constructor(
    private readonly text: string,
    /** Where the scan stands; at the end, behind the "}". */
    public position: number,
  ) {
    while (this.position < text.length) {
      if (text[this.position] === '}') {
        this.expectCharacter(END);
        this.position++;
        break;
      }
      this.readLexeme();
    }
    this.hasMismatch ||= this.brackets.length > 0;
  }

  private readLexeme(): void {
    const word = this.readWord();
    if (word) {
      this.addWord(word);
      return;
    }
    const symbol = this.match(SYMBOL)?.[0];
    if (symbol) {
      this.addSymbol(symbol);
      return;
    }
    const character = this.text[this.position];
    switch (character) {
      case '!':
        this.position++;
        this.addUnary(character);
        break;
      case ',':
        this.expectCharacter(COMMA);
        this.position++;
        this.add(new Token(TokenType.COMMA, character, COMMA_PRIORITY), AFTER_OPERATOR);
        break;
      case ':':
        this.expectCharacter(COLON);
        this.position++;
        this.add(new Token(TokenType.COLON, character, COLON_PRIORITY), AFTER_BRANCH);
        break;
      case '?':
        this.position++;
        this.expect(HOOK, 'MSG_EL_PARSER_UNEXPECTED_TERNARY_OP_FOUND');
        this.add(new Token(TokenType.TERNARY, character, TERNARY_PRIORITY), AFTER_BRANCH);
        break;
      case '(':
      case '[':
        this.openBracket(character);
        break;
      case ')':
      case ']':
        this.closeBracket(character);
        break;
      case '"':
      case "'":
        this.addString();
        break;
      default:
        this.addNumberOrSpace();
    }
  }

  private addWord(word: string): void {
    const constant = word.toLowerCase();
    if (binaryPriorities.has(word)) {
      this.addBinary(word);
    } else if (UNARY_WORDS.includes(word)) {
      this.addUnary(word);
    } else if (CONSTANTS.has(constant)) {
      this.expect(OPERAND, 'MSG_EL_PARSER_UNEXPECTED_CONSTANT_FOUND');
      this.add(constantToken(CONSTANTS.get(constant)), AFTER_WORD);
    } else {
      this.expect(OPERAND, 'MSG_EL_PARSER_UNEXPECTED_VARIABLE_FOUND');
      this.add(new Token(TokenType.VARIABLE, word), AFTER_PATH);
    }
  }

  private addSymbol(symbol: string): void {
    if ((symbol === '+' || symbol === '-') && this.expected & SIGN) {
      if (symbol === '-') {
        this.add(new Token(TokenType.UNARY, symbol, UNARY_PRIORITY), AFTER_OPERATOR);
      } else {
        this.expected = AFTER_OPERATOR;
      }
    } else if (symbol === '/' && this.text[this.position] === '*') {
      this.position++;
      this.match(COMMENT);
    } else {
      this.addBinary(symbol);
    }
  }

  private addBinary(operator: string): void {
    this.expect(OPERATOR, 'MSG_EL_PARSER_UNEXPECTED_OPERATOR_FOUND');
    this.add(new Token(TokenType.BINARY, operator, binaryPriorities.get(operator)), AFTER_OPERATOR);
  }

  private addUnary(operator: string): void {
    this.expect(UNARY, 'MSG_EL_PARSER_UNEXPECTED_UNIARY_OP_FOUND');
    this.add(new Token(TokenType.UNARY, operator, UNARY_PRIORITY), AFTER_OPERATOR);
  }

  private openBracket(bracket: '(' | '['): void {
    this.expectCharacter(bracket === '(' ? OPEN_PAREN : INDEX);
    this.position++;
    this.brackets.push(bracket);
    const isCall = bracket === '(' && (this.expected & CALL) !== 0;
    if (isCall) {
      this.lexemes.push(new Token(TokenType.CALL, bracket, CALL_PRIORITY));
    } else if (bracket === '[') {
      this.lexemes.push(new Token(TokenType.INDEX, bracket, INDEX_PRIORITY));
    }
    this.add(OPEN, isCall ? AFTER_BRACKET | EMPTY_ARGS : AFTER_BRACKET);
  }

  private closeBracket(bracket: ')' | ']'): void {
    this.expectCharacter(CLOSE_BRACKET);
    this.position++;
    this.hasMismatch ||= this.brackets.pop() !== (bracket === ')' ? '(' : '[');
    if (bracket === ')' && this.expected & EMPTY_ARGS) {
      this.lexemes.push(new Token(TokenType.EMPTY_ARGUMENTS, '('));
    }
    this.add(CLOSE, bracket === ')' ? AFTER_PATH : AFTER_INDEX);
    if (bracket === ']' && this.text[this.position] === '.') {
      this.addMember();
    }
  }

  private addMember(): void {
    this.position++;
    const path = this.readWord();
    if (!path) {
      this.position--;
      this.failAtCharacter('.');
    }
    this.lexemes.push(new Token(TokenType.MEMBER, '.', MEMBER_PRIORITY));
    this.add(new Token(TokenType.PROPERTY_PATH, path), AFTER_PATH);
  }

  private addString(): void {
    const start = this.position + 1;
    const string = this.match(STRING);
    if (!string) {
      this.position = this.text.length;
      this.failAtCharacter('');
    }
    const value = unescapeText(string[2], (sequence, position) =>
      failParsing(`Illegal escape sequence: '${sequence}'`, start + position, this.text),
    );
    this.expect(OPERAND, 'MSG_EL_PARSER_UNEXPECTED_STRING_FOUND');
    this.add(constantToken(value), AFTER_VALUE);
  }

  private addNumberOrSpace(): void {
    const number = this.match(NUMBER)?.[0];
    if (number) {
      this.expect(OPERAND, 'MSG_EL_PARSER_UNEXPECTED_NUMBER_CONSTANT_FOUND');
      this.add(constantToken(Number.parseFloat(number)), AFTER_VALUE);
    } else if (!this.match(SPACE)) {
      this.failAtCharacter(this.text[this.position]);
    }
  }

  private add(lexeme: Lexeme, expected: number): void {
    this.lexemes.push(lexeme);
    this.expected = expected;
  }

  /** A letter or "_", then letters, digits, "." and "_". Empty when none stands here. */
  private readWord(): string {
    const run = this.match(WORD)?.[0] ?? '';
    const end = run.search(NOT_ASCII) < 0 ? run.length : countWordCharacters(run);
    this.position -= run.length - end;
    return run.slice(0, end);
  }

  private match(pattern: RegExp): RegExpExecArray | null {
    pattern.lastIndex = this.position;
    const match = pattern.exec(this.text);
    if (match) {
      this.position = pattern.lastIndex;
    }
    return match;
  }

  private expect(classes: number, key: string): void {
    if (!(this.expected & classes)) {
      failWith(key, [], this.position, this.text);
    }
  }

  private expectCharacter(classes: number): void {
    if (!(this.expected & classes)) {
      this.failAtCharacter(this.text[this.position]);
    }
  }

  private failAtCharacter(character: string): never {
    failWith('MSG_EL_PARSER_UNKNOWN_CHAR_FOUND', [character], this.position, this.text);
  }
}

/** Letters are the characters that have a capital and a small form. */
function countWordCharacters(run: string): number {
  const isOther = (character: string) =>
    NOT_ASCII.test(character) && character.toLowerCase() === character.toUpperCase();
  const end = run.split('').findIndex(isOther);
  return end < 0 ? run.length : end;
}
