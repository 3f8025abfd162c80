/** Web pages, people and places. Any other scheme may run code, open a file or be taken for a call to the phone. */
const FOLLOWED = /^(https?|mailto|tel|sms|geo):$/;

/** Whether a link that comes from data is followed. It may lead anywhere but into the application's own workings. */
export function isFollowed(address: string): boolean {
  if (address.startsWith('#')) {
    // A place in this page, whose own address opens a feature.
    return true;
  }
  try {
    const { protocol, href } = new URL(address, document.baseURI);
    return FOLLOWED.test(protocol) && !opensFeature(decodeAll(href));
  } catch {
    return false;
  }
}

/**
 * Whether it would have a host page run a feature of its choice. Only the query tells: servers know many spellings of
 * a page, and may lead on from any other. Where the feature lies beside its host page, "file" alone opens one.
 */
function opensFeature(address: string): boolean {
  return /\?.*(featureRoot|zux_dtmode)/s.test(address) || (!qiv.FEATURE_ROOT && /[?&]file/.test(address));
}

function decodeAll(text: string): string {
  const decoded = unescape(text);
  return decoded === text ? text : decodeAll(decoded);
}
