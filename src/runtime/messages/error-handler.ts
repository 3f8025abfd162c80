import { known, messageOf, type Null, TYPE_PROPERTY } from '../../core';
import { ConverterError, ValidatorError } from '../../platform/locale';
import { isValidating } from '../validation/validating';
import { addMessage, shownTexts } from './message-box';

/** A failure as the Java side reports it. */
interface Failure {
  [TYPE_PROPERTY]?: string;
  severity?: string | Null;
  batch?: Failure[] | Null;
}

const BATCH = 'vantrel.qivvq.framework.exception.BatchValidationException';
const SINGLE = 'vantrel.qivvq.framework.exception.ValidationException';

/** Shows what has gone wrong, whoever has noticed it. */
export function errorHandlerImpl(_request: unknown, reason: unknown): void {
  const failure = known(reason);
  if (failure instanceof ConverterError || failure instanceof ValidatorError) {
    tell(failure.severity, failure.detail);
  } else if (typeof failure === 'object' && !(failure instanceof Error)) {
    showRecord(failure);
  } else if (failure) {
    tell('error', messageOf(failure));
  }
}

function showRecord(record: Failure): void {
  const { [TYPE_PROPERTY]: type, severity, batch } = record;
  if ((type === SINGLE || type === BATCH) && isValidating()) {
    // Validation shows what the model keeps in its own scope.
    return;
  }
  if (type === BATCH) {
    for (const failure of known(batch) ?? []) {
      errorHandlerImpl(null, failure);
    }
  } else {
    tell(String(known(severity) ?? 'error').toLowerCase(), messageOf(record));
  }
}

/** Many values of a page may fail for one reason, which is told once. */
function tell(severity: string, text: string): void {
  if (!shownTexts().includes(text)) {
    addMessage(severity, text);
  }
}
