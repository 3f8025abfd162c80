/** Whether the address, or what lies below it, is on another server than the page. */
export function isForeign(address: string, page = new URL(document.baseURI)): boolean {
  try {
    // With something below it "/" makes the next folder the host.
    const { protocol, host } = new URL(`${address}/x`, page);
    return protocol !== page.protocol || host !== page.host;
  } catch {
    return true;
  }
}
