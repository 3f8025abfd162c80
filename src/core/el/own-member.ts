const hasOwn = Object.prototype.hasOwnProperty;

/**
 * A member that the value itself has. What every object inherits doesn't count: the model may have an
 * attribute of that name, which then is still to be fetched.
 */
export function ownMember(base: unknown, name: string): unknown {
  return hasOwn.call(base, name) ? (base as Record<string, unknown>)[name] : undefined;
}

/** Writes a member whose name is data: there is one that would change what the record inherits. */
export function setMember(record: object, name: string, value: unknown): void {
  if (name === '__proto__') {
    Object.defineProperty(record, name, { value, writable: true, enumerable: true, configurable: true });
  } else {
    (record as Record<string, unknown>)[name] = value;
  }
}

/** A record may stand where the page shows a text, and have members of the names that texts are made by. */
export function keepReadable(record: object): void {
  const isMasked = ['toString', 'valueOf'].some((name) => {
    const member = ownMember(record, name);
    return member !== undefined && typeof member !== 'function';
  });
  if (isMasked && !(Symbol.toPrimitive in record) && Object.isExtensible(record)) {
    Object.defineProperty(record, Symbol.toPrimitive, { value: () => String({}) });
  }
}
