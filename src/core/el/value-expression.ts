import { level } from '../base';
import { PropertyNotWritableException } from '../util/exceptions';
import { stringify } from '../util/stringify';
import type { ELContext } from './context';
import { withoutBinding } from './names';
import type { ParsedExpression } from './parsed-expression';
import { parse } from './parser';
import { PathEnd } from './path-end';
import { ValueReference } from './value-reference';
import { logFine } from './values/fine-log';

/** An expression that can be read and, when it is a path, written. */
export class ValueExpression {
  constructor(
    readonly context: ELContext,
    readonly expression: ParsedExpression | null,
    readonly expectedType = 'object',
  ) {}

  getExpectedType(): string {
    return this.expectedType;
  }

  getValue(context: ELContext): unknown {
    return this.expression ? this.expression.evaluate(context) : null;
  }

  getType(context: ELContext): string {
    return typeof this.getValue(context);
  }

  isReadOnly(): boolean {
    return !this.expression || this.expression.isReadOnly();
  }

  getValueReference(context: ELContext, autoCreate: boolean): ValueReference {
    return new ValueReference(context, String(this.expression), autoCreate);
  }

  /** Creates the records that the path lacks. */
  setValue(context: ELContext, value: unknown): void {
    const path = String(this.expression);
    const trace = (text: () => string) => logFine('ValueExpression', 'setValue', text, level.FINEST);
    trace(() => `qivvq- setValue ${path} = ${stringify(value)}`);
    const names = this.expression?.findNames(context);
    if (!names) {
      throw new PropertyNotWritableException(path);
    }
    const { baseObject, propertyName } = new PathEnd(context, withoutBinding(names), true);
    if (baseObject === null) {
      trace(() => `setting the variable ${propertyName}`);
      context.setVariable(propertyName, value);
    } else {
      trace(() => `setting the property ${propertyName}`);
      context.getELResolver().setValue(context, baseObject, propertyName, value);
    }
  }
}

export class ExpressionFactory {
  constructor(readonly properties?: unknown) {}

  createValueExpression(
    context: ELContext,
    text: string | undefined,
    expectedType?: string,
  ): ValueExpression {
    return new ValueExpression(context, parse(text ?? ' '), expectedType);
  }

  coerceToType(value: unknown): unknown {
    return value;
  }

  createMethodExpression(): null {
    return null;
  }

  createObjectExpression(): null {
    return null;
  }
}
