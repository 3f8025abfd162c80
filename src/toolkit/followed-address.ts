/** Data must not bring scripts into the page. */
export function isFollowed(address: string): boolean {
  try {
    return /^https?:$/.test(new URL(address).protocol);
  } catch {
    // Only a relative address has no meaning by itself.
    return true;
  }
}
