import { Framework, level } from '../log/logger';
import { writeSuccessLog } from './success-log';

declare global {
  /** The native host writes the phone bridge's session key here. */
  var qiv_vq_sessionKey: number;
}

/** Some bridges tell it again, such as when the phone wakes up. */
export function onBaseDeviceReady(): void {
  if (!qiv.vq.internal.baseDeviceReady) {
    qiv.vq.internal.baseDeviceReady = true;
    _showFirstZuxPageIfReady();
  }
}

/** Goes on to the first page once the boot is through and the phone bridge is ready. */
export function _showFirstZuxPageIfReady(): void {
  if (!qiv.vq.internal.baseDeviceReady || !qiv.vq.internal.baseShowPageReady) {
    return;
  }
  writeSuccessLog('_showFirstZuxPageIfReady');
  const { profile } = qiv.vq.environment;
  if (!profile.dtMode) {
    passSessionKey();
  }
  recordTiming('bridge deviceready event received');
  Framework.logp(level.FINE, 'base', '_showFirstZuxPageIfReady', 'deviceready event received');
  if (profile.delayShowComplete) {
    qiv.vq.internal.api.showFirstZuxPage();
  } else {
    queueShowPageComplete();
  }
}

function passSessionKey(): void {
  const { phoneBridge } = window as { phoneBridge?: { sessionKey: number } };
  if (!phoneBridge) {
    return;
  }
  phoneBridge.sessionKey ||= qiv_vq_sessionKey;
  if (!phoneBridge.sessionKey) {
    const text = 'Bridge SessionKey is not initialized';
    Framework.logp(level.FINE, 'base', '_showFirstZuxPageIfReady', text);
    alert(text);
  }
}

/** Raises "showpagecomplete", once in the life of the page. */
export function queueShowPageComplete(): void {
  if (qiv.vq.internal.api._showPageCompleteQueued) {
    return;
  }
  qiv.vq.internal.api._showPageCompleteQueued = true;
  const fields = {
    view: window,
    altKey: false,
    ctrlKey: false,
    shiftKey: false,
    metaKey: false,
    keyCode: 0,
    charCode: 'a',
  };
  document.dispatchEvent(Object.assign(new Event('showpagecomplete'), fields));
}

/** Writes a milestone, when the EL engine has brought the timing. */
export function recordTiming(label: string): void {
  qiv.vq.internal.perf.perfTimings?.(false, false, true, label);
}
