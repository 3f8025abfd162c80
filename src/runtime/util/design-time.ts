/** A design tool shows the page as it is written: expressions stay unread, and nothing reacts. */
export function isDesignTime(): boolean {
  return qiv.vq.environment.profile?.dtMode === true;
}
