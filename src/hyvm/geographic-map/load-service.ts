import { Framework, level, loadScriptFile } from '../../core/base';
import type { ZuxNode } from '../../runtime';
import { logError } from '../frame/errors';
import { removePages, showFailedPage, showLoadingPage } from './waiting-page';

export type Provider = 'googlemaps' | 'vantrelmaps';

interface WaitingMap {
  provider: Provider;
  address: string;
  root: HTMLElement;
  draw(): void;
  /** Finds out anew which service the map has: the answer may have been missing too. */
  reload(): void;
}

const TIME_LIMIT = 10_000;
/** A text with this in it is the library, and not the log-in page of a wireless network. */
const LIBRARY_TEXTS: Record<Provider, string> = {
  googlemaps: 'google.maps',
  vantrelmaps: 'QorbPlimGeometry',
};

/** The maps without their library, also those that say that it can't be had. */
const waiting = new Map<ZuxNode, WaitingMap>();
/** The answer to one probe ends the others. Without a timer the user reads that the library is overdue. */
let loading: { probes: AbortController; timer: number | null } | null = null;

export function _isGeoMapApiSuccessfullyLoaded(provider: string): boolean {
  const libraries = globalThis as { google?: { maps?: { LatLng?: unknown } }; QorbPlimGeometry?: unknown };
  switch (provider) {
    case 'googlemaps':
      return !!libraries.google?.maps?.LatLng;
    case 'vantrelmaps':
      return !!libraries.QorbPlimGeometry;
    default:
      return true;
  }
}

/** Draws the map at once when its library is there, and else with all others that wait for it. */
export function drawWhenLoaded(node: ZuxNode, map: WaitingMap): void {
  if (_isGeoMapApiSuccessfullyLoaded(map.provider)) {
    waiting.delete(node);
    removePages(map.root);
    map.draw();
    return;
  }
  waiting.set(node, map);
  for (const { root } of waiting.values()) {
    showLoadingPage(root);
  }
  if (!loading?.timer) {
    load(map);
  }
}

export function stopWaiting(node: ZuxNode): void {
  waiting.delete(node);
}

/** Google's library calls this when it is ready, under this name. */
export function renderMap(): void {
  const ready = [...waiting].filter(([, { provider }]) => _isGeoMapApiSuccessfullyLoaded(provider));
  if (ready.length === 0 && waiting.size > 0) {
    fail();
    return;
  }
  endLoading();
  for (const [node, map] of ready) {
    try {
      drawWhenLoaded(node, map);
    } catch (error) {
      logError('hyvm.geographicMap', 'renderMap', error);
    }
  }
}

export function loadScript(url: string, onLoad?: () => void, onError?: () => void): void {
  const nothing = () => {};
  loadScriptFile(url, false, onLoad ?? nothing, onError ?? nothing);
}

/** What is overdue goes on behind the message. When the user asks again, a new probe may be faster. */
async function load({ provider, address }: WaitingMap): Promise<void> {
  const probes = loading?.probes ?? new AbortController();
  loading = { probes, timer: window.setTimeout(showFailure, TIME_LIMIT) };
  const isLibrary = await probe(address, LIBRARY_TEXTS[provider], probes.signal);
  if (probes.signal.aborted) {
    // Another answer was faster, and its script may be on the way: nothing can stop that.
    return;
  }
  probes.abort();
  if (!isLibrary) {
    fail();
    return;
  }
  loadScript(address, provider === 'vantrelmaps' ? renderMap : undefined, () => {
    const { href } = new URL(address, document.baseURI);
    for (const script of [...document.scripts].filter(({ src }) => src === href)) {
      script.remove();
    }
    fail();
  });
}

/** No answer decides nothing: servers let pages of other origins run their scripts, but not read them. */
async function probe(address: string, text: string, signal: AbortSignal): Promise<boolean> {
  try {
    const response = await fetch(address, { signal });
    return response.status === 200 && (await response.text()).includes(text);
  } catch {
    return true;
  }
}

function fail(): void {
  endLoading();
  showFailure();
}

/** The address stays out of the log, since it holds the application's key. */
function showFailure(): void {
  if (loading) {
    loading.timer = null;
  }
  Framework.logp(level.SEVERE, 'hyvm.geographicMap', 'renderGeographicMap', 'Failed to load Map API!');
  for (const { root } of waiting.values()) {
    showFailedPage(root, reloadAll);
  }
}

function reloadAll(): void {
  for (const map of [...waiting.values()]) {
    map.reload();
  }
}

function endLoading(): void {
  if (loading) {
    clearTimeout(loading.timer ?? undefined);
    loading.probes.abort();
    loading = null;
  }
}
