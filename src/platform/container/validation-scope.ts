import { warnOnce } from '../../core/base';

/** Tells what is wrong with a value; nothing when it is right. */
export type Validator = (value: unknown) => string | undefined;

interface Judgement {
  value: string;
  message: string | undefined;
}

/** What the page reads of the fields' validators. A judgement ends with the value that it was about. */
export class ValidationScope {
  private readonly judgements = new Map<string, Judgement>();

  constructor(
    private readonly validators: Readonly<Record<string, Validator>>,
    private readonly read: (expression: string) => unknown,
    /** Fails where the expression leads nowhere. It reads nothing: that would make beans before their time. */
    private readonly check: (expression: string) => void,
  ) {}

  judge(expression: string): void {
    const validator = this.validators[expression];
    if (validator) {
      // One that fails has no judgement.
      this.judgements.delete(expression);
      const value = this.read(expression);
      this.judgements.set(expression, { value: JSON.stringify(value), message: validator(value) });
    }
  }

  /** The fields whose values are still to be judged: the page sends them before it goes on. */
  get unsetList(): string[] {
    this.forgetFormer();
    return Object.keys(this.validators).filter(
      (expression) => !this.judgements.has(expression) && this.isKnown(expression),
    );
  }

  get invalidList(): Record<string, object[]> {
    this.forgetFormer();
    this.judgeAnew();
    const invalid = [...this.judgements].filter(([, { message }]) => message);
    return Object.fromEntries(
      invalid.map(([expression, { message }]) => [expression, [{ name: 'ERROR', value: message }]]),
    );
  }

  /** What makes a value wrong may be another one, which has changed since. */
  private judgeAnew(): void {
    for (const [expression, judgement] of this.judgements) {
      try {
        judgement.message = this.validators[expression](this.read(expression));
      } catch {
        // The page hears of it when it next writes the value.
      }
    }
  }

  private forgetFormer(): void {
    for (const [expression, { value }] of this.judgements) {
      if (JSON.stringify(this.read(expression)) !== value) {
        this.judgements.delete(expression);
      }
    }
  }

  /** The page sends all values at once: one that leads nowhere would keep the others from being judged. */
  private isKnown(expression: string): boolean {
    try {
      this.check(expression);
      return true;
    } catch {
      const problem = 'leads to no value. Fields in rows have no validators';
      warnOnce('zux', 'model', `define: The validator "${expression}" ${problem}.`);
      return false;
    }
  }
}
