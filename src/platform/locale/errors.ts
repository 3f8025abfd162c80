/** In the message box's own words. */
export type MessageSeverity = 'info' | 'warning' | 'error' | 'fatal';

/** What a converter or validator has to tell the user; the message box shows the detail. */
class InputError extends Error {
  constructor(
    readonly summary: string,
    readonly detail: string,
    readonly severity: MessageSeverity = 'error',
  ) {
    super(detail);
  }
}

export class ConverterError extends InputError {}
export class ValidatorError extends InputError {}
