const hasOwn = Object.prototype.hasOwnProperty;

/**
 * A member that the value itself has. What every object inherits doesn't count: the model may have an
 * attribute of that name, which then is still to be fetched.
 */
export function ownMember(base: unknown, name: string): unknown {
  return hasOwn.call(base, name) ? (base as Record<string, unknown>)[name] : undefined;
}
