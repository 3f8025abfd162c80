import { EXCEPTION_FLAG_PROPERTY, TYPE_PROPERTY } from './markers';

/** An exception as it travels between the web view and the Java side. */
export interface ExceptionRecord {
  [TYPE_PROPERTY]?: string;
  [EXCEPTION_FLAG_PROPERTY]?: boolean;
  name?: string;
  message?: string;
}

/**
 * All fields are plain enumerable ones, so that a record can be sent to the Java side as it stands.
 * That is why it only inherits from Error's prototype: Error's own constructor would hide the message.
 */
class FrameworkException implements Error, ExceptionRecord {
  readonly [TYPE_PROPERTY]: string;
  readonly [EXCEPTION_FLAG_PROPERTY] = true;

  constructor(
    readonly name: string,
    readonly message: string,
  ) {
    this[TYPE_PROPERTY] = `vantrel.qivvq.framework.exception.${name}`;
  }
}
Object.setPrototypeOf(FrameworkException.prototype, Error.prototype);

function exceptionType(name: string, defaultMessage = '') {
  return class extends FrameworkException {
    constructor(message = defaultMessage) {
      super(name, message);
    }
  };
}

export const QivException = exceptionType('QivException');
export const ELException = exceptionType('ELException');
export const IllegalArgumentException = exceptionType('IllegalArgumentException');
export const IndexOutOfBoundsException = exceptionType('IndexOutOfBoundsException');
export const NoChannelAvailableException = exceptionType(
  'NoChannelAvailableException',
  'Operation not supported in the current environment',
);
export const NullPointerException = exceptionType('NullPointerException');
export const IllegalStateException = exceptionType('IllegalStateException');
export const PropertyNotFoundException = exceptionType('PropertyNotFoundException');
export const PropertyNotWritableException = exceptionType('PropertyNotWritableException');
export const UnsupportedOperationException = exceptionType('UnsupportedOperationException');
export const DataRangeNotPresentException = exceptionType('DataRangeNotPresentException');
