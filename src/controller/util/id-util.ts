let seqNum = 0;

/** The page runtime's unique id when there is one, else the next number. */
export function uuid(): string | number {
  return window.zux?.uuid?.() ?? seqNum++;
}
