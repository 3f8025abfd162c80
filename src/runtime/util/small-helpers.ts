const ALPHABET = '0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz';

/** A random id. */
export function uuid(length = 10): string {
  const pick = () => ALPHABET[Math.floor(Math.random() * ALPHABET.length)];
  return Array.from({ length: length || 10 }, pick).join('');
}

/** Takes the elements from one index through another out of the list; negative ones count from the end. */
export function arrayRemove(list: unknown[], from: number, to?: number): number {
  const position = (index: number) => (index < 0 ? list.length + index : index);
  list.splice(position(from), position(to || from) - position(from) + 1);
  return list.length;
}

/** The number of component events in progress, for whoever hosts the page. */
export function getUnresolvedCallDepth(): number {
  return qiv.vq.internal.NONBLOCKING_CALL_COUNTER;
}

export function pushNonBlockingCall(): void {
  qiv.vq.internal.NONBLOCKING_CALL_COUNTER++;
}

export function popNonBlockingCall(): void {
  qiv.vq.internal.NONBLOCKING_CALL_COUNTER--;
}
