/*
 * Checks the parser through `parse`: the postfix order of tokens, the message and position of
 * refusals, the text an expression prints as, and what it tells of its terms, writability and path
 * form. The tables pair a source text with its expected results. `parse` keeps its results by
 * text, so a text used in two tables is parsed once and has to satisfy both.
 */
import { describe, expect, it, vi } from 'vitest';
import '..';
import { parse } from './parser';
import { type Token, TokenType } from './token';

/**
 * Types shown as a fixed word. The others fall back to the token's `index`, such as `a` or `+`.
 */
const TEXTS = new Map<TokenType, string>([
  [TokenType.CALL, 'call'],
  [TokenType.INDEX, 'index'],
  [TokenType.MEMBER, 'member'],
  [TokenType.EMPTY_ARGUMENTS, 'none'],
]);

/**
 * Writes the tokens in list order, so precedence shows without brackets: `#{a + b * 2 - c}` gives
 * `a b 2 * + c -`, where `*` takes b and 2, and `+` takes a and that product.
 */
function postfix(text: string): string {
  // Constants go through JSON, which keeps the string `"5"` apart from the number `5` and makes an
  // empty text visible as `""`.
  const show = ({ type, index, value }: Token) =>
    type === TokenType.CONSTANT ? JSON.stringify(value) : (TEXTS.get(type) ?? index);
  return parse(text).tokens.map(show).join(' ');
}

describe('a text becomes a postfix list', () => {
  it.each([
    ['', '""'],
    ['#{}', '""'],
    ['#{()}', '""'],
    ['abc', '"abc"'],
    ['Price: $5', '"Price: $5"'],
    ['total 5$', '"total 5$"'],
    ['a#{', '"a#{"'],
    ['Hello #{name}!', '"Hello " name + "!" +'],
    // biome-ignore lint/suspicious/noTemplateCurlyInString: both ways open an expression
    ['#{a} ${b}', 'a " " + b +'],
    ['#{a - b}#{c}', 'a b - c +'],
    ['#{a', 'a'],
    [`#{'}'}#{'#'}`, '"}" "#" +'],
    ['#{a + b * 2 - c}', 'a b 2 * + c -'],
    ['#{a or b and c == d < e}', 'a b c d e < == and or'],
    ['#{-a[0] * !b}', 'a 0 index - b ! *'],
    ['#{+5 - -.5e1}', '5 5 - -'],
    ['#{not empty x}', 'x empty not'],
    ['#{order == Null}', 'order null =='],
    ['#{a /* b } */ + c}', 'a c +'],
    ['#{a /* note}', 'a'],
    ['#{a[0].name}', 'a 0 index name member'],
    ['#{a.b[c + 1].d[2]}', 'a.b c 1 + index d member 2 index'],
    ['#{a[0].f(x)}', 'a 0 index f member x call'],
    ['#{(a + b)[0]}', 'a b + 0 index'],
    ['#{f()}', 'f none call'],
    ['#{f(x)[0]}', 'f x call 0 index'],
    ['#{f(x ? 1 : 2)}', 'f x 1 2 : ? call'],
    ['#{f(a + b, g(c), d)}', 'f a b + g c call , d , call'],
    ['#{a ? b : c ? d : e}', 'a b c d e : ? : ?'],
    ['#{a ? b ? c : d : e}', 'a b c d : ? e : ?'],
    ['#{fn:len(x)}', 'fn len x call :'],
    [String.raw`#{'it\'s \\ \/ \u0041\n'}`, JSON.stringify("it's \\ / A\n")],
  ])('%s', (text, expected) => {
    expect(postfix(text)).toBe(expected);
  });
});

