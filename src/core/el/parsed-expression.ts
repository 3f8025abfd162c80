import type { ELContext } from './context';
import { evaluateTokens } from './evaluation';
import { noValue } from './no-value';
import { isNull } from './null-value';
import { expandRow, rowOf } from './row-path';
import {
  listReadTerms,
  listTerms,
  type StringForm,
  type WritePath,
  writeConstant,
  writeTokens,
} from './string-form';
import { type Token, TokenType } from './token';

/** An expression as the parser has read it. It is shared by all who parse the same text. */
export class ParsedExpression {
  private written?: StringForm;
  private writtenTerms?: readonly string[];

  constructor(readonly tokens: readonly Token[]) {}

  /** Throws when a value isn't cached. */
  evaluate(context: ELContext): unknown {
    return evaluateTokens(this.tokens, context);
  }

  isReadOnly(): boolean {
    return this.tokens[0].type !== TokenType.VARIABLE;
  }

  isLiteralText(): boolean {
    return !this.tokens.some(({ type }) => type === TokenType.VARIABLE || type === TokenType.CALL);
  }

  isComplexExpression(): boolean {
    return this.tokens.length > 1;
  }

  /** Whether the expression is one value path, indexes included, which can be written to. */
  isPath(): boolean {
    return this.findSteps() !== undefined;
  }

  /** The names that a value path leads through at this moment. Throws while an index isn't known. */
  findNames(context: ELContext): string[] | undefined {
    const names = this.findSteps()?.flatMap((step) =>
      step[0].type === TokenType.PROPERTY_PATH ? step[0].path : [String(evaluateTokens(step, context))],
    );
    return names && [...this.tokens[0].path, ...names];
  }

  /** All that a value path leads through, as written: `a` and `a[b]` for `a[b].c`. */
  listHolders(): string[] {
    const steps = this.findSteps();
    if (!steps) {
      return [];
    }
    const spelled = steps.flatMap((step) =>
      step[0].type === TokenType.PROPERTY_PATH
        ? step[0].path.map((name) => `.${name}`)
        : `[${writeTokens(step).text}]`,
    );
    const [variable, ...members] = this.tokens[0].path;
    const terms = [variable];
    for (const step of [...members.map((name) => `.${name}`), ...spelled]) {
      terms.push(terms.at(-1) + step);
    }
    return terms.slice(0, -1);
  }

  /** What stands behind the variable of a value path: members, and what gives an index. */
  private findSteps(): (readonly Token[])[] | undefined {
    const steps: (readonly Token[])[] = [];
    let end = this.tokens.length - 1;
    while (this.tokens[end]?.type === TokenType.INDEX || this.tokens[end]?.type === TokenType.MEMBER) {
      const start = this.write().starts[end - 1];
      steps.unshift(this.tokens.slice(start, end));
      end = start - 1;
    }
    return end === 0 && this.tokens[0].type === TokenType.VARIABLE ? steps : undefined;
  }

  /** The variable paths as written. */
  dependentObjects(): string[] {
    const variables = this.tokens.filter(({ type }) => type === TokenType.VARIABLE);
    return [...new Set(variables.map(({ index }) => index))];
  }

  /** The terms that the expression reads, with the rows that its row variables hold at this moment. */
  dependencies(): string[] {
    const [first] = this.tokens;
    if (this.tokens.length === 1 && first.type === TokenType.VARIABLE) {
      // Pages ask this of every text in every row: too many rows to name them all.
      return [expandRow(first.index, false)];
    }
    const form = this.writeContextFree();
    if (form !== this.written) {
      return listTerms(this.tokens, form);
    }
    this.writtenTerms ??= listTerms(this.tokens, form);
    return [...this.writtenTerms];
  }

  /** What the model has to tell for the expression: the terms less what it only leads through. */
  listReadTerms(): string[] {
    return listReadTerms(this.tokens, this.writeContextFree());
  }

  toContextFreeExpression(): string {
    return `#{${qiv.vq.internal.context.uncompressReference(this.writeContextFree().text)}}`;
  }

  /** The string form with the map's texts, and after that with rows, in place of the variables they belong to. */
  replaceTokens(expandRows: boolean, tokenMap: Readonly<Record<string, string>> = {}): string {
    const substitutes = new Map(Object.entries(tokenMap));
    const writePath: WritePath = (path) => {
      const name = path.split('.', 1)[0];
      const replaced = (substitutes.get(name) ?? name) + path.slice(name.length);
      return expandRows ? expandRow(replaced) : replaced;
    };
    return writeTokens(this.tokens, writePath).text;
  }

  /** A path with the values that its indexes have at this moment. */
  toFixedPath(context: ELContext): string {
    const writeIndex = (tokens: readonly Token[]) => writeValue(tokens, context);
    return writeTokens(this.tokens, (path) => expandRow(path, false), writeIndex).text;
  }

  toString(): string {
    return this.write().text;
  }

  getExpressionString(): string {
    return this.toString();
  }

  equals(other: ParsedExpression): boolean {
    return this.getExpressionString() === other.getExpressionString();
  }

  private write(): StringForm {
    this.written ??= writeTokens(this.tokens);
    return this.written;
  }

  /**
   * The string form for whoever doesn't know the row variables: with the paths of rows, and with the values of indexes
   * that take a row of a plain list.
   */
  writeContextFree(): StringForm {
    const hasIndex = this.tokens.some(({ type }) => type === TokenType.INDEX);
    return this.tokens.some((token) => isOfRow(token) || (hasIndex && isOfPlainRow(token)))
      ? writeTokens(this.tokens, (path) => expandRow(path), writeIndex)
      : this.write();
  }
}

function isOfRow({ type, path }: Token): boolean {
  return type === TokenType.VARIABLE && rowOf(path[0]) !== undefined;
}

function isOfPlainRow({ type, index }: Token): boolean {
  return type === TokenType.VARIABLE && qiv.vq.internal.context.getVariableMapper().isOfPlainRow(index);
}

function writeIndex(tokens: readonly Token[]): string | undefined {
  return tokens.some(isOfPlainRow) ? writeValue(tokens, qiv.vq.internal.context) : undefined;
}

function writeValue(tokens: readonly Token[], context: ELContext): string | undefined {
  try {
    const value = evaluateTokens(tokens, context) ?? null;
    return writeConstant(isNull(value) ? null : value);
  } catch (error) {
    // The page asks for what it lacks first.
    return noValue(error);
  }
}
