const NAMES_A_PLACE =
  /^(featureRoot|file|zux_dtfolderpath|zux_skin_override|hyvm_skin_override|zux_skin_folder_override)/;

/**
 * The first place in the query that isn't on the page's own server. Whoever writes a link must not make the page run
 * what lies elsewhere, with all that the application may do.
 */
export function findForeignAddress(query: string, page: string): string | undefined {
  return query
    .split(/[?&]/)
    .filter((parameter) => NAMES_A_PLACE.test(parameter))
    .map((parameter) => unescape(parameter.slice(parameter.indexOf('=') + 1)))
    .find((address) => isForeign(address, new URL(page)));
}

/** Whether the address is on another server than the page. */
export function isForeign(address: string, page: URL): boolean {
  try {
    // What is loaded lies below it: "/" alone would make the next folder the host.
    const { protocol, host } = new URL(`${address}/x`, page);
    return protocol !== page.protocol || host !== page.host;
  } catch {
    return true;
  }
}