it.each([
  ['#{#{a}}', 'MSG_EL_PARSER_NESTED_EL_NOT_SUPPORTED]()', 0],
  ['#{a b}', 'MSG_EL_PARSER_UNEXPECTED_VARIABLE_FOUND]()', 5],
  ['#{a 5}', 'MSG_EL_PARSER_UNEXPECTED_NUMBER_CONSTANT_FOUND]()', 5],
  ['#{a true}', 'MSG_EL_PARSER_UNEXPECTED_CONSTANT_FOUND]()', 8],
  [`#{a 'b'}`, 'MSG_EL_PARSER_UNEXPECTED_STRING_FOUND]()', 7],
  ['#{* a}', 'MSG_EL_PARSER_UNEXPECTED_OPERATOR_FOUND]()', 3],
  ['#{a !b}', 'MSG_EL_PARSER_UNEXPECTED_UNIARY_OP_FOUND]()', 5],
  ['#{? a}', 'MSG_EL_PARSER_UNEXPECTED_TERNARY_OP_FOUND]()', 3],
  ['#{a $ b}', 'MSG_EL_PARSER_UNKNOWN_CHAR_FOUND]($)', 4],
  ['#{a[0].5}', 'MSG_EL_PARSER_UNKNOWN_CHAR_FOUND](.)', 6],
  [`#{'a}`, 'MSG_EL_PARSER_UNKNOWN_CHAR_FOUND]()', 5],
  [String.raw`#{'a\q'}`, String.raw`Illegal escape sequence: '\q'`, 4],
  ['#{(a}', 'MSG_EL_PARSER_MISMATCH]()', 5],
  ['#{(a} #{b)}', 'MSG_EL_PARSER_MISMATCH]()', 11],
  ['#{x)(y}', 'MSG_EL_PARSER_MISMATCH]()', 7],
  ['#{(a]}', 'MSG_EL_PARSER_MISMATCH]()', 6],
  ['#{a +}', `MSG_EL_PARSER_INCORRECT_OPERANDS]([3, 2],{ token[0] = 'a'  token[1] = '+' })`, 6],
])('%s is refused', (text, detail, column) => {
  // A refusal also writes to `console.error`; the spy keeps that out of the test output and counts
  // it.
  const log = vi.spyOn(console, 'error').mockImplementation(() => {});
  // The number is a position in the whole text, from 0. For an unexpected token it lies behind the
  // token: in `#{a b}` the b stands at 4 and 5 is reported. Mismatched brackets and a wrong
  // operand count report the text's length.
  expect(() => parse(text)).toThrow(`${detail},${column},`);
  expect(log).toHaveBeenCalledOnce();
  log.mockRestore();
});

describe('an expression as text, with its terms', () => {
  it.each([
    ['#{a + b * 2}', '(a + (b * 2))', ['a', 'b']],
    ['#{a[0].b + 1}', '(a[0].b + 1)', ['a[0]', 'a[0].b']],
    ['#{a[0].b[1]}', 'a[0].b[1]', ['a[0]', 'a[0].b[1]']],
    ['#{f(x)}', 'f(x)', ['f(x)', 'x']],
    ['#{f(a, b)}', 'f(a, b)', ['a', 'b', 'f(a, b)']],
    ['#{not empty a}', 'not(empty(a))', ['a']],
    ['#{-a}', '(-a)', ['a']],
    ['#{x ? 1 : 2}', '((x)? 1 : 2)', ['x']],
    ['Total #{n}', '("Total " + n)', ['n']],
    ['He said "#{x}"', String.raw`(("He said \"" + x) + "\"")`, ['x']],
  ])('%s', (text, expected, terms) => {
    const parsed = parse(text);
    expect(String(parsed)).toBe(expected);
    expect(parsed.dependencies()).toEqual(terms);
    // The printed form has no opener of its own, so it is wrapped again. Brackets and escapes
    // added by printing must not change the second result.
    expect(String(parse(`#{${parsed}}`))).toBe(expected);
  });

  it('tells what can be written', () => {
    const writable = ['#{a.b}', '#{a[0]}', '#{a + 1}', '#{1 + a}', "#{'x'}"].map(
      (text) => !parse(text).isReadOnly(),
    );
    expect(writable).toEqual([true, true, true, false, false]);
    // An index may hold an expression, as `b + 1` does; a call, an operator outside an index or
    // plain text makes it no path.
    const paths = ['#{a.b}', '#{a[b + 1].c[0]}', '#{a + 1}', '#{f(x)[0]}', '#{f(x)}', 'a'];
    expect(paths.map((text) => parse(text).isPath())).toEqual([true, true, false, false, false, false]);
  });
});
