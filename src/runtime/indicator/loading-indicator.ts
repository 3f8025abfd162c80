import { getInfoString } from '../../core/base';
import { ANSWER_LIMIT, VEIL_DELAY } from '../../core/base/times.data';
import { byId, transitionsOver } from '../../platform/dom';
import { afterAwake } from './awake-time';

let fading = false;
/** How many of the shows leave the page to the user. */
let gentleCalls = 0;
let cover = new AbortController();
let announcement: ReturnType<typeof setTimeout> | undefined;

/** Aborted when the fail-safe uncovers the page. */
export function getCover(): AbortSignal {
  return cover.signal;
}

/** Covers the page until as many hides have followed as shows. A gentle cover alone takes no touches. */
export function showLoadingIndicator(isGentle = false): void {
  const { zux: state } = qiv.vq.internal;
  // Until the first page is up the boot's indicator is showing.
  if (state._loadingIndicatorNotFirstTime) {
    if (state._showLoadingCalls === 0) {
      _showLoadingIndicator();
    }
    if (state._showLoadingCalls === 0 || (!isGentle && isOnlyGentle())) {
      announce();
      startFailSafe();
    }
  }
  state._showLoadingCalls++;
  gentleCalls += Number(isGentle);
  letTouchesThrough();
}

export function hideLoadingIndicator(isGentle = false): void {
  const { zux: state } = qiv.vq.internal;
  if (state._showLoadingCalls === 0) {
    return;
  }
  state._showLoadingCalls--;
  gentleCalls -= Number(isGentle);
  letTouchesThrough();
  if (state._showLoadingCalls === 0) {
    gentleCalls = 0;
    stopFailSafe();
    setPhase('hidden');
    endAnnouncement();
  }
}

/** The end of a page's display. The first one fades out what the boot has shown. */
export function hideLoadingIndicatorOnlyIfFirstTime(): void {
  const { zux: state } = qiv.vq.internal;
  if (state._loadingIndicatorNotFirstTime) {
    hideLoadingIndicator();
    return;
  }
  state._loadingIndicatorNotFirstTime = true;
  state._showLoadingCalls = gentleCalls = 0;
  endAnnouncement();
  fadeOut();
}

/** The fail-safe. */
export function killLoadingIndicator(): void {
  stopFailSafe();
  cover.abort();
  cover = new AbortController();
  qiv.vq.internal.zux._showLoadingCalls = gentleCalls = 0;
  endAnnouncement();
  fadeOut();
  if (zux.testmode) {
    zux.failsafeinvoked = true;
  }
}

/** Makes the indicator visible, without counting. */
export function _showLoadingIndicator(): void {
  endFade();
  setPhase('showing');
}

/** Whether the page takes no touches. */
export function isPageCovered(): boolean {
  return qiv.vq.internal.zux._showLoadingCalls > 0 && !isOnlyGentle();
}

/** What takes no longer would only interrupt a screen reader, and so would what leaves the page to the user. */
function announce(): void {
  clearTimeout(announcement);
  announcement = setTimeout(() => {
    if (!isOnlyGentle()) {
      speak(getInfoString('ZUXInfoBundle', 'MSG_LOADING') || 'Loading');
    }
  }, VEIL_DELAY);
}

function isOnlyGentle(): boolean {
  return gentleCalls > 0 && gentleCalls === qiv.vq.internal.zux._showLoadingCalls;
}

function letTouchesThrough(): void {
  const element = byId('zux-loading');
  if (element) {
    element.inert = isOnlyGentle();
  }
}

function startFailSafe(): void {
  stopFailSafe();
  qiv.vq.internal.zux._failSafeTimer = afterAwake(ANSWER_LIMIT, killLoadingIndicator);
}

/** For a page that is covered: what the user waits for goes on. */
export function renewFailSafe(): void {
  if (qiv.vq.internal.zux._failSafeTimer) {
    startFailSafe();
  }
}

function stopFailSafe(): void {
  const { zux: state } = qiv.vq.internal;
  state._failSafeTimer?.();
  state._failSafeTimer = null;
}

function fadeOut(): void {
  fading = true;
  const element = setPhase('hiding');
  if (element) {
    transitionsOver(element).done(endFade);
  } else {
    endFade();
  }
}

function endFade(): void {
  if (fading) {
    fading = false;
    setPhase('hidden');
    qiv.vq.internal.api.queueShowPageComplete();
  }
}

function setPhase(phase: 'showing' | 'hiding' | 'hidden'): HTMLElement | null {
  const element = byId('zux-loading');
  element?.classList.remove('showing', 'hiding', 'hidden');
  element?.classList.add(phase);
  return element;
}

function endAnnouncement(): void {
  clearTimeout(announcement);
  speak('');
}

function speak(text: string): void {
  const region = byId('zux-loading-live-region');
  if (region) {
    region.textContent = text;
  }
}
