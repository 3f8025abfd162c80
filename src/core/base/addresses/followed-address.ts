import { warnOnce } from '../log/warn-once';

/** What lies there would run in this web view, or count as a call to the phone. */
const RUNS_HERE = /^(javascript|vbscript|blob|filesystem|content|about|gap):$/;
/** Data and files that are only shown, played or saved. Others may be pages, whose scripts run. */
const HARMLESS_DATA =
  /^data:((image|audio|video)\/|text\/(plain|csv|calendar|vcard)|application\/(pdf|zip|msword|octet-stream|vnd\.))[\w.-]*[;,]/i;
const HARMLESS_FILE =
  /\.(pdf|txt|csv|rtf|(doc|xls|ppt)[xm]?|od[tsp]|pages|numbers|key|epub|zip|dwg|dxf|ics|vcf|eml|msg|png|jpe?g|gif|webp|hei[cf]|bmp|tiff?|mp[34]|m4[av]|mov|3gp|webm|wav|aac|ogg)$/i;

/** Whether a link that comes from data is followed. It may lead anywhere but into the application's own workings. */
export function isFollowed(address: string): boolean {
  // A place in this page, whose own address opens a feature.
  if (address.startsWith('#') || !mayRun(address)) {
    return true;
  }
  warnOnce(
    'zux',
    'link',
    `${address.slice(0, 200)} leads nowhere: values open no features, pages or scripts here.`,
  );
  return false;
}

function mayRun(address: string): boolean {
  const page = new URL(document.baseURI);
  let url: URL;
  try {
    url = new URL(address, page);
  } catch {
    return true;
  }
  const { protocol, hostname, pathname, href } = url;
  if (protocol === 'data:') return !HARMLESS_DATA.test(href);
  if (protocol === 'file:') return !HARMLESS_FILE.test(pathname);
  const isOwnServer =
    hostname === page.hostname && (protocol === page.protocol || /^https?:$/.test(protocol));
  return RUNS_HERE.test(protocol) || (isOwnServer && opensFeature(decodeAll(href)));
}

/**
 * Whether it would have a host page run a feature of its choice. Only the query tells: servers know many spellings of
 * a page, and may lead on from any other. Where the feature lies beside its host page, "file" alone opens one.
 */
function opensFeature(address: string): boolean {
  return (
    /\?.*(featureRoot|zux_dtmode|file=[^&]*\.zux)/s.test(address) ||
    (!qiv.FEATURE_ROOT && /[?&]file/.test(address))
  );
}

function decodeAll(text: string): string {
  const decoded = unescape(text);
  return decoded === text ? text : decodeAll(decoded);
}
