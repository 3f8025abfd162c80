import { afterAll, afterEach } from 'vitest';

const seen: string[] = [];
const expected: (string | RegExp)[] = [];

/** Says that the running test logs an error that holds this text; a test fails on any other one. */
export function expectError(text: string | RegExp): void {
  expected.push(text);
}

/** Whether the runtime has logged it, which is no fault by itself. */
export function isLogged(text: string): boolean {
  return text.startsWith('[SEVERE - ');
}

export function watchErrors(): void {
  console.error = (...values) => {
    const text = values.map(textOf).join(' ');
    if (!isLogged(text)) {
      seen.push(text);
    }
  };
  // With a listener of the page's own, the test runner hands uncaught errors to console.error.
  window.addEventListener('error', () => undefined);
  window.addEventListener('unhandledrejection', () => undefined);
  afterEach(checkErrors);
  afterAll(checkErrors);
}

function checkErrors(): void {
  const errors = seen.splice(0);
  const patterns = expected.splice(0);
  const unexpected = errors.filter((error) => !patterns.some((pattern) => holds(error, pattern)));
  const missing = patterns.filter((pattern) => !errors.some((error) => holds(error, pattern)));
  if (unexpected.length) {
    throw new Error(`Unexpected error in the console:\n${unexpected.join('\n')}`);
  }
  if (missing.length) {
    throw new Error(`Expected error missing from the console: ${missing.join(', ')}`);
  }
}

function textOf(value: unknown): string {
  if (value instanceof PromiseRejectionEvent) {
    return `Unhandled rejection: ${textOf(value.reason)}`;
  }
  return value instanceof Error ? (value.stack ?? value.message) : String(value);
}

function holds(error: string, pattern: string | RegExp): boolean {
  return typeof pattern === 'string' ? error.includes(pattern) : pattern.test(error);
}
